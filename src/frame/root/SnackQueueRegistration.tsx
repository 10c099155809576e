import { useSnackbar, type SnackbarKey } from "notistack";
import { useEffect } from "react";
import { setSnackbarProvider, type Snack } from "../../core/snacks";
import { SnackButton } from "./SnackButton";
import "./SnackQueueRegistration.css";

/** What is said again within this time is about the same event, such as a key that is held down. */
const sameEventMs = 1000;

/** Lets the whole program show its snacks in the queue around this component. */
export function SnackQueueRegistration() {
  const { enqueueSnackbar, closeSnackbar } = useSnackbar();
  useEffect(() => {
    const buildButton = ({ actionLabel, action }: Snack, key: SnackbarKey) => {
      const onClick = () => {
        closeSnackbar(key);
        action?.();
      };
      return <SnackButton label={actionLabel ?? ""} onClick={onClick} onTimeout={() => closeSnackbar(key)} />;
    };
    /** The latest of the snacks that are not to be shown twice, by their texts. */
    const notices = new Map<string, { key: SnackbarKey; sinceMs: number }>();
    setSnackbarProvider({
      enqueue: (snack) => {
        const { text, anchorOrigin, preventDuplicate, achievement } = snack;
        const sinceMs = performance.now();
        const earlier = preventDuplicate && notices.get(text);
        if (earlier && sinceMs - earlier.sinceMs < sameEventMs) return earlier.key;
        if (earlier) closeSnackbar(earlier.key);
        const onExited = () => {
          if (notices.get(text)?.key === key) notices.delete(text);
          snack.onGone?.();
        };
        const action = snack.action && ((key: SnackbarKey) => buildButton(snack, key));
        // The button of an action closes the snack itself.
        const options = { anchorOrigin, action, persist: action !== undefined, onExited };
        const key = achievement
          ? enqueueSnackbar(text, { variant: "achievement", ...options, ...achievement })
          : enqueueSnackbar(text, { variant: "default", ...options });
        if (preventDuplicate) notices.set(text, { key, sinceMs });
        return key;
      },
      close: closeSnackbar,
    });
    return () => setSnackbarProvider(undefined);
  }, [enqueueSnackbar, closeSnackbar]);
  return null;
}
