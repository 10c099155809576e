import Button from "@mui/material/Button";
import { useSnackbar, type SnackbarKey } from "notistack";
import { useEffect } from "react";
import { setSnackbarProvider, type Snack } from "../../core/snacks";
import "./SnackQueueRegistration.css";

/** Lets the whole program show its snacks in the queue around this component. */
export function SnackQueueRegistration() {
  const { enqueueSnackbar, closeSnackbar } = useSnackbar();
  useEffect(() => {
    const buildButton = ({ actionLabel, action }: Snack, key: SnackbarKey) => {
      const onClick = () => {
        closeSnackbar(key);
        action?.();
      };
      return (
        <Button
          color="snackbarAction"
          size="small"
          // Snacks are dark in both themes.
          sx={({ palette }) => ({ color: `oklch(from ${palette.snackbarAction.main} max(l, 0.8) c h)` })}
          onClick={onClick}
        >
          {actionLabel}
        </Button>
      );
    };
    setSnackbarProvider({
      enqueue: (snack) => {
        const { text, anchorOrigin, preventDuplicate, achievement } = snack;
        const action = snack.action && ((key: SnackbarKey) => buildButton(snack, key));
        const options = { anchorOrigin, preventDuplicate, action };
        return achievement
          ? enqueueSnackbar(text, { variant: "achievement", ...options, ...achievement })
          : enqueueSnackbar(text, { variant: "default", ...options });
      },
      close: closeSnackbar,
    });
    return () => setSnackbarProvider(undefined);
  }, [enqueueSnackbar, closeSnackbar]);
  return null;
}
