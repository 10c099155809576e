const leastPercent = 40;

/**
 * Sets the text and the staves of a page smaller until they fit on it. Only a window that is zoomed in has too little
 * room. It is measured, because the same text is longer in some languages than in others.
 */
export function fitPage(page: HTMLElement): void {
  for (let percent = 100; percent >= leastPercent; percent -= 5) {
    page.style.setProperty("--contentScale", `${percent}%`);
    if (page.scrollHeight <= page.clientHeight && page.scrollWidth <= page.clientWidth) return;
  }
}
