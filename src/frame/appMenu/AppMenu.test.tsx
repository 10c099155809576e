// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { act, render, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { AppSection } from "../../core/AppSection";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { DataStore } from "../../core/stores/DataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { User } from "../../core/stores/User";
import { programForTests } from "../../drills/custom/programForTests";
import { programStoreForTests } from "../../training/programs/programStoreForTests";
import { AppMenu } from "./AppMenu";

function entriesOf(app: AppId, path = "/"): (string | null)[] {
  render(
    <MemoryRouter initialEntries={[path]}>
      <AppMenu app={app} />
    </MemoryRouter>,
  );
  return readEntries();
}

const readEntries = () => screen.getAllByRole("listitem").map((entry) => entry.textContent);

test.each([
  { app: AppId.ZAV, lowest: 700, sound: "title_soundbanks" },
  { app: AppId.KIV, lowest: 748, sound: "menu_calibrate" },
])(
  "the menu of $app leads to the settings while the window is at least $lowest pixels high",
  ({ app, lowest, sound }) => {
    let height = lowest - 1;
    const query = new EventTarget();
    vi.stubGlobal("matchMedia", (media: string) =>
      Object.defineProperty(query, "matches", {
        get: () => height >= Number(/^\(min-height:(\d+)px\)$/.exec(media)![1]),
      }),
    );
    const resize = (changed: number) => {
      height = changed;
      act(() => void query.dispatchEvent(new Event("change")));
    };
    expect(entriesOf(app).at(-1)).toBe(sound);
    resize(lowest);
    expect(readEntries().slice(-2)).toEqual([sound, "menu_settings"]);
    resize(lowest - 1);
    expect(readEntries().at(-1)).toBe(sound);
  },
);

test.each([
  { shown: "shown", isShown: true, sections: ["achievements_title", "classic_mode_title"] },
  { shown: "turned off", isShown: false, sections: ["classic_mode_title", "arcade_mode_title"] },
])("the home that a school has arranged, $shown", ({ isShown, sections }) => {
  const home = [AppSection.EasyMode, "cp:1a2b", AppSection.Achievements, AppSection.ClassicMode, 7];
  const user = { ...User.nobody, uid: 1, schoolUid: "school", homeCustomizationYosk: JSON.stringify(home) };
  DataStore.dispatch({ type: "SetUser", payload: { user } });
  const payload = { app: AppId.YOSK, key: "displaySchoolHomeCustomization", value: isShown } as const;
  SettingsStore.dispatch({ type: "SetValue", payload });
  expect(entriesOf(AppId.YOSK).slice(0, 2)).toEqual(sections);
});

test("the way back to the last drill is never marked as the present page", () => {
  getAppDataStore(AppId.KIV).dispatch({ type: "SetLastDrill", payload: { value: 10203 } });
  entriesOf(AppId.KIV, "/kivrel/classic/1/2");
  const current = screen.getAllByRole("button", { current: "page" }).map((entry) => entry.textContent);
  expect(current).toEqual(["classic_mode_title"]);
  expect(screen.getByRole("button", { name: "continue_title" })).toBeDefined();
});

test("a program that a school has pinned is an entry, and is marked in place of custom training", async () => {
  const home = JSON.stringify(["cp:p", "cp:gone", AppSection.CustomTraining]);
  const user = { ...User.nobody, uid: 1, schoolUid: "school", homeCustomizationZav: home };
  DataStore.dispatch({ type: "SetUser", payload: { user } });
  await programStoreForTests([programForTests(["a"], { creator: 2, altName: "Class 5" })]);
  const entries = entriesOf(AppId.ZAV, "/zavelin/customtraining/customprogram/p/drill/a");
  expect(entries.slice(0, 2)).toEqual(["Class 5", "custom_training_title"]);
  expect(screen.getAllByRole("button", { current: "page" }).map((entry) => entry.textContent)).toEqual(["Class 5"]);
});

test("when the only program that a school has pinned is left, the usual entries are back", async () => {
  const user = { ...User.nobody, uid: 1, schoolUid: "school", homeCustomizationZav: '["cp:p"]' };
  DataStore.dispatch({ type: "SetUser", payload: { user } });
  const helper = await programStoreForTests([programForTests(["a"], { creator: 2, altName: "Class 5" })]);
  expect(entriesOf(AppId.ZAV)).not.toContain("classic_mode_title");
  await act(() => helper.markForDeletion("p"));
  expect(readEntries()).toContain("classic_mode_title");
});
