import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { getPath } from "../../../core/appPaths";
import { TransientStore } from "../../../core/stores/TransientStore";
import { Card } from "../../../frame/cards/Card";
import { ContinueIcon } from "../../../frame/icons/ContinueIcon";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../frame/useTexts";

/** Leads from a chapter of Zavelin, whose path below the app is given, to its theory. */
export function TheoryCard({ chapterPath }: { chapterPath: string }) {
  const { getString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const navigate = useAppNavigate();
  return (
    <Card
      title={getString("title_theory", "titles")}
      text={getString("theory_text", "general")}
      fullHeightRightIcon={<ContinueIcon app={AppId.ZAV} theme={theme} />}
      onClick={() => navigate(getPath(AppId.ZAV, `${chapterPath}/theory`))}
    />
  );
}
