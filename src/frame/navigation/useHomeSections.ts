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

/**
 * The sections in the home and the menu of an app, in order: those that the user's school has chosen, or the app's own
 * when nothing is left of them.
 */
export function useHomeSections(app: AppId): readonly HomeSection[] {
  const user = useStore(DataStore, (state) => state.user);
  const showsSchoolHome = useStore(SettingsStore, (state) => state[app].displaySchoolHomeCustomization);
  const isSchoolHome = Boolean(user.schoolUid) && showsSchoolHome;
  // A pinned program appears once it has been read or fetched.
  useStore(TransientStore, (state) => isSchoolHome && state[app].customProgramsChanges);
  const hasReadPrograms = useStore(TransientStore, (state) => state[app].customProgramDataRead);
  if (!isSchoolHome) return appSections[app];
  const entries = new Set<unknown>(User.getHomeCustomizationArray(user, app));
  const sections = [...entries].flatMap((entry) => findSection(app, entry) ?? []);
  const mayStillAppear = !hasReadPrograms && [...entries].some(isPin);
  return sections.length > 0 || mayStillAppear ? sections : appSections[app];
}

const isPin = (entry: unknown): entry is string => typeof entry === "string" && entry.startsWith(PIN);

/** A school may name what this app does not have. */
function findSection(app: AppId, entry: unknown): HomeSection | undefined {
  if (isPin(entry)) return getCustomProgramHelper(app).getAvailableProgram(entry.slice(PIN.length));
  return appSections[app].find((section) => section === entry);
}
