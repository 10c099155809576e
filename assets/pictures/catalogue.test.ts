import { expect, test } from "vitest";
import { ClassicSoundBanks } from "../../src/audio/banks/ClassicSoundBanks";
import { allApps } from "../../src/core/AppId";
import { getImageUrl } from "../../src/core/appPaths";
import { classicSoundBanks } from "../../src/core/ClassicSoundBank";
import { Achievements } from "../../src/drills/achievements/Achievements";
import { imagePreloadList } from "../../src/frame/root/imagePreloadList";
import { catalogue } from "./catalogue";

test("every picture that the page fetches at its start is drawn", () => {
  expect(Object.keys(catalogue)).toEqual(expect.arrayContaining([...imagePreloadList]));
});

test("every achievement has its badge", () => {
  const urls = allApps.flatMap((app) =>
    Achievements.getAchievementIds(app).map((id) => Achievements.getAchievementImageUrl(app, id)),
  );
  const drawn = new Set(Object.keys(catalogue).map((file) => getImageUrl(file)));
  expect(urls.filter((url) => !drawn.has(url))).toEqual([]);
});

test("every sound bank has its card", () => {
  const files = classicSoundBanks.map((bank) => `sound_banks/${ClassicSoundBanks.getCodeName(bank)}.jpg`);
  expect(Object.keys(catalogue)).toEqual(expect.arrayContaining(files));
});

test("no drawing has a coordinate that went wrong", () => {
  const isWrong = ([, drawing]: [string, string | readonly string[]]) => /NaN|undefined|Infinity/.test(String(drawing));
  expect(Object.entries(catalogue).filter(isWrong)).toEqual([]);
});
