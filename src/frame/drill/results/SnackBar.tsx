import Button from "@mui/material/Button";
import "./SnackBar.css";

interface SnackBarProps {
  text: string;
  action?: string;
  onAction?: () => void;
}

/** Offers something in a line of the page itself, where it stays until it is taken. */
export function SnackBar({ text, action, onAction }: SnackBarProps) {
  return (
    <div className="SnackBar">
      {text}
      {action && <Button onClick={onAction}>{action}</Button>}
    </div>
  );
}
