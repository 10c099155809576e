import { expect, test, vi } from "vitest";
import { PageAnalytics } from "./PageAnalytics";

test.each([
  { path: "/zavelin/customtraining/customprogram/7", url: "/zavelin/customtraining/customprogram/7" },
  { path: "/zavelin?auth=s3cret", url: "/zavelin" },
  {
    path: "/zavelin/customtraining/customprogram/7/leaderboards/user/3/name/QWRh/",
    url: "/zavelin/customtraining/customprogram/7/leaderboards/user/3/name/",
  },
])("a view of $path tells nothing but $url", ({ path, url }) => {
  const view = { website: "id", title: "Ada's class – Lorvan", url: "/" };
  const track = vi.fn((describeView: (usual: object) => object) => JSON.stringify(describeView(view)));
  vi.stubGlobal("umami", { track });
  PageAnalytics.setCurrentPath(path);
  expect(track).toHaveReturnedWith(JSON.stringify({ website: "id", url }));
});
