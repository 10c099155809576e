/*
 * Frames the polyrhythm tool with a titled page and a wizard gate. The gate is given a function
 * that works out, from the wizards already seen, whether the polyrhythm wizard is due. The theme
 * is read here and handed down as a prop.
 */
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { TransientStore } from "../../../core/stores/TransientStore";
import { WizardIds } from "../../../core/stores/WizardIds";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { RhythmToolPage } from "../../kiv/RhythmToolPage";
import { WizardDefinition } from "../../tutorials/WizardDefinition";
import { WizardGate } from "../../tutorials/WizardGate";
import { Polyrhythms } from "./Polyrhythms";

const app = AppId.KIV;

/** The page on which one pulse is played against another. */
export function PolyrhythmsScreen() {
  useAppRoute();
  const { getString } = useTexts(app);
  // The selector picks the theme alone, so other changes in this store do not render the page
  // again.
  const theme = useStore(TransientStore, (state) => state.theme);
  return (
    <RhythmToolPage title={getString("title_polyrhythms", "titles")}>
      <WizardGate app={app} getDueWizard={(seen) => WizardDefinition.getDue(seen, app, [WizardIds.POLYRHYTHMS])}>
        <Polyrhythms theme={theme} />
      </WizardGate>
    </RhythmToolPage>
  );
}
