/**
 * Takes the focus off a button of the page. One that the keyboard has reached keeps Space and Enter for itself, so that
 * the next tap would press it again. Tab still goes on from where the focus was.
 */
export function freeTapKeys(): void {
  const focused = document.activeElement;
  if (focused instanceof HTMLButtonElement && !focused.closest("[role=dialog]")) focused.blur();
}
