import type { MemberResult } from "../../../protocol/backendRecords";
import { dataOf } from "../api/APIAnswer";
import { APIClient } from "../api/APIClient";
import type { AppId } from "../../core/AppId";
import { DataStore } from "../../core/stores/DataStore";
import { CustomProgramScores } from "../../drills/custom/CustomProgramScores";
import type { ProgramPlace } from "../../training/programs/checkForIntegrity";

/** The results of all members, best first, or those of one of them. */
export type ProgramScores = readonly MemberResult[] | CustomProgramScores;

/** In the program, chapter or drill; with a `memberUid`, of that member in every drill. Fails unless they come. */
export async function fetchProgramScores(app: AppId, place: ProgramPlace, memberUid?: number): Promise<ProgramScores> {
  const { user } = DataStore.getState();
  const { program, chapter, drill } = place;
  if (!memberUid) {
    const uids = [program, chapter, drill].flatMap((part) => part?.uid ?? []);
    return dataOf(await APIClient.getCustomProgramScores(uids, { user, app }));
  }
  const answer = await APIClient.getUserScoresForUser(program.uid, memberUid, { user, app });
  return CustomProgramScores.fromJSONObject({ scores: dataOf(answer) });
}
