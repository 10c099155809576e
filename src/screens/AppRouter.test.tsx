// @vitest-environment jsdom
// @vitest-environment-options { "url": "https://lorvan/app/" }
import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { startAppForTests } from "../app/startAppForTests";
import { allApps } from "../core/AppId";
import { getPath } from "../core/appPaths";
import { Colors } from "../core/theme/Colors";
import { DataStore } from "../core/stores/DataStore";
import { ErrorType } from "../core/errors/ErrorType";
import { SettingsStore } from "../core/stores/SettingsStore";
import { ThemePreference } from "../core/theme/ThemePreference";
import { TransientStore } from "../core/stores/TransientStore";
import { User } from "../core/stores/User";
import { AppRoot } from "../frame/root/AppRoot";
import { MenuActionCallbacks } from "../frame/contextMenu/MenuActionCallbacks";
import { AppRouter } from "./AppRouter";

// All screens are prepared here: on a busy machine, that takes longer than a wait may last.
beforeAll(() => import("./routes"));

beforeEach(() => {
  startAppForTests();
});

function setUser(uid: number): void {
  act(() => DataStore.dispatch({ type: "SetUser", payload: { user: { ...User.nobody, uid, name: "Ada" } } }));
}

/** Found by its tag: looking for roles takes seconds on a whole window. */
function getTitle(): string {
  const title = document.querySelector("h1")?.textContent;
  if (!title) throw new Error("No screen is shown");
  return title;
}

async function draw(): Promise<void> {
  render(
    <AppRoot>
      <AppRouter />
    </AppRoot>,
  );
  await vi.waitFor(getTitle);
}

const getPrimaryColor = () => document.documentElement.style.getPropertyValue("--primary");

test("whoever signs in walks through the apps, and the window wears their colours", async () => {
  setUser(0);
  await draw();
  expect(screen.queryByText("menu_about")).toBeNull();
  setUser(1);
  await vi.waitFor(() => expect(getTitle()).toBe("Lorvan"));
  expect(getPrimaryColor()).toBe(Colors.Common.SuiteRed);

  const [, kivrel] = screen.getAllByAltText("app_name");
  fireEvent.click(kivrel!);
  expect(getPrimaryColor()).toBe(Colors.Common.SuiteGreen);
  fireEvent.click(screen.getByText("menu_about"));
  await vi.waitFor(() => expect(getTitle()).toBe("title_about"));
  expect(getPrimaryColor()).toBe(Colors.Common.SuiteGreen);

  const payload = { key: "theme", value: ThemePreference.Dark } as const;
  act(() => SettingsStore.dispatch({ type: "SetValue", payload }));
  expect(document.documentElement.dataset.theme).toBe("dark");
});

test("Alt and the left arrow go back, unless the screen has a step of its own to take back", async () => {
  setUser(1);
  await draw();
  fireEvent.click(screen.getByText("Ada"));
  fireEvent.click(screen.getByText("menu_settings"));
  const goBack = () => fireEvent.keyDown(document.body, { key: "ArrowLeft", altKey: true });

  const takeBack = vi.fn(() => true);
  MenuActionCallbacks.registerCallback(takeBack);
  goBack();
  MenuActionCallbacks.unregisterCallback(takeBack);
  expect(takeBack).toHaveBeenCalledOnce();

  goBack();
  await vi.waitFor(() => expect(getTitle()).toBe("menu_my_account"));
});

test("a drill that no app has is a page that does not exist, and the way home leads on", async () => {
  setUser(1);
  await draw();
  const paths = ["classic/1/1/99999", "classic/1/1/one", "arcade/99999"];
  const addresses = allApps.flatMap((app) => paths.map((path) => getPath(app, path)));
  for (const address of [...addresses, "/zavelin/easy/1/99999", "/kivrel/customtraining/customprogram/gone/edit"]) {
    location.hash = address;
    await vi.waitFor(() => expect(getTitle(), address).toBe("There is no such page"));
    fireEvent.click(screen.getByText("Home"));
    await vi.waitFor(() => expect(getTitle(), address).toBe("Lorvan"));
  }
});

test("a fatal error takes the place of everything, even of signing in", async () => {
  setUser(0);
  await draw();
  const error = { type: ErrorType.General, fatal: true };
  act(() => TransientStore.dispatch({ type: "SetFatalError", payload: { error } }));
  await vi.waitFor(() => expect(getTitle()).toBe("Something went wrong"));
});
