import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { clamp } from "../../core/utils/numbers";
import type { DrillType } from "../DrillType";
import { ZAVDrillType } from "../ZAVDrillType";
import type { CustomDrill } from "./CustomDrill";

/** Drills that take longer to answer have fewer questions. Types that are not listed have the usual number. */
const numbersOfQuestions = new Map<DrillType, number>([
  [ZAVDrillType.ChordSpelling, 16],
  [ZAVDrillType.ScaleRecognition, 24],
  [ZAVDrillType.ScaleSpelling, 12],
  [ZAVDrillType.ChordDegreeRecognition, 36],
  [ZAVDrillType.MelodicDictation, 12],
]);

/** In ms. Types that are not listed are answered with one touch. */
const timeLimits = new Map<DrillType, number>([
  [ZAVDrillType.IntervalSpelling, 8000],
  [ZAVDrillType.ChordSpelling, 12_000],
  [ZAVDrillType.ChordSpellingRecognition, 8000],
  [ZAVDrillType.ScaleSpelling, 18_000],
  [ZAVDrillType.ScaleSpellingRecognition, 12_000],
]);

export function getDefaultNumberOfQuestions(app: AppId, type: DrillType): number {
  checkApp(app);
  return numbersOfQuestions.get(type) ?? AppConfig[app].defaultNumberOfQuestions;
}

/** In ms, for the average response time. */
export function getDefaultTimeLimit(drill: CustomDrill): number {
  const { app, type } = drill;
  checkApp(app);
  if (app === AppId.YOSK) return AppConfig[app].defaultTimeLimit;
  if (type === ZAVDrillType.MelodicDictation) {
    const config = AppConfig[app];
    const notes = drill.getProperty("numberOfNotes", config.melodicDictationDefaultNumberOfNotes);
    return 4000 * clamp(notes, config.melodicDictationMinNumberOfNotes, config.melodicDictationMaxNumberOfNotes);
  }
  return timeLimits.get(type) ?? 6000;
}

/** A rhythm drill has all this in its configuration. */
function checkApp(app: AppId): asserts app is AppId.ZAV | AppId.YOSK {
  if (app === AppId.KIV) throw new Error(`This method should not be called for this app: ${app}`);
}
