import type { ReactNode } from "react";
import "./DrillResultsSection.css";

interface DrillResultsSectionProps {
  title: string;
  /** Explains what can be done with the table. */
  text: string;
  /** The element that holds the text, where something else is named after it. */
  textId?: string;
  children: ReactNode;
}

/** A table below the results, for those who want to know more. */
export function DrillResultsSection({ title, text, textId, children }: DrillResultsSectionProps) {
  return (
    <section className="DrillResultsSection">
      <h3>{title}</h3>
      <p id={textId}>{text}</p>
      <div className="DrillResultsSection__Table">{children}</div>
    </section>
  );
}
