/** The state of one of the user's programs on the account server, in the order of the user's list. */
export interface ServerCustomProgramInfo {
  /** "0" stands for the card of the quick custom drills, which only has a place in the order. */
  readonly customProgramUid: string;
  readonly version: number;
  readonly scoresSyncId: number;
  readonly scoresResetId: number;
  /** When the user became a member, in milliseconds since 1970 by the server's clock. Older servers do not tell. */
  readonly memberSince?: number;
}

/** The best result of one member in one drill of a program. Response times are milliseconds. */
export interface CustomProgramScore {
  readonly score: number;
  readonly stars: number;
  readonly timeBonus: number;
  readonly numberOfQuestions: number;
  readonly numberOfCorrectQuestions: number;
  readonly averageResponseTime: number;
  readonly minimumResponseTime: number;
  readonly maximumResponseTime: number;
  readonly scoringVersion: number;
  /** When it was reached, in milliseconds since 1970. */
  readonly datetime: number;
}

/** By drill uid. */
export type CustomProgramScoreMap = Readonly<Record<string, CustomProgramScore>>;

export interface ProgramMember {
  readonly userUID: number;
  readonly userName: string;
}

/** The result of a member in a whole program, a chapter or a drill. */
export interface MemberResult extends ProgramMember {
  readonly stars: number;
  readonly score: number;
}

/** Says whose scores a world leaderboard holds: a mode, or a level, chapter or drill of it. 0: all of them. */
export interface LeaderboardNode {
  /** A `LeaderboardNodeType`. */
  readonly node0: number;
  readonly node1: number;
  readonly node2: number;
  readonly node3: number;
  readonly scoringVersion: number;
}

export interface LeaderboardScoreNode extends LeaderboardNode {
  readonly score: number;
  /** In milliseconds since 1970. */
  readonly datetime: number;
}

export interface LeaderboardEntry {
  readonly rank: number;
  readonly userName: string;
  /** The address of a picture, or empty. */
  readonly userAvatar: string;
  readonly score: number;
}

export interface LeaderboardPage {
  /** The best first. */
  readonly entries: readonly LeaderboardEntry[];
  /** From 1. */
  readonly pageNumber: number;
  readonly totalPages: number;
}

/** By app. An upload that has another number of slots is refused. */
export const numberOfCloudSlots = { zav: 3, yosk: 3, kiv: 4 } as const;

export interface CloudSyncServerStatus {
  /** Names what the cloud holds now; handed back as it came. */
  readonly syncId: number;
  readonly uids: readonly { readonly slot: number; readonly uid: string }[];
  readonly needsToBeAcknowledged: boolean;
}

/** One slot on its way to or from the cloud. */
export interface CloudSlotData {
  readonly slot: number;
  readonly uid: string;
  /** Enciphered; empty when the receiver has the content of this uid. */
  readonly data: string;
  /** The CRC-32 of `data`. */
  readonly checksum: number;
}
