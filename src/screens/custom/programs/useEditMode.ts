import { useStore } from "zustand";
import type { AppId } from "../../../core/AppId";
import { TransientStore } from "../../../core/stores/TransientStore";

export function useEditMode(app: AppId): boolean {
  return useStore(TransientStore, (state) => state[app].customProgramsAreInEditMode);
}
