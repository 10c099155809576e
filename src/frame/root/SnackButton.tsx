import Button from "@mui/material/Button";
import { useEffect, useEffectEvent, useRef, type KeyboardEvent as ReactKeyboardEvent } from "react";
import { isDialogOpen } from "../dialogs/isDialogOpen";

interface SnackButtonProps {
  label: string;
  onClick: () => void;
  onTimeout: () => void;
}

/** Time to hear the message, to change one's mind and to reach the button. */
const lifetimeMs = 10_000;
const stepMs = 250;

/** The buttons to which Tab has not led yet. The last one belongs to the latest message, and is reached first. */
const unreached: HTMLElement[] = [];

/** There, Tab is pressed to go on in a form. */
const fields = "input, textarea, [role=combobox]";

/** Whoever clicks or fills in a form does something else by now, and no key may land on a message in between. */
function goOnElsewhere({ type, target, detail }: UIEvent): void {
  // The first click of a double click may have brought the message.
  if (detail > 1 || !(target instanceof Element) || target.closest(".notistack-Snackbar")) return;
  if (type !== "focusin" || target.matches(fields)) unreached.length = 0;
}

// A key that presses a button clicks, too. All are heard before the press itself, which may bring the next message.
for (const type of ["mousedown", "click", "focusin"] as const) window.addEventListener(type, goOnElsewhere, true);

/**
 * The button of a snack that offers something. The snack stays while its button has the focus, and gets its whole time
 * again whenever the pointer moves over it. A pointer that only rests where the snack has opened does not hold it.
 */
export function SnackButton({ label, onClick, onTimeout }: SnackButtonProps) {
  const button = useRef<HTMLButtonElement>(null);
  const endTime = useEffectEvent(onTimeout);
  useEffect(() => {
    const snack = button.current!.closest(".notistack-Snackbar")!;
    let leftMs = lifetimeMs;
    const timer = setInterval(() => {
      leftMs = snack.matches(":focus-within") ? lifetimeMs : leftMs - stepMs;
      if (leftMs > 0) return;
      clearInterval(timer);
      endTime();
    }, stepMs);
    const stay = () => void (leftMs = lifetimeMs);
    snack.addEventListener("pointermove", stay);
    return () => {
      clearInterval(timer);
      snack.removeEventListener("pointermove", stay);
    };
  }, []);

  /** The element from which Tab has led here out of its order, for as long as the focus is here. */
  const origin = useRef<HTMLElement>(null);
  useEffect(() => {
    // The snacks come after everything else on the page, and a list may have hundreds of buttons.
    const own = button.current!;
    unreached.push(own);
    const comeHere = (event: KeyboardEvent) => {
      if (event.key !== "Tab" || event.shiftKey || event.defaultPrevented) return;
      if (unreached.at(-1) !== own || isDialogOpen()) return;
      const focused = document.activeElement as HTMLElement;
      if (focused.matches(fields)) return void (unreached.length = 0);
      unreached.pop();
      event.preventDefault();
      own.focus();
      origin.current = focused;
    };
    window.addEventListener("keydown", comeHere);
    return () => {
      window.removeEventListener("keydown", comeHere);
      if (unreached.includes(own)) unreached.splice(unreached.indexOf(own), 1);
      if (document.activeElement === document.body) origin.current?.focus({ preventScroll: true });
    };
  }, []);
  const goBack = (event: ReactKeyboardEvent) => {
    if (event.key !== "Tab" || !origin.current?.isConnected) return;
    origin.current.focus();
    // Without Shift, the browser goes on from there.
    if (event.shiftKey) event.preventDefault();
  };

  return (
    <Button
      ref={button}
      color="snackbarAction"
      size="small"
      disableFocusRipple
      // Snacks are dark in both themes.
      sx={({ palette }) => ({ color: `oklch(from ${palette.snackbarAction.main} max(l, 0.8) c h)` })}
      onClick={onClick}
      // Once the user has gone elsewhere, the focus stays there when the snack goes.
      onBlur={() => (origin.current = null)}
      onKeyDown={goBack}
    >
      {label}
    </Button>
  );
}
