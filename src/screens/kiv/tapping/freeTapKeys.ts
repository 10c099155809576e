/**
 * Gives the focus of a button of the page to the tap pad, also when the button has lost it by being disabled. One that the
 * keyboard has reached keeps Space and Enter for itself, so that the next tap would press it again.
 */
export function freeTapKeys(): void {
  const focused = document.activeElement;
  const isLeft = focused === document.body || focused instanceof HTMLButtonElement;
  if (!isLeft || focused.closest("[role=dialog]")) return;
  document.querySelector<HTMLElement>(".TapPad")?.focus({ preventScroll: true });
}
