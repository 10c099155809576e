import { ErrorHandler } from "../../../core/errors/ErrorHandler";
import { ErrorType } from "../../../core/errors/ErrorType";
import type { FreePracticeConfig } from "../../../core/stores/FreePracticeConfig";
import type { Bar } from "../../../music/rhythm/Bar";
import { getBarFromBase64EncodedJSON, getBase64EncodedBarJSON } from "../../../music/rhythm/barText";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { blankCopyOf, createStaff } from "../writing/staves";

type StoredStaves = FreePracticeConfig["staves"];

export function encodeStaves(staves: readonly PositionedStaff[]): StoredStaves {
  return staves.map((staff) => staff.getBars().map(getBase64EncodedBarJSON));
}

/** A bar that cannot be read is reported and left out, and so is a staff of which nothing is left. */
export function decodeStaves(stored: StoredStaves, twoVoices: boolean): PositionedStaff[] {
  return stored
    .map((texts) => texts.map(decodeBar))
    .map((bars) => (twoVoices ? completePairs(bars) : bars.filter((bar) => bar !== undefined)))
    .filter((bars) => bars.length > 0)
    .map((bars) => createStaff(bars, twoVoices));
}

function decodeBar(text: string): Bar | undefined {
  try {
    const bar = getBarFromBase64EncodedJSON(text);
    return bar.elements.length > 0 ? bar : blankCopyOf(bar);
  } catch (thrownError) {
    ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError });
    return undefined;
  }
}

/** Blanks stand in for the lost bar of one voice: left out, it would make all later bars change voices. */
function completePairs(bars: readonly (Bar | undefined)[]): Bar[] {
  const completed: Bar[] = [];
  for (let index = 0; index < bars.length; index += 2) {
    const [upper, lower] = bars.slice(index, index + 2);
    if (upper) completed.push(upper, lower?.timeSignature.equals(upper.timeSignature) ? lower : blankCopyOf(upper));
    else if (lower) completed.push(blankCopyOf(lower), lower);
  }
  return completed;
}
