/*
 * Draws the page that the chapter list and the drill list of a program share. The caller supplies
 * the list, the texts, the handlers and the drawing of a card, and the mode decides what is
 * possible: selecting outside open mode, and dragging, pasting and adding in change mode. Actions
 * on the cards pass through `useEditableList` to `list`, which makes the change. Deleting takes a
 * detour through `deleteProgramItems`, which adds the offer to undo.
 */
import { useMemo, type ReactNode } from "react";
import { useStore } from "zustand";
import { App } from "../../../../app/App";
import type { AppId } from "../../../../core/AppId";
import { displaySimpleSnack } from "../../../../core/snacks";
import { TransientStore } from "../../../../core/stores/TransientStore";
import { getMatchingButtonType, getSecondaryColor } from "../../../../drills/custom/customProgramColors";
import { reportStorageFailure } from "../../../../drills/custom/reportStorageFailure";
import { ContentLayout } from "../../../../frame/ContentLayout";
import { AddCardButton } from "../../../../frame/lists/AddCardButton";
import { DraggableList } from "../../../../frame/lists/DraggableList";
import type { ListItemProps } from "../../../../frame/lists/EditableCard";
import { RectangleSelection } from "../../../../frame/lists/RectangleSelection";
import { useEditableList } from "../../../../frame/lists/useEditableList";
import { useTexts } from "../../../../frame/useTexts";
import type { ProgramPlace } from "../../../../training/programs/checkForIntegrity";
import { getUidsInClipBoard } from "../../../../training/programs/clipBoard";
import type { ProgramItem, ProgramList } from "../../../../training/programs/ProgramList";
import { EditModeArea } from "../EditModeArea";
import { EditModeSyncVeil, useIsVeiled } from "../EditModeSyncVeil";
import { CustomProgramMenu } from "../menu/CustomProgramMenu";
import { useCustomPrograms } from "../useCustomPrograms";
import { deleteProgramItems, type DeletionTexts } from "./deleteProgramItems";
import "./ProgramListPage.css";
import { useListMode } from "./useListMode";
import { useProgramHeader } from "./useProgramHeader";

interface ProgramListPageProps<Item extends ProgramItem> {
  app: AppId;
  place: ProgramPlace;
  type: "chapters" | "drills";
  list: ProgramList<Item>;
  texts: DeletionTexts & { readonly add: string; readonly empty: string };
  onOpen: (uid: string) => void;
  onEdit: (uid: string) => void;
  /** Called only when the list has room. */
  onAdd: () => void;
  /**
   * The result goes straight into an array of children, so it must carry a React `key`.
   */
  drawCard: (item: Item, props: ListItemProps) => ReactNode;
}

/** The chapters or the drills of a program as cards, which edit mode makes an editor of. */
export function ProgramListPage<Item extends ProgramItem>(props: ProgramListPageProps<Item>) {
  const { app, place, type, list, texts, drawCard } = props;
  const { program } = place;
  const { getString } = useTexts(app);
  const header = useProgramHeader(app, place);
  const isCreator = useCustomPrograms(app).getEditableProgram(program.uid) !== undefined;
  const mode = useListMode(app, program.uid);
  const clipboard = useStore(TransientStore, (state) => state[app].customProgramsClipBoard);
  // One answer for the cards, the menu and the paste action, so that they agree on whether pasting
  // is possible.
  const canPaste = mode === "change" && list.accepts(clipboard);
  // Marks the cards that were cut from this list. A copy marks none.
  const cutUids = mode === "change" && clipboard?.isACut ? getUidsInClipBoard(clipboard, list.source) : [];

  const items = list.getItems();
  // In open mode there is nothing to select, so the selection works on an empty list.
  const selectableUids = useUids(mode === "open" ? [] : items);

  // Pastes under the lock of the API helper and waits for the outcome. Only "full" is reported to
  // the user here, and an error passes on to whoever called.
  const paste = async (after?: string) => {
    const result = await App.getAPIHelper().whileLocked(() => list.paste(after));
    if (result === "full") displaySimpleSnack(texts.full);
  };
  // The veil stops the mouse only, and keys would change cards that the user cannot see.
  const isVeiled = useIsVeiled(app);
  const editable = useEditableList(selectableUids, {
    open: props.onOpen,
    edit: props.onEdit,
    delete: (uids) => {
      if (!isVeiled) deleteProgramItems(app, list, uids, texts);
    },
    cut: (uids) => list.cut(uids),
    copy: (uids) => list.copy(uids),
    // The action does not wait for the paste, so a failure has to be caught here or it would end
    // as an unhandled rejection.
    paste: (after) => {
      if (canPaste && !isVeiled) paste(after).catch((thrownError: unknown) => reportStorageFailure(app, thrownError));
    },
  });

  const { theme } = header;
  const tint = getSecondaryColor(program.color, theme);
  const shared = { mode, canPaste, actions: editable.actions };
  // The move handler checks the mode itself, so a drop outside change mode alters nothing. The
  // hints below an empty list depend on the mode: in open mode the creator gets one, in change
  // mode only a list of drills does. Whether the list is full is asked at the click, and then the
  // message takes the place of `onAdd`.
  return (
    <ContentLayout app={app} flexibleHeaderProps={header}>
      <EditModeArea app={app}>
        <RectangleSelection list={editable} tint={tint} disabled={mode === "open"}>
          <DraggableList
            id={type === "chapters" ? "customProgramChapters" : "customProgramDrills"}
            disabled={mode !== "change"}
            onItemMoved={(uid, from, to) => mode === "change" && list.move(uid, from, to)}
          >
            {items.map((item, index) => {
              const { uid } = item;
              // Both are looked up by uid, so the marks stay with their items when the order
              // changes.
              const [selected, cut] = [editable.selection.has(uid), cutUids.includes(uid)];
              return drawCard(item, { ...shared, uid, index, selected, cut });
            })}
          </DraggableList>
          {items.length === 0 && (
            <p className="ProgramListPage__Empty">
              <strong>{texts.empty}</strong>
              {isCreator && mode === "open" && getString("custom_program_empty_hint", "custom_training")}
              {type === "drills" && mode === "change" && getString("custom_program_fill_hint", "custom_training")}
            </p>
          )}
          <AddCardButton
            label={texts.add}
            displayed={mode === "change"}
            buttonType={getMatchingButtonType(program.color)}
            theme={theme}
            onClick={() => (list.isFull() ? displaySimpleSnack(texts.full) : props.onAdd())}
          />
        </RectangleSelection>
      </EditModeArea>
      <EditModeSyncVeil app={app} />
      <CustomProgramMenu app={app} type={type} place={place} canPaste={canPaste} />
    </ContentLayout>
  );
}

/** The same array for as long as the uids are the same. The items cannot tell that: they change in place. */
function useUids(items: readonly ProgramItem[]): readonly string[] {
  // Strings compare by value, so the memo holds while uids and order are the same. Going from
  // ["a","b"] to ["b","a"] changes the text and gives a new array.
  const text = JSON.stringify(items.map(({ uid }) => uid));
  return useMemo(() => JSON.parse(text) as string[], [text]);
}
