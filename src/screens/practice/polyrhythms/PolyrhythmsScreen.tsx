import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { AppUtils } from "../../../core/AppUtils";
import { TransientStore } from "../../../core/stores/TransientStore";
import { WizardIds } from "../../../core/stores/WizardIds";
import { ContentLayout } from "../../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../../frame/ContentLayoutTheme";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { SoundBankLoadingGate } from "../../../frame/SoundBankLoadingGate";
import { useTexts } from "../../../frame/useTexts";
import { WizardDefinition } from "../../tutorials/WizardDefinition";
import { WizardGate } from "../../tutorials/WizardGate";
import { Polyrhythms } from "./Polyrhythms";

const app = AppId.KIV;

/** The page on which one pulse is played against another. */
export function PolyrhythmsScreen() {
  useAppRoute();
  const { getString } = useTexts(app);
  const theme = useStore(TransientStore, (state) => state.theme);
  const color = AppUtils.getAppThemedColor(app, theme, "ActionBarDefault");
  const header = { app, title: getString("title_polyrhythms", "titles"), color, collapsed: true, theme };
  return (
    <ContentLayout app={app} contentBackground={ContentLayoutTheme.NoCard} flexibleHeaderProps={header}>
      <SoundBankLoadingGate>
        <WizardGate app={app} getDueWizard={(seen) => WizardDefinition.getDue(seen, app, [WizardIds.POLYRHYTHMS])}>
          <Polyrhythms theme={theme} />
        </WizardGate>
      </SoundBankLoadingGate>
    </ContentLayout>
  );
}
