import { AppId } from "../../../core/AppId";
import { formatString, getString } from "../../../core/texts/getString";
import type { TextKey } from "../../../core/texts/TextKey";
import type { Calibration } from "../../../drills/kiv/calibration/Calibration";
import { CalibrationStep } from "../../../drills/kiv/calibration/CalibrationStep";

const keys: Readonly<Partial<Record<CalibrationStep, TextKey<"calibrate">>>> = {
  [CalibrationStep.Introduction]: "calibrate_message_introduction",
  [CalibrationStep.Listen]: "calibrate_message_listen",
  [CalibrationStep.Synchronized]: "calibrate_message_synchronized",
  [CalibrationStep.Accurate]: "calibrate_message_accurate",
  [CalibrationStep.Ready]: "calibrate_message_ready",
  [CalibrationStep.Tap]: "calibrate_message_tap",
  [CalibrationStep.Done]: "calibrate_message_done",
  [CalibrationStep.Continue]: "calibrate_message_continue",
  [CalibrationStep.Finish]: "calibrate_message_finish",
};

/** The instruction for the user at this point of a calibration. */
export function getCalibrateMessage(calibration: Calibration, isMIDIEnabled: boolean): string {
  const { step } = calibration;
  if (calibration.isReported) return getString("calibrate_message_reported", "calibrate", AppId.KIV);
  // Whoever is still tapping needs a moment to notice it.
  if (step <= CalibrationStep.Listen && calibration.isRepeated) {
    return getString("calibrate_message_repeat", "calibrate", AppId.KIV);
  }
  if (step === CalibrationStep.Tap && calibration.hasTaps()) {
    const x = calibration.getNumberOfMissingTaps();
    const key = x === 1 ? "calibrate_message_tap_once_more" : "calibrate_message_tap_x_more_times";
    const message = formatString(key, "calibrate", { x }, AppId.KIV);
    if (!calibration.isExtended()) return message;
    return `${getString("calibrate_message_uneven", "calibrate", AppId.KIV)} ${message}`;
  }
  const offersMIDI = isMIDIEnabled && step === CalibrationStep.Synchronized;
  const key = offersMIDI ? "calibrate_message_synchronized_midi" : keys[step];
  return key ? getString(key, "calibrate", AppId.KIV) : "";
}
