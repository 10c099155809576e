import { useRef, useState } from "react";
import { useResize } from "../useResize";
import "./AnimatedCircle.css";

interface AnimatedCircleProps {
  animated?: boolean;
  /** Milliseconds, like the delay. */
  animationDuration?: number;
  animationDelay?: number;
  strokeColor?: string;
  strokeWidth?: number;
}

/** A circle that fills its box. Its line is drawn once, from the top and clockwise. */
export function AnimatedCircle(props: AnimatedCircleProps) {
  const {
    animated = true,
    animationDuration = 400,
    animationDelay = 0,
    strokeColor = "#000000",
    strokeWidth = 2,
  } = props;
  const circle = useRef<SVGSVGElement>(null);
  const [isResized, setIsResized] = useState(false);
  // A line that is still being drawn would run beside the buttons that have just moved with the window.
  useResize(
    circle,
    () => {},
    () => setIsResized(true),
  );
  const drawing = animated &&
    !isResized && { animation: `AnimatedCircle ${animationDuration}ms ${animationDelay}ms linear backwards` };
  return (
    <svg ref={circle} className="AnimatedCircle" aria-hidden="true">
      <circle cx="50%" cy="50%" r="50%" pathLength={1} style={{ stroke: strokeColor, strokeWidth, ...drawing }} />
    </svg>
  );
}
