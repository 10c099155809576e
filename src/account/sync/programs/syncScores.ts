import { APIStatus } from "../../../../protocol/APIStatus";
import type { CustomProgramScore } from "../../../../protocol/backendRecords";
import { laterThan } from "../../../core/utils/laterThan";
import { CustomProgram } from "../../../drills/custom/CustomProgram";
import { CustomProgramScores, isBetterScore } from "../../../drills/custom/CustomProgramScores";
import { APIClient } from "../../api/APIClient";
import type { ProgramSyncRun } from "./ProgramSyncRun";

type Scores = ReadonlyMap<string, CustomProgramScore>;

/** Gives both sides the user's best result in every drill of a program, and the later of their resets. */
export async function syncScores(run: ProgramSyncRun, uid: string): Promise<void> {
  const { helper } = run;
  const entry = run.listed.get(uid);
  const program = helper.getAvailableProgram(uid);
  if (!entry || !program) return;
  if (program.scoresSyncId === entry.scoresSyncId && program.scoresResetId === entry.scoresResetId) return;

  const { status, data } = await run.receive(APIClient.getUserScores(uid, run), APIStatus.DataNotFound);
  // Deleted meanwhile, there or here.
  if (status === APIStatus.DataNotFound || program.isMarkedForDeletion()) return;
  const there = CustomProgramScores.fromJSONObject({ scores: data });
  const here = helper.getScores(uid);

  program.scoresResetId = Math.max(program.scoresResetId, entry.scoresResetId);
  const merged = mergeScores(program, here, there);
  here.scores.clear();
  here.unsent.clear();
  for (const [drillUid, score] of merged) here.setScore(drillUid, score);

  const hasNews = program.scoresResetId !== entry.scoresResetId || !areSameScores(merged, there.scores);
  program.scoresSyncId = hasNews ? CustomProgram.NEED_TO_SYNC : entry.scoresSyncId;
  await helper.writeCustomProgramData(uid);
  if (hasNews) await sendScores(run, program);
}

async function sendScores(run: ProgramSyncRun, program: CustomProgram): Promise<void> {
  const { helper } = run;
  const { uid, scoresResetId } = program;
  const own = helper.getScores(uid);
  const sent = new Map(own.scores);
  const scoresSyncId = Date.now();
  const update = { scores: own.toScoreMap(), scoresSyncId, scoresResetId };
  const request = APIClient.setUserScores(uid, update, run);
  const { status } = await run.receive(request, APIStatus.DataNotFound);
  // A result or a reset that has come meanwhile is still to be sent.
  const isAllSent = program.scoresResetId === scoresResetId && areSameScores(own.scores, sent);
  if (status !== APIStatus.Success || !isAllSent) return;
  program.scoresSyncId = scoresSyncId;
  await helper.writeCustomProgramData(uid);
}

/** Results that no longer count are left out before the comparison: a high old one would displace a valid one. */
function mergeScores(program: CustomProgram, here: CustomProgramScores, there: CustomProgramScores): Scores {
  const { scoresResetId } = program;
  const merged = new Map<string, CustomProgramScore>();
  // A reset in the future tells no time, only that a clock was ahead. What was not sent before it then counts as later.
  const isNewer = (uid: string) => scoresResetId > Date.now() && here.unsent.has(uid);
  for (const drill of program.getAllDrills()) {
    const held = here.getCurrentScore(drill);
    const dated = held && isNewer(drill.uid) ? { ...held, datetime: laterThan(scoresResetId, held.datetime) } : held;
    const [own, other] = [dated, there.getCurrentScore(drill)].map((score) =>
      score && score.datetime > scoresResetId ? score : undefined,
    );
    // Of two equal ones the server's, or two devices would replace each other's for ever.
    const best = own && isBetterScore(own, other) ? own : other;
    if (best) merged.set(drill.uid, best);
  }
  return merged;
}

function areSameScores(one: Scores, other: Scores): boolean {
  const isInOther = ([uid, { score, datetime }]: [string, CustomProgramScore]) =>
    other.get(uid)?.score === score && other.get(uid)?.datetime === datetime;
  return one.size === other.size && [...one].every(isInOther);
}
