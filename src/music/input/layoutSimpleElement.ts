import { NoteLength } from "../rhythm/NoteLength";
import { NoteValue } from "../rhythm/NoteValue";
import { Tie } from "../rhythm/Tie";
import { Tuplet } from "../rhythm/Tuplet";
import { layoutNoteValue } from "../staff/layoutNoteValue";
import { centredPicture, type Mark, type Size } from "../staff/Mark";
import type { StaffMetrics } from "../staff/measureStaff";
import { BeamStatus } from "../staff/NoteValueLayout";
import { layoutTie } from "../staff/tie";
import { RhythmWheelSymbol } from "./RhythmWheelSymbol";

/** Everything that one key of the answer wheel can show. */
export type SimpleElement = NoteValue | Tuplet | Tie | RhythmWheelSymbol;

const { Whole, Half, Quarter, Eighth, Sixteenth, ThirtySecond } = NoteLength;

/** The line on which a symbol is written, as a part of the key's height. The symbol itself is then in the middle. */
const noteLines = {
  [Whole]: 0.5,
  [Half]: 0.75,
  [Quarter]: 0.75,
  [Eighth]: 0.75,
  [Sixteenth]: 0.75,
  [ThirtySecond]: 0.8,
};
const restLines = {
  [Whole]: 0.5,
  [Half]: 0.5,
  [Quarter]: 0.66,
  [Eighth]: 0.58,
  [Sixteenth]: 0.66,
  [ThirtySecond]: 0.74,
};
const tieLine = 0.4;
/** Without a note beside it, a dot in its true size looks like a speck of dust. */
const dotScale = 2;

export function getLine(element: SimpleElement): number {
  if (element instanceof Tie) return tieLine;
  if (!(element instanceof NoteValue)) return 0.5;
  return (element.isRest() ? restLines : noteLines)[element.value];
}

/** One symbol in the middle of a key. `metrics` are those of a staff whose note heads have the size wanted here. */
export function layoutSimpleElement(
  element: SimpleElement,
  { width, height }: Size,
  metrics: StaffMetrics,
  getTupletText: (text: string) => Size,
): Mark[] {
  const x = Math.floor(width / 2);
  const y = Math.round(height * getLine(element));
  const { head, dot, style } = metrics;
  const layoutDot = (shift: number) =>
    centredPicture("dot", x + shift * dotScale, y, { width: dot.width * dotScale, height: dot.height * dotScale });
  const layoutText = (text: string) => [centredPicture(`tuplet ${text}`, x, y, getTupletText(text))];
  const layoutValue = (noteValue: NoteValue, shift = 0) =>
    layoutNoteValue(
      { noteValue, beamStatus: BeamStatus.None, thirtySecondBeam: false },
      x + shift,
      Math.round(height * getLine(noteValue)),
      metrics,
    );

  if (element instanceof NoteValue) return layoutValue(element);
  if (element instanceof Tuplet) return layoutText(element.getText());
  if (element instanceof Tie) {
    const halfWidth = Math.floor(Math.round(width * 0.45) / 2);
    const tie = layoutTie(x - halfWidth, x + halfWidth, y, head.height, style);
    return tie ? [{ kind: "tie", ...tie }] : [];
  }
  switch (element) {
    case RhythmWheelSymbol.Dot:
      return [layoutDot(0)];
    case RhythmWheelSymbol.DoubleDot: {
      const halfGap = Math.floor((head.height * style.getAdditionalDotXDelta(NoteValue.QUARTER)) / 2);
      return [layoutDot(-halfGap), layoutDot(halfGap)];
    }
    case RhythmWheelSymbol.Rests: {
      const shift = Math.round(head.width * 0.4);
      return [...layoutValue(NoteValue.QUARTER_REST, -shift), ...layoutValue(NoteValue.EIGHTH_REST, shift)];
    }
    case RhythmWheelSymbol.Tuplets:
      return layoutText("2,3…");
  }
}
