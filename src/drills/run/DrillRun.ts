import type { DrillContentProps } from "../DrillProps";

/**
 * One run of a drill, from its start to its results, as the page sees it. A new start is a new run, and making one starts
 * nothing.
 */
export interface DrillRun {
  open(): void;
  /** The user leaves. Every timer and sound of the run ends here. */
  close(): void;
  /** A custom drill can be saved while it is played. */
  setProps(props: DrillContentProps): void;
}

/** The screen that shows a run, as the run sees it. */
export interface RunScreen {
  updateUI(): void;
  /** The drill asks for what cannot be, so there is nothing to show. */
  leave(): void;
}
