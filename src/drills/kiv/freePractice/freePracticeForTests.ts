import { AppId } from "../../../core/AppId";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import type { FreePracticeConfig } from "../../../core/stores/FreePracticeConfig";
import { parseBars, parseTimeSignature } from "../../../music/rhythm/rhythmNotation";
import { completeConfig } from "./FreePracticeConfiguration";
import { FreePracticeRun } from "./FreePracticeRun";
import { createStaff } from "../writing/staves";
import { encodeStaves } from "./storedStaves";

/** Each staff is a meter and its bars, as in "3/4: 2 4 | 2.". Two voices alternate. */
export function storedStavesOf(...staves: string[]): FreePracticeConfig["staves"] {
  return encodeStaves(
    staves.map((text) => {
      const [meter, bars] = text.split(": ");
      return createStaff(parseBars(bars!, parseTimeSignature(meter!)), false);
    }),
  );
}

/** A visit that finds this stored. The tempo is 60 unless another is given. */
export function visit(stored: Partial<FreePracticeConfig> = {}): FreePracticeRun {
  const config = completeConfig({ tempo: 60, ...stored });
  getAppDataStore(AppId.KIV).dispatch({ type: "SetFreePracticeConfig", payload: { config } });
  return new FreePracticeRun(() => {});
}
