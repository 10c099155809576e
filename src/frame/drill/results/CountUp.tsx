import { formatGrouped } from "../../../core/texts/formatNumbers";
import "./CountUp.css";

interface CountUpProps {
  value: number;
  delayMs?: number;
}

/** A number that counts up from 0 within a second. The style sheet counts; the page knows only the number itself. */
export function CountUp({ value, delayMs = 0 }: CountUpProps) {
  const text = formatGrouped(value);
  const style = { "--count": value, "--shown": `"${text}"`, animationDelay: `${delayMs}ms` };
  return (
    <span className="CountUp">
      <span className="CountUp__Running" style={style} aria-hidden />
      <span className="CountUp__Value">{text}</span>
    </span>
  );
}
