// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { fireEvent, render, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { setSnackbarProvider, type Snack } from "../../../core/snacks";
import {
  type FreePracticeConfiguration,
  restoreFreePracticeConfig,
} from "../../../drills/kiv/freePractice/FreePracticeConfiguration";
import { storedStavesOf, visit } from "../../../drills/kiv/freePractice/freePracticeForTests";
import type { FreePracticeRun } from "../../../drills/kiv/freePractice/FreePracticeRun";
import {
  listSavedConfigurations,
  loadSavedFreePracticeConfiguration,
  storeFreePracticeConfiguration,
} from "../../../drills/kiv/freePractice/savedConfigurations";
import { DialogProvider } from "../../../frame/dialogs/DialogProvider";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { useSavedConfigurations } from "./useSavedConfigurations";
import { useUndoOffers } from "./useUndoOffers";

let snacks: Snack[];

function open(run: FreePracticeRun) {
  vi.spyOn(run.player, "open").mockReturnValue();
  snacks = [];
  setSnackbarProvider({ enqueue: (snack) => snacks.push(snack), close() {} });
  const Page = () => {
    const undoOffers = useUndoOffers();
    const { openSave, openLoad } = useSavedConfigurations(run, undoOffers);
    return (
      <>
        <button onClick={openSave}>Save as</button>
        <button onClick={openLoad}>Open</button>
        <button onClick={() => undoOffers.add("Removed", run.removeStaff()!)}>Remove</button>
      </>
    );
  };
  return render(
    <MemoryRouter>
      <DialogProvider>
        <Page />
      </DialogProvider>
    </MemoryRouter>,
  );
}

const readFirstNote = ({ staves }: FreePracticeConfiguration) => staves[0]!.getBar(0, 0).elements[0];

test("what is being written is saved too", async () => {
  const run = visit({ staves: storedStavesOf("2/4: 2") });
  run.editStaff(0, () => {});
  run.edit!.input.moveCursorAtBeginningOfStaff();
  run.edit!.input.onNoteValueInput(NoteValue.QUARTER);
  open(run);
  fireEvent.click(screen.getByText("Save as"));
  fireEvent.change(await screen.findByRole("textbox"), { target: { value: "March" } });
  fireEvent.keyDown(screen.getByRole("textbox"), { key: "Enter" });
  await vi.waitUntil(() => listSavedConfigurations().length > 0);
  await loadSavedFreePracticeConfiguration(listSavedConfigurations()[0]!.uid);
  expect(readFirstNote(restoreFreePracticeConfig())).toBe(NoteValue.QUARTER);
});

test("an undo is offered until another piece is loaded or the page is left", async () => {
  await storeFreePracticeConfiguration(visit({ staves: storedStavesOf("2/4: 4 4") }).configuration, "March");
  const run = visit({ staves: storedStavesOf("2/4: 2", "2/4: 2") });
  const { unmount } = open(run);
  fireEvent.click(screen.getByText("Remove"));
  fireEvent.click(screen.getByText("Open"));
  fireEvent.keyDown(await screen.findByRole("radiogroup"), { key: "Enter" });
  await vi.waitUntil(() => snacks.length === 2);
  snacks[0]!.action!();
  expect(run.configuration.staves).toHaveLength(1);
  expect(readFirstNote(run.configuration)).toBe(NoteValue.QUARTER);

  snacks[1]!.action!();
  await vi.waitUntil(() => readFirstNote(run.configuration) === NoteValue.HALF);
  fireEvent.click(screen.getByText("Remove"));
  unmount();
  snacks.at(-1)!.action!();
  expect(run.configuration.staves[0]!.isOnlyBlanksOrEmpty()).toBe(true);
});
