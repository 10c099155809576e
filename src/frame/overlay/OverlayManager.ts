import type { ReactNode } from "react";
import { TransientStore } from "../../core/stores/TransientStore";

let current: { readonly key: string; readonly node: ReactNode } | undefined;

/** The one place above all screens. The store holds only the key of what lies there: nodes are no state. */
export const OverlayManager = {
  setOverlay(key: string, node: ReactNode): void {
    current = { key, node };
    TransientStore.dispatch({ type: "SetCurrentOverlayKey", payload: { key } });
  },

  /** Leaves an overlay with another key where it is. */
  hideOverlay(key: string): void {
    if (current?.key !== key) return;
    current = undefined;
    TransientStore.dispatch({ type: "SetCurrentOverlayKey", payload: {} });
  },

  getCurrentOverlay(key: string): ReactNode {
    return current?.key === key ? current.node : null;
  },
};
