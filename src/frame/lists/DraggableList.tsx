import {
  DragDropContext,
  Droppable,
  type DragStart,
  type DragUpdate,
  type DropResult,
  type ResponderProvided,
} from "@hello-pangea/dnd";
import { useEffect, useLayoutEffect, useRef, type ReactNode } from "react";
import { useTexts } from "../useTexts";
import "./DraggableList.css";
import { foldCards } from "./foldCards";
import { useDragLock } from "./useDragLock";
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

  const { lock, unlock } = useDragLock();
  // What is not announced here, the toolkit says in English.
  const { getString, formatString } = useTexts();
  const namePlace = ({ source, destination }: Partial<DragUpdate> & DragStart) =>
    `${(destination ?? source).index + 1} / ${children.length}`;
  const onDragStart = (start: DragStart, { announce }: ResponderProvided) => {
    lock();
    announce(namePlace(start));
  };
  const onDragUpdate = (update: DragUpdate, { announce }: ResponderProvided) => announce(namePlace(update));
  const onDragEnd = (result: DropResult, { announce }: ResponderProvided) => {
    const { draggableId, source, destination } = result;
    announce(formatString("move_done", "web", { place: namePlace(result) }));
    if (destination && destination.index !== source.index) onItemMoved(draggableId, source.index, destination.index);
    unlock();
  };
  return (
    <DragDropContext
      dragHandleUsageInstructions={getString("move_instructions", "web")}
      onBeforeCapture={drawAll}
      {...{ onDragStart, onDragUpdate, onDragEnd }}
    >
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
