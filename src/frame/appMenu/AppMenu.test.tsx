// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { cleanup, render, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { afterEach, expect, test, vi } from "vitest";
import { AppHelper } from "../../app/AppHelper";
import { AppId } from "../../core/AppId";
import { AppSection } from "../../core/AppSection";
import { DataStore } from "../../core/stores/DataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { User } from "../../core/stores/User";
import { programForTests } from "../../drills/custom/programForTests";
import { programStoreForTests } from "../../training/programs/programStoreForTests";
import { AppMenu } from "./AppMenu";

afterEach(cleanup);

function entriesOf(app: AppId, path = "/"): (string | null)[] {
  render(
    <MemoryRouter initialEntries={[path]}>
      <AppMenu app={app} />
    </MemoryRouter>,
  );
  return screen.getAllByRole("listitem").map((entry) => entry.textContent);
}

test.each([
  { app: AppId.ZAV, height: 740, last: ["leaderboards_title", "title_soundbanks", "menu_settings"] },
  { app: AppId.KIV, height: 748, last: ["leaderboards_title", "menu_calibrate", "menu_settings"] },
  { app: AppId.KIV, height: 740, last: ["achievements_title", "leaderboards_title", "menu_calibrate"] },
])("the menu of $app in a window $height pixels high ends with $last", ({ app, height, last }) => {
  vi.stubGlobal("innerHeight", height);
  expect(entriesOf(app).slice(-3)).toEqual(last);
});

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
  AppHelper.getAppDataStore(AppId.KIV).dispatch({ type: "SetLastDrill", payload: { value: 10203 } });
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
