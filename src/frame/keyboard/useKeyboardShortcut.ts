import { useEffect, useEffectEvent, useState } from "react";
import type { KeyboardShortcut } from "../../core/KeyboardShortcut";
import { isMacOS } from "../../core/platform";
import { getKey, matchesShortcut } from "./matchesShortcut";

/** Returns true when it handled the key press; false leaves it to other handlers, and in the end to the platform. */
export type ShortcutHandler = (event: KeyboardEvent) => boolean;

interface Binding {
  readonly place: number;
  readonly press: ShortcutHandler;
}

let nextPlace = 0;
/** The shortcuts on the screen. Those drawn last stand first, so that a screen is asked before the frame around it. */
let bindings: readonly Binding[] = [];
let isHeldKeyTaken = false;
let wasFocusedByKeyboard = false;
let isTabbing = false;
/** What was clicked. A dialog or menu that closes gives it the focus back, but only Tab makes it a choice by keys. */
const clicked = new WeakSet<Element>();

const writtenIn = "textarea, [contenteditable], input:not([type=checkbox], [type=radio], [type=range], [type=button])";
const pressedWithEnterOrSpace =
  "a, button, [role=button], [role=checkbox], [role=combobox], [role=option], [role=menuitem], input[type=checkbox], input[type=radio]";

/** Whether the element in focus does something with the key by itself. That comes before every shortcut. */
function belongsToFocus(event: KeyboardEvent): boolean {
  const { target, key, ctrlKey, metaKey, altKey } = event;
  if (!(target instanceof Element)) return false;
  const isWrittenIn = target.matches(writtenIn);
  // On macOS, Option moves the cursor by words and types signs.
  if (altKey) return isMacOS && isWrittenIn;
  const isCommand = ctrlKey || metaKey;
  if (isWrittenIn) {
    return isCommand ? /^[acvxyz]$/.test(getKey(event, isMacOS)) : key !== "Enter" && key !== "Escape";
  }
  // After a click the focus stays on what was clicked, and Space has to go on playing the question again.
  return !isCommand && /^(Enter| )$/.test(key) && wasFocusedByKeyboard && target.matches(pressedWithEnterOrSpace);
}

function onKeyDown(event: KeyboardEvent): void {
  if (event.defaultPrevented || event.isComposing || belongsToFocus(event)) return;
  const isTaken = bindings.some((binding) => binding.press(event));
  // A key that is held down stays taken, or Ctrl+R would reload the page after half a second.
  if (!event.repeat) isHeldKeyTaken = isTaken;
  if (isTaken || (event.repeat && isHeldKeyTaken)) event.preventDefault();
}

/**
 * A key that is held a little long presses what has the focus once. Its repeats would press whatever takes that place: the
 * "Next" that follows "Validate" would skip the verdict, and a list would open and close.
 */
function dropRepeats(event: KeyboardEvent): void {
  const { target, key, repeat } = event;
  if (!repeat || !/^(Enter| )$/.test(key)) return;
  if (!(target instanceof Element) || !target.matches(pressedWithEnterOrSpace)) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}

// Before all others, as the toolkit presses by itself what is no real button.
window.addEventListener("keydown", dropRepeats, true);
window.addEventListener("keydown", onKeyDown);
window.addEventListener("keydown", ({ key }) => (isTabbing = key === "Tab"), true);
window.addEventListener("focusin", ({ target }) => {
  if (!(target instanceof Element)) return;
  if (isTabbing) clicked.delete(target);
  wasFocusedByKeyboard = target.matches(":focus-visible") && !clicked.has(target);
});
window.addEventListener("pointerdown", ({ target }) => {
  isTabbing = false;
  wasFocusedByKeyboard = false;
  const pressed = target instanceof Element && target.closest(pressedWithEnterOrSpace);
  if (pressed) clicked.add(pressed);
});

/** Binds a shortcut while the calling component is shown. A key held down counts once, unless `repeats`. */
export function useKeyboardShortcut(shortcut: KeyboardShortcut, handler: ShortcutHandler, repeats = false): void {
  const [place] = useState(() => nextPlace++);
  const press = useEffectEvent(
    (event: KeyboardEvent) => matchesShortcut(event, shortcut, isMacOS) && (repeats || !event.repeat) && handler(event),
  );
  useEffect(() => {
    const binding: Binding = { place, press: (event) => press(event) };
    bindings = [...bindings, binding].toSorted((one, other) => other.place - one.place);
    return () => {
      bindings = bindings.filter((other) => other !== binding);
    };
  }, [place]);
}
