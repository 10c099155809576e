import { useEffect, useState } from "react";
import { useScreenKey } from "../../../frame/keyboard/ScreenKey";
import "./LateTapsGuard.css";

/** Long enough to look up and stop. */
const guardMs = 1500;

/**
 * Lies over the results of a reading drill, which ends by itself, even while a reader who has lost the place taps on.
 * Those taps would scroll the results away, or press the button that has taken the place of the tap button.
 */
export function LateTapsGuard() {
  const [isOn, setIsOn] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsOn(false), guardMs);
    return () => clearTimeout(timer);
  }, []);
  useScreenKey({ key: " " }, () => isOn);
  return isOn && <div className="LateTapsGuard" />;
}
