import { useLocation } from "react-router";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { AppUtils } from "../../../core/AppUtils";
import { TransientStore } from "../../../core/stores/TransientStore";
import { ContentLayout } from "../../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../../frame/ContentLayoutTheme";
import { SoundBankLoadingGate } from "../../../frame/SoundBankLoadingGate";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { Calibrate } from "./Calibrate";

const app = AppId.KIV;

/** The page on which a user measures the delay of their taps again. */
export function CalibrationScreen() {
  useAppRoute();
  const { getString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const navigate = useAppNavigate();
  // Going to the page from the page itself silences the clicks, so it begins anew.
  const { key } = useLocation();
  const header = {
    app,
    title: getString("menu_calibrate", "menu", app),
    color: AppUtils.getAppThemedColor(app, theme, "ActionBarDefault"),
    collapsed: true,
    theme,
  };
  return (
    <ContentLayout app={app} contentBackground={ContentLayoutTheme.NoCard} flexibleHeaderProps={header}>
      <SoundBankLoadingGate>
        <Calibrate key={key} onFinished={() => navigate(-1)} />
      </SoundBankLoadingGate>
    </ContentLayout>
  );
}
