import type { MouseEvent } from "react";
import { useStore } from "zustand";
import { TransientStore } from "../../core/stores/TransientStore";
import type { ContextMenuPosition } from "../../core/stores/transientStoreReducer";

type ContextMenu = [position: ContextMenuPosition | undefined, open: (event: MouseEvent) => void, close: () => void];

/** A menu that a right click opens where the pointer is. Unless `allowShift`, Shift gives the platform's own menu. */
export function useContextMenu(key: string, allowShift = false): ContextMenu {
  const position = useStore(TransientStore, (state) => state.contextMenus[key]);
  const setPosition = (contextMenu?: ContextMenuPosition) =>
    TransientStore.dispatch({ type: "SetContextMenu", payload: { key, contextMenu } });

  const open = (event: MouseEvent) => {
    if (event.shiftKey && !allowShift) return;
    event.preventDefault();
    event.stopPropagation();
    // There a right click is a tap like any other.
    if (event.target instanceof Element && event.target.closest(".TapInputButton")) return;
    setPosition({ mouseX: event.clientX, mouseY: event.clientY });
  };
  return [position, open, () => setPosition()];
}
