import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { ContextMenuConfiguration, MenuAction } from "../../../core/menuActions";
import { TransientStore } from "../../../core/stores/TransientStore";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { RhythmToolPage } from "../../kiv/RhythmToolPage";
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
  return (
    <RhythmToolPage title={getString("title_freepractice", "titles")}>
      <FreePractice theme={theme} />
    </RhythmToolPage>
  );
}
