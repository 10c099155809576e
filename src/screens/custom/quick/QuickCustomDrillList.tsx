import { useEffect } from "react";
import { useStore } from "zustand";
import { App } from "../../../app/App";
import type { AppId } from "../../../core/AppId";
import { getImageUrl } from "../../../core/appPaths";
import { ContextMenuConfiguration, MenuAction } from "../../../core/menuActions";
import { TransientStore } from "../../../core/stores/TransientStore";
import { getAppButtonTypeFromColor, getAppThemedColor } from "../../../core/theme/appColors";
import { QuickCustomDrillsHelper } from "../../../drills/custom/QuickCustomDrillsHelper";
import { reportStorageFailure } from "../../../drills/custom/reportStorageFailure";
import { ContentLayout } from "../../../frame/ContentLayout";
import { AddCardButton } from "../../../frame/lists/AddCardButton";
import { DraggableList } from "../../../frame/lists/DraggableList";
import { RectangleSelection } from "../../../frame/lists/RectangleSelection";
import { useEditableList } from "../../../frame/lists/useEditableList";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { Spinner } from "../../../frame/Spinner";
import { useTexts } from "../../../frame/useTexts";
import {
  getUidsInClipBoard,
  holdsDrills,
  quickCustomDrillsSource,
  toggleClipBoard,
} from "../../../training/programs/clipBoard";
import { pasteDrillClipBoardIntoQuickCustomDrills } from "../../../training/programs/pasteDrillClipBoardIntoQuickCustomDrills";
import { getCustomTrainingPath } from "../../../frame/navigation/getCustomTrainingPath";
import { deleteQuickDrills } from "./deleteQuickDrills";
import { QuickCustomDrillCard } from "./QuickCustomDrillCard";
import "./QuickCustomDrillList.css";
import { useQuickCustomDrills } from "./useQuickCustomDrills";

const menu: ContextMenuConfiguration = { ...ContextMenuConfiguration.default(), [MenuAction.SelectAll]: {} };
const menuWithPaste: ContextMenuConfiguration = { ...menu, [MenuAction.Paste]: {} };

/** The drills that the user has made in an app. Without any, it gives way to the editor. */
export function QuickCustomDrillList({ app }: { app: AppId }) {
  const { getString } = useTexts(app);
  const navigate = useAppNavigate();
  const theme = useStore(TransientStore, (state) => state.theme);
  const clipboard = useStore(TransientStore, (state) => state[app].customProgramsClipBoard);
  const inClipBoard = getUidsInClipBoard(clipboard, quickCustomDrillsSource);
  const canPaste = holdsDrills(clipboard);
  useAppRoute(canPaste ? menuWithPaste : menu);

  const { uids, strings, isEmpty, hasFailed } = useQuickCustomDrills(app);
  const newDrillPath = getCustomTrainingPath(app, "quickcustomdrill/new");
  useEffect(() => {
    if (isEmpty) navigate(newDrillPath, { replace: true });
  }, [isEmpty, navigate, newDrillPath]);

  /** The editor has taken the place of the list when the last drill went, and keeps it once a new one has been begun. */
  const comeBack = () => {
    const isInEditor = App.getCurrentLocation()?.pathname === newDrillPath;
    if (isInEditor && !TransientStore.getState().customDrillIsBegun)
      navigate(getCustomTrainingPath(app, "quickcustomdrills"), { replace: true });
  };
  const report = (thrownError: unknown) => reportStorageFailure(app, thrownError);
  const list = useEditableList(uids, {
    open: (uid) => navigate(getCustomTrainingPath(app, "quickcustomdrill", uid)),
    edit: (uid) => navigate(getCustomTrainingPath(app, "quickcustomdrill", uid, "edit")),
    delete: (targets) => void deleteQuickDrills(app, targets, comeBack).catch(report),
    cut: (targets) => toggleClipBoard(app, quickCustomDrillsSource, targets, true),
    copy: (targets) => toggleClipBoard(app, quickCustomDrillsSource, targets, false),
    paste: (after) => void pasteDrillClipBoardIntoQuickCustomDrills(app, after).catch(report),
  });
  // Places do not tell where it goes: a drill that cannot be read has no card, and stays in the list.
  const moveCard = (uid: string, _: number, to: number) => {
    const above = uids.filter((other) => other !== uid)[to - 1] ?? "";
    QuickCustomDrillsHelper.moveAfter(app, [uid], above);
  };

  const color = getAppThemedColor(app, theme, "ActionBarCustomDrills");
  const tint = getAppThemedColor(app, theme, "SecondaryCustomDrills");
  const header = {
    app,
    title: getString("title_quickcustomdrills", "titles"),
    color,
    theme,
    imagePath: getImageUrl("custom_training.jpg"),
    imageOverlayColor: "#000000",
    imageOverlayOpacity: 0.2,
  };
  const addButton = (
    <AddCardButton
      label={getString("add_quick_custom_drill", "custom_training")}
      buttonType={getAppButtonTypeFromColor(color)}
      theme={theme}
      onClick={() => navigate(newDrillPath)}
    />
  );
  return (
    <ContentLayout app={app} flexibleHeaderProps={header}>
      {uids.length === 0 ? (
        <div className="QuickCustomDrillList__Waiting">
          {hasFailed ? getString("quick_custom_drills_unreadable", "custom_training") : <Spinner />}
          {hasFailed && addButton}
        </div>
      ) : (
        <RectangleSelection list={list} tint={tint}>
          <DraggableList id="quickCustomDrills" onItemMoved={moveCard}>
            {uids.map((uid, index) => (
              <QuickCustomDrillCard
                key={uid}
                index={index}
                app={app}
                uid={uid}
                drillString={strings.get(uid)!}
                mode="change"
                selected={list.selection.has(uid)}
                cut={clipboard?.isACut === true && inClipBoard.includes(uid)}
                canPaste={canPaste}
                actions={list.actions}
              />
            ))}
          </DraggableList>
          {addButton}
        </RectangleSelection>
      )}
    </ContentLayout>
  );
}
