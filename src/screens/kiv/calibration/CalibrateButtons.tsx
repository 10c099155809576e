import { AppId } from "../../../core/AppId";
import type { TextKey } from "../../../core/texts/TextKey";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import type { Calibration } from "../../../drills/kiv/calibration/Calibration";
import { CalibrationStep } from "../../../drills/kiv/calibration/CalibrationStep";
import "../../../frame/drill/DrillBottomNavigation.css";
import { DrillBottomNavigationButton as Button } from "../../../frame/drill/DrillBottomNavigationButton";
import { CheckIcon, NextIcon, ReplayIcon } from "../../../frame/drill/drillButtonIcons";
import { Icon } from "../../../frame/icons/Icon";
import { useTexts } from "../../../frame/useTexts";

interface CalibrateButtonsProps {
  calibration: Calibration;
  theme: ThemeMode;
  onFinished?: () => void;
  /** Runs after what a button does by itself. */
  onClick: () => void;
}

/** Looks like the bar under a drill. While taps are wanted, only a new start is offered, out of their way. */
export function CalibrateButtons({ calibration, theme, onFinished, onClick }: CalibrateButtonsProps) {
  const { getString } = useTexts();
  const getLabel = (key: TextKey<"calibrate">) => getString(key, "calibrate", AppId.KIV);
  const { step } = calibration;
  const isStart = step <= CalibrationStep.Introduction;
  const startOrRestart = (
    <Button
      state="enabled"
      icon={isStart ? <StartIcon /> : <ReplayIcon />}
      label={getLabel(isStart ? "calibrate_button_start" : "calibrate_button_restart")}
      labelSide="left"
      onClick={() => calibration.startOrRestart()}
    />
  );
  return (
    <div className={`DrillBottomNavigation DrillBottomNavigation--${theme}`} onClick={onClick}>
      {step === CalibrationStep.Tap ? (
        <div className="DrillBottomNavigation__Center">{startOrRestart}</div>
      ) : (
        <>
          <div className="DrillBottomNavigation__Left">{startOrRestart}</div>
          <div className="DrillBottomNavigation__Right">
            {step < CalibrationStep.Done ? (
              <Button
                state="enabled"
                icon={<NextIcon />}
                label={getLabel("calibrate_button_skip_intro")}
                labelSide="right"
                onClick={() => calibration.skipIntroduction()}
              />
            ) : (
              <Button
                state="enabled"
                icon={<CheckIcon />}
                label={getLabel("calibrate_button_finish")}
                labelSide="right"
                onClick={() => calibration.finish(onFinished)}
              />
            )}
          </div>
        </>
      )}
    </div>
  );
}

const StartIcon = () => (
  <Icon>
    <path d="M8 5.5V18.5L18.5 12Z" />
  </Icon>
);
