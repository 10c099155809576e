// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { afterEach, expect, test, vi } from "vitest";
import { restoreFreePracticeConfig } from "../../../drills/kiv/freePractice/FreePracticeConfiguration";
import { storedStavesOf, visit } from "../../../drills/kiv/freePractice/freePracticeForTests";
import {
  listSavedConfigurations,
  loadSavedFreePracticeConfiguration,
} from "../../../drills/kiv/freePractice/savedConfigurations";
import { DialogProvider } from "../../../frame/dialogs/DialogProvider";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { useSavedConfigurations } from "./useSavedConfigurations";

// The dialog still fades out when the test has ended.
afterEach(cleanup);

test("what is being written is saved too", async () => {
  const run = visit({ staves: storedStavesOf("2/4: 2") });
  run.editStaff(0, () => {});
  run.edit!.input.onNoteValueInput(NoteValue.QUARTER);
  const SaveButton = () => <button onClick={useSavedConfigurations(run).openSave}>Save as</button>;
  render(
    <MemoryRouter>
      <DialogProvider>
        <SaveButton />
      </DialogProvider>
    </MemoryRouter>,
  );
  fireEvent.click(screen.getByText("Save as"));
  fireEvent.change(await screen.findByRole("textbox"), { target: { value: "March" } });
  fireEvent.keyDown(screen.getByRole("textbox"), { key: "Enter" });
  await vi.waitUntil(() => listSavedConfigurations().length > 0);
  await loadSavedFreePracticeConfiguration(listSavedConfigurations()[0]!.uid);
  const [staff] = restoreFreePracticeConfig().staves;
  expect(staff!.getBar(0, 0).elements[0]).toBe(NoteValue.QUARTER);
});
