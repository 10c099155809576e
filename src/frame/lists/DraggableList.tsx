import { DragDropContext, Droppable, type DropResult } from "@hello-pangea/dnd";
import { useEffect, useLayoutEffect, useRef, type ReactNode } from "react";
import "./DraggableList.css";
import { foldCards } from "./foldCards";
import { useDrawnLength } from "./useDrawnLength";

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

  /** Stands in place of the cards to come, as high as those that are there: whoever drags the scroll bar stays where they are. */
  const rest = useRef<HTMLDivElement>(null);
  const restLength = Math.max(0, children.length - drawnLength);
  useLayoutEffect(() => {
    const drawnHeight = rest.current!.offsetTop - (list.current!.firstElementChild as HTMLElement).offsetTop;
    rest.current!.style.height = `${restLength && (restLength * drawnHeight) / drawnLength}px`;
  }, [restLength, drawnLength]);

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
              <div ref={rest} />
            </div>
          </div>
        )}
      </Droppable>
    </DragDropContext>
  );
}
