import { AppId } from "../../core/AppId";
import { getNumberOfDrills, getPlace } from "../classicNumbering";

const shortMs = 1800;
export const usualReadingTimeLimitMs = 2000;
const longMs = 2400;

/** The average time, in ms, in which a classic reading drill wants its notes named. */
export function getReadingTimeLimit(number: number): number {
  const { level, chapter, drill } = getPlace(AppId.YOSK, number);
  switch (getNumberOfDrills(AppId.YOSK, level, chapter)) {
    // A clef or its ledger lines: the last drill asks again what the others have taught.
    case 9:
      return drill === 9 ? shortMs : usualReadingTimeLimitMs;
    // Notes far below the staff, then far above it.
    case 12:
      return drill === 5 || drill === 12 ? shortMs : usualReadingTimeLimitMs;
    // Key signatures: one at a time, then mixed.
    case 16:
      return drill >= 13 ? longMs : usualReadingTimeLimitMs;
    default:
      return usualReadingTimeLimitMs;
  }
}
