import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { getNumberOfDrills, getPlace } from "../classicNumbering";

const { lowerTimeLimit, defaultTimeLimit, higherTimeLimit } = AppConfig[AppId.YOSK];

/** The average time, in ms, in which a classic reading drill wants its notes named. */
export function getReadingTimeLimit(number: number): number {
  const { level, chapter, drill } = getPlace(AppId.YOSK, number);
  switch (getNumberOfDrills(AppId.YOSK, level, chapter)) {
    // A clef or its ledger lines: the last drill asks again what the others have taught.
    case 9:
      return drill === 9 ? lowerTimeLimit : defaultTimeLimit;
    // Notes far below the staff, then far above it.
    case 12:
      return drill === 5 || drill === 12 ? lowerTimeLimit : defaultTimeLimit;
    // Key signatures: one at a time, then mixed.
    case 16:
      return drill >= 13 ? higherTimeLimit : defaultTimeLimit;
    default:
      return defaultTimeLimit;
  }
}
