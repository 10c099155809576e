import "fake-indexeddb/auto";
import { expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { TransientStore } from "../../core/stores/TransientStore";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { QuickCustomDrillsHelper } from "../../drills/custom/QuickCustomDrillsHelper";
import { getQuickCustomDrillString } from "../../drills/custom/quickCustomDrillStrings";
import { getUserContentDatabase } from "../../drills/custom/UserContentDatabase";
import { loadQuickDrillTarget } from "./quickDrillTarget";

const app = AppId.ZAV;
const played = "8|scales=0,1|score=900";

async function open(stored: string) {
  await QuickCustomDrillsHelper.save(app, new CustomDrill(app, stored), "1");
  return (await loadQuickDrillTarget(app, "1"))!;
}

test.each([
  { change: "a new name", stored: played, edited: `${played}|customName=A`, kept: `${played}|customName=A` },
  { change: "other scales, never played", stored: "8|scales=0,1", edited: "8|scales=0,2", kept: "8|scales=0,2" },
  {
    change: "other scales, agreed",
    stored: played,
    edited: "8|scales=0,2|score=900",
    answer: true,
    kept: "8|scales=0,2",
  },
  { change: "other scales, given up", stored: played, edited: "8|scales=0,2|score=900", answer: false, kept: played },
  { change: "a score from elsewhere meanwhile", stored: played, edited: "8|scales=0,1|score=5", kept: played },
])("saving with $change", async ({ stored, edited, answer, kept }) => {
  const confirm = vi.fn(async () => answer === true);
  await (await open(stored)).save(new CustomDrill(app, edited), confirm);
  expect(confirm).toHaveBeenCalledTimes(answer === undefined ? 0 : 1);
  expect(await getQuickCustomDrillString(app, "1")).toBe(kept);
});

test.each([
  { edit: "a name", edited: `${played}|customName=Mine`, stays: "8|scales=0,5|score=300|customName=Mine" },
  { edit: "other scales", edited: "8|scales=0,2|score=900", stays: "8|scales=0,2|customName=Theirs" },
  { edit: "nothing", edited: played, stays: "8|scales=0,5|score=300|customName=Theirs" },
  { edit: "a name", edited: `${played}|customName=Mine`, isDeleted: true, stays: `${played}|customName=Mine` },
  { edit: "nothing", edited: played, isDeleted: true, stays: "" },
])("$edit goes into the drill as another device has left it: $stays", async ({ edited, isDeleted, stays }) => {
  const target = await open(played);
  if (isDeleted) await QuickCustomDrillsHelper.delete(app, ["1"]);
  else await open("8|scales=0,5|score=300|customName=Theirs");
  await target.save(new CustomDrill(app, edited), async () => true);
  expect(await getQuickCustomDrillString(app, "1")).toBe(stays);
});

test("a write that fails is a failure, and leaves the working copy as it was", async () => {
  const target = await open(played);
  vi.spyOn(getUserContentDatabase().quickCustomDrillTable, "put").mockRejectedValue(new Error("Disk full"));
  const drill = new CustomDrill(app, "8|scales=0,2|score=900");
  await expect(target.save(drill, async () => true)).rejects.toThrow("Disk full");
  expect(drill.getString()).toBe("8|scales=0,2|score=900");
});

test("a drill that was only played is found, and one that is gone is not", async () => {
  TransientStore.dispatch({ type: "SetUnsavedQuickCustomDrill", payload: { app, uid: "2", value: "8|scales=0,1" } });
  const target = await loadQuickDrillTarget(app, "2");
  expect([target?.isStored, target?.original?.getString()]).toEqual([false, "8|scales=0,1"]);
  expect(await loadQuickDrillTarget(app, "3")).toBeUndefined();
});
