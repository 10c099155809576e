import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { classicOctaves } from "../src/audio/banks/ClassicSoundBanks";
import { AppId } from "../src/core/AppId";
import * as classicNumbering from "../src/drills/classicNumbering";
import * as easyNumbering from "../src/drills/easyNumbering";
import { exampleRoots, getExampleNotes } from "../src/drills/zav/theory/getExampleNotes";
import { parseTheory } from "../src/drills/zav/theory/parseTheory";

const pages = readdirSync("assets/theory/en").map((file) => file.replace(".txt", ""));

test("every chapter of the ear-training app has its theory", () => {
  const count = (last: number) => Array.from({ length: last }, (_, index) => index + 1);
  const chapters = [
    ...count(classicNumbering.getNumberOfLevels(AppId.ZAV)).flatMap((level) =>
      count(classicNumbering.getNumberOfChapters(AppId.ZAV, level)).map((chapter) => `${level}_${chapter}`),
    ),
    ...count(easyNumbering.getNumberOfChapters()).map((chapter) => `easy_${chapter}`),
  ];
  expect(pages.toSorted()).toEqual(chapters.toSorted());
});

test.each(pages)("every example of %s can be heard, whatever its root", (page) => {
  const blocks = parseTheory(readFileSync(`assets/theory/en/${page}.txt`, "utf8"));
  const examples = blocks.flatMap((block) => (block.kind === "examples" ? block.examples : []));
  expect(examples.length).toBeGreaterThan(0);
  for (const { label, data } of examples) {
    for (const root of exampleRoots) {
      const notes = getExampleNotes(data, root);
      const isPlayable = notes.length > 1 && notes.every((note) => classicOctaves.includes(note.getSoundingOctave()));
      expect(isPlayable, `${label} from ${root.toString()}`).toBe(true);
    }
  }
});
