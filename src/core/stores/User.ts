import type { PIN } from "../../../protocol/programs";
import { LONGEST_NAME, SHORTEST_NAME, type UserRecord } from "../../../protocol/UserRecord";
import { AppId } from "../AppId";
import { appSections, type AppSection } from "../AppSection";

export type User = UserRecord;

/** A section of an app's home, or a custom program that a school has put there, by its uid. */
export type HomeEntry = AppSection | `${typeof PIN}${string}`;

const nobody: User = {
  uid: 0,
  name: "",
  authToken: "",
  email: "",
  signedInVia: "",
  avatarUrl: "",
  leaderboardsEnabledZav: false,
  leaderboardsEnabledYosk: false,
  leaderboardsEnabledKiv: false,
  schoolUid: "",
  schoolName: "",
  homeCustomizationZav: "",
  homeCustomizationYosk: "",
  homeCustomizationKiv: "",
  easyModeSchoolLeaderboardsZav: false,
  classicModeSchoolLeaderboardsZav: false,
  arcadeModeSchoolLeaderboardsZav: false,
  arcadeModeSchoolLeaderboardsYosk: false,
  arcadeModeSchoolLeaderboardsKiv: false,
};

/** The endings of members that the backend's records have once for each app. */
const memberEndings = { [AppId.ZAV]: "Zav", [AppId.YOSK]: "Yosk", [AppId.KIV]: "Kiv" } as const;

export const User = {
  NAME_MINIMUM_LENGTH: SHORTEST_NAME,
  NAME_MAXIMUM_LENGTH: LONGEST_NAME,

  /** The user while nobody is signed in, and what a record from outside is completed with. */
  nobody,

  hasLeaderboardsEnabled(user: User, app: AppId): boolean {
    return user[`leaderboardsEnabled${memberEndings[app]}`];
  },

  getHomeCustomizationArray(user: User, app: AppId): readonly HomeEntry[] {
    try {
      const entries: unknown = JSON.parse(user[`homeCustomization${memberEndings[app]}`]);
      if (Array.isArray(entries)) return entries;
    } catch {
      // Empty, or not JSON: a home as it is without a school does no harm, an error screen would.
    }
    return appSections[app];
  },

  getNameOrDefaultName({ name, email }: User): string {
    if (name.trim()) return name;
    if (!email.trim()) return "Unnamed user";
    const localPart = email.slice(0, Math.max(email.indexOf("@"), 0));
    if (!localPart) return email;
    // "jonas.smith" is called Jonas; "jo.smith" would be left with too little of a name.
    const firstDot = localPart.indexOf(".");
    return firstDot >= 3 ? localPart.slice(0, firstDot) : localPart;
  },

  equals(one: User | undefined, other: User | undefined): boolean {
    if (one === other) return true;
    if (!one || !other) return false;
    return (Object.keys(nobody) as (keyof User)[]).every((member) => one[member] === other[member]);
  },
};
