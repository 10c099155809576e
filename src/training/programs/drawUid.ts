import { getShortUID } from "../../core/utils/uids";
import type { CustomProgram } from "../../drills/custom/CustomProgram";

/** Kept from one call to the next: what one paste makes is not in its program yet, and deleted items may come back. */
let lastDrawn = 0;

/** Counts on from a new short uid, because a millisecond has only a hundred of them. */
export function drawUid(taken: readonly string[]): string {
  lastDrawn = Math.max(lastDrawn + 1, parseInt(getShortUID(), 36));
  while (taken.includes(lastDrawn.toString(36))) lastDrawn++;
  return lastDrawn.toString(36);
}

/** For a chapter or a drill. They never share one: the server is asked for the scores of both in the same way. */
export function drawItemUid(program: CustomProgram): string {
  return drawUid([...program.chapters, ...program.getAllDrills()].map(({ uid }) => uid));
}
