import { useStore } from "zustand";
import { TransientStore } from "../../core/stores/TransientStore";
import { OverlayManager } from "./OverlayManager";

/** Shows what a screen has handed to the `OverlayManager`. */
export function OverlayHost() {
  const key = useStore(TransientStore, (state) => state.currentOverlayKey);
  return key === undefined ? null : OverlayManager.getCurrentOverlay(key);
}
