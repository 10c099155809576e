import { useRef, type MouseEvent, type ReactNode } from "react";
import { switchEditMode } from "../../../app/switches";
import type { AppId } from "../../../core/AppId";
import "./EditModeArea.css";

/** The ground of a list, on which a double click switches edit mode. */
export function EditModeArea({ app, children }: { app: AppId; children: ReactNode }) {
  // A double click on a card ends on whatever has taken the card's place: often the ground of the next screen.
  const hasBegunOnGround = useRef(false);
  return (
    <div
      className="EditModeArea"
      onClickCapture={(event) => {
        if (event.detail === 1) hasBegunOnGround.current = isOnGround(event);
      }}
      onDoubleClick={(event) => hasBegunOnGround.current && isOnGround(event) && switchEditMode(app)}
    >
      {children}
    </div>
  );
}

/** The events of dialogs and menus come here too, though they lie elsewhere on the page. */
function isOnGround({ target, currentTarget }: MouseEvent): boolean {
  return (
    target instanceof Element &&
    currentTarget.contains(target) &&
    !target.closest(".Card, .DraggableCard__Handle, button")
  );
}
