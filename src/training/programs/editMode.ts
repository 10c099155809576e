import type { AppId } from "../../core/AppId";
import { TransientStore } from "../../core/stores/TransientStore";

// Anybody can switch it on. Whether a program may be changed is for `getEditableProgram` to say.

export const isInEditMode = (app: AppId) => TransientStore.getState()[app].customProgramsAreInEditMode;

export function setEditMode(app: AppId, isOn: boolean): void {
  TransientStore.dispatch({ type: "SetCustomProgramsAreInEditMode", payload: { app, isInEditMode: isOn } });
}
