import type { AppId } from "./AppId";

export type SnackKey = string | number;

export interface SnackAnchor {
  readonly vertical: "top" | "bottom";
  readonly horizontal: "left" | "center" | "right";
}

export interface Snack {
  readonly text: string;
  readonly variant: "default" | "achievement";
  readonly anchorOrigin: SnackAnchor;
  /** Not shown while one with the same text still is. */
  readonly preventDuplicate: boolean;
  readonly actionLabel?: string;
  /** Runs after its button has closed the snack. */
  readonly action?: () => void;
  /** What the variant "achievement" shows. */
  readonly achievement?: { readonly app: AppId; readonly title: string; readonly url: string };
}

export interface SnackQueue {
  enqueue(snack: Snack): SnackKey;
  close(key: SnackKey): void;
}

let queue: SnackQueue | undefined;

/** The window registers its queue once it is drawn; until then, and without a page, snacks are dropped. */
export function setSnackbarProvider(provider: SnackQueue | undefined): void {
  queue = provider;
}

export function getSnackbarProvider(): SnackQueue | undefined {
  return queue;
}

/** Returns the key by which `closeSnack` knows the snack, or -1 when nothing could be shown. */
export function displaySnack(
  text: string,
  actionLabel?: string,
  action?: () => void,
  variant: Snack["variant"] = "default",
  // Two snacks that offer something may be about two things, even when they read the same.
  preventDuplicate = action === undefined,
  anchorOrigin: SnackAnchor = { vertical: "bottom", horizontal: "center" },
): SnackKey {
  return queue?.enqueue({ text, variant, anchorOrigin, preventDuplicate, actionLabel, action }) ?? -1;
}

export function displaySimpleSnack(text: string, preventDuplicate?: boolean): void {
  displaySnack(text, undefined, undefined, undefined, preventDuplicate);
}

export function closeSnack(key: SnackKey): void {
  queue?.close(key);
}
