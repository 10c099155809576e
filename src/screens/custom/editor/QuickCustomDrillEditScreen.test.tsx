// @vitest-environment jsdom
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react";
import { MemoryRouter, Route, Routes, useLocation } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { startAppForTests } from "../../../app/startAppForTests";
import { AppId } from "../../../core/AppId";
import { ErrorHandler } from "../../../core/errors/ErrorHandler";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { getLastCustomDrill } from "../../../drills/custom/lastCustomDrill";
import { getQuickCustomDrillString, storeQuickCustomDrillString } from "../../../drills/custom/quickCustomDrillStrings";
import { getUserContentDatabase } from "../../../drills/custom/UserContentDatabase";
import { DialogProvider } from "../../../frame/dialogs/DialogProvider";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { getCustomTrainingPath } from "../../../frame/navigation/getCustomTrainingPath";
import { QuickCustomDrillEditScreen } from "./QuickCustomDrillEditScreen";

const app = AppId.ZAV;
const drills = getCustomTrainingPath(app, "quickcustomdrill");

beforeEach(() => {
  startAppForTests();
  getAppDataStore(app).dispatch({ type: "ResetCustomDrills" });
});

function Elsewhere() {
  useAppRoute();
  const navigate = useAppNavigate();
  return <button onClick={() => navigate(-1)}>At {useLocation().pathname}</button>;
}

function open(path: string): void {
  const editor = <QuickCustomDrillEditScreen app={app} />;
  render(
    <MemoryRouter initialEntries={["/list", `${drills}/${path}`]}>
      <DialogProvider>
        <Routes>
          <Route path={`${drills}/new`} element={editor} />
          <Route path={`${drills}/:uid/edit`} element={editor} />
          <Route path="*" element={<Elsewhere />} />
        </Routes>
      </DialogProvider>
    </MemoryRouter>,
  );
}

/** A button's name may begin with a symbol. */
async function click(...names: string[]): Promise<void> {
  for (const name of names) {
    const button = await screen.findByRole("button", { name: new RegExp(`${name}$`) });
    await act(async () => fireEvent.click(button));
  }
}

const [next, back] = ["custom_drill_next_step", "history_go_back"];

test("a new drill is played unsaved, and Back from there finds every choice as it was left", async () => {
  open("new");
  await click(next, "interval_third_minor", "interval_fifth_perfect", next);
  fireEvent.change(screen.getByLabelText("custom_drill_name_title", { selector: "input" }), {
    target: { value: "Mine | a=b" },
  });
  await click("custom_drill_finish");
  fireEvent.click(await screen.findByText(/^At .*quickcustomdrill\/\d+$/));

  await screen.findByDisplayValue("Mine / a-b");
  await click(back);
  const selected = screen.getAllByRole("button", { pressed: true }).map((one) => one.lastChild?.textContent);
  expect(selected).toEqual(["interval_third_minor", "interval_fifth_perfect"]);
  await click(back);
  await screen.findByText("At /list");
  expect(getAppDataStore(app).getState().customDrills).toBe("");
  expect(getLastCustomDrill(app, 2).getString()).toMatch(/^2\|numbers=2,4\|qualities=1,0\|(?!.*Mine)/);
});

test("the automatic name is selected, to be typed over, and the user's own is not", async () => {
  open("new");
  await click(next, "interval_third_minor", "interval_fifth_perfect", next);
  const field = screen.getByLabelText<HTMLInputElement>("custom_drill_name_title", { selector: "input" });
  const focus = () => {
    act(() => field.focus());
    const selected = field.value.slice(field.selectionStart!, field.selectionEnd!);
    act(() => field.blur());
    return selected;
  };
  expect(focus()).toBe("drill_type_2");
  fireEvent.change(field, { target: { value: "Mine" } });
  expect(focus()).toBe("");
});

test.each([
  { clicked: "scale_blues", stored: "8|scales=0,1,6" },
  { clicked: "scale_major", stored: "8|scales=0,1" },
])("Back after a click on $clicked leaves the drill as $stored", async ({ clicked, stored }) => {
  await storeQuickCustomDrillString(app, "1", "8|scales=0,1");
  open("1/edit");
  await click(clicked, back);
  await screen.findByText("At /list");
  expect(await getQuickCustomDrillString(app, "1")).toBe(stored);
});

test("a drill that could not be stored stays in the editor, and is saved at the second try", async () => {
  await storeQuickCustomDrillString(app, "1", "8|scales=0,1");
  const onError = vi.spyOn(ErrorHandler, "onError").mockImplementation(() => {});
  vi.spyOn(getUserContentDatabase().quickCustomDrillTable, "put").mockRejectedValueOnce(new Error("Disk full"));
  open("1/edit");
  await click("scale_blues", back);
  await waitFor(() => expect(onError).toHaveBeenCalledWith(expect.objectContaining({ display: true })));
  await click(back);
  await screen.findByText("At /list");
  expect(await getQuickCustomDrillString(app, "1")).toBe("8|scales=0,1,6");
});
