/** Stands in the order of a user's programs for the card of the quick custom drills. No program has it. */
export const QUICK_CUSTOM_DRILLS_UID = "0";

/** Stands before the uid of a program among the entries of a home that a school has chosen. */
export const PIN = "cp:";

export const MOST_CHAPTERS = 20;
/** The most drills of a program. Lists are not held to their twenty: turning chapters off and on puts all in one. */
export const MOST_DRILLS = 1000;
