import { parseTimeSignature } from "./rhythmNotation";
import type { TimeSignature } from "./TimeSignature";

/** The meters that a user can write in, in the order in which they are offered: simple, compound, irregular. */
export const selectableTimeSignatures: readonly TimeSignature[] = [
  ["2/4", "3/4", "4/4", "2/8", "3/8", "4/8", "2/2", "3/2", "4/2", "2/16", "3/16", "4/16"],
  ["6/4", "9/4", "12/4", "6/8", "9/8", "12/8", "6/2", "9/2", "12/2", "6/16", "9/16", "12/16"],
  ["5/8 (3+2)", "5/8 (2+3)", "5/8 (2+2+1)"],
  ["7/8 (2+2+3)", "7/8 (3+2+2)", "7/8 (2+3+2)", "7/8 (2+2+2+1)"],
  ["8/8 (3+3+2)", "8/8 (3+2+3)", "8/8 (2+3+3)", "9/8 (2+2+2+3)", "11/8 (3+3+3+2)", "11/8 (2+2+2+2+3)"],
  ["5/4", "7/4", "8/4"],
].flatMap((texts) => texts.map(parseTimeSignature));
