import { expect, test, vi } from "vitest";
import { APIStatus } from "../../../protocol/APIStatus";
import { AppId } from "../../core/AppId";
import { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import { User } from "../../core/stores/User";
import { LeaderboardHelper } from "./LeaderboardHelper";
import { LeaderboardLoader } from "./LeaderboardLoader";
import { readLeaderboardPlace } from "./LeaderboardPlace";

const { ClassicMode, EasyMode, ArcadeMode } = LeaderboardNodeType;
const app = AppId.ZAV;

test.each([
  { type: ClassicMode, route: {}, title: "classic" },
  { type: ClassicMode, route: { level: "2", chapter: "3" }, title: "classic - chapter 2.3" },
  { type: ClassicMode, route: { level: "2", chapter: "99" }, title: "classic - chapter 2.1" },
  { type: ClassicMode, route: { level: "9" }, title: "classic - level 1" },
  { type: ClassicMode, route: { level: "x", chapter: "3" }, title: "classic" },
  { type: EasyMode, route: { chapter: "12" }, title: "easy - chapter 12" },
  { type: ArcadeMode, route: { drill: "99" }, title: "arcade 1" },
  { type: ArcadeMode, route: { drill: "-2" }, title: "arcade" },
])("the route $route leads to $title", ({ type, route, title }) => {
  const getString = (key: string) => key.split("_")[0]!;
  const formatString = (key: string, _: string, values = {}) => [getString(key), ...Object.values(values)].join(" ");
  const place = readLeaderboardPlace(app, type, route);
  expect(LeaderboardHelper.getLeaderboardTitle(place, { getString, formatString })).toBe(title);
});

/** A server whose leaderboard has `size` entries, without the user. */
function openLeaderboard(size: number) {
  const server = { isUp: true, asked: [] as string[] };
  vi.stubGlobal("fetch", async (url: string) => {
    const pageNumber = Number(new URL(url).searchParams.get("page"));
    server.asked.push(pageNumber ? `page ${pageNumber}` : "rank");
    if (!server.isUp) return Response.json({ status: APIStatus.Error });
    if (!pageNumber || size === 0) return Response.json({ status: APIStatus.DataNotFound });
    const all = Array.from({ length: size }, (_, index) => ({ rank: index + 1 }));
    const entries = all.slice((pageNumber - 1) * 50, pageNumber * 50);
    return Response.json({ status: 0, data: { entries, pageNumber, totalPages: Math.ceil(size / 50) } });
  });
  const query = { app, user: User.nobody, type: ArcadeMode, first: 0, second: 0, school: false, withUserRank: true };
  return { server, loader: new LeaderboardLoader(query) };
}

test.each([
  { size: 0, asked: ["rank", "page 1"] },
  { size: 50, asked: ["rank", "page 1"] },
  { size: 101, asked: ["rank", "page 1", "page 2", "page 3"] },
])("$size entries take $asked, however often more is asked for", async ({ size, asked }) => {
  const { server, loader } = openLeaderboard(size);
  for (let round = 0; round < 4; round++) await Promise.all([loader.loadMore(), loader.loadMore()]);
  expect(server.asked).toEqual(asked);
  const { pages, status } = loader.store.getState();
  const entries = pages.flat();
  expect({ status, size: entries.length }).toEqual({ status: "reachedEnd", size });
  expect(entries.filter(({ color }, index) => color === entries[index + 1]?.color)).toEqual([]);
});

test("a failure keeps what has come, and the next try goes on from there", async () => {
  const { server, loader } = openLeaderboard(60);
  const statuses = [];
  for (const isUp of [false, true, false, true]) {
    server.isUp = isUp;
    await loader.loadMore();
    statuses.push(loader.store.getState().status);
  }
  expect(statuses).toEqual(["failed", "waiting", "failed", "reachedEnd"]);
  expect(server.asked).toEqual(["rank", "rank", "page 1", "page 2", "page 2"]);
  expect(loader.store.getState().pages.flat()).toHaveLength(60);
});
