import type { ClassicAudioEngine } from "../../../audio/ClassicAudioEngine";
import { RandomSoundBankHelper } from "../../../audio/RandomSoundBankHelper";
import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { ClassicSoundBank, randomSoundBankOncePerDrill } from "../../../core/ClassicSoundBank";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { randomInt } from "../../../core/utils/chance";
import { Note } from "../../../music/pitch/Note";
import { exampleRoots, getExampleNotes } from "./getExampleNotes";

/**
 * Plays the examples of one theory page. Different examples follow each other on the same root, so that they can be
 * compared; the same one again comes on another root, so that the ear learns the sound and not the notes.
 */
export class ExamplePlayer {
  private root = new Note();
  private lastExample?: string;
  /** Roots since the instrument last changed, for those who have asked for random ones. */
  private rootsOnSoundBank?: number;

  play(
    example: string,
    engine: Pick<ClassicAudioEngine, "playNotes" | "getZAVCurrentSoundBankNotesFadeOutTime">,
  ): void {
    if (this.lastExample === undefined || example === this.lastExample) {
      this.drawRoot();
      this.countRoot();
    }
    this.lastExample = example;
    const notes = getExampleNotes(example, this.root);
    if (notes.length === 0) return;
    const spacingMs = example.endsWith("|harmonic") ? 0 : AppConfig[AppId.ZAV].arpeggiationSpeed;
    const isLegato = example.startsWith("scale");
    engine.playNotes(notes, spacingMs, isLegato, engine.getZAVCurrentSoundBankNotesFadeOutTime());
  }

  private drawRoot(): void {
    const previous = this.root;
    do this.root = exampleRoots[randomInt(exampleRoots.length)]!;
    while (this.lastExample !== undefined && this.root.equals(previous));
  }

  private countRoot(): void {
    const { soundBank, randomSoundBankFrequency: frequency } = SettingsStore.getState()[AppId.ZAV];
    if (soundBank !== ClassicSoundBank.Random) return;
    const isDue =
      this.rootsOnSoundBank === undefined ||
      (frequency !== randomSoundBankOncePerDrill && this.rootsOnSoundBank >= frequency);
    if (isDue) RandomSoundBankHelper.setNextRandomSoundBank(AppId.ZAV);
    this.rootsOnSoundBank = isDue ? 1 : this.rootsOnSoundBank! + 1;
  }
}
