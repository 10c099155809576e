import { expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { ClassicSoundBank } from "../../core/ClassicSoundBank";
import { buildDownloadProgress } from "./buildDownloadProgress";
import { ClassicSoundBanks } from "./ClassicSoundBanks";
import { getUsedSpaceAsMB } from "./storedSoundBanks";

const { Piano, Strings } = ClassicSoundBank;

test.each([
  { app: AppId.ZAV, files: -1, share: 0 },
  // The low notes come first, and are the longer ones.
  { app: AppId.ZAV, files: 30, share: 0.585 },
  { app: AppId.ZAV, files: 60, share: 1 },
  { app: AppId.YOSK, files: 60, share: 0 },
] as const)("with $files files of the strings, $app counts $share of them", ({ app, files, share }) => {
  const checked = (downloaded: number) => ({ downloaded, total: 60 });
  const banks = new Map([
    [Piano, checked(60)],
    [Strings, checked(files)],
  ]);
  const used = getUsedSpaceAsMB(app, buildDownloadProgress(false, checked(60), banks, []), 48000);
  const sizeOf = (bank: ClassicSoundBank) => ClassicSoundBanks.getFileSizeAsMB(bank, 48000, 2);
  expect(used).toBeCloseTo(sizeOf(Piano) + share * sizeOf(Strings), 1);
});
