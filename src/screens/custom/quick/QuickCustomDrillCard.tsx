import { memo, useMemo } from "react";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { getDrillDrawableId } from "../../../drills/custom/customReadingDrill";
import { Card } from "../../../frame/cards/Card";
import { DrillTypeIcon, type DrillTypeIconId } from "../../../frame/icons/DrillTypeIcon";
import { CardActionBar } from "../../../frame/lists/CardActionBar";
import { ContextMenuArea } from "../../../frame/lists/ContextMenuArea";
import type { CardActions } from "../../../frame/lists/CardActions";
import { DraggableCard } from "../../../frame/lists/DraggableCard";
import { useTexts } from "../../../frame/useTexts";
import {
  getCustomDrillDescription,
  getCustomDrillTitle,
  getNoteNaming,
} from "../../../training/describe/describeCustomDrill";

interface QuickCustomDrillCardProps {
  app: AppId;
  uid: string;
  index: number;
  drillString: string;
  selected: boolean;
  cut: boolean;
  canPaste: boolean;
  tint: string;
  theme: ThemeMode;
  actions: CardActions;
  onEdit: (uid: string) => void;
}

export const QuickCustomDrillCard = memo(function QuickCustomDrillCard(props: QuickCustomDrillCardProps) {
  const { app, uid, index, drillString, selected, cut, canPaste, tint, theme, actions, onEdit } = props;
  const { getString } = useTexts(app);
  const naming = useStore(SettingsStore, (settings) => getNoteNaming(app, settings));
  const drill = useMemo(() => new CustomDrill(app, drillString), [app, drillString]);
  const icon = (app === AppId.YOSK ? getDrillDrawableId(drill) : drill.type) as DrillTypeIconId;
  return (
    <DraggableCard id={uid} index={index}>
      <ContextMenuArea uid={uid} actions={actions} canPaste={canPaste}>
        <Card
          title={getCustomDrillTitle(drill)}
          text={getCustomDrillDescription(drill, naming)}
          score={drill.getProperty("questions", 0) === 0 ? undefined : drill.getProperty("score", 0)}
          scoreLabel={getString("score_text_only", "general")}
          rightIcon={<DrillTypeIcon type={icon} />}
          selected={selected}
          cut={cut}
          tint={tint}
          theme={theme}
          disableRipple
          onClick={(event) => actions.click(uid, event)}
          onDoubleClick={(event) => actions.doubleClick(uid, event)}
          actionBar={
            <CardActionBar
              editCallback={() => onEdit(uid)}
              deleteCallback={() => actions.run("delete", uid)}
              cutCallback={() => actions.run("cut", uid)}
              copyCallback={() => actions.run("copy", uid)}
              pasteCallback={canPaste ? () => actions.paste(uid) : undefined}
            />
          }
        />
      </ContextMenuArea>
    </DraggableCard>
  );
});
