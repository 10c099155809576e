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

/** The button of a snack that offers something. Under the pointer and in focus the snack stays, and then its time begins anew. */
export function SnackButton({ label, onClick, onTimeout }: SnackButtonProps) {
  const button = useRef<HTMLButtonElement>(null);
  const endTime = useEffectEvent(onTimeout);
  useEffect(() => {
    const snack = button.current!.closest(".notistack-Snackbar")!;
    let leftMs = lifetimeMs;
    const timer = setInterval(() => {
      leftMs = snack.matches(":hover, :focus-within") ? lifetimeMs : leftMs - stepMs;
      if (leftMs > 0) return;
      clearInterval(timer);
      endTime();
    }, stepMs);
    return () => clearInterval(timer);
  }, []);

  /** The element from which Tab has led here out of its order. */
  const origin = useRef<HTMLElement>(null);
  useEffect(() => {
    // The snacks come after everything else on the page, and a list may have hundreds of buttons.
    const own = button.current!;
    unreached.push(own);
    const comeHere = (event: KeyboardEvent) => {
      if (event.key !== "Tab" || event.shiftKey || event.defaultPrevented) return;
      if (unreached.at(-1) !== own || isDialogOpen()) return;
      unreached.pop();
      event.preventDefault();
      const focused = document.activeElement as HTMLElement;
      own.focus();
      origin.current = focused;
    };
    window.addEventListener("keydown", comeHere);
    return () => {
      window.removeEventListener("keydown", comeHere);
      if (unreached.includes(own)) unreached.splice(unreached.indexOf(own), 1);
      if (document.activeElement === document.body) origin.current?.focus();
    };
  }, []);
  const goBack = (event: ReactKeyboardEvent) => {
    if (event.key !== "Tab" || !origin.current?.isConnected) return;
    origin.current.focus();
    // It gets the focus once: when the snack goes later, the user may be anywhere.
    origin.current = null;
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
      onFocus={() => (origin.current = null)}
      onKeyDown={goBack}
    >
      {label}
    </Button>
  );
}
