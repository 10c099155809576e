import type { AppId } from "../../core/AppId";
import { encodeBase64 } from "../../core/utils/base64";
import { browserNameAndVersion } from "../../core/platform";
import type { User } from "../../core/stores/User";
import type { UserScoreEvent } from "../../core/stores/UserScoreEvent";
import type {
  CloudSlotData,
  CloudSyncServerStatus,
  CustomProgramScoreMap,
  LeaderboardEntry,
  LeaderboardPage,
  LeaderboardScoreNode,
  MemberResult,
  ProgramMember,
  ServerCustomProgramInfo,
} from "../../../protocol/backendRecords";
import type { Leaderboard } from "../leaderboards/LeaderboardPlace";
import { SCORING_VERSION } from "../../drills/scoring/scoring";
import { callBackend as call } from "./callBackend";

/** The user who sends a request, and the app that they use. */
interface AppUser {
  readonly user: User;
  readonly app: AppId;
}

interface HeldProgram {
  readonly uid: string;
  readonly creator: number;
  readonly shareUID: string;
  readonly memberSince?: number;
}

/** The requests to the account server, one function for each. */
export const APIClient = {
  // The account, which all apps share

  getUserData: (user: User) => call<User>(["user", "data"], { user }),
  setUserName: (name: string, user: User) => call(["user", "name"], { user }, { method: "POST", body: name }),
  /** Sets the avatar, or removes it when there is none. */
  setUserData: (data: { avatarData?: string }, user: User) =>
    call(["user", "data"], { user }, { method: "POST", body: JSON.stringify(data) }),
  deleteUser: (user: User) => call(["user", "delete"], { user }, { method: "POST" }),
  leaveSchool: (user: User) => call(["user", "leaveSchool", user.schoolUid], { user }, { method: "POST" }),

  // What the user has reached in one app

  setUserLeaderboardsEnabled: (enabled: boolean, sender: AppUser) =>
    call(["user", "leaderboardsEnabled"], sender, { method: "POST", body: enabled ? "1" : "0" }),
  postUserScoreEvents: (events: readonly UserScoreEvent[], sender: AppUser) =>
    call(["user", "scoreEvents"], sender, { method: "POST", body: encodeBase64(JSON.stringify(events)) }),
  postLeaderboardScores: (nodes: readonly LeaderboardScoreNode[], sender: AppUser) =>
    call(["leaderboards"], sender, { method: "POST", body: encodeBase64(JSON.stringify(nodes)) }),
  /** Pages count from 1. */
  getLeaderboardDataPage: (
    board: Leaderboard,
    { page, resultsPerPage }: { page: number; resultsPerPage: number },
    sender: AppUser,
  ) =>
    call<LeaderboardPage>(["leaderboards", ...listNodes(board)], sender, {
      parameters: { school: Number(board.school), resultsPerPage, page, avatarUrls: 1 },
    }),
  getLeaderboardUserRank: (board: Leaderboard, sender: AppUser) =>
    call<LeaderboardEntry>(["leaderboards", "rank", sender.user.uid, ...listNodes(board)], sender, {
      parameters: { school: Number(board.school), avatarUrl: 1 },
    }),

  // Custom programs

  getCustomPrograms: (sender: AppUser) => call<readonly ServerCustomProgramInfo[]>(["customPrograms"], sender),
  getCustomProgram: (uid: string, sender: AppUser) => call(["customPrograms", uid], sender),
  /** Answers the code by which others join. */
  createCustomProgram: (program: object, sender: AppUser) =>
    call<string>(["customPrograms", "new"], sender, { method: "POST", body: JSON.stringify(program) }),
  updateCustomProgram: (program: object, uid: string, sender: AppUser) =>
    call(["customPrograms", uid], sender, { method: "POST", body: JSON.stringify(program) }),
  /** Answers the name of the stored image. */
  uploadCustomProgramCustomImage: (customImageData: string, sender: AppUser) =>
    call<string>(["customPrograms", "customImage"], sender, {
      method: "POST",
      body: JSON.stringify({ customImageData }),
    }),
  deleteCustomProgram: (uid: string, sender: AppUser) => call(["customPrograms", uid], sender, { method: "DELETE" }),
  updateCustomProgramsSortOrder: (uids: readonly string[], sender: AppUser) =>
    call(["customPrograms", "sortOrder"], sender, { method: "POST", body: JSON.stringify(uids) }),
  joinCustomProgram: (shareCode: string, sender: AppUser) =>
    call(["join"], sender, { method: "POST", body: shareCode }),
  /** For a program that its member holds and the server does not list. Answers its entry in the list. */
  rejoinCustomProgram: ({ uid, creator, shareUID, memberSince = 0 }: HeldProgram, sender: AppUser) =>
    call<ServerCustomProgramInfo>(["customPrograms", uid, "rejoin"], sender, {
      parameters: { creator, memberSince },
      method: "POST",
      body: shareUID,
    }),
  getCustomProgramUsers: (programUid: string, sender: AppUser) =>
    call<readonly ProgramMember[]>(["customPrograms", programUid, "users"], sender),
  removeCustomProgramUsers: (userUids: readonly number[], programUid: string, sender: AppUser) =>
    call(["customPrograms", programUid, "removeUsers"], sender, {
      method: "POST",
      body: JSON.stringify(userUids.map(String)),
    }),

  // Results in custom programs: the user's own and a member's by drill uid, and those of all members, best first

  getUserScores: (programUid: string, sender: AppUser) =>
    call<CustomProgramScoreMap>(["userScores", programUid], sender),
  getUserScoresForUser: (programUid: string, userUid: number, sender: AppUser) =>
    call<CustomProgramScoreMap>(["userScores", programUid, userUid], sender),
  setUserScores: (
    programUid: string,
    { scores, ...parameters }: { scores: CustomProgramScoreMap; scoresSyncId: number; scoresResetId: number },
    sender: AppUser,
  ) => call(["userScores", programUid], sender, { parameters, method: "POST", body: JSON.stringify(scores) }),
  /** `uids` lead from the program to one of its chapters or drills, or to a drill in a chapter. */
  getCustomProgramScores: (uids: readonly string[], sender: AppUser) =>
    call<readonly MemberResult[]>(["scores", ...uids], sender),

  // The cloud. Device ids travel in Base64; the first request gets one that is already encoded.

  getCloudSyncStatus: (deviceId: string, sender: AppUser) =>
    call<CloudSyncServerStatus>(["cloudSync"], sender, { parameters: { deviceId } }),
  getCloudSyncData: (syncId: number, slots: readonly number[], sender: AppUser) =>
    call<readonly CloudSlotData[]>(["cloudSync", "data"], sender, { parameters: { syncId, slots: slots.join(",") } }),
  acknowledgeCloudSyncId: (syncId: number, deviceId: string, sender: AppUser) =>
    call(["cloudSync", "acknowledge"], sender, {
      parameters: { syncId, ...describeDevice(deviceId) },
      method: "POST",
    }),
  postCloudSyncData: (
    slots: readonly CloudSlotData[],
    { datetime, deviceId }: { datetime: number; deviceId: string },
    sender: AppUser,
  ) =>
    call(["cloudSync", "data"], sender, {
      parameters: { datetime, ...describeDevice(deviceId) },
      method: "POST",
      body: JSON.stringify(slots),
    }),
};

/** The server has room for a fourth number in a place, and no leaderboard that is shown needs it. */
function listNodes({ type, first, second }: Leaderboard): readonly number[] {
  return [type, first, second, 0, SCORING_VERSION];
}

function describeDevice(deviceId: string) {
  return { deviceId: encodeBase64(deviceId), deviceName: encodeBase64(browserNameAndVersion) };
}
