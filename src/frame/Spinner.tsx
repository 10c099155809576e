import type { CSSProperties } from "react";

interface SpinnerProps {
  /** Of the bars. */
  color?: string;
  text?: string;
  /** Follows the text. Screen readers do not say each of its changes. */
  progress?: string;
  style?: CSSProperties;
}

/**
 * A wave through five bars: something is on its way. Its looks are in the page file, because the boot screen shows the
 * same bars before any stylesheet has arrived.
 */
export function Spinner({ color, text, progress, style }: SpinnerProps) {
  return (
    <div className="Spinner" role="status" style={style}>
      {Array.from({ length: 5 }, (_, bar) => (
        <div key={bar} className="Spinner__Item" style={{ backgroundColor: color }} />
      ))}
      {/* The text of the boot screen starts hidden. */}
      {text && (
        <div className="Spinner__Text" style={{ visibility: "visible" }}>
          {text}
          {progress && <span aria-live="off"> {progress}</span>}
        </div>
      )}
    </div>
  );
}
