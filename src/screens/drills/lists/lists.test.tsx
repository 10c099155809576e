// @vitest-environment jsdom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { MemoryRouter, useLocation, useRoutes } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { App } from "../../../app/App";
import { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { DialogProvider } from "../../../frame/dialogs/DialogProvider";
import { isDialogOpen } from "../../../frame/dialogs/isDialogOpen";
import { drillRoutes } from "../routes";

beforeEach(() => {
  vi.spyOn(App, "onNewRoute").mockReturnValue();
});

function Screens({ app }: { app: AppId }) {
  const { pathname } = useLocation();
  return (
    <>
      <output>{pathname}</output>
      {useRoutes([{ path: "/:app", children: drillRoutes(app) }])}
    </>
  );
}

function open(app: AppId, path: string): void {
  render(
    <MemoryRouter initialEntries={[path]}>
      <DialogProvider>
        <Screens app={app} />
      </DialogProvider>
    </MemoryRouter>,
  );
}

// No language is loaded, so that every text shows as its key.
const getPath = () => document.querySelector("output")!.textContent;
const clickCard = (title: string) =>
  fireEvent.click(screen.getAllByRole("button", { name: (name) => name.endsWith(title) })[0]!);
const countLocks = () => document.querySelectorAll(".Card__Lock").length;

test("a locked chapter can be looked into, but its drills open only to those who want to go their own way", async () => {
  open(AppId.ZAV, "/zavelin/classic/1");
  expect(countLocks()).toBe(6);
  clickCard("level1_chapter2");
  expect(getPath()).toBe("/zavelin/classic/1/2");

  clickCard("drill_type_1");
  await screen.findByText("dialog_locked_drill_title");
  expect(getPath()).toBe("/zavelin/classic/1/2");
  fireEvent.click(screen.getByText("dialog_ok"));
  await vi.waitFor(() => expect(isDialogOpen()).toBe(false));

  const payload = { app: AppId.ZAV, key: "freeProgression", value: true } as const;
  act(() => SettingsStore.dispatch({ type: "SetValue", payload }));
  expect(countLocks()).toBe(0);
  clickCard("drill_type_1");
  expect(getPath()).toBe("/zavelin/classic/1/2/1");
});

test.each([
  { app: AppId.ZAV, path: "/zavelin/classic/7", shown: "level1_chapter7" },
  { app: AppId.ZAV, path: "/zavelin/classic/2/9", shown: "level2_chapter1_drill7" },
  { app: AppId.ZAV, path: "/zavelin/easy/13", shown: "easy_chapter1_drill3" },
  { app: AppId.YOSK, path: "/yoskel/classic/3/x", shown: "level3_chapter1_drill9" },
])("$path names nothing that exists and shows the first one instead", ({ app, path, shown }) => {
  open(app, path);
  screen.getByText(shown);
});
