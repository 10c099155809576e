import "fake-indexeddb/auto";
import { beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../../../core/AppId";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { parseItems } from "../../../music/rhythm/rhythmNotation";
import { getUserContentDatabase } from "../../custom/UserContentDatabase";
import { storedStavesOf, visit } from "./freePracticeForTests";
import type { FreePracticeRun } from "./FreePracticeRun";
import { loadPiece } from "./loadPiece";
import { getLastSavedOrLoaded, listSavedConfigurations, storeFreePracticeConfiguration } from "./savedConfigurations";

const store = getAppDataStore(AppId.KIV);
const table = getUserContentDatabase().freePracticeTable;
const read = ({ configuration }: FreePracticeRun) => configuration.staves.map((staff) => staff.getBar(0, 0).elements);
const parse = (...staves: string[]) => staves.map(parseItems);

/** Saves "March" and "Clave", and goes on with the last one. */
async function visitAfterSaving(): Promise<{ run: FreePracticeRun; march: string; clave: string }> {
  const uids: string[] = [];
  for (const [name, staff] of Object.entries({ March: "2/4: 4 4", Clave: "2/4: 8 4." })) {
    // A uid is made of the time.
    vi.setSystemTime(Date.now() + 1000);
    await storeFreePracticeConfiguration(visit({ staves: storedStavesOf(staff) }).configuration, name);
    uids.push(getLastSavedOrLoaded()!.uid);
  }
  const [march, clave] = uids as [string, string];
  const run = visit();
  await loadPiece(run, clave);
  return { run, march, clave };
}

function write(run: FreePracticeRun): void {
  run.editStaff(0, () => {});
  run.edit!.input.moveCursorAtBeginningOfStaff();
  run.edit!.input.onNoteValueInput(NoteValue.HALF);
}

beforeEach(async () => {
  store.dispatch({ type: "ClearAllData" });
  await table.clear();
});

test("a piece that is written nowhere else can be brought back, and so can the one it replaces by that", async () => {
  const { run, march } = await visitAfterSaving();
  write(run);
  const undo = (await loadPiece(run, march))!;
  expect([read(run), run.edit, getLastSavedOrLoaded()?.name]).toEqual([parse("4 4"), undefined, "March"]);
  write(run);
  const redo = (await undo())!;
  expect([read(run), getLastSavedOrLoaded()?.name]).toEqual([parse("2"), "Clave"]);
  await redo();
  expect([read(run), getLastSavedOrLoaded()?.name]).toEqual([parse("2"), "March"]);
});

test("a staff that was erased to be written anew comes back as it was", async () => {
  const { run, march } = await visitAfterSaving();
  write(run);
  run.finishStaffEditing();
  run.editStaff(0, () => {});
  run.edit!.input.onCorrectClick();
  const undo = (await loadPiece(run, march))!;
  await undo();
  expect(read(run)).toEqual(parse("2"));
});

test("nothing is to be brought back of what is saved, or blank", async () => {
  const { run, march, clave } = await visitAfterSaving();
  expect(await loadPiece(run, march)).toBeUndefined();
  expect(await loadPiece(visit(), clave)).toBeUndefined();
});

test("after the undo, too, a save does not overwrite what another device has changed meanwhile", async () => {
  const { run, march, clave } = await visitAfterSaving();
  write(run);
  const undo = (await loadPiece(run, march))!;
  await table.put({ id: `kiv-${clave}`, data: (await table.get(`kiv-${march}`))!.data });
  await undo();
  await storeFreePracticeConfiguration(run.configuration, "Clave");
  expect(listSavedConfigurations().map(({ name }) => name)).toEqual(["March", "Clave", "Clave (2)"]);
});
