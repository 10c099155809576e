import type { ReactNode } from "react";
import { useAnswerArea } from "../../../frame/drill/useAnswerArea";
import { useSwipe, type SwipeDirection } from "../../../frame/drill/useSwipe";
import { isAWheelButtonOrListItemElement } from "../../../frame/wheel/isAWheelButtonOrListItemElement";
import "./ZAVDrillInputZone.css";

interface ZAVDrillInputZoneProps {
  componentType: "wheel" | "list";
  /** Another one whenever something new is asked, and true while something is played before that. */
  question: object | true | undefined;
  /** A tap beside the answers. */
  onClick: () => void;
  onSwipe: (direction: SwipeDirection) => void;
  /** The wheel or the list of answers. */
  children: ReactNode;
}

/** The place of the answers. Swipes over it and taps beside them do what the buttons below do. */
export function ZAVDrillInputZone(props: ZAVDrillInputZoneProps) {
  const { componentType, question, onClick, onSwipe, children } = props;
  const area = useAnswerArea(question);
  const swipe = useSwipe({
    onSwipe: (direction, start) => {
      if (!isAWheelButtonOrListItemElement(start)) onSwipe(direction);
    },
    onTap: (start) => {
      if (!isAWheelButtonOrListItemElement(start)) onClick();
    },
  });
  return (
    <div className="ZAVDrillInputZone" {...swipe} {...area}>
      <div className={componentType === "list" ? "ZAVDrillInputZone__List" : "ZAVDrillInputZone__Wheel"}>
        {children}
      </div>
    </div>
  );
}
