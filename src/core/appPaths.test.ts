import { expect, test } from "vitest";
import { AppId } from "./AppId";
import { getCurrentAppFromPathname, getPath } from "./appPaths";

test("routes are built for an app or for the suite", () => {
  expect(getPath(AppId.ZAV, "classic/1/2")).toBe("/zavelin/classic/1/2");
  expect(getPath(AppId.KIV)).toBe("/kivrel");
  expect(getPath(undefined, "settings")).toBe("/settings");
  expect(getPath(undefined)).toBe("/");
});

test.each([
  { path: "/yoskel/classic", app: AppId.YOSK },
  { path: "/settings/kivrel", app: AppId.KIV },
  { path: "/about", app: undefined },
])("$path lies in $app", ({ path, app }) => {
  expect(getCurrentAppFromPathname(path, undefined)).toBe(app);
});
