import { QUICK_CUSTOM_DRILLS_UID } from "../../../../protocol/programs";
import type { AppId } from "../../../core/AppId";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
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
  const { app, user, helper, listed } = run;
  const isOwnOrder = hasUnsentOrder(app);
  if (!isOwnOrder) takeServerOrder(run);

  const text = getOrderText(app);
  const here = helper.getCustomProgramUIDs().filter((uid) => uid === QUICK_CUSTOM_DRILLS_UID || listed.has(uid));
  const there = [...listed.keys()];
  const order = isOwnOrder ? mergeOrders(here, there) : mergeOrders(there, here);
  if (order.join() !== there.join()) {
    // Until the answer nothing is agreed on: a user who moves the card back meanwhile has changed the order again.
    if (isOwnOrder) noteAsAgreed(app, "");
    await run.receive(APIClient.updateCustomProgramsSortOrder(order, user, app));
  }
  // The server has no place for a program that is still to be uploaded, so the order has to follow it again.
  const isToBeUploaded = (uid: string) => helper.getCustomProgram(uid) && !listed.has(uid) && !run.refused.has(uid);
  if (isOwnOrder && !helper.getCustomProgramUIDs().some(isToBeUploaded)) noteAsAgreed(app, text);
}

function takeServerOrder({ app, helper, listed }: ProgramSyncRun): void {
  const here = helper.getCustomProgramUIDs();
  const order = mergeOrders([...listed.keys()], here).filter((uid) => here.includes(uid));
  if (order.join() !== here.join()) helper.setCustomProgramUIDs(order);
  if (hasUnsentOrder(app)) noteAsAgreed(app, getOrderText(app));
}

/** What only the loser has goes to the end. */
const mergeOrders = (winner: readonly string[], loser: readonly string[]) => [...new Set([...winner, ...loser])];

const getOrderText = (app: AppId) => getAppDataStore(app).getState().customPrograms;

function noteAsAgreed(app: AppId, text: string): void {
  getAppDataStore(app).dispatch({ type: "SetApiHelperLastSyncCustomPrograms", payload: { string: text } });
}
