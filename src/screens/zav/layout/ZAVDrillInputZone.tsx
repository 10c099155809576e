import type { ReactNode } from "react";
import { useSwipe, type SwipeDirection } from "../../../frame/drill/useSwipe";
import { isAWheelButtonOrListItemElement } from "../../../frame/wheel/isAWheelButtonOrListItemElement";
import "./ZAVDrillInputZone.css";

interface ZAVDrillInputZoneProps {
  componentType: "wheel" | "list";
  /** A tap beside the answers. */
  onClick: () => void;
  onSwipe: (direction: SwipeDirection) => void;
  /** The wheel or the list of answers. */
  children: ReactNode;
}

/** The place of the answers. Swipes over it and taps beside them do what the buttons below do. */
export function ZAVDrillInputZone({ componentType, onClick, onSwipe, children }: ZAVDrillInputZoneProps) {
  const swipe = useSwipe({
    onSwipe: (direction, start) => {
      if (!isAWheelButtonOrListItemElement(start)) onSwipe(direction);
    },
    onTap: (start) => {
      if (!isAWheelButtonOrListItemElement(start)) onClick();
    },
  });
  return (
    <div className="ZAVDrillInputZone" {...swipe}>
      <div className={componentType === "list" ? "ZAVDrillInputZone__List" : "ZAVDrillInputZone__Wheel"}>
        {children}
      </div>
    </div>
  );
}
