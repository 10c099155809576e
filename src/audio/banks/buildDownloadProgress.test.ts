import { expect, test } from "vitest";
import { ClassicSoundBank } from "../../core/ClassicSoundBank";
import { buildDownloadProgress } from "./buildDownloadProgress";

const { Piano, StringsPizzicato } = ClassicSoundBank;

test.each([
  { moment: "before anything is checked", rhythm: -1, piano: -1, part: 0, whole: 0 },
  { moment: "once the rhythms are there", rhythm: 126, piano: 0, part: 0, whole: 0.2 / 1.2 },
  { moment: "after the lower half of the piano", rhythm: 126, piano: 30, part: 0.585, whole: 0.654 },
  { moment: "at the end", rhythm: 126, piano: 60, part: 1, whole: 1 },
])("$moment, $part of the piano and $whole of all are there", ({ rhythm, piano, part, whole }) => {
  const classic = new Map([
    [Piano, { downloaded: piano, total: 60 }],
    [StringsPizzicato, { downloaded: -1, total: 60 }],
  ]);
  const progress = buildDownloadProgress(true, { downloaded: rhythm, total: 126 }, classic, []);
  expect(progress[Piano]!.percentageEstimate).toBeCloseTo(part, 3);
  expect(progress.global.percentageEstimate).toBeCloseTo(whole, 3);
  expect(progress.global.total).toBe(186);
});

test("a small bank that waits in the queue moves the whole back only a little", () => {
  const classic = new Map([
    [Piano, { downloaded: 60, total: 60 }],
    [StringsPizzicato, { downloaded: -1, total: 60 }],
  ]);
  const { global } = buildDownloadProgress(true, { downloaded: 126, total: 126 }, classic, [StringsPizzicato]);
  expect(global.percentageEstimate).toBeGreaterThan(0.8);
  expect(global).toMatchObject({ downloaded: 186, total: 246 });
});
