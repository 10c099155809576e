import type { ReactNode } from "react";
import "./ConfigurationFragment.css";

interface ConfigurationChoiceProps {
  label: string;
  onChoose: () => void;
  /** A picture of what is chosen. */
  children: ReactNode;
}

export function ConfigurationChoice({ label, onChoose, children }: ConfigurationChoiceProps) {
  return (
    <div className="ConfigurationChoice">
      {/* Beside the button, not in it: the picture may be made of buttons itself. */}
      <div className="ConfigurationChoice__Picture" inert>
        {children}
      </div>
      <button
        type="button"
        className="ConfigurationChoice__Button"
        // The second click of a double one would answer the next question, which appears in the same place.
        onClick={(event) => event.detail < 2 && onChoose()}
      >
        {label}
      </button>
    </div>
  );
}
