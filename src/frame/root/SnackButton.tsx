import Button from "@mui/material/Button";
import { useEffect, useEffectEvent, useLayoutEffect, useRef, type KeyboardEvent as ReactKeyboardEvent } from "react";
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

/** Tab is pressed there to go on in a form. */
const filledIn = "input, textarea, [role=combobox]";

/**
 * The button of a snack that offers something. In focus the snack stays. Its time begins anew when it has the focus no more,
 * and whenever the pointer moves over it: one that only rests there, where the snack has opened, keeps nothing.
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

  /** The element from which Tab has led here out of its order. */
  const origin = useRef<HTMLElement>(null);
  const hadFocus = useRef(false);
  useLayoutEffect(() => () => void (hadFocus.current = document.activeElement === button.current), []);
  useEffect(() => {
    // The snacks come after everything else on the page, and a list may have hundreds of buttons.
    const own = button.current!;
    unreached.push(own);
    const giveUp = () => {
      if (unreached.includes(own)) unreached.splice(unreached.indexOf(own), 1);
    };
    /** Whoever points or fills in a form by now does something else. */
    const watchFocus = ({ target }: FocusEvent) => {
      if (target instanceof Element && target.matches(filledIn)) giveUp();
    };
    const comeHere = (event: KeyboardEvent) => {
      if (event.key !== "Tab" || event.shiftKey || event.defaultPrevented) return;
      if (unreached.at(-1) !== own || isDialogOpen()) return;
      const focused = document.activeElement as HTMLElement;
      if (focused.matches(filledIn)) return void (unreached.length = 0);
      unreached.pop();
      event.preventDefault();
      own.focus();
      origin.current = focused;
    };
    window.addEventListener("keydown", comeHere);
    window.addEventListener("pointerdown", giveUp);
    window.addEventListener("focusin", watchFocus);
    return () => {
      window.removeEventListener("keydown", comeHere);
      window.removeEventListener("pointerdown", giveUp);
      window.removeEventListener("focusin", watchFocus);
      giveUp();
      if (hadFocus.current && document.activeElement === document.body) origin.current?.focus({ preventScroll: true });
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
