import { memo, useMemo } from "react";
import { useStore } from "zustand";
import type { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { EditableCard, type ListItemProps } from "../../../frame/lists/EditableCard";
import { useTexts } from "../../../frame/useTexts";
import {
  getCustomDrillDescription,
  getCustomDrillTitle,
  getNoteNaming,
} from "../../../training/describe/describeCustomDrill";
import { CustomDrillIcon } from "../CustomDrillIcon";

interface QuickCustomDrillCardProps extends ListItemProps {
  app: AppId;
  drillString: string;
}

export const QuickCustomDrillCard = memo(function QuickCustomDrillCard(props: QuickCustomDrillCardProps) {
  const { app, drillString, ...item } = props;
  const { getString } = useTexts(app);
  const naming = useStore(SettingsStore, (settings) => getNoteNaming(app, settings));
  const drill = useMemo(() => new CustomDrill(app, drillString), [app, drillString]);
  return (
    <EditableCard
      {...item}
      title={getCustomDrillTitle(drill)}
      text={getCustomDrillDescription(drill, naming)}
      score={drill.getProperty("questions", 0) === 0 ? undefined : drill.getProperty("score", 0)}
      scoreLabel={getString("score_text_only", "general")}
      rightIcon={<CustomDrillIcon drill={drill} />}
      editButton="edit"
    />
  );
});
