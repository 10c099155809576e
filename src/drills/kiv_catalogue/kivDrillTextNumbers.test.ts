/*
 * Checks the English drill texts against the configs of the drills they describe. The number
 * tables pair each drill with its text in described, and untrueTexts runs a predicate over those
 * pairs and returns the ones that fail, so an empty list means agreement. Texts are lowercased
 * before a predicate sees them, so predicates have to search for lowercase words.
 */
import { expect, test } from "vitest";
import arcadeTexts from "../../../assets/texts/en/arcade_drills.json";
import level1 from "../../../assets/texts/en/drills_level1.json";
import level2 from "../../../assets/texts/en/drills_level2.json";
import level3 from "../../../assets/texts/en/drills_level3.json";
import level4 from "../../../assets/texts/en/drills_level4.json";
import { MixedMetersType } from "../../music/rhythm/MixedMetersType";
import { parseItems } from "../../music/rhythm/rhythmNotation";
import type { DrillConfig } from "../rhythm/DrillConfig";
import { allArcadeDrills, allClassicDrills, classicDrill, elementsOf, metersOf } from "./catalogueForTests";
import { kivArcadeDrillTextNumbers, kivDrillTextNumbers } from "./kivDrillTextNumbers";

const texts: Record<string, string> = {
  ...level1.kiv,
  ...level2.kiv,
  ...level3.kiv,
  ...level4.kiv,
  ...arcadeTexts.kiv,
};

/**
 * Built while the module loads: a missing chapter row in the table stops the whole file, whereas a
 * missing text stays undefined until untrueTexts calls toLowerCase on it and throws.
 */
const described = [
  ...allClassicDrills.map(({ name, config }) => {
    const { level, chapter, drill } = classicDrill(name);
    const number = kivDrillTextNumbers[level - 1]![chapter - 1]![drill - 1]!;
    return { name, config, text: texts[`level${level}_chapter${chapter}_drill${number}`]! };
  }),
  ...allArcadeDrills.map(({ name, config }, index) => {
    // Arcade numbers are matched by position, so reordering allArcadeDrills needs the same change
    // in kivArcadeDrillTextNumbers.
    return { name, config, text: texts[`arcade_drill_${kivArcadeDrillTextNumbers[index]}`]! };
  }),
];

const untrueTexts = (isTrue: (text: string, config: DrillConfig) => boolean) =>
  described
    .filter(({ text, config }) => !isTrue(text.toLowerCase(), config))
    .map(({ name, text }) => `${name}: ${text}`);

test("every drill has the number of its text, and there are no other numbers", () => {
  // Rebuilds the names from the positions in the table, counting from 1, so the first entry gives
  // 1.1.1. The comparison is sensitive to order as well as to missing or extra entries.
  const numbered = kivDrillTextNumbers.flatMap((chapters, level) =>
    chapters.flatMap((drills, chapter) => drills.map((_, drill) => `${level + 1}.${chapter + 1}.${drill + 1}`)),
  );
  expect(numbered).toEqual(allClassicDrills.map(({ name }) => name));
});

test("a text that names time signatures names those of its drill", () => {
  const namesItsMeters = (text: string, config: DrillConfig) => {
    // "5/8 time signature (3+2)" is first shortened to "5/8 (3+2)", the form with the grouping
    // right after the meter. A text without any meter gives null and passes.
    const named = text.replace(" time signature (", " (").match(/\d+\/\d+( \([\d+]+\))?/g);
    // Sorting makes the order of mention irrelevant, but a meter that is named twice still counts
    // twice.
    return !named || named.toSorted().join() === metersOf(config).toSorted().join();
  };
  expect(untrueTexts(namesItsMeters)).toEqual([]);
});

test("a text says when its drill swings or keeps equal beats", () => {
  // Both comparisons work in two directions: a text that mentions swing for a straight drill fails
  // just like one that leaves it out for a swung drill.
  const saysHowTimeFlows = (text: string, { swingEighths, mixedMetersType }: DrillConfig) =>
    text.includes("swing") === swingEighths &&
    text.includes("equal beats") === (mixedMetersType === MixedMetersType.EqualBeats);
  expect(untrueTexts(saysHowTimeFlows)).toEqual([]);
});

test("the notes, rests and ties that a text names are asked for in its drill", () => {
  const lengths = ["whole", "half", "quarter", "eighth", "sixteenth", "thirty-second"];
  const valueName = new RegExp(`(double-)?(dotted )?(${lengths.join("|")}) (note|rest)`, "g");
  const namesItsItems = (text: string, config: DrillConfig) => {
    // The position in lengths is the exponent: quarter is at 2, so 2 ** 2 = 4. A "double-dotted
    // quarter note" becomes "4.." and an "eighth rest" becomes "8r".
    const named = [...text.matchAll(valueName)].map(
      ([, double, dotted, length, kind]) =>
        `${2 ** lengths.indexOf(length!)}${double ? "." : ""}${dotted ? "." : ""}${kind === "rest" ? "r" : ""}`,
    );
    if (/\btie[sd]/.test(text)) named.push("~");
    // A fixed drill has its written questions as evidence. For the others an element with weight 0
    // doesn't count as asked for.
    const sequences = config.isFixed()
      ? config.questions!.flat()
      : elementsOf(config).flatMap(({ weight, rhythmElement }) => (weight > 0 ? [rhythmElement] : []));
    return named.flatMap(parseItems).every((item) => sequences.some(({ elements }) => elements.includes(item)));
  };
  expect(untrueTexts(namesItsItems)).toEqual([]);
});
