import { useMemo, type ComponentProps } from "react";
import { Card } from "../cards/Card";
import { CardActionBar } from "./CardActionBar";
import type { CardActions } from "./CardActions";
import { ContextMenuArea } from "./ContextMenuArea";
import { DraggableCard } from "./DraggableCard";

/** The purpose of a list's cards: a click opens one; or they are selected and copied; or changed as well. */
export type ListMode = "open" | "copy" | "change";

/** The properties that a list hands to each of its cards. All of them compare by identity, for `memo`. */
export interface ListItemProps {
  uid: string;
  index: number;
  mode: ListMode;
  selected: boolean;
  cut: boolean;
  canPaste: boolean;
  actions: CardActions;
}

interface EditableCardProps extends ListItemProps, Omit<ComponentProps<typeof Card>, keyof ListItemProps> {
  /** The button that runs the list's `edit`. */
  editButton?: "edit" | "rename";
}

/** So many cards are drawn with their buttons faster than anybody notices. */
const shortListLength = 20;

/** A card of an editable list, with its handle, its menu and its buttons. */
export function EditableCard({ uid, index, mode, canPaste, actions, editButton, ...card }: EditableCardProps) {
  const isSelectable = mode !== "open";
  const canChange = mode === "change";
  const isFarDown = index >= shortListLength;
  // Kept: a deletion renumbers all cards below it, and the buttons are most of what a card has to draw.
  const actionBar = useMemo(() => {
    const edit = () => actions.edit(uid);
    return (
      <CardActionBar
        visible={canChange}
        lazy={isFarDown}
        renameCallback={editButton === "rename" ? edit : undefined}
        editCallback={editButton === "edit" ? edit : undefined}
        deleteCallback={() => actions.run("delete", uid)}
        cutCallback={() => actions.run("cut", uid)}
        copyCallback={() => actions.run("copy", uid)}
        pasteCallback={canPaste ? () => actions.paste(uid) : undefined}
      />
    );
  }, [actions, uid, canChange, canPaste, editButton, isFarDown]);
  return (
    <DraggableCard id={uid} index={index} disabled={!canChange}>
      <ContextMenuArea uid={uid} enabled={isSelectable} actions={actions} canCut={canChange} canPaste={canPaste}>
        <Card
          {...card}
          selected={isSelectable ? card.selected : undefined}
          disableRipple={isSelectable}
          onClick={(event) => (isSelectable ? actions.click(uid, event) : actions.open(uid, event))}
          onDoubleClick={isSelectable ? (event) => actions.doubleClick(uid, event) : undefined}
          actionBar={actionBar}
        />
      </ContextMenuArea>
    </DraggableCard>
  );
}
