import type { AppId } from "../../core/AppId";
import type { AppSection } from "../../core/AppSection";
import { AppUtils } from "../../core/AppUtils";
import { getString } from "../../core/texts/getString";
import { sectionPaths } from "../navigation/sectionPaths";
import { MenuItem } from "./MenuItem";

/** Leads where the card of the section on the app's home leads. */
export function buildAppMenuItem(app: AppId, section: AppSection, tint: string) {
  const to = AppUtils.getPath(app, sectionPaths[section]);
  return <MenuItem text={getString(`${section}_title`, "main", app)} to={to} tint={tint} />;
}
