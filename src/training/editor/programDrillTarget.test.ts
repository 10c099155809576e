import { expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { programForTests } from "../../drills/custom/programForTests";
import { checkForIntegrity } from "../programs/checkForIntegrity";
import { playForTests, programStoreForTests } from "../programs/programStoreForTests";
import { createProgramDrillTarget } from "./programDrillTarget";

const app = AppId.ZAV;
const stored = "2|questions=8";
const harder = new CustomDrill(app, "2|questions=16");

/** The editor of a drill of the chapter "one", whose drill "a" has a result. */
async function open(drill?: string) {
  const opened = programForTests({ one: ["a"], two: [] });
  opened.getAllDrills()[0]!.setCustomDrillString(stored);
  const helper = await programStoreForTests([opened]);
  playForTests(helper, "a");
  const target = createProgramDrillTarget(
    helper,
    checkForIntegrity(helper, { uid: "p", chapter: "one", drill }).place!,
  );
  const program = () => helper.getCustomProgram("p")!;
  const sync = (fields: Partial<CustomProgram> = {}) =>
    helper.putProgram(Object.assign(CustomProgram.fromJSON(JSON.stringify(program()), app), fields));
  const strings = () =>
    program()
      .getAllDrills()
      .map(({ customDrillString }) => customDrillString);
  return { helper, target, program, sync, strings };
}

test.each([
  { change: "none", edited: stored, asks: false, agrees: false, isSaved: false },
  { change: "its name", edited: `${stored}|name=2`, asks: false, agrees: false, isSaved: true },
  { change: "its length, given up", edited: "2|questions=16", asks: true, agrees: false, isSaved: false },
  { change: "its length", edited: "2|questions=16", asks: true, agrees: true, isSaved: true },
])("a drill is saved with the change: $change", async ({ edited, asks, agrees, isSaved }) => {
  const { helper, target, program, strings } = await open("a");
  const confirm = vi.fn<() => Promise<boolean>>().mockResolvedValue(agrees);
  await target.save(new CustomDrill(app, edited), confirm);
  expect(confirm).toHaveBeenCalledTimes(asks ? 1 : 0);
  expect(strings()).toEqual([isSaved ? edited : stored]);
  expect(program().version > 1).toBe(isSaved);
  expect(helper.getScores("p").scores.has("a")).toBe(!agrees);
});

test.each([
  {
    edited: `${stored}|customName=Here`,
    there: "2|questions=12|customName=There",
    joined: "2|questions=12|customName=Here",
  },
  { edited: "2|questions=16", there: `${stored}|customName=There`, joined: "2|questions=16|customName=There" },
  { edited: stored, there: "2|questions=12", joined: "2|questions=12" },
])("of $edited, saved after a sync has brought $there, $joined remains", async ({ edited, there, joined }) => {
  const { helper, target, sync, strings } = await open("a");
  await sync();
  await helper.changeProgram("p", (program) => program.getAllDrills()[0]!.setCustomDrillString(there));
  await target.save(new CustomDrill(app, edited), async () => true);
  expect(strings()).toEqual([joined]);
});

test("without scoring there are no results to warn of", async () => {
  const { target, program, sync } = await open("a");
  await sync({ scoring: false });
  await target.save(new CustomDrill(app, "2|questions=0|numbers=2"), () => expect.unreachable());
  expect(program().version).toBeGreaterThan(1);
});

test("an edit reaches the program although a sync has replaced it, also while the question stood", async () => {
  const { target, sync, strings } = await open("a");
  await sync();
  await target.save(harder, () => sync());
  expect(strings()).toEqual([harder.getString()]);
});

test("a new drill goes to the end of its chapter, fitted to the rules that a sync has brought", async () => {
  const { target, program, sync, strings } = await open();
  await sync({ scoring: false });
  await target.save(harder, async () => false);
  expect(program().chapters.map(({ drills }) => drills.length)).toEqual([2, 0]);
  expect(strings()).toEqual([stored, "2|questions=0"]);
});

test.each(["a", undefined])("the drill %s of a chapter that has gone changes nothing", async (drill) => {
  const { target, program, sync } = await open(drill);
  await sync({ chapters: [] });
  await target.save(harder, async () => true);
  expect([program().version, program().drills]).toEqual([1, []]);
});
