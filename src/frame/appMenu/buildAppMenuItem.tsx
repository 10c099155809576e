import type { AppId } from "../../core/AppId";
import { AppUtils } from "../../core/AppUtils";
import { DataStore } from "../../core/stores/DataStore";
import { getString } from "../../core/texts/getString";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import { sectionPaths } from "../navigation/sectionPaths";
import type { HomeSection } from "../navigation/useHomeSections";
import { MenuItem } from "./MenuItem";

const getPinnedPath = (app: AppId, { uid }: CustomProgram) =>
  AppUtils.getPath(app, `customtraining/customprogram/${encodeURIComponent(uid)}`);

/** Whether the window shows a program that has an entry of its own among `sections`. */
export function isInPinnedProgram(app: AppId, sections: readonly HomeSection[], pathname: string): boolean {
  return sections.some((one) => typeof one !== "string" && `${pathname}/`.startsWith(`${getPinnedPath(app, one)}/`));
}

/**
 * Leads where the card of the section on the app's home leads. A pinned program lies below custom training, which is not
 * marked along with it.
 */
export function buildAppMenuItem(app: AppId, section: HomeSection, tint: string, showsPinnedProgram: boolean) {
  if (typeof section !== "string") {
    const name = section.getDisplayName(DataStore.getState().user.uid);
    return <MenuItem text={name} to={getPinnedPath(app, section)} tint={tint} />;
  }
  const to = AppUtils.getPath(app, sectionPaths[section]);
  return (
    <MenuItem text={getString(`${section}_title`, "main", app)} to={to} tint={tint} neverActive={showsPinnedProgram} />
  );
}
