import { expect, test } from "vitest";
import { buildMenuTemplate } from "./buildMenuTemplate";
import type { MenuEntry } from "./DesktopPlatform";

const outline = (entries: readonly MenuEntry[]): unknown[] =>
  entries
    .filter(({ type, visible = true }) => visible && !type)
    .map(({ label, role, submenu }) => (submenu ? [label, ...outline(submenu)] : (label ?? role)));

const viewMenu = ["View", "Actual Size", "Zoom In", "Zoom Out", "Toggle Full Screen"];
const windowMenu = ["Window", "Minimize", "Close"];

test.each([
  { system: "macOS", first: [["Lorvan", "about", "services", "hide", "hideOthers", "unhide", "quit"], "editMenu"] },
  { system: "Windows", first: [["File", "Quit"]] },
])("the menus on $system", ({ system, first }) => {
  expect(outline(buildMenuTemplate("Lorvan", system === "macOS"))).toEqual([...first, viewMenu, windowMenu]);
});
