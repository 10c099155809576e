import Button from "@mui/material/Button";
import { useFocusReturn } from "../../frame/navigation/useFocusReturn";
import { useTexts } from "../../frame/useTexts";
import "./LoadingFailure.css";

/** Stands where scores would be, so that nobody takes a failure for a board without results. */
export function LoadingFailure({ text, onRetry }: { text: string; onRetry: () => void }) {
  const { getString } = useTexts();
  useFocusReturn();
  return (
    <div className="LoadingFailure" role="alert">
      {text}
      <Button variant="outlined" color="inherit" onClick={onRetry}>
        {getString("dialog_retry", "dialogs")}
      </Button>
    </div>
  );
}
