import type { MouseEvent } from "react";

/** For a button that lies over a text: the symbols below it have tooltips, but only the button meets the pointer. */
export function showSymbolName({ currentTarget, clientX, clientY }: MouseEvent<HTMLElement>): void {
  const symbol = document
    .elementsFromPoint(clientX, clientY)
    .find((element) => element.matches("[role=img] > [title]"));
  currentTarget.title = symbol?.getAttribute("title") ?? "";
}
