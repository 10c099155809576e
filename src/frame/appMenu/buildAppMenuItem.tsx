import type { AppId } from "../../core/AppId";
import { getPath } from "../../core/appPaths";
import { DataStore } from "../../core/stores/DataStore";
import { getString } from "../../core/texts/getString";
import { getProgramPath } from "../navigation/programPaths";
import { sectionPaths } from "../navigation/sectionPaths";
import { sectionTexts } from "../navigation/sectionTexts";
import type { HomeSection } from "../navigation/useHomeSections";
import { MenuItem } from "./MenuItem";

/** Whether the window shows a program that has an entry of its own among `sections`. */
export function isInPinnedProgram(app: AppId, sections: readonly HomeSection[], pathname: string): boolean {
  return sections.some(
    (one) => typeof one !== "string" && `${pathname}/`.startsWith(`${getProgramPath(app, one.uid)}/`),
  );
}

/**
 * Leads where the card of the section on the app's home leads. A pinned program lies below custom training, which is not
 * marked along with it.
 */
export function buildAppMenuItem(app: AppId, section: HomeSection, tint: string, showsPinnedProgram: boolean) {
  if (typeof section !== "string") {
    const name = section.getDisplayName(DataStore.getState().user.uid);
    return <MenuItem text={name} to={getProgramPath(app, section.uid)} tint={tint} />;
  }
  const to = getPath(app, sectionPaths[section]);
  return (
    <MenuItem
      text={getString(sectionTexts[section].title, "main", app)}
      to={to}
      tint={tint}
      neverActive={showsPinnedProgram}
    />
  );
}
