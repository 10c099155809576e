/** Whether a dialog is on the screen, also while it fades out. Keyboard shortcuts stand aside for so long. */
export const isDialogOpen = (): boolean => document.querySelector(".MuiDialog-root") !== null;
