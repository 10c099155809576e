import type { ClassicAudioEngine } from "../../../audio/ClassicAudioEngine";
import { SoundBankRotation } from "../../../audio/SoundBankRotation";
import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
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
  private readonly soundBanks = new SoundBankRotation(AppId.ZAV);

  play(
    example: string,
    engine: Pick<ClassicAudioEngine, "playNotes" | "getZAVCurrentSoundBankNotesFadeOutTime">,
  ): void {
    if (this.lastExample === undefined || example === this.lastExample) {
      this.drawRoot();
      this.soundBanks.changeSoundBank();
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
}
