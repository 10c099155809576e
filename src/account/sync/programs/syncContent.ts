import { APIStatus } from "../../../../protocol/APIStatus";
import type { ServerCustomProgramInfo } from "../../../../protocol/backendRecords";
import type { AppId } from "../../../core/AppId";
import { displaySimpleSnack } from "../../../core/snacks";
import { formatString } from "../../../core/texts/getString";
import type { TextKey } from "../../../core/texts/TextKey";
import { CustomProgram } from "../../../drills/custom/CustomProgram";
import { isRecord } from "../../../drills/custom/readProgramValues";
import { explainProblem } from "../../../training/programs/checkForIntegrity";
import { explainLostScores } from "../../../training/programs/explainLostScores";
import { joinVersions } from "../../../training/programs/joinVersions";
import { cleanCustomProgramScores } from "../../../training/programs/programResults";
import { isUndoOffered } from "../../../training/programs/undoOffers";
import { APIClient } from "../../api/APIClient";
import { SyncError } from "../SyncError";
import { noteLateChanges } from "./noteLateChanges";
import type { ProgramSyncRun } from "./ProgramSyncRun";
import { changeList } from "./syncOrder";

const { Success, DataNotFound, ErrorWritingData, InvalidInputData, Restricted, UidCollision } = APIStatus;

/** Why the server has last turned down a program, and which version of it. */
const refusals = new WeakMap<CustomProgram, { readonly version: number; readonly status: APIStatus }>();

/**
 * Carries out what the user has deleted or left here, and finds out what has become of somebody else's program that the
 * server does not list. One of the user's own may be missing there because the server was restored from a backup: it is
 * sent again, and the answer tells whether it was deleted.
 */
export async function syncDeletion(run: ProgramSyncRun, uid: string): Promise<void> {
  const program = run.helper.getCustomProgram(uid);
  if (program?.isMarkedForDeletion()) {
    await run.receive(APIClient.deleteCustomProgram(uid, run), DataNotFound);
    run.listed.delete(uid);
    deleteHere(run, uid);
  } else if (program && !isOwn(run, program) && !run.listed.has(uid)) {
    await rejoin(run, program);
  }
}

/**
 * Takes away a program that the user has left on another device, that they were removed from, or that was deleted. Only
 * when the server knows of none of these was it restored from an earlier backup. Then the user belongs again, or will once
 * the creator's device has sent the program.
 */
async function rejoin(run: ProgramSyncRun, program: CustomProgram): Promise<void> {
  const { helper, listed, refused } = run;
  const { uid } = program;
  const request = APIClient.rejoinCustomProgram(program, run);
  const { status, data } = await run.receive(request, DataNotFound, ErrorWritingData);
  if (status === Success) listed.set(uid, data);
  else if (status !== ErrorWritingData) {
    // Whoever has left it here meanwhile knows.
    if (!program.isMarkedForDeletion()) displaySimpleSnack(explainProblem(run.app, "program", program));
    deleteHere(run, uid);
  } else {
    refused.add(uid);
    if (helper.getScores(uid).scores.size === 0 || program.isMarkedForDeletion()) return;
    // They are only here, and a sign-out would delete them.
    program.scoresSyncId = CustomProgram.NEED_TO_SYNC;
    await helper.writeCustomProgramData(uid);
  }
}

/** Brings a program to the side that lacks it or has an older version, and joins versions that were made apart. */
export async function syncContent(run: ProgramSyncRun, uid: string): Promise<void> {
  const entry = run.listed.get(uid);
  const held = run.helper.getCustomProgram(uid);
  if (held?.isMarkedForDeletion() || (held && !entry && !isOwn(run, held))) return;
  // Nobody hears of a deletion that can still be undone. Until then it is not weighed against other changes either.
  if (entry && held && held.version !== held.syncedVersion && isUndoOffered()) return;
  if (entry && held && entry.version !== held.version) noteLateChanges(held, Date.now());
  if (entry && isToBeFetched(run, entry) && !(await fetchProgram(run, entry))) return;
  const program = run.helper.getCustomProgram(uid);
  if (!program || (entry && (program.version === program.syncedVersion || isUndoOffered()))) return;
  // It may be megabytes long, and only a change would help. One that found the list full is offered again.
  if (getRefusal(program) === InvalidInputData) run.refused.add(uid);
  else await (entry ? sendChanged(run, program) : sendNew(run, program));
}

const isOwn = ({ user }: ProgramSyncRun, { creator }: CustomProgram) => creator === user.uid;

function isToBeFetched(run: ProgramSyncRun, entry: ServerCustomProgramInfo): boolean {
  const program = run.helper.getCustomProgram(entry.customProgramUid);
  if (!program) return true;
  // Only a server that was restored from a backup is behind a member. Its creator will bring it up to date.
  if (!isOwn(run, program) && program.version > entry.version) return false;
  return program.syncedVersion !== entry.version || program.version < entry.version;
}

async function sendNew(run: ProgramSyncRun, program: CustomProgram): Promise<void> {
  const { uid, version } = program;
  const request = APIClient.createCustomProgram(program, run);
  const { status, data } = await run.receive(request, UidCollision, Restricted, InvalidInputData, ErrorWritingData);
  if (status === Success) {
    program.shareUID = data;
    run.listed.set(uid, { customProgramUid: uid, scoresSyncId: 0, scoresResetId: 0, ...run.listed.get(uid), version });
    await noteAsSent(run, program, version);
  } else if (status === UidCollision) {
    run.error ??= SyncError.UIDCollision;
    await run.helper.giveNewUID(uid);
  } else if (status === Restricted) {
    // The server had it already, and another device has deleted it since.
    if (version !== program.syncedVersion) tellAbout(program, "custom_program_deleted_elsewhere", run.app);
    run.listed.delete(uid);
    deleteHere(run, uid);
  } else {
    run.refused.add(uid);
    noteRefusal(run, program, version, status);
    run.report(`${APIStatus[status]} while trying to upload a custom program (${uid})`);
  }
}

async function sendChanged(run: ProgramSyncRun, program: CustomProgram): Promise<void> {
  const { uid, version } = program;
  const request = APIClient.updateCustomProgram(program, uid, run);
  const { status } = await run.receive(request, DataNotFound, Restricted, InvalidInputData, ErrorWritingData);
  if (status === InvalidInputData || status === ErrorWritingData) noteRefusal(run, program, version, status);
  if (status === Success) await noteAsSent(run, program, version);
  else if (status !== DataNotFound) run.report(`${APIStatus[status]} while trying to update a custom program (${uid})`);
}

/** Whether the server has turned down the program as it is now, so that no better connection would help. */
export function isRefusedByServer(program: CustomProgram): boolean {
  return getRefusal(program) !== undefined;
}

function getRefusal(program: CustomProgram): APIStatus | undefined {
  const refusal = refusals.get(program);
  return refusal?.version === program.version ? refusal.status : undefined;
}

/** The user hears of each version only once. */
function noteRefusal({ app }: ProgramSyncRun, program: CustomProgram, version: number, status: APIStatus): void {
  const isKnown = refusals.get(program)?.version === version;
  refusals.set(program, { version, status });
  if (isKnown) return;
  tellAbout(program, "custom_program_refused", app);
}

function tellAbout({ name }: CustomProgram, key: TextKey<"custom_training">, app: AppId): void {
  displaySimpleSnack(formatString(key, "custom_training", { title: name }, app));
}

/** The program's own version may be a later one by now. */
async function noteAsSent({ helper }: ProgramSyncRun, program: CustomProgram, sentVersion: number): Promise<void> {
  program.syncedVersion = sentVersion;
  await helper.writeCustomProgramData(program.uid);
}

/** Takes in the server's version, and answers whether that was possible. */
async function fetchProgram(run: ProgramSyncRun, entry: ServerCustomProgramInfo): Promise<boolean> {
  const { app, helper } = run;
  const uid = entry.customProgramUid;
  const versionBefore = helper.getCustomProgram(uid)?.version;
  const { status, data } = await run.receive(APIClient.getCustomProgram(uid, run), DataNotFound);
  if (status === DataNotFound || !isRecord(data)) {
    run.report(`Custom Program ${status === DataNotFound ? "not found" : "cannot be read"}: ${uid}`);
    return false;
  }
  const held = helper.getCustomProgram(uid);
  // The user has edited or deleted it meanwhile, which the next sync weighs.
  if (held?.version !== versionBefore) return false;

  const fetched = CustomProgram.fromJSONObject(data, app);
  fetched.uid = uid;
  fetched.syncedVersion = fetched.version;
  const isCreator = held && isOwn(run, held);
  const { program, hasLoss } = isCreator ? joinVersions(app, held, fetched) : { program: fetched, hasLoss: false };
  program.scoresSyncId = held?.scoresSyncId ?? CustomProgram.NEED_TO_SYNC;
  program.scoresResetId = (held ?? entry).scoresResetId;
  const written = changeList(run, () => helper.putProgram(program));
  const { scores } = helper.getScores(uid);
  const played = [...scores.keys()];
  // The write has not begun yet, and takes this along.
  cleanCustomProgramScores(helper, uid);
  const lost = played.filter((drill) => !scores.has(drill));
  if (held && !isCreator) explainLostScores(app, held, program, lost);
  await written;
  if (hasLoss) tellAbout(program, "custom_program_changes_replaced", app);
  return true;
}

function deleteHere(run: ProgramSyncRun, uid: string): void {
  changeList(run, () => run.helper.deleteCustomProgram(uid));
}
