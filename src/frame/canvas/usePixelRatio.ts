import { useSyncExternalStore } from "react";

const listeners = new Set<() => void>();
let query: MediaQueryList | undefined;

/** A media query knows one resolution only, so that each change needs a new one. */
function watchResolution(): void {
  query?.removeEventListener("change", onResolutionChange);
  query = listeners.size > 0 ? globalThis.matchMedia?.(`(resolution: ${devicePixelRatio}dppx)`) : undefined;
  query?.addEventListener("change", onResolutionChange);
}

/** All learn of it at once: a cursor must not be drawn before the staff that it lies on. */
function onResolutionChange(): void {
  watchResolution();
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  if (listeners.size === 1) watchResolution();
  // The browser does not report every change to the query, but a zoom also resizes the page.
  window.addEventListener("resize", onResolutionChange);
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    watchResolution();
    window.removeEventListener("resize", onResolutionChange);
  };
}

/** The screen's dots for one CSS pixel. It changes with a zoom, and when the window moves to another monitor. */
export function usePixelRatio(): number {
  return useSyncExternalStore(subscribe, () => devicePixelRatio);
}
