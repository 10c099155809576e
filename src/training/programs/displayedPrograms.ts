import { PIN, QUICK_CUSTOM_DRILLS_UID } from "../../../protocol/programs";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { User } from "../../core/stores/User";
import type { CustomProgramHelper } from "./CustomProgramHelper";

/** The cards of custom training. A program that the user's school has put on the app's home is shown there instead. */
export function getActuallyDisplayedCustomProgramUIDs(helper: CustomProgramHelper, user: User): string[] {
  const { app } = helper;
  const showsSchoolHome = user.schoolUid && SettingsStore.getState()[app].displaySchoolHomeCustomization;
  const onHome: readonly string[] = showsSchoolHome ? User.getHomeCustomizationArray(user, app) : [];
  return helper
    .getCustomProgramUIDs()
    .filter(
      (uid) => uid === QUICK_CUSTOM_DRILLS_UID || (helper.getAvailableProgram(uid) && !onHome.includes(PIN + uid)),
    );
}
