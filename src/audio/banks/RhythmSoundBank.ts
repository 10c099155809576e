import { audioBase } from "../../core/build";
import { AudioFileType } from "../mixer/AudioFileType";
import { ChannelConfiguration } from "../mixer/ChannelConfiguration";

/** Sounds for rhythms. Unlike a classic bank it knows no notes: its files are takes of the same sound. */
export abstract class RhythmSoundBank {
  readonly fileType = AudioFileType.WAV;

  protected constructor(
    /** Names the folder and begins the ids of the files. */
    readonly kind: "metronome" | "instrument",
    private readonly codeName: string,
    private readonly numberOfAudioSources: number,
    private readonly volumeModifier: number,
  ) {}

  getCodeName(): string {
    return this.codeName;
  }

  getNumberOfAudioSources(): number {
    return this.numberOfAudioSources;
  }

  getVolumeModifier(): number {
    return this.volumeModifier;
  }

  getChannelConfiguration(): ChannelConfiguration {
    return ChannelConfiguration.Mono;
  }

  /** Whether each take has a second file for what is heard after its note has been let go. */
  hasReleaseAudioSources(): boolean {
    return false;
  }

  getFileURL(rate: number, index: number): string {
    return `${this.getFolderURL(rate)}${index}.wav`;
  }

  getReleaseFileURL(rate: number, index: number): string {
    return `${this.getFolderURL(rate)}release/${index}.wav`;
  }

  private getFolderURL(rate: number): string {
    return `${audioBase}rhythm/${this.kind}/${this.codeName}/${rate}/`;
  }
}
