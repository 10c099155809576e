/*
 * Adds the sections that depend on the user's account to an app's settings. Membership of a school
 * is read from the data store, and the rows about the school are rendered only while there is one;
 * the row about leaderboards is shown in either case. The two school rows are plain switches,
 * while the leaderboards go through a function of the account code.
 */
import { useStore } from "zustand";
import { setLeaderboardsEnabled } from "../../../account/scores/setLeaderboardsEnabled";
import type { AppId } from "../../../core/AppId";
import { DataStore } from "../../../core/stores/DataStore";
import { SwitchOption } from "../../../frame/options/SwitchOption";
import { useTexts } from "../../../frame/useTexts";
import { SettingSection } from "../SettingSection";
import { useSetting } from "../useSetting";
import { switchRow } from "./settingRows";

/**
 * Stored per app, so hiding the school's customization in one app leaves the others as they are.
 */
const DisplaySchoolHomeCustomizationSetting = switchRow({
  key: "displaySchoolHomeCustomization",
  title: "pref_title_display_school_home_customization",
  on: "pref_display_school_home_customization_enabled",
  off: "pref_display_school_home_customization_disabled",
});

const DisplaySchoolLeaderboardsSetting = switchRow({
  key: "displaySchoolLeaderboards",
  title: "pref_title_display_school_leaderboards",
  on: "pref_display_school_leaderboards_enabled",
  off: "pref_display_school_leaderboards_disabled",
});

function LeaderboardsSetting({ app }: { app: AppId }) {
  const { getString } = useTexts(app);
  // Just the value is taken from the hook. Changes go through setLeaderboardsEnabled instead of
  // the plain setter, and the switch moves when the stored setting does.
  const [isEnabled] = useSetting(app, "leaderboards");
  return (
    <SwitchOption
      title={getString("pref_leaderboards", "settings")}
      description={getString("pref_leaderboards_summary", "settings")}
      value={isEnabled}
      onChange={(enabled) => void setLeaderboardsEnabled(app, enabled)}
    />
  );
}

const schoolRows = [DisplaySchoolHomeCustomizationSetting, DisplaySchoolLeaderboardsSetting];

/** The settings of every app about the user's school, if there is one, and about the leaderboards. */
export function AccountSections({ app }: { app: AppId }) {
  // Reduced to a boolean, so that an absent or empty uid counts as no school and the component
  // renders again when membership changes, not at every change of the user. A uid of "7" gives
  // true.
  const isInSchool = useStore(DataStore, (state) => Boolean(state.user.schoolUid));
  return (
    <>
      {isInSchool && <SettingSection app={app} title="pref_header_school" rows={schoolRows} noDividers />}
      <SettingSection app={app} title="pref_header_social" rows={[LeaderboardsSetting]} />
    </>
  );
}
