import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { AppId } from "../src/core/AppId";
import { ClassicModeDrill } from "../src/drills/ClassicModeDrill";
import { EasyDrill } from "../src/drills/EasyDrill";
import { Alteration } from "../src/music/pitch/Alteration";
import { Note } from "../src/music/pitch/Note";
import { NoteName } from "../src/music/pitch/NoteName";
import { getExampleNotes } from "../src/screens/drills/theory/getExampleNotes";
import { parseTheory } from "../src/screens/drills/theory/parseTheory";

const pages = readdirSync("assets/theory/en").map((file) => file.replace(".txt", ""));

test("every chapter of the ear-training app has its theory", () => {
  const count = (last: number) => Array.from({ length: last }, (_, index) => index + 1);
  const chapters = [
    ...count(ClassicModeDrill.getNumberOfLevels(AppId.ZAV)).flatMap((level) =>
      count(ClassicModeDrill.getNumberOfChapters(AppId.ZAV, level)).map((chapter) => `${level}_${chapter}`),
    ),
    ...count(EasyDrill.getNumberOfChapters()).map((chapter) => `easy_${chapter}`),
  ];
  expect(pages.toSorted()).toEqual(chapters.toSorted());
});

/** The hardest to spell from, with the highest and the lowest among them. */
const roots = [
  new Note(NoteName.A, Alteration.Sharp, 4),
  new Note(NoteName.B, Alteration.Natural, 4),
  new Note(NoteName.G, Alteration.Flat, 3),
  new Note(NoteName.D, Alteration.Flat, 3),
];

test.each(pages)("every example of %s can be heard, whatever its root", (page) => {
  const blocks = parseTheory(readFileSync(`assets/theory/en/${page}.txt`, "utf8"));
  const examples = blocks.flatMap((block) => (block.kind === "examples" ? block.examples : []));
  expect(examples.length).toBeGreaterThan(0);
  for (const { label, data } of examples) {
    for (const root of roots) expect([label, getExampleNotes(data, root).length > 1]).toEqual([label, true]);
  }
});
