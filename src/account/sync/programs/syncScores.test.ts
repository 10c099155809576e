import { expect, test, vi } from "vitest";
import { APIStatus } from "../../../../protocol/APIStatus";
import { AppId } from "../../../core/AppId";
import { programForTests } from "../../../drills/custom/programForTests";
import { playForTests as play, programStoreForTests } from "../../../training/programs/programStoreForTests";
import { APIClient } from "../../api/APIClient";
import { ProgramSyncRun } from "./ProgramSyncRun";
import { syncScores } from "./syncScores";

test.each([
  { clock: "was ahead", resetInMs: 86_400_000, left: ["b"] },
  { clock: "was right", resetInMs: 0, left: [] },
])("a reset on a device whose clock $clock leaves $left of a sent and a new result", async ({ resetInMs, left }) => {
  const helper = await programStoreForTests([programForTests(["a", "b"])]);
  vi.spyOn(APIClient, "getUserScores").mockResolvedValue({ status: APIStatus.Success, data: {} });
  vi.spyOn(APIClient, "setUserScores").mockResolvedValue({ status: APIStatus.Success, data: undefined });
  const run = new ProgramSyncRun(AppId.ZAV, async () => {});
  const list = (scoresSyncId: number, scoresResetId: number) =>
    run.listed.set("p", { customProgramUid: "p", version: 1, scoresSyncId, scoresResetId });

  play(helper, "a");
  list(0, 0);
  await syncScores(run, "p");
  play(helper, "b");
  const reset = Date.now() + resetInMs;
  list(7, reset);
  await syncScores(run, "p");
  expect([...helper.getScores("p").scores.keys()]).toEqual(left);
  // Earlier versions of the suite pass over results that are not later than the reset.
  for (const { datetime } of helper.getScores("p").scores.values()) expect(datetime).toBeGreaterThan(reset);
});
