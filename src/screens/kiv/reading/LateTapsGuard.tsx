import { useEffect, useState } from "react";
import { useDrillKey } from "../../../frame/drill/DrillKey";
import "./LateTapsGuard.css";

/** Long enough to look up and stop. */
const guardMs = 1500;

/**
 * Lies over the results of a drill that has ended in the middle of the music. The taps that still follow would scroll
 * them away, or press the button that has taken the place of the tap button.
 */
export function LateTapsGuard() {
  const [isOn, setIsOn] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsOn(false), guardMs);
    return () => clearTimeout(timer);
  }, []);
  useDrillKey({ key: " " }, () => isOn);
  return isOn && <div className="LateTapsGuard" />;
}
