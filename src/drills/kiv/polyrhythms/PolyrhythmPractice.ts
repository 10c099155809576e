import { AppId } from "../../../core/AppId";
import { displaySimpleSnack } from "../../../core/snacks";
import { getTexts } from "../../../core/texts/getTexts";
import type { TextKey } from "../../../core/texts/TextKey";
import { RhythmInputHelper } from "../../../music/input/RhythmInputHelper";
import type { Bar } from "../../../music/rhythm/Bar";
import type { MusicItem } from "../../../music/rhythm/MusicItem";
import { NoteValueType } from "../../../music/rhythm/NoteValueType";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { LoopPlayer } from "../LoopPlayer";
import { createStaff } from "../writing/staves";
import { tellWhyRefused } from "../writing/tellWhyRefused";
import { getPolyrhythmGrid, type PolyrhythmGrid } from "./PolyrhythmGrid";
import { addCycle, applyVolumes, getPolyrhythmEngine } from "./polyrhythmSound";
import {
  createPolyrhythmsState,
  PolyrhythmDisplay,
  restoreUnfinishedBar,
  savePolyrhythmsConfig,
  withPossibleDisplay,
  type PolyrhythmsState,
  type Voice,
} from "./PolyrhythmsState";
import { createBar, createShownStaves } from "./polyrhythmStaves";

const { Plain, Decomposed, Custom } = PolyrhythmDisplay;

type Sound = "metronome" | "instrument1" | "instrument2";

/** The writing of one voice's rhythm. */
export interface PolyrhythmEdit {
  readonly voice: Voice;
  /** Holds one bar. */
  readonly staff: PositionedStaff;
  readonly input: RhythmInputHelper;
}

/** The polyrhythm on the desk: what is shown, played and stored, and the rules by which it changes. */
export class PolyrhythmPractice {
  /** Another object after every change. */
  state = createPolyrhythmsState();
  /** What is shown: a staff for each voice, or one system of both. Other objects whenever they have to be drawn. */
  staves = createShownStaves(this.state);
  /** The rhythm that is being written. It reaches its voice only when it is finished. */
  edit: PolyrhythmEdit | undefined;
  readonly player: LoopPlayer;

  constructor(private readonly onChange: () => void) {
    this.player = new LoopPlayer(
      {
        getEngine: () => getPolyrhythmEngine(this.state),
        addCycle: (playback) => {
          applyVolumes(playback, this.state);
          addCycle(playback, this.state);
        },
        isLooping: () => true,
      },
      onChange,
    );
    const unfinished = restoreUnfinishedBar(this.state);
    if (unfinished) this.edit = this.createEdit(unfinished.voice, unfinished.bar.elements);
  }

  /** Custom rhythms go with the numbers for which they were written. */
  setNumbers(firstNumber: number, secondNumber: number): void {
    if (firstNumber === this.state.firstNumber && secondNumber === this.state.secondNumber) return;
    this.changeMusic({ firstNumber, secondNumber, customBars: [] });
  }

  setPulse(change: Partial<Pick<PolyrhythmsState, "tempo" | "decomposition" | "halfDecomposition">>): void {
    this.changeMusic(change);
  }

  setSoundBank(sound: Sound, codeName: string): void {
    this.change({ [sound]: codeName });
    this.player.open();
  }

  /** Heard at once, but not stored before `save`: a slider sends many. */
  setVolume(sound: Sound | "decomposition", volume: number): void {
    this.state = { ...this.state, [`${sound}Volume`]: volume };
    if (this.player.playback) applyVolumes(this.player.playback, this.state);
    this.onChange();
  }

  save(): void {
    savePolyrhythmsConfig(this.state, this.edit && { voice: this.edit.voice, bar: this.edit.staff.getBar(0, 0) });
  }

  /** From the plain display to the custom rhythms, when there are any, then to the decomposed one, and back. */
  switchDisplay(): void {
    const { display: before, customBars } = this.state;
    const afterPlain = customBars.some(Boolean) ? Custom : Decomposed;
    const display = { [Plain]: afterPlain, [Custom]: Decomposed, [Decomposed]: Plain }[before];
    if (before === Custom || display === Custom) this.changeMusic({ display });
    else this.change({ display });
    if (this.state.display !== display) explain("polyrhythm_too_complex");
  }

  /** Absent while custom rhythms are played, which the user is told. */
  requestGrid(): PolyrhythmGrid | undefined {
    const { display, firstNumber, secondNumber } = this.state;
    if (display !== Custom) return getPolyrhythmGrid(firstNumber, secondNumber);
    explain("polyrhythm_custom_decomposition");
    return undefined;
  }

  startEditing(voice: Voice): void {
    this.player.stop();
    this.edit = this.createEdit(voice, this.state.customBars[voice]?.elements);
    this.onChange();
  }

  /** False while the bar has notes and is not full: the edit goes on. */
  finishEditing(): boolean {
    if (!this.edit) return true;
    const { voice, staff } = this.edit;
    const bar = staff.getBar(0, 0);
    // Nothing leads into it, and the note behind it would never be struck.
    bar.removeStartingTie();
    if (hasNotes(bar) && bar.getNumberOfTypedNoteValues(NoteValueType.Blank) > 0) return false;
    // Counting its quarter notes would not do: tied, they make a rhythm of their own.
    const isCustom = hasNotes(bar) && !bar.equals(createBar(bar.timeSignature.numerator, bar.tempo));
    const customBars = [...this.state.customBars];
    customBars[voice] = isCustom ? bar : undefined;
    this.edit = undefined;
    this.changeMusic({ customBars, display: isCustom ? Custom : this.state.display });
    return true;
  }

  cancelEditing(): void {
    this.edit = undefined;
    this.save();
    this.onChange();
  }

  /** For when the user leaves. A bar that is not full waits in the editor for the next visit. */
  keepEdit(): void {
    if (!this.edit) return;
    // Without notes, a bar that is finished takes away the rhythm from before.
    if (!hasNotes(this.edit.staff.getBar(0, 0)) || !this.finishEditing()) this.save();
  }

  private createEdit(voice: Voice, written: readonly MusicItem[] | undefined): PolyrhythmEdit {
    const { firstNumber, secondNumber, tempo } = this.state;
    const staff = createStaff([createBar(voice === 0 ? firstNumber : secondNumber, tempo, written)], false);
    const input = new RhythmInputHelper({
      shouldRhythmInputHelperBeActive: () => true,
      onCantAddElement: tellWhyRefused,
    });
    input.setStaff(staff, true);
    // The quarter notes of a new rhythm are there to be written over.
    if (written) input.moveCursorBehindLastItem();
    return { voice, staff, input };
  }

  /** Playback begins anew. */
  private changeMusic(change: Partial<PolyrhythmsState>): void {
    this.change(change);
    this.player.restart();
  }

  private change(change: Partial<PolyrhythmsState>): void {
    this.state = withPossibleDisplay({ ...this.state, ...change });
    this.staves = createShownStaves(this.state);
    this.save();
    this.onChange();
  }
}

const hasNotes = (bar: Bar) => bar.getNumberOfTypedNoteValues(NoteValueType.Note) > 0;

function explain(key: TextKey<"polyrhythms">): void {
  displaySimpleSnack(getTexts(AppId.KIV).getString(key, "polyrhythms"));
}
