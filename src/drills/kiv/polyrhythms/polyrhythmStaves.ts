import { Bar } from "../../../music/rhythm/Bar";
import type { MusicItem } from "../../../music/rhythm/MusicItem";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { createStaff } from "../writing/staves";
import { decompose } from "./decompose";
import { getPolyrhythmGrid } from "./PolyrhythmGrid";
import { getTimeSignature, PolyrhythmDisplay, type PolyrhythmsState } from "./PolyrhythmsState";

/** Creates a bar with a quarter note on each beat, unless other items are given. */
export function createBar(
  beats: number,
  tempo: number,
  items: readonly MusicItem[] = Array.from({ length: beats }, () => NoteValue.QUARTER),
): Bar {
  const bar = new Bar(getTimeSignature(beats), tempo, true);
  for (const item of items) bar.add(item);
  return bar;
}

/** Creates the bars that are played. Both are equally long, and the tempo counts the beats of the second voice. */
export function createVoiceBars({ firstNumber, secondNumber, tempo, display, customBars }: PolyrhythmsState) {
  const [first, second] = display === PolyrhythmDisplay.Custom ? customBars : [];
  return [
    createBar(firstNumber, (tempo * firstNumber) / secondNumber, first?.elements),
    createBar(secondNumber, tempo, second?.elements),
  ] as const;
}

export function createShownStaves(state: PolyrhythmsState): readonly PositionedStaff[] {
  const { firstNumber, secondNumber, tempo, display } = state;
  if (display !== PolyrhythmDisplay.Decomposed) return createVoiceBars(state).map((bar) => createStaff([bar], false));
  const firstVoice = decompose(getPolyrhythmGrid(firstNumber, secondNumber));
  return [createStaff([createBar(secondNumber, tempo, firstVoice), createBar(secondNumber, tempo)], true)];
}
