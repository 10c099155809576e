import { useStore } from "zustand";
import type { AppId } from "../../core/AppId";
import { appSections, type AppSection } from "../../core/AppSection";
import { DataStore } from "../../core/stores/DataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { User } from "../../core/stores/User";

/** What the home and the menu of an app offer, in order: its own sections, or what the user's school has chosen. */
export function useHomeSections(app: AppId): readonly AppSection[] {
  const user = useStore(DataStore, (state) => state.user);
  const showsSchoolHome = useStore(SettingsStore, (state) => state[app].displaySchoolHomeCustomization);
  if (!user.schoolUid || !showsSchoolHome) return appSections[app];
  // A school may name what this app does not have.
  return User.getHomeCustomizationArray(user, app).filter((entry): entry is AppSection =>
    appSections[app].some((section) => section === entry),
  );
}
