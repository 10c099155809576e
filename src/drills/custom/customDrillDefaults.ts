import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { clamp } from "../../core/utils/numbers";
import { usualReadingTimeLimitMs } from "../scoring/getReadingTimeLimit";
import type { DrillType, ZAVDrillTypeTable } from "../DrillType";
import { ZAVDrillType } from "../ZAVDrillType";
import type { CustomDrill } from "./CustomDrill";

const { notesOfMelody } = AppConfig[AppId.ZAV].customDrills;

/** In the ear-training app. Drills that take longer to answer have fewer questions. */
const defaults: ZAVDrillTypeTable<{ readonly questions: number; readonly timeLimitMs: number }> = {
  [ZAVDrillType.IntervalSpelling]: { questions: 32, timeLimitMs: 8000 },
  [ZAVDrillType.IntervalRecognition]: { questions: 32, timeLimitMs: 6000 },
  [ZAVDrillType.IntervalSpellingRecognition]: { questions: 32, timeLimitMs: 6000 },
  [ZAVDrillType.ChordSpelling]: { questions: 16, timeLimitMs: 12_000 },
  [ZAVDrillType.ChordRecognition]: { questions: 32, timeLimitMs: 6000 },
  [ZAVDrillType.ChordSpellingRecognition]: { questions: 32, timeLimitMs: 8000 },
  [ZAVDrillType.ScaleSpelling]: { questions: 12, timeLimitMs: 18_000 },
  [ZAVDrillType.ScaleRecognition]: { questions: 24, timeLimitMs: 6000 },
  [ZAVDrillType.ScaleSpellingRecognition]: { questions: 32, timeLimitMs: 12_000 },
  // For each note of the melody.
  [ZAVDrillType.MelodicDictation]: { questions: 12, timeLimitMs: 4000 },
  [ZAVDrillType.ChordDegreeRecognition]: { questions: 36, timeLimitMs: 6000 },
};

export function getDefaultNumberOfQuestions(app: AppId, type: DrillType): number {
  checkApp(app);
  return defaults[type]?.questions ?? AppConfig[app].defaultNumberOfQuestions;
}

/** In ms, for the average response time. That of a melodic dictation goes by its number of notes. */
export function getDefaultTimeLimit(
  drill: CustomDrill,
  numberOfNotes = drill.getProperty("numberOfNotes", notesOfMelody.usual),
): number {
  const { app, type } = drill;
  checkApp(app);
  if (app === AppId.YOSK) return usualReadingTimeLimitMs;
  // A drill that was made with a later version may be of an unknown type.
  const { timeLimitMs } = defaults[type] ?? defaults[ZAVDrillType.IntervalRecognition];
  if (type !== ZAVDrillType.MelodicDictation) return timeLimitMs;
  return timeLimitMs * clamp(numberOfNotes, notesOfMelody.min, notesOfMelody.max);
}

/** A rhythm drill has all this in its configuration. */
function checkApp(app: AppId): asserts app is AppId.ZAV | AppId.YOSK {
  if (app === AppId.KIV) throw new Error(`This method should not be called for this app: ${app}`);
}
