import { KeyModifier, type KeyboardShortcut } from "../../core/KeyboardShortcut";
import { RhythmWheelButtonId as Id } from "./RhythmWheelButtonId";

const { Alt, Ctrl } = KeyModifier;

interface ButtonShortcut extends KeyboardShortcut {
  /** The first of them that the wheel offers. */
  readonly buttons: readonly Id[];
}

/** Notes go by their parts of a whole note; of 16 and 32 one digit is left. */
const noteKeys = [
  { key: "1", note: Id.WholeNote, rest: Id.WholeRest },
  { key: "2", note: Id.HalfNote, rest: Id.HalfRest },
  { key: "4", note: Id.QuarterNote, rest: Id.QuarterRest },
  { key: "8", note: Id.EighthNote, rest: Id.EighthRest },
  { key: "6", note: Id.SixteenthNote, rest: Id.SixteenthRest },
  { key: "3", note: Id.ThirtySecondNote, rest: Id.ThirtySecondRest },
];

export const rhythmWheelShortcuts: readonly ButtonShortcut[] = [
  ...noteKeys.map(({ key, note }) => ({ key, buttons: [note] })),
  ...noteKeys.map(({ key, rest }) => ({ key, modifiers: [Alt], buttons: [rest] })),
  { key: "2", modifiers: [Ctrl], buttons: [Id.Tuplet2To3] },
  { key: "3", modifiers: [Ctrl], buttons: [Id.Tuplet3To2] },
  { key: "4", modifiers: [Ctrl], buttons: [Id.Tuplet4To6] },
  { key: "5", modifiers: [Ctrl], buttons: [Id.Tuplet5To4, Id.Tuplet5To6] },
  { key: "6", modifiers: [Ctrl], buttons: [Id.Tuplet6To4] },
  { key: "7", modifiers: [Ctrl], buttons: [Id.Tuplet7To4, Id.Tuplet7To6, Id.Tuplet7To8] },
  // Keypads have one or the other.
  ...[".", ","].map((key) => ({ key, buttons: [Id.Dot] })),
  ...[".", ","].map((key) => ({ key, modifiers: [Alt], buttons: [Id.DoubleDot] })),
  { key: "enter", buttons: [Id.Tie] },
];
