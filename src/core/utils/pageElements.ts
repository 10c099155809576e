/** Scrolls the first element that the selector finds into view. */
export function smoothScrollTo(selector: string): void {
  document.querySelector(selector)?.scrollIntoView({ behavior: "smooth" });
}

export function focusAndSetCaretToEnd(input: HTMLInputElement | HTMLTextAreaElement): void {
  input.focus();
  input.setSelectionRange(input.value.length, input.value.length);
}
