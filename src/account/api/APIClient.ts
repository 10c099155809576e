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
import { callBackend as call } from "./callBackend";

/** What the account server can be asked, one function for each request. */
export const APIClient = {
  // The account, which all apps share

  getUserData: (user: User) => call<User>(["user", "data"], {}, user),
  setUserName: (name: string, user: User) => call(["user", "name"], {}, user, undefined, "POST", name),
  /** Sets the avatar, or removes it when there is none. */
  setUserData: (data: { avatarData?: string }, user: User) =>
    call(["user", "data"], {}, user, undefined, "POST", JSON.stringify(data)),
  deleteUser: (user: User) => call(["user", "delete"], {}, user, undefined, "POST"),
  leaveSchool: (user: User) => call(["user", "leaveSchool", user.schoolUid], {}, user, undefined, "POST"),

  // What the user has reached in one app

  setUserLeaderboardsEnabled: (enabled: boolean, user: User, app: AppId) =>
    call(["user", "leaderboardsEnabled"], {}, user, app, "POST", enabled ? "1" : "0"),
  postUserScoreEvents: (events: readonly UserScoreEvent[], user: User, app: AppId) =>
    call(["user", "scoreEvents"], {}, user, app, "POST", encodeBase64(JSON.stringify(events))),
  postLeaderboardScores: (nodes: readonly LeaderboardScoreNode[], user: User, app: AppId) =>
    call(["leaderboards"], {}, user, app, "POST", encodeBase64(JSON.stringify(nodes))),
  getLeaderboardDataPage: (
    user: User,
    node0: number,
    node1: number,
    node2: number,
    node3: number,
    scoringVersion: number,
    school: boolean,
    resultsPerPage: number,
    page: number,
    app: AppId,
  ) =>
    call<LeaderboardPage>(
      ["leaderboards", node0, node1, node2, node3, scoringVersion],
      { school: Number(school), resultsPerPage, page, avatarUrls: 1 },
      user,
      app,
    ),
  getLeaderboardUserRank: (
    user: User,
    userUid: number,
    node0: number,
    node1: number,
    node2: number,
    node3: number,
    scoringVersion: number,
    school: boolean,
    app: AppId,
  ) =>
    call<LeaderboardEntry>(
      ["leaderboards", "rank", userUid, node0, node1, node2, node3, scoringVersion],
      { school: Number(school), avatarUrl: 1 },
      user,
      app,
    ),

  // Custom programs

  getCustomPrograms: (user: User, app: AppId) =>
    call<readonly ServerCustomProgramInfo[]>(["customPrograms"], {}, user, app),
  getCustomProgram: (uid: string, user: User, app: AppId) => call(["customPrograms", uid], {}, user, app),
  /** Answers the code by which others join. */
  createCustomProgram: (program: object, user: User, app: AppId) =>
    call<string>(["customPrograms", "new"], {}, user, app, "POST", JSON.stringify(program)),
  updateCustomProgram: (program: object, uid: string, user: User, app: AppId) =>
    call(["customPrograms", uid], {}, user, app, "POST", JSON.stringify(program)),
  /** Answers the name of the stored image. */
  uploadCustomProgramCustomImage: (data: string, user: User, app: AppId) =>
    call<string>(["customPrograms", "customImage"], {}, user, app, "POST", JSON.stringify({ customImageData: data })),
  deleteCustomProgram: (uid: string, user: User, app: AppId) => call(["customPrograms", uid], {}, user, app, "DELETE"),
  updateCustomProgramsSortOrder: (uids: readonly string[], user: User, app: AppId) =>
    call(["customPrograms", "sortOrder"], {}, user, app, "POST", JSON.stringify(uids)),
  joinCustomProgram: (shareCode: string, user: User, app: AppId) => call(["join"], {}, user, app, "POST", shareCode),
  getCustomProgramUsers: (programUid: string, user: User, app: AppId) =>
    call<readonly ProgramMember[]>(["customPrograms", programUid, "users"], {}, user, app),
  removeCustomProgramUsers: (userUids: readonly number[], programUid: string, user: User, app: AppId) =>
    call(["customPrograms", programUid, "removeUsers"], {}, user, app, "POST", JSON.stringify(userUids.map(String))),

  // Results in custom programs: the user's own and a member's by drill uid, and those of all members, best first

  getUserScores: (programUid: string, user: User, app: AppId) =>
    call<CustomProgramScoreMap>(["userScores", programUid], {}, user, app),
  getUserScoresForUser: (programUid: string, userUid: number, user: User, app: AppId) =>
    call<CustomProgramScoreMap>(["userScores", programUid, userUid], {}, user, app),
  setUserScores: (
    scores: CustomProgramScoreMap,
    programUid: string,
    user: User,
    scoresSyncId: number,
    scoresResetId: number,
    app: AppId,
  ) => call(["userScores", programUid], { scoresSyncId, scoresResetId }, user, app, "POST", JSON.stringify(scores)),
  getCustomProgramScores: (programUid: string, user: User, app: AppId) =>
    call<readonly MemberResult[]>(["scores", programUid], {}, user, app),
  getCustomProgramDrillScores: (programUid: string, drillUid: string, user: User, app: AppId) =>
    call<readonly MemberResult[]>(["scores", programUid, drillUid], {}, user, app),
  getCustomProgramChapterScores: (programUid: string, chapterUid: string, user: User, app: AppId) =>
    call<readonly MemberResult[]>(["scores", programUid, chapterUid], {}, user, app),
  getCustomProgramWithChapterDrillScores: (
    programUid: string,
    chapterUid: string,
    drillUid: string,
    user: User,
    app: AppId,
  ) => call<readonly MemberResult[]>(["scores", programUid, chapterUid, drillUid], {}, user, app),

  // The cloud. Device ids travel in Base64; the first request gets one that is already encoded.

  getCloudSyncStatus: (user: User, deviceId: string, app: AppId) =>
    call<CloudSyncServerStatus>(["cloudSync"], { deviceId }, user, app),
  getCloudSyncData: (user: User, syncId: number, slots: readonly number[], app: AppId) =>
    call<readonly CloudSlotData[]>(["cloudSync", "data"], { syncId, slots: slots.join(",") }, user, app),
  acknowledgeCloudSyncId: (user: User, syncId: number, deviceId: string, app: AppId) =>
    call(["cloudSync", "acknowledge"], { syncId, ...describeDevice(deviceId) }, user, app, "POST"),
  postCloudSyncData: (slots: readonly CloudSlotData[], user: User, datetime: number, deviceId: string, app: AppId) =>
    call(["cloudSync", "data"], { datetime, ...describeDevice(deviceId) }, user, app, "POST", JSON.stringify(slots)),
};

function describeDevice(deviceId: string) {
  return { deviceId: encodeBase64(deviceId), deviceName: encodeBase64(browserNameAndVersion) };
}
