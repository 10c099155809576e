import { memo } from "react";
import type { AppId } from "../../core/AppId";
import type { TextKey } from "../../core/texts/TextKey";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { DrillButtons } from "../../drills/run/DrillButtons";
import { useTexts } from "../useTexts";
import "./DrillBottomNavigation.css";
import { DrillBottomNavigationButton as Button } from "./DrillBottomNavigationButton";
import { CheckIcon, CorrectIcon, NextIcon, PauseIcon, ReplayIcon } from "./drillButtonIcons";

interface DrillBottomNavigationProps extends DrillButtons {
  app: AppId;
  /** The text of the next button. */
  nextButtonStringId?: TextKey<"drill">;
  /** Follows that text as it is. */
  nextButtonSuffix?: string;
  theme: ThemeMode;
}

/** The bar under a drill: back at the left, on at the right and, between them, what is done with the sound. */
export const DrillBottomNavigation = memo(function DrillBottomNavigation(props: DrillBottomNavigationProps) {
  const { app, correctButton, eraseButton, replayButton, theme } = props;
  const { nextButtonStringId = "drill_button_next", nextButtonSuffix = "" } = props;
  const { getString } = useTexts(app);

  const hasLeftButton = Boolean(correctButton || eraseButton);
  const replay = {
    state: replayButton,
    icon: <ReplayIcon />,
    label: getString("drill_button_replay", "drill"),
    onClick: props.replayButtonHandler,
  };
  const onward = [
    {
      state: props.nextButton,
      icon: <NextIcon />,
      label: getString(nextButtonStringId, "drill") + nextButtonSuffix,
      onClick: props.nextButtonHandler,
    },
    {
      state: props.validateButton,
      icon: <CheckIcon />,
      label: getString("drill_button_validate", "drill"),
      onClick: props.validateButtonHandler,
    },
    {
      state: props.finishButton,
      icon: <CheckIcon />,
      label: getString("drill_button_finish", "drill"),
      onClick: props.finishButtonHandler,
    },
  ].filter(({ state }) => state);
  return (
    <div className={`DrillBottomNavigation DrillBottomNavigation--${theme}`}>
      <div className="DrillBottomNavigation__Left">
        <Button
          state={correctButton}
          icon={<CorrectIcon />}
          label={getString("drill_button_correct", "drill")}
          labelSide="left"
          onClick={props.correctButtonHandler}
        />
        <Button
          state={eraseButton}
          icon={<CorrectIcon />}
          label={getString("custom_drill_correct_button", "custom_drills")}
          labelSide="left"
          onClick={props.eraseButtonHandler}
        />
        {!hasLeftButton && <Button {...replay} labelSide="left" />}
      </div>
      <div className="DrillBottomNavigation__Center">
        {hasLeftButton && <Button {...replay} />}
        <Button
          state={props.pauseButton}
          icon={<PauseIcon />}
          label={getString("drill_button_pause", "drill")}
          onClick={props.pauseButtonHandler}
        />
      </div>
      <div className="DrillBottomNavigation__Right">
        {/* By its place: the button that leads on keeps the focus when it changes its name. */}
        {onward.map((button, place) => (
          <Button key={place} {...button} labelSide="right" />
        ))}
      </div>
    </div>
  );
});
