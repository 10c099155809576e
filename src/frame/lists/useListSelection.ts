import { useMemo, useState, type Dispatch, type SetStateAction } from "react";
import { KeyModifier } from "../../core/KeyboardShortcut";
import { MenuAction } from "../../core/menuActions";
import { findContentArea } from "../contentArea";
import { menuActionShortcuts } from "../contextMenu/menuActionShortcuts";
import { useScreenKey } from "../keyboard/ScreenKey";
import { UidSelection, type KeyResult } from "./UidSelection";

/** A key that is held down would otherwise run through the list faster than the eye. */
const leastRepeatMs = 60;

let lastKeyMs = 0;

/** The selection of a list, and the keys that change it. Each card's element has its uid as its id. */
export function useListSelection(uids: readonly string[]): [UidSelection, (selection: UidSelection) => void] {
  const [stored, setSelection] = useState(() => new UidSelection(uids));
  const selection = useMemo(() => stored.within(uids), [stored, uids]);
  // What has left the list must not be selected when it comes back.
  if (selection.selected.length < stored.selected.length) setSelection(selection);

  useScreenKey(menuActionShortcuts[MenuAction.SelectAll], () => {
    setSelection(selection.set(uids));
    return true;
  });
  useSelectionKey("Home", uids, setSelection, (extend) => selection.jump(-1, extend));
  useSelectionKey("End", uids, setSelection, (extend) => selection.jump(1, extend));
  useSelectionKey("ArrowUp", uids, setSelection, (extend) => selection.step(-1, extend));
  useSelectionKey("ArrowDown", uids, setSelection, (extend) => selection.step(1, extend));
  return [selection, setSelection];
}

function useSelectionKey(
  key: string,
  uids: readonly string[],
  setSelection: Dispatch<SetStateAction<UidSelection>>,
  press: (extend: boolean) => KeyResult,
): void {
  const onKey = ({ shiftKey, repeat, timeStamp }: KeyboardEvent) => {
    if (uids.length === 0) return false;
    if (repeat && timeStamp < lastKeyMs + leastRepeatMs) return true;
    lastKeyMs = timeStamp;
    const [selection, target] = press(shiftKey);
    setSelection(selection);
    reveal(target, uids);
    return true;
  };
  useScreenKey({ key }, onKey, true);
  useScreenKey({ key, modifiers: [KeyModifier.Shift] }, onKey, true);
}

/** The focus goes along, so that a screen reader names the card and Tab leads to its buttons. */
function reveal(uid: string, uids: readonly string[]): void {
  const card = document.getElementById(uid);
  const content = card && findContentArea(card);
  if (!card || !content) return;
  card.querySelector("button")?.focus({ preventScroll: true });
  // At the ends, what stands before and after the cards comes into view too.
  if (uid === uids[0]) content.scrollTop = 0;
  else if (uid === uids.at(-1)) content.scrollTop = content.scrollHeight;
  else card.scrollIntoView({ block: "nearest" });
}
