/** Whether a touch that starts here answers or picks something, and so must not turn the page as well. */
export function isAWheelButtonOrListItemElement(element: Element): boolean {
  const tag = element.tagName.toLowerCase();
  if (tag === "circle") return false;
  if (["canvas", "path", "svg", "sup"].includes(tag)) return true;
  return /button|scalelistitem/i.test(element.getAttribute("class") ?? "");
}
