import { useEffect } from "react";
import { productName } from "../../core/build";

/** The heading of a screen, and the smaller line above it where there is one, have these ids. */
export const [subtitleId, titleId] = ["screen-subtitle", "screen-title"];

/** Names `main` after the heading: a screen reader says it when the focus arrives there. */
export const namedByHeading = { "aria-labelledby": `${subtitleId} ${titleId}` };

/** Calls the window by the same name. */
export function useWindowTitle(): void {
  // After every draw, as the name of a program may come later than its screen.
  useEffect(() => {
    const lines = [subtitleId, titleId].map((id) => document.getElementById(id)?.textContent);
    document.title = [...new Set([...lines, productName])].filter(Boolean).join(" – ");
  });
}
