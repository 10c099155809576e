import { useLocation } from "react-router";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { AppUtils } from "../../../core/AppUtils";
import { ContextMenuConfiguration, MenuAction } from "../../../core/menuActions";
import { TransientStore } from "../../../core/stores/TransientStore";
import { ContentLayout } from "../../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../../frame/ContentLayoutTheme";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { SoundBankLoadingGate } from "../../../frame/SoundBankLoadingGate";
import { useTexts } from "../../../frame/useTexts";
import { FreePractice } from "./FreePractice";

const app = AppId.KIV;

const menu: ContextMenuConfiguration = {
  ...ContextMenuConfiguration.default(),
  [MenuAction.SaveConfiguration]: {},
  [MenuAction.LoadConfiguration]: {},
  [MenuAction.DeleteConfigurations]: {},
};

/** The page on which a user writes rhythms of their own and has them played. */
export function FreePracticeScreen() {
  useAppRoute(menu);
  const { getString } = useTexts(app);
  const theme = useStore(TransientStore, (state) => state.theme);
  // Going to the page from the page itself begins anew with what is stored. That is how a loaded configuration is shown.
  const { key } = useLocation();
  const header = {
    app,
    title: getString("title_freepractice", "titles"),
    color: AppUtils.getAppThemedColor(app, theme, "ActionBarDefault"),
    collapsed: true,
    theme,
  };
  return (
    <ContentLayout app={app} contentBackground={ContentLayoutTheme.NoCard} flexibleHeaderProps={header}>
      <SoundBankLoadingGate>
        <FreePractice key={key} theme={theme} />
      </SoundBankLoadingGate>
    </ContentLayout>
  );
}
