/** Stands in the order of a user's programs for the card of the quick custom drills. No program has it. */
export const QUICK_CUSTOM_DRILLS_UID = "0";

/** Stands before the uid of a program among the entries of a home that a school has chosen. */
export const PIN = "cp:";

export const MOST_CHAPTERS = 20;
/** The most drills of a program. Lists are not held to their twenty: turning chapters off and on puts all in one. */
export const MOST_DRILLS = 1000;

/** What tells which results of a drill still count. */
export interface DrillVersions {
  /** When its task was last changed, in ms. */
  readonly scoringVersion: number;
  /** The same again when that change reached the others long after it was made. */
  readonly lateVersion?: number | undefined;
}

/**
 * Whether a result counts in the drill as that is now. Its creator was told that a change deletes every result up until
 * then. Whoever could not hear of it and played on keeps what they reached later.
 */
export function isCurrentResult(
  result: { readonly scoringVersion: number; readonly datetime: number },
  { scoringVersion, lateVersion }: DrillVersions,
): boolean {
  const isLate = lateVersion === scoringVersion;
  return result.scoringVersion >= scoringVersion || (isLate && result.datetime > scoringVersion);
}
