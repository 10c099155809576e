import { QUICK_CUSTOM_DRILLS_UID } from "../../../../protocol/programs";
import type { AppId } from "../../../core/AppId";
import { displaySimpleSnack } from "../../../core/snacks";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { getString } from "../../../core/texts/getString";
import { readOrder } from "../../../training/programs/CustomProgramHelper";
import { APIClient } from "../../api/APIClient";
import type { ProgramSyncRun } from "./ProgramSyncRun";

// An order has no version. This device's wins when the user has changed the list since it was last agreed on with the
// server, and otherwise the server's.

export function hasUnsentOrder(app: AppId): boolean {
  const { customPrograms, apiHelper_lastSync_customPrograms } = getAppDataStore(app).getState();
  return customPrograms !== apiHelper_lastSync_customPrograms;
}

/** For a sync that adds or removes a program. That must not look like the user's doing, even if the sync ends early. */
export function changeList<Result>(run: ProgramSyncRun, change: () => Result): Result {
  const isOwnOrder = hasUnsentOrder(run.app);
  const result = change();
  if (!isOwnOrder) takeServerOrder(run);
  return result;
}

export async function syncOrder(run: ProgramSyncRun): Promise<void> {
  const { app, helper, listed } = run;
  unlistLostPrograms(run);
  const isOwnOrder = hasUnsentOrder(app);
  if (!isOwnOrder) takeServerOrder(run);

  const text = getOrderText(app);
  const here = helper.getCustomProgramUIDs().filter((uid) => uid === QUICK_CUSTOM_DRILLS_UID || listed.has(uid));
  const there = [...listed.keys()];
  const order = isOwnOrder ? mergeOrders(here, there) : mergeOrders(there, here);
  if (order.join() !== there.join()) {
    // Until the answer nothing is agreed on: a user who moves the card back meanwhile has changed the order again.
    if (isOwnOrder) noteAsAgreed(app, "");
    await run.receive(APIClient.updateCustomProgramsSortOrder(order, run));
  }
  // The server has no place for a program that is still to be uploaded, so the order has to follow it again.
  const isToBeUploaded = (uid: string) => helper.getCustomProgram(uid) && !listed.has(uid) && !run.refused.has(uid);
  if (isOwnOrder && !helper.getCustomProgramUIDs().some(isToBeUploaded)) noteAsAgreed(app, text);
}

/**
 * Takes those off the list that are neither here nor on the server. One that the list agreed on still names has been
 * deleted on another device. Any other was never sent, and is lost.
 */
function unlistLostPrograms(run: ProgramSyncRun): void {
  const { app, helper, listed } = run;
  const here = helper.getCustomProgramUIDs();
  const isThere = (uid: string) => uid === QUICK_CUSTOM_DRILLS_UID || listed.has(uid) || helper.getCustomProgram(uid);
  const missing = here.filter((uid) => !isThere(uid));
  if (missing.length === 0) return;
  const agreedOn = readOrder(getAppDataStore(app).getState().apiHelper_lastSync_customPrograms);
  changeList(run, () => helper.setCustomProgramUIDs(here.filter(isThere)));
  if (missing.every((uid) => agreedOn.includes(uid))) return;
  displaySimpleSnack(getString("snack_saved_content_lost", "dialogs"));
}

function takeServerOrder({ app, helper, listed }: ProgramSyncRun): void {
  const here = helper.getCustomProgramUIDs();
  const order = mergeOrders([...listed.keys()], here).filter((uid) => here.includes(uid));
  if (order.join() !== here.join()) helper.setCustomProgramUIDs(order);
  if (hasUnsentOrder(app)) noteAsAgreed(app, getOrderText(app));
}

/** Joins two orders. Programs that only the loser has go to the end. */
const mergeOrders = (winner: readonly string[], loser: readonly string[]) => [...new Set([...winner, ...loser])];

const getOrderText = (app: AppId) => getAppDataStore(app).getState().customPrograms;

function noteAsAgreed(app: AppId, text: string): void {
  getAppDataStore(app).dispatch({ type: "SetApiHelperLastSyncCustomPrograms", payload: { string: text } });
}
