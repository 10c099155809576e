import { useStore } from "zustand";
import { PIN } from "../../../protocol/programs";
import type { AppId } from "../../core/AppId";
import { appSections, type AppSection } from "../../core/AppSection";
import { DataStore } from "../../core/stores/DataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { TransientStore } from "../../core/stores/TransientStore";
import { User } from "../../core/stores/User";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import { getCustomProgramHelper } from "../../training/programs/customProgramHelpers";

/** A section of the app itself, or a program that a school has pinned among them. */
export type HomeSection = AppSection | CustomProgram;

/** The sections in the home and the menu of an app, in order: its own, or those that the user's school has chosen. */
export function useHomeSections(app: AppId): readonly HomeSection[] {
  const user = useStore(DataStore, (state) => state.user);
  const showsSchoolHome = useStore(SettingsStore, (state) => state[app].displaySchoolHomeCustomization);
  const isSchoolHome = Boolean(user.schoolUid) && showsSchoolHome;
  // A pinned program appears once it has been read or fetched.
  useStore(TransientStore, (state) => isSchoolHome && state[app].customProgramsChanges);
  if (!isSchoolHome) return appSections[app];
  return [...new Set(User.getHomeCustomizationArray(user, app))].flatMap((entry) => findSection(app, entry) ?? []);
}

/** A school may name what this app does not have. */
function findSection(app: AppId, entry: unknown): HomeSection | undefined {
  if (typeof entry === "string" && entry.startsWith(PIN)) {
    return getCustomProgramHelper(app).getAvailableProgram(entry.slice(PIN.length));
  }
  return appSections[app].find((section) => section === entry);
}
