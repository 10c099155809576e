import { Draggable } from "@hello-pangea/dnd";
import type { ReactNode } from "react";
import { useTexts } from "../useTexts";
import "./DraggableList.css";
import { DragHandleIcon } from "./listIcons";

interface DraggableCardProps {
  id: string;
  index: number;
  disabled?: boolean;
  children: ReactNode;
}

/** One card of a `DraggableList`. */
export function DraggableCard({ id, index, disabled = false, children }: DraggableCardProps) {
  const label = useTexts().getString("action_move", "web");
  return (
    <Draggable draggableId={id} index={index} isDragDisabled={disabled}>
      {({ innerRef, draggableProps, dragHandleProps }) => (
        <div
          ref={innerRef}
          className={disabled ? "DraggableCard DraggableCard--disabled" : "DraggableCard"}
          {...draggableProps}
          style={{ ...draggableProps.style }}
        >
          <div className="DraggableCard__Handle" aria-label={disabled ? undefined : label} {...dragHandleProps}>
            <DragHandleIcon />
          </div>
          {children}
          <div className="DraggableCard__HandleBalancer" />
        </div>
      )}
    </Draggable>
  );
}
