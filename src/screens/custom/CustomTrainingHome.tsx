import { useEffect, useEffectEvent, useState } from "react";
import { useLocation } from "react-router";
import { useStore } from "zustand";
import { QUICK_CUSTOM_DRILLS_UID } from "../../../protocol/programs";
import { App } from "../../app/App";
import type { AppId } from "../../core/AppId";
import { getImageUrl } from "../../core/appPaths";
import { ContextMenuConfiguration, MenuAction } from "../../core/menuActions";
import { TransientStore } from "../../core/stores/TransientStore";
import { getAppButtonTypeFromColor, getAppThemedColor } from "../../core/theme/appColors";
import { Card } from "../../frame/cards/Card";
import { ContentLayout } from "../../frame/ContentLayout";
import { AddCardButton } from "../../frame/lists/AddCardButton";
import { CardActionBar } from "../../frame/lists/CardActionBar";
import { DraggableCard } from "../../frame/lists/DraggableCard";
import { DraggableList } from "../../frame/lists/DraggableList";
import { useAppNavigate } from "../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { useTexts } from "../../frame/useTexts";
import "./CustomTrainingHome.css";
import { getCustomTrainingPath } from "../../frame/navigation/getCustomTrainingPath";
import { CustomProgramCard } from "./programs/CustomProgramCard";
import { EditModeArea } from "./programs/EditModeArea";
import { EditModeButton } from "./programs/EditModeButton";
import { EditModeSyncVeil } from "./programs/EditModeSyncVeil";
import { useLeaveOrDeleteDialog } from "./programs/menu/useLeaveOrDeleteDialog";
import { getProgramPath } from "../../frame/navigation/programPaths";
import { useCustomPrograms } from "./programs/useCustomPrograms";
import { useEditMode } from "./programs/useEditMode";
import { useProgramSync } from "./programs/useProgramSync";

const menu: ContextMenuConfiguration = { ...ContextMenuConfiguration.default(), [MenuAction.EnterEditMode]: {} };
const editMenu: ContextMenuConfiguration = { ...ContextMenuConfiguration.default(), [MenuAction.ExitEditMode]: {} };

interface CustomTrainingHomeProps {
  app: AppId;
  /** Of the cards, in the user's order. */
  uids: readonly string[];
  hasQuickDrills: boolean;
}

/** The programs and drills that the user has made or joined in an app, and the way to more. */
export function CustomTrainingHome({ app, uids, hasQuickDrills }: CustomTrainingHomeProps) {
  const isEditing = useEditMode(app);
  useAppRoute(isEditing ? editMenu : menu);
  useProgramSync(app);
  const { getString } = useTexts(app);
  const navigate = useAppNavigate();
  const theme = useStore(TransientStore, (state) => state.theme);
  const helper = useCustomPrograms(app);
  const leaveOrDelete = useLeaveOrDeleteDialog(app);

  const openQuickDrills = () =>
    navigate(getCustomTrainingPath(app, hasQuickDrills ? "quickcustomdrills" : "quickcustomdrill/new"));
  // A user who has just saved the drill that they were playing is shown where it now lies.
  useOnArrivalFromQuickDrill(app, openQuickDrills);

  const quickDrillsCard = (
    <Card
      title={getString("quick_custom_drills_title", "custom_training")}
      text={getString("quick_custom_drills_text", "custom_training")}
      imagePath={getImageUrl("custom_training.jpg")}
      onClick={openQuickDrills}
    />
  );
  const programCard = (uid: string) => {
    const remove = () => void leaveOrDelete(uid);
    const actions = helper.getEditableProgram(uid)
      ? { editCallback: () => navigate(getProgramPath(app, uid, "edit")), deleteCallback: remove }
      : { leaveCallback: remove };
    const actionBar = <CardActionBar visible={isEditing} {...actions} />;
    const program = helper.getAvailableProgram(uid);
    return program && <CustomProgramCard {...{ app, program, actionBar }} />;
  };

  const color = getAppThemedColor(app, theme, "ActionBarCustomDrills");
  const header = {
    app,
    title: getString("title_customtraining", "titles"),
    color,
    collapsed: true,
    theme,
    additionalIcons: uids.length > 1 && <EditModeButton app={app} />,
  };
  return (
    <ContentLayout app={app} flexibleHeaderProps={header}>
      <EditModeArea app={app}>
        <div className="CustomTrainingHome">
          <DraggableList
            id="customTrainingHome"
            disabled={!isEditing}
            onItemMoved={(uid, _, to) => isEditing && helper.moveProgram(uid, uids[to]!)}
          >
            {uids.map((uid, index) => (
              <DraggableCard key={uid} id={uid} index={index} disabled={!isEditing}>
                {uid === QUICK_CUSTOM_DRILLS_UID ? quickDrillsCard : programCard(uid)}
              </DraggableCard>
            ))}
          </DraggableList>
          <AddCardButton
            label={getString("add_custom_training", "custom_training")}
            buttonType={getAppButtonTypeFromColor(color)}
            theme={theme}
            onClick={() => navigate(getCustomTrainingPath(app, "wizard"))}
          />
        </div>
      </EditModeArea>
      <EditModeSyncVeil app={app} />
    </ContentLayout>
  );
}

function useOnArrivalFromQuickDrill(app: AppId, onArrival: () => void): void {
  const location = useLocation();
  const [comesFrom] = useState(() => App.getPreviousLocation(location)?.pathname ?? "");
  const comesFromADrill = new RegExp(`^${getCustomTrainingPath(app, "quickcustomdrill")}/\\d+$`).test(comesFrom);
  const handle = useEffectEvent(onArrival);
  useEffect(() => {
    if (comesFromADrill) handle();
  }, [comesFromADrill]);
}
