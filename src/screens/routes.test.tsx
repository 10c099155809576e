// @vitest-environment jsdom
import { generatePath, matchRoutes } from "react-router";
import { expect, test } from "vitest";
import { allApps } from "../core/AppId";
import { getPath } from "../core/appPaths";
import { appSections } from "../core/AppSection";
import { sectionPaths } from "../frame/navigation/sectionPaths";
import { routes } from "./routes";

/** The route that a path leads to, or nothing when it ends outside the main layout, where only the error screen is. */
function findRoute(path: string) {
  // The result is not null for any path, because the list of routes ends with a catch-all. A page
  // inside the main layout matches at least the layout and its own route, while the catch-all and
  // the separate theory routes match alone. The last match is the innermost route.
  const matches = matchRoutes(routes, path)!;
  return matches.length > 1 ? matches.at(-1) : undefined;
}

// The second column is the path as the innermost route declares it: relative for pages below an
// app, absolute for those beside the apps. A slash at the end of the address makes no difference.
test.each([
  ["/", "/"],
  ["/settings/", "/settings"],
  ["/settings/kivrel", "/settings/kivrel"],
  ["/zavelin/easy/3/theory", "easy/:chapter/theory"],
  ["/zavelin/easy/3/4", "easy/:chapter/:drill"],
  ["/zavelin/classic/2/4/theory", "classic/:level/:chapter/theory"],
  ["/kivrel/classic/2/4/1", "classic/:level/:chapter/:drill"],
  ["/kivrel/calibrate", "calibrate"],
  ["/yoskel/soundbanks", "soundbanks"],
  ["/zavelin/customtraining/quickcustomdrill/new", "customtraining/quickcustomdrill/new"],
  ["/yoskel/customtraining/customprogram/join", "customtraining/customprogram/join"],
  ["/yoskel/customtraining/customprogram/1a/drill/new", "customtraining/customprogram/:uid/drill/new"],
])("%s leads to %s", (path, route) => {
  expect(findRoute(path)?.route.path).toBe(route);
});

// Some of these pages exist for one app and not for another: the polyrhythms, for example, are
// given to KIV alone.
test.each([
  "/kivrel/easy",
  "/kivrel/soundbanks",
  "/yoskel/calibrate",
  "/yoskel/polyrhythms",
  "/yoskel/classic/2/4/theory",
  "/kivrel/leaderboards/classic",
  "/zavelin/nowhere",
])("there is no page at %s", (path) => {
  expect(findRoute(path)).toBeUndefined();
});

// Comparing the leftover paths with an empty list makes a failure name the entries that lead
// nowhere.
test("every entry of an app's home has its page", () => {
  const entries = allApps.flatMap((app) => appSections[app].map((section) => getPath(app, sectionPaths[section])));
  expect(entries.filter((path) => !findRoute(path))).toEqual([]);
});

// A round trip: the path built from the parameters has to give the same parameters back, so the
// slash in the name must not split it into two segments.
test("a member's name may hold a slash in Base64", () => {
  const route = "/zavelin/customtraining/customprogram/:uid/leaderboards/user/:user/name/:name/";
  const params = { uid: "1a", user: "7", name: "Tm/Dq2w=" };
  expect(findRoute(generatePath(route, params))?.params).toEqual(params);
});
