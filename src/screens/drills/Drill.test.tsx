// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import i18next from "i18next";
import { MemoryRouter, Router } from "react-router";
import { beforeAll, expect, test, vi } from "vitest";
import generalTexts from "../../../assets/texts/en/general.json";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { programDrillPropsForTests, programForTests } from "../../drills/custom/programForTests";
import type { DrillProps, QuickCustomDrillProps } from "../../drills/DrillProps";
import { Drill } from "./Drill";

beforeAll(async () => {
  const texts = Object.fromEntries(["zav", "kiv", "yosk"].map((app) => [`${app}-strings_general`, generalTexts.all]));
  await i18next.init({ lng: "en", resources: { en: texts } });
});

const page = (drill: DrillProps) => (
  <MemoryRouter>
    <Drill {...drill} />
  </MemoryRouter>
);

const customDrill = new CustomDrill(AppId.ZAV);
const inProgram = (content: string[] | Record<string, string[]>) =>
  programDrillPropsForTests(programForTests(content), "x", customDrill);

test.each<{ drill: DrillProps; title: string }>([
  { drill: { app: AppId.KIV, type: DrillMode.Classic, level: 2, chapter: 3, drill: 4 }, title: "Drill 2.3.4" },
  { drill: { app: AppId.ZAV, type: DrillMode.Easy, chapter: 2, drill: 3 }, title: "Drill 2.3" },
  { drill: { app: AppId.YOSK, type: DrillMode.Arcade, drill: 7 }, title: "Arcade 7" },
  { drill: inProgram({ one: [], two: [], three: ["a", "x"] }), title: "Drill 3.2" },
  { drill: inProgram(["a", "b", "c", "d", "x"]), title: "Drill 5" },
])("the page of a drill is headed $title", ({ drill, title }) => {
  render(page(drill));
  expect(screen.getByRole("heading", { level: 1 }).textContent).toBe(title);
});

test("an unsaved drill is saved once, however often one asks", () => {
  const save = vi.fn(() => Promise.resolve());
  const drill: QuickCustomDrillProps = {
    ...{ app: AppId.ZAV, type: DrillMode.QuickCustomDrill, quickCustomDrill: customDrill, quickCustomDrillUid: "1" },
    ...{ isUnsavedQuickCustomDrill: true, saveQuickCustomDrill: save },
  };
  const { rerender } = render(page(drill));
  fireEvent.click(screen.getByRole("button", { name: /dialog_save/ }));
  expect(fireEvent.keyDown(document.body, { key: "s", ctrlKey: true })).toBe(false);
  expect(save).toHaveBeenCalledOnce();

  rerender(page({ ...drill, isUnsavedQuickCustomDrill: false }));
  expect(screen.queryByRole("button", { name: /dialog_save/ })).toBeNull();
  // The key is free for others.
  expect(fireEvent.keyDown(document.body, { key: "s", ctrlKey: true })).toBe(true);
});

test.each([
  { change: "a restart", drill: 1, key: "restarted" },
  { change: "another address under the same key of the history", drill: 2, key: "default" },
])("$change begins another run", (next) => {
  const navigator = { createHref: () => "", go: () => {}, push: () => {}, replace: () => {} };
  const at = (drill: number, key: string) => (
    <Router location={{ pathname: `/zavelin/easy/1/${drill}`, key }} navigator={navigator}>
      <Drill app={AppId.ZAV} type={DrillMode.Easy} chapter={1} drill={drill} />
    </Router>
  );
  const { container, rerender } = render(at(1, "default"));
  const first = container.querySelector(".Drill > *")!;
  rerender(at(1, "default"));
  expect(first.isConnected).toBe(true);
  rerender(at(next.drill, next.key));
  expect(first.isConnected).toBe(false);
});
