// @vitest-environment jsdom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { AppId } from "../../../core/AppId";
import { DisplayStyle } from "../../../core/choices/DisplayStyle";
import { NoteInputStyle } from "../../../core/choices/NoteInputStyle";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { YoskConfigurationGate } from "./YoskConfigurationGate";

// There is no canvas to draw the previews on.
vi.mock("../../../frame/canvas/WizardNoteStaffView", () => ({ WizardNoteStaffView: () => null }));

const app = AppId.YOSK;
const click = (name: RegExp, detail = 1) => fireEvent.click(screen.getByRole("button", { name }), { detail });

test("the drill waits for both choices, which a reset of the tutorials does not ask again", () => {
  render(<YoskConfigurationGate>the drill</YoskConfigurationGate>);
  click(/input_keyboard/);
  // The second half of a double click.
  click(/handwritten/, 2);
  expect(screen.queryByText("the drill")).toBeNull();
  click(/jazz/);
  expect(SettingsStore.getState()[app]).toMatchObject({
    noteInputStyle: NoteInputStyle.Keyboard,
    displayStyle: DisplayStyle.Jazz,
  });

  act(() => getAppDataStore(app).dispatch({ type: "ResetTutorials", payload: { app } }));
  expect(screen.queryByText("the drill")).not.toBeNull();
});
