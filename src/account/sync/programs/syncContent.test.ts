import { expect, test, vi } from "vitest";
import { APIStatus } from "../../../../protocol/APIStatus";
import { AppId } from "../../../core/AppId";
import { programForTests } from "../../../drills/custom/programForTests";
import { programStoreForTests } from "../../../training/programs/programStoreForTests";
import { beginUndoOffer } from "../../../training/programs/undoOffers";
import { APIClient } from "../../api/APIClient";
import { ProgramSyncRun } from "./ProgramSyncRun";
import { syncContent } from "./syncContent";

test("whoever starts a sync, a changed program stays here while a deletion can be undone", async () => {
  await programStoreForTests([programForTests(["a"], { version: 2, syncedVersion: 1 })]);
  const update = vi.spyOn(APIClient, "updateCustomProgram");
  update.mockResolvedValue({ status: APIStatus.Success, data: undefined });
  const run = new ProgramSyncRun(AppId.ZAV, async () => {});
  run.listed.set("p", { customProgramUid: "p", version: 1, scoresSyncId: 0, scoresResetId: 0 });

  const endOffer = beginUndoOffer();
  await syncContent(run, "p");
  expect(update).not.toHaveBeenCalled();
  endOffer();
  await syncContent(run, "p");
  expect(update).toHaveBeenCalledOnce();
});
