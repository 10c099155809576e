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
  /** Takes the place of one with the same text that is still shown: whatever it tells of has happened again. */
  readonly preventDuplicate: boolean;
  readonly actionLabel?: string;
  /** Runs after its button has closed the snack. */
  readonly action?: () => void;
  /** Runs when the snack has gone, with or without its action. */
  readonly onGone?: () => void;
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

/** The snacks that still offer something. */
const offers = new Set<SnackKey>();

/** Returns the key by which `closeSnack` knows the snack, or -1 when nothing could be shown. */
export function enqueueSnack(snack: Snack): SnackKey {
  if (!queue) return -1;
  const { action, onGone } = snack;
  if (!action) return queue.enqueue(snack);
  const key = queue.enqueue({
    ...snack,
    action() {
      // The button can still be pressed while the snack fades.
      if (offers.delete(key)) action();
    },
    onGone() {
      offers.delete(key);
      onGone?.();
    },
  });
  offers.add(key);
  return key;
}

/** Returns the same as `enqueueSnack`. */
export function displaySnack(
  text: string,
  actionLabel?: string,
  action?: () => void,
  variant: Snack["variant"] = "default",
  // Two snacks that offer something may be about two things, even when they read the same.
  preventDuplicate = action === undefined,
  anchorOrigin: SnackAnchor = { vertical: "bottom", horizontal: "center" },
): SnackKey {
  return enqueueSnack({ text, variant, anchorOrigin, preventDuplicate, actionLabel, action });
}

export function displaySimpleSnack(text: string, preventDuplicate?: boolean): void {
  displaySnack(text, undefined, undefined, undefined, preventDuplicate);
}

export function closeSnack(key: SnackKey): void {
  offers.delete(key);
  queue?.close(key);
}

/** For the moment at which the user goes: nobody else may take up what was offered to them. */
export function closeOffers(): void {
  for (const key of offers) closeSnack(key);
}
