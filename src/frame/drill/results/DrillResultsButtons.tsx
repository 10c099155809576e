import { useLocation } from "react-router";
import { useStore } from "zustand";
import { getDrillActionBarColor } from "../../../app/drillColors";
import { MenuAction } from "../../../core/menuActions";
import { AppButtonType } from "../../../core/theme/AppButtonType";
import { displaySimpleSnack } from "../../../core/snacks";
import { TransientStore } from "../../../core/stores/TransientStore";
import { getAppButtonTypeFromColor } from "../../../core/theme/appColors";
import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";
import { AppButton } from "../../AppButton";
import { MenuActionCallbacks } from "../../contextMenu/MenuActionCallbacks";
import { useAppNavigate } from "../../navigation/useAppNavigate";
import { useTexts } from "../../useTexts";
import { findNextScreen, type NextScreen } from "./findNextScreen";

/** The ways on. The one that helps the user most stands out. Their labels are English in every language. */
export function DrillResultsButtons({ results }: { results: DrillResultsProps }) {
  const { app, drillProps, stats, scoring } = results;
  const theme = useStore(TransientStore, (state) => state.theme);
  const { getString } = useTexts(app);
  const { pathname } = useLocation();
  const navigate = useAppNavigate();

  const next = findNextScreen(drillProps);
  const goTo = (screen: NextScreen) => {
    if ("path" in screen) navigate(screen.path, { replace: true });
    else displaySimpleSnack(getString(screen.endOfTheLine, "drill_results"));
  };
  const color = getAppButtonTypeFromColor(getDrillActionBarColor(drillProps, theme));
  const isDone = next !== undefined && stats.stars >= scoring.requiredStars;
  const button = { theme, width: 140, height: 44 };
  return (
    <div className="DrillResults__Buttons">
      <AppButton
        {...button}
        buttonType={AppButtonType.Standard}
        onClick={() => MenuActionCallbacks.onAction(MenuAction.Back) || navigate(-1)}
      >
        Back
      </AppButton>
      <AppButton
        {...button}
        buttonType={isDone ? AppButtonType.Standard : color}
        onClick={() => navigate(pathname, { replace: true })}
      >
        Retry
      </AppButton>
      {next && (
        <AppButton {...button} buttonType={isDone ? color : AppButtonType.Standard} onClick={() => goTo(next)}>
          Next
        </AppButton>
      )}
    </div>
  );
}
