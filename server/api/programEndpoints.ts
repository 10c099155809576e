/*
 * Connects the routes for custom programs, their members and their scores to the functions that do
 * the work. Most handlers check the input first and answer invalid input before the database is
 * touched. Changes come back as an outcome text, which one table turns into a status. Reads made
 * as a member first load the caller's membership through a shared wrapper, and decide from it what
 * the caller may see.
 */
import { APIStatus } from "../../protocol/APIStatus";
import { joinProgram, rejoinProgram } from "../programs/joinProgram";
import { listOtherMembers, removeMembers } from "../programs/members";
import { findMembership, type Membership, type ProgramOfUser } from "../programs/Membership";
import { findDrills, listDrills } from "../programs/Outline";
import { listPrograms, storeOrder } from "../programs/programList";
import { storeProgramPicture } from "../programs/programPictures";
import { createProgram, deleteOrLeaveProgram, findProgram, updateProgram } from "../programs/programs";
import { findCurrentScores, findScores, rankMembers, storeScores } from "../programs/programScores";
import type { App } from "../settings";
import { changed, found, invalidInput } from "./answers";
import type { Answer, Call, Endpoint, Endpoints } from "./Endpoint";
import { readJSONObject, readJSONTexts, readWholeNumber } from "./input";
import { readProgram, readScores } from "./programInput";

/**
 * The keys are the outcomes that the called functions return. Because `answer` accepts only these
 * keys, a new outcome does not compile until it has a status here. Several outcomes share one:
 * "not allowed", "withdrawn" and "too many failures" all become Restricted, so a client cannot
 * tell them apart by the status.
 */
const statuses = {
  done: APIStatus.Success,
  "not found": APIStatus.DataNotFound,
  "not allowed": APIStatus.Restricted,
  "uid taken": APIStatus.UidCollision,
  // As the answer to a new program, this status makes the device delete it. No other refusal of one may use it.
  withdrawn: APIStatus.Restricted,
  "already a member": APIStatus.Duplicate,
  "not yet": APIStatus.ErrorWritingData,
  "too many failures": APIStatus.Restricted,
  // To this status the client says that the picture is too small, so other faults of a picture have another.
  "too small": APIStatus.InvalidInputData,
  unusable: APIStatus.Error,
  full: APIStatus.ErrorWritingData,
  deleted: APIStatus.InvalidUser,
};

const answer = (outcome: keyof typeof statuses): Answer => ({ status: statuses[outcome] });

// Programs

const getList: Endpoint<App> = async ({ database, user, app }) => found(await listPrograms(database, user, app));

const postOrder: Endpoint<App> = async ({ database, user, app, body }) => {
  const uids = readJSONTexts(body);
  // An empty list is truthy and is stored like any other order; only a body that cannot be read is
  // refused.
  return uids ? changed(await storeOrder(database, user, app, uids)) : invalidInput;
};

const getProgram: Endpoint<App> = async (call) => found(await findProgram(call.database, programOf(call)));

const postNewProgram: Endpoint<App> = async ({ database, user, app, body }) => {
  const upload = readProgram(body);
  if (!upload) return invalidInput;
  const outcome = await createProgram(database, user, app, upload);
  // A text is a refusal to look up in the table, while success is an object that carries the share
  // code.
  return typeof outcome === "string" ? answer(outcome) : found(outcome.shareCode);
};

const postProgram: Endpoint<App> = async ({ database, user, app, uids: [uid], body }) => {
  const upload = readProgram(body);
  // `updateProgram` learns the program only from the upload. Without this comparison, a request to
  // the route of one program could change another that its body names.
  if (!upload || upload.uid !== uid) return invalidInput;
  return answer(await updateProgram(database, user, app, upload));
};

const deleteProgram: Endpoint<App> = async (call) => answer(await deleteOrLeaveProgram(call.database, programOf(call)));

const postPicture: Endpoint<App> = async ({ database, user, body }) => {
  const dataUrl = readJSONObject(body)?.["customImageData"];
  // A body that is no JSON object ends here too. It must not get `invalidInput`, whose status the
  // client would show as a picture that is too small.
  if (typeof dataUrl !== "string") return answer("unusable");
  const outcome = await storeProgramPicture(database, user, dataUrl);
  return typeof outcome === "string" ? answer(outcome) : found(outcome.id);
};

// Members

const join: Endpoint<App> = async ({ database, user, app, body, address }) =>
  answer(await joinProgram(database, { user, app, typedCode: body, address, getNow: () => new Date() }));

/** A device takes "not found" for the end of the program, and deletes it with all results. */
const rejoin: Endpoint<App> = async (call) => {
  const { database, user, app, body, address } = call;
  const creator = readWholeNumber(call.query.get("creator"));
  if (creator === undefined) return invalidInput;
  // Older suites do not tell it.
  const memberSince = readWholeNumber(call.query.get("memberSince")) ?? 0;
  const place = { ...programOf(call), creator, memberSince, typedCode: body, address, getNow: () => new Date() };
  const outcome = await rejoinProgram(database, place);
  // Either outcome means that the user is a member now, so a device that repeats its request still
  // gets the entry instead of an error.
  if (outcome !== "done" && outcome !== "already a member") return answer(outcome);
  // Read after rejoining, so that the list can hold the program, and taken from the same list that
  // `getList` sends.
  return found((await listPrograms(database, user, app)).find((entry) => entry.customProgramUid === place.program));
};

const getMembers: Endpoint<App> = (call) =>
  asMember(call, async (asking) =>
    asking.isCreator ? found(await listOtherMembers(call.database, asking)) : answer("not allowed"),
  );

const postRemovedMembers: Endpoint<App> = async (call) => {
  const members = readJSONTexts(call.body)?.map((text) => readWholeNumber(text));
  // One unreadable number refuses the whole request, so nobody is removed by half a list: "12" and
  // "x" become 12 and undefined, and the call stops. A body that is no list fails here as well,
  // but an empty list passes.
  if (!members?.every((member) => member !== undefined)) return invalidInput;
  return answer(await removeMembers(call.database, programOf(call), members));
};

// Scores

const getOwnScores: Endpoint<App> = (call) =>
  asMember(call, async (asking) => found(await findScores(call.database, asking)));

const postOwnScores: Endpoint<App> = async (call) => {
  const scores = readScores(call.body);
  const syncId = readWholeNumber(call.query.get("scoresSyncId"));
  const resetId = readWholeNumber(call.query.get("scoresResetId"));
  // The two numbers are compared with undefined because zero is falsy and would be refused by a
  // plain check. An empty map of scores is truthy and goes on.
  if (!scores || syncId === undefined || resetId === undefined) return invalidInput;
  return answer(await storeScores(call.database, programOf(call), { scores, syncId, resetId }));
};

const getMemberScores: Endpoint<App> = (call) =>
  asMember(call, async (asking) => {
    const user = readWholeNumber(call.uids[1]);
    // Members may always read their own scores. Without leaderboards, member 7 may ask for 7 but
    // not for 8. An unreadable number also differs from the caller's, so it is answered "not
    // allowed" here before the next line can call it invalid.
    if (user !== asking.user && !seesOthersResults(asking)) return answer("not allowed");
    if (user === undefined) return invalidInput;
    // The spread keeps the app and program of the caller and replaces only the user, so the lookup
    // cannot leave this program.
    const member = await findMembership(call.database, { ...asking, user });
    return found(member && (await findCurrentScores(call.database, member, listDrills(member.outline))));
  });

const getLeaderboard: Endpoint<App> = (call) =>
  asMember(call, async (asking) => {
    if (!seesOthersResults(asking)) return answer("not allowed");
    // The first uid is the program, and the rest narrow down the drills: `scores/p/c/d` passes "c"
    // and "d", `scores/p` an empty list. When no drills are found, nothing is ranked.
    const drills = findDrills(asking.outline, call.uids.slice(1));
    return found(drills && (await rankMembers(call.database, asking, drills)));
  });

/** In a program without leaderboards the members learn nothing of each other. */
function seesOthersResults({ isCreator, outline }: Membership): boolean {
  return isCreator || outline.hasLeaderboards;
}

function programOf({ app, user, uids: [program = ""] }: Call<App>): ProgramOfUser {
  // The user is taken from the call and never from the route, so a uid in the address cannot stand
  // in for the caller.
  return { app, program, user };
}

/**
 * Runs `read` only with a membership in hand, so the callbacks can use `isCreator` and the outline
 * without checking for one.
 */
async function asMember(call: Call<App>, read: (asking: Membership) => Promise<Answer>): Promise<Answer> {
  const asking = await findMembership(call.database, programOf(call));
  return asking ? read(asking) : answer("not found");
}

/**
 * "new" stands where other routes have a uid, which is why `readProgram` refuses it as the uid of
 * a program. The three leaderboard routes share a handler and differ only in how many uids they
 * pass.
 */
export const programEndpoints: Endpoints<App> = {
  "GET customPrograms": getList,
  "POST customPrograms/sortOrder": postOrder,
  "POST customPrograms/customImage": { forLargeRequests: postPicture },
  "POST customPrograms/new": { forLargeRequests: postNewProgram },
  "GET customPrograms/<uid>": getProgram,
  "POST customPrograms/<uid>": { forLargeRequests: postProgram },
  "DELETE customPrograms/<uid>": deleteProgram,
  "POST join": join,
  "POST customPrograms/<uid>/rejoin": rejoin,
  "GET customPrograms/<uid>/users": getMembers,
  "POST customPrograms/<uid>/removeUsers": postRemovedMembers,
  "GET userScores/<uid>": getOwnScores,
  "POST userScores/<uid>": postOwnScores,
  "GET userScores/<uid>/<uid>": getMemberScores,
  "GET scores/<uid>": getLeaderboard,
  "GET scores/<uid>/<uid>": getLeaderboard,
  "GET scores/<uid>/<uid>/<uid>": getLeaderboard,
};
