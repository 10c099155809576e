// @vitest-environment jsdom
// @vitest-environment-options { "url": "https://lorvan/app/" }
import "fake-indexeddb/auto";
import { act, fireEvent, render, screen } from "@testing-library/react";
import i18next from "i18next";
import { beforeAll, expect, test, vi } from "vitest";
import { App } from "../app/App";
import { DataStore } from "../core/stores/DataStore";
import { User } from "../core/stores/User";
import { Colors } from "../core/theme/Colors";
import { localeNamespaces, startNamespaces } from "../core/texts/localeNamespaces";
import { AppRoot } from "../frame/root/AppRoot";
import { AppRouter } from "./AppRouter";

// All screens are prepared here: on a busy machine, that takes longer than a wait may last.
beforeAll(() => import("./routes"));

test("the first screens need only the texts that come first; other screens and the sounds wait for all", async () => {
  const firstNamespaces = [localeNamespaces[0], ...startNamespaces];
  let sendTheRest!: () => void;
  const rest = new Promise<void>((resolve) => (sendTheRest = resolve));
  const requested: string[] = [];
  vi.stubGlobal("fetch", async (url: string) => {
    requested.push(String(url));
    const namespace = /locales\/en\/(.+)\.json/.exec(url)?.[1];
    if (namespace && !firstNamespaces.includes(namespace)) await rest;
    return namespace || /images/.test(url) ? new Response("{}") : new Promise(() => {});
  });
  const lookUp = vi.spyOn(i18next, "t");
  App.init();
  render(
    <AppRoot>
      <AppRouter />
    </AppRoot>,
  );

  await screen.findByText("sign_in_title");
  act(() => DataStore.dispatch({ type: "SetUser", payload: { user: { ...User.nobody, uid: 1, name: "Ada" } } }));
  await screen.findAllByText("app_description");
  const read = new Set(lookUp.mock.calls.map(([, options]) => (options as unknown as { ns: string }).ns));
  expect(firstNamespaces).toEqual(expect.arrayContaining([...read]));
  expect(requested.join()).not.toContain("/audio/");

  // Moving on before the texts are there: the window keeps the colours of the app that was opened last.
  fireEvent.click(screen.getAllByAltText("app_name")[1]!);
  const about = screen.getByText("menu_about");
  fireEvent.click(about);
  await vi.waitFor(() => expect(screen.queryAllByText("app_description")).toEqual([]));
  expect(screen.queryByText("title_about")).toBeNull();
  // Said too early, it would be the key that stands in for the text.
  expect(screen.queryByText("window_too_small")).toBeNull();
  sendTheRest();
  await screen.findByText("window_too_small");
  await screen.findByText("title_about");
  expect(document.documentElement.style.getPropertyValue("--primary")).toBe(Colors.Common.SuiteGreen);
  // The menu has stayed all the while.
  expect(about.isConnected).toBe(true);
  await vi.waitFor(() => expect(requested.join()).toContain("/audio/"));
});
