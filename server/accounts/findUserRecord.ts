/*
 * Gathers what a client is told about its user into one record. A single query joins the user with
 * their avatar and school, and the function adds what does not come from the query as it is: the
 * token from the caller, an empty provider and an address built from the avatar's id.
 */
import type { UserRecord } from "../../protocol/UserRecord";
import type { Settings } from "../settings";
import type { Database } from "../storage/Database";
import { getAvatarUrl } from "./avatars";

type StoredMembers = Omit<UserRecord, "authToken" | "signedInVia" | "avatarUrl"> & { readonly avatar: string | null };

/** The token is stored as a hash only, so it comes from the caller, who has just shown or received it. */
export async function findUserRecord(
  settings: Settings,
  database: Database,
  user: number,
  authToken: string,
): Promise<UserRecord | undefined> {
  // Both joins are left joins, so a user without a picture or a school is still found. COALESCE
  // turns the nulls of a missing school into empty texts and FALSE, while a missing avatar's id
  // stays null, which getAvatarUrl turns into an empty address.
  const [found] = await database.query<StoredMembers>(
    `SELECT users.uid, users.name, email, avatars.id AS avatar,
      leaderboards_zav AS "leaderboardsEnabledZav",
      leaderboards_yosk AS "leaderboardsEnabledYosk",
      leaderboards_kiv AS "leaderboardsEnabledKiv",
      COALESCE(school_uid, '') AS "schoolUid",
      COALESCE(schools.name, '') AS "schoolName",
      COALESCE(home_zav, '') AS "homeCustomizationZav",
      COALESCE(home_yosk, '') AS "homeCustomizationYosk",
      COALESCE(home_kiv, '') AS "homeCustomizationKiv",
      COALESCE(easy_mode_leaderboards_zav, FALSE) AS "easyModeSchoolLeaderboardsZav",
      COALESCE(classic_mode_leaderboards_zav, FALSE) AS "classicModeSchoolLeaderboardsZav",
      COALESCE(arcade_mode_leaderboards_zav, FALSE) AS "arcadeModeSchoolLeaderboardsZav",
      COALESCE(arcade_mode_leaderboards_yosk, FALSE) AS "arcadeModeSchoolLeaderboardsYosk",
      COALESCE(arcade_mode_leaderboards_kiv, FALSE) AS "arcadeModeSchoolLeaderboardsKiv"
    FROM users LEFT JOIN avatars ON user_uid = users.uid LEFT JOIN schools ON schools.uid = school_uid
    WHERE users.uid = $1`,
    [user],
  );
  if (!found) return undefined;
  const { avatar, ...members } = found;
  return {
    ...members,
    authToken,
    // Names the provider of accounts that have no e-mail address; all of ours have one.
    signedInVia: "",
    avatarUrl: getAvatarUrl(settings, avatar),
  };
}
