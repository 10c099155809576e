import { QUICK_CUSTOM_DRILLS_UID } from "../../../../protocol/programs";
import type { AppId } from "../../../core/AppId";
import { APIClient } from "../../api/APIClient";
import type { SyncError } from "../SyncError";
import { ProgramSyncRun, SyncEnded } from "./ProgramSyncRun";
import { syncContent, syncDeletion } from "./syncContent";
import { syncOrder } from "./syncOrder";
import { syncScores } from "./syncScores";

/**
 * Exchanges the training programs of these apps with the server, with their order and the user's results in them.
 * Returns what went wrong, if anything did. Nothing is undone then: the next sync finds what is left to do.
 */
export async function syncPrograms(
  apps: readonly AppId[],
  waitUntilUnlocked: () => Promise<void>,
): Promise<SyncError | undefined> {
  const runs = apps.map((app) => new ProgramSyncRun(app, waitUntilUnlocked));
  try {
    for (const run of runs) await run.attempt(() => syncApp(run));
  } catch (thrown) {
    if (thrown instanceof SyncEnded) return thrown.code;
    throw thrown;
  }
  return runs.find(({ error }) => error)?.error;
}

async function syncApp(run: ProgramSyncRun): Promise<void> {
  const { helper, listed } = run;
  await helper.whenRead();
  const { data: list } = await run.receive(APIClient.getCustomPrograms(run));
  for (const entry of list) listed.set(entry.customProgramUid, entry);

  // First, because they make room in a list that is full.
  for (const uid of helper.getCustomProgramUIDs()) await run.attempt(() => syncDeletion(run, uid));

  const uids = new Set([...helper.getCustomProgramUIDs(), ...listed.keys()]);
  uids.delete(QUICK_CUSTOM_DRILLS_UID);
  for (const uid of uids) {
    await run.attempt(async () => {
      await syncContent(run, uid);
      await noteMembership(run, uid);
      await syncScores(run, uid);
    });
  }

  // Last, because the server gives a place only to programs that it has.
  await run.attempt(() => syncOrder(run));
}

/** Somebody may have left a program and come back to it while this device was away and the program stayed the same. */
async function noteMembership({ helper, listed }: ProgramSyncRun, uid: string): Promise<void> {
  const program = helper.getCustomProgram(uid);
  const memberSince = listed.get(uid)?.memberSince;
  if (!program || !memberSince || memberSince === program.memberSince) return;
  program.memberSince = memberSince;
  await helper.writeCustomProgramData(uid);
}
