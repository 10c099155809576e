import { useEffect, useRef, useState, type MouseEvent, type ReactNode } from "react";
import { getSelectionKeys } from "./CardActions";
import { findTouched, followRubberBand, type Band } from "./followRubberBand";
import "./RectangleSelection.css";
import type { EditableList } from "./useEditableList";

interface RectangleSelectionProps {
  list: EditableList;
  tint: string;
  disabled?: boolean;
  children: ReactNode;
}

/** The ground that a list lies on. A rubber band drawn on it selects cards, and a click on it none. */
export function RectangleSelection({ list, tint, disabled, children }: RectangleSelectionProps) {
  const [band, setBand] = useState<Band>();
  const stopBand = useRef<() => void>(undefined);
  const hasDrawn = useRef(false);
  useEffect(() => () => stopBand.current?.(), []);

  const onMouseDown = (event: MouseEvent<HTMLElement>) => {
    if (disabled || event.button !== 0 || !isOn(event, ".DraggableCard__Handle")) return;
    const area = event.currentTarget;
    const { shift, ctrl } = getSelectionKeys(event);
    let { selection } = list;
    const kept = shift || ctrl ? selection.selected : [];
    stopBand.current?.();
    const stopFollowing = followRubberBand(area, event, (drawn) => {
      hasDrawn.current = true;
      selection = selection.sweep(findTouched(selection.uids, area, drawn), kept);
      list.setSelection(selection);
      setBand(drawn);
    });
    const stop = () => {
      stopFollowing();
      window.removeEventListener("mouseup", stop);
      setBand(undefined);
      // After the click that follows the release.
      setTimeout(() => (hasDrawn.current = false));
    };
    // On the window: the button may be released anywhere.
    window.addEventListener("mouseup", stop);
    stopBand.current = stop;
  };

  return (
    <div
      className="RectangleSelection__Container"
      style={{ "--tint": tint }}
      onMouseDown={onMouseDown}
      onClickCapture={(event) => {
        if (hasDrawn.current) event.stopPropagation();
        else if (isOn(event, ".Card, .DraggableCard__Handle")) list.setSelection(list.selection.clear());
      }}
    >
      {children}
      {band && <div className="RectangleSelection" style={band} />}
    </div>
  );
}

/** On the list but not on `except`. The events of a card's menu come here too, though it lies elsewhere on the page. */
function isOn({ target, currentTarget }: MouseEvent, except: string): boolean {
  return target instanceof Element && currentTarget.contains(target) && !target.closest(except);
}
