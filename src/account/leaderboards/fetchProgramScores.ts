import type { MemberResult } from "../../../protocol/backendRecords";
import { dataOf } from "../api/APIAnswer";
import { APIClient } from "../api/APIClient";
import type { AppId } from "../../core/AppId";
import { DataStore } from "../../core/stores/DataStore";
import { CustomProgramScores } from "../../drills/custom/CustomProgramScores";
import type { ProgramPlace } from "../../training/programs/checkForIntegrity";

/** What all members have reached, best first, or the results of one of them. */
export type ProgramScores = readonly MemberResult[] | CustomProgramScores;

/** In the program, chapter or drill; with a `memberUid`, of that member in every drill. Fails unless they come. */
export async function fetchProgramScores(app: AppId, place: ProgramPlace, memberUid?: number): Promise<ProgramScores> {
  if (!memberUid) return dataOf(await askForAllMembers(app, place));
  const answer = await APIClient.getUserScoresForUser(place.program.uid, memberUid, DataStore.getState().user, app);
  return CustomProgramScores.fromJSONObject({ scores: dataOf(answer) });
}

function askForAllMembers(app: AppId, { program: { uid }, chapter, drill }: ProgramPlace) {
  const { user } = DataStore.getState();
  if (chapter && drill) return APIClient.getCustomProgramWithChapterDrillScores(uid, chapter.uid, drill.uid, user, app);
  if (chapter) return APIClient.getCustomProgramChapterScores(uid, chapter.uid, user, app);
  if (drill) return APIClient.getCustomProgramDrillScores(uid, drill.uid, user, app);
  return APIClient.getCustomProgramScores(uid, user, app);
}
