import type { CSSProperties, ReactNode } from "react";

export type WheelButtonId = number | string;

export interface WheelButtonItem<Id extends WheelButtonId = WheelButtonId> {
  id: Id;
  /** Display markup, shown when there is no content. */
  label?: string;
  content?: ReactNode;
  /** Read aloud in place of a face that is a sign or a picture. */
  accessibleName?: string;
  /** What a short label stands for. Shown to whoever rests on the button. */
  fullName?: string;
  textSize?: "normal" | "smallish" | "small" | "smaller" | "custom";
  /** For the text size "custom". */
  textSizePx?: number;
  /** Scales the diameter. */
  sizeReduction?: number;
  style?: CSSProperties;
}
