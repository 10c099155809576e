import "./FullScreenDialogLayout.css";

/** Stands between the blocks of a full-screen dialog. */
export const FullScreenDialogCircleSeparator = () => (
  <div className="FullScreenDialogCircleSeparator" role="separator" />
);
