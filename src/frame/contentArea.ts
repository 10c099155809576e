/** The class of the part of a `ContentLayout` that scrolls. */
export const contentClassName = "ContentLayout__Content";

/** The part of a `ContentLayout` in which an element scrolls. */
export const findContentArea = (element: Element): Element | null => element.closest(`.${contentClassName}`);
