export const SHORTEST_NAME = 3;
export const LONGEST_NAME = 32;

/** The user as a client knows them. It replaces the stored record whole, so every member is there. */
export interface UserRecord {
  /** 0 or less: nobody is signed in. */
  readonly uid: number;
  readonly name: string;
  /** Lets its holder act as the user. It goes to the backend and nowhere else, least of all into a log. */
  readonly authToken: string;
  readonly email: string;
  /** The name of the sign-in provider. */
  readonly signedInVia: string;
  readonly avatarUrl: string;
  readonly leaderboardsEnabledZav: boolean;
  readonly leaderboardsEnabledYosk: boolean;
  readonly leaderboardsEnabledKiv: boolean;
  /** Empty outside a school. */
  readonly schoolUid: string;
  readonly schoolName: string;
  /** JSON lists of the sections and programs on the home screen; empty when the school leaves the home as it is. */
  readonly homeCustomizationZav: string;
  readonly homeCustomizationYosk: string;
  readonly homeCustomizationKiv: string;
  /** The school has leaderboards of its own for that mode. */
  readonly easyModeSchoolLeaderboardsZav: boolean;
  readonly classicModeSchoolLeaderboardsZav: boolean;
  readonly arcadeModeSchoolLeaderboardsZav: boolean;
  readonly arcadeModeSchoolLeaderboardsYosk: boolean;
  readonly arcadeModeSchoolLeaderboardsKiv: boolean;
}
