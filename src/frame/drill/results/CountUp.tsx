import { formatGrouped } from "../../../core/texts/formatNumbers";
import "./CountUp.css";

interface CountUpProps {
  value: number;
  delayMs?: number;
}

/** A number that counts up from 0 within a second. The style sheet counts; the page knows only the number itself. */
export function CountUp({ value, delayMs = 0 }: CountUpProps) {
  return (
    <span className="CountUp" style={{ "--digits": String(value).length, animationDelay: `${delayMs}ms` }}>
      <span className="CountUp__Running" style={{ "--count": value }} aria-hidden />
      <span className="CountUp__Value">{formatGrouped(value)}</span>
    </span>
  );
}
