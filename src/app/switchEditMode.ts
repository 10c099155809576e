import type { AppId } from "../core/AppId";
import { isInEditMode, setEditMode } from "../training/programs/editMode";
import { App } from "./App";

/** Lets the cards come to rest first. */
const syncDelayMs = 300;

export function switchEditMode(app: AppId): void {
  if (isInEditMode(app)) App.endEditMode(app, syncDelayMs);
  else setEditMode(app, true);
}
