const listeners = new Set<() => void>();
let query: MediaQueryList | undefined;

/** A media query knows one resolution only, so that each change needs a new one. */
function renewQuery(): void {
  query?.removeEventListener("change", onChange);
  query = listeners.size > 0 ? globalThis.matchMedia?.(`(resolution: ${devicePixelRatio}dppx)`) : undefined;
  query?.addEventListener("change", onChange);
}

/** All learn of it at once: a cursor must not be drawn before the staff that it lies on. */
function onChange(): void {
  renewQuery();
  for (const listener of listeners) listener();
}

/**
 * Calls `listener` when the screen may have another number of dots for a CSS pixel: after a zoom, in another size of the
 * window, on another monitor. Returns the way to end that.
 */
export function watchResolution(listener: () => void): () => void {
  listeners.add(listener);
  if (listeners.size === 1) renewQuery();
  // The browser does not report every change to the query, but a zoom also resizes the page.
  window.addEventListener("resize", onChange);
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    renewQuery();
    window.removeEventListener("resize", onChange);
  };
}
