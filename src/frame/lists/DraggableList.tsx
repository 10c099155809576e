import { DragDropContext, Droppable, type DropResult } from "@hello-pangea/dnd";
import { useEffect, useRef, type ReactNode } from "react";
import "./DraggableList.css";
import { foldCards } from "./foldCards";
import { useDrawnLength } from "./useDrawnLength";

/** In pixels, with the gap to the next card. */
const usualCardHeight = 190;

interface DraggableListProps {
  id: string;
  /** Called only when the place has changed. The list has to be drawn in its new order at once, or the card jumps back. */
  onItemMoved: (id: string, from: number, to: number) => void;
  disabled?: boolean;
  /** `DraggableCard`s. What does not move, such as a button that adds one, goes after the list. */
  children: readonly ReactNode[];
}

/** Cards that the user puts in order by their handles: with the pointer, or with Space and the arrow keys. */
export function DraggableList({ id, onItemMoved, disabled, children }: DraggableListProps) {
  const list = useRef<HTMLElement>(null);
  const [drawnLength, drawAll] = useDrawnLength(children.length);
  useEffect(() => foldCards(list.current!), []);
  const onDragEnd = ({ draggableId, source, destination }: DropResult) => {
    if (destination && destination.index !== source.index) onItemMoved(draggableId, source.index, destination.index);
  };
  return (
    <DragDropContext onBeforeCapture={drawAll} onDragEnd={onDragEnd}>
      <Droppable droppableId={id} isDropDisabled={disabled}>
        {({ innerRef, droppableProps, placeholder }) => (
          <div className="DraggableList">
            <div
              ref={(element) => innerRef((list.current = element))}
              className="DraggableList__Cards"
              {...droppableProps}
            >
              {children.slice(0, drawnLength)}
              {placeholder}
              {/* In place of the cards to come, or the scroll bar would jump. */}
              <div style={{ height: usualCardHeight * Math.max(0, children.length - drawnLength) }} />
            </div>
          </div>
        )}
      </Droppable>
    </DragDropContext>
  );
}
