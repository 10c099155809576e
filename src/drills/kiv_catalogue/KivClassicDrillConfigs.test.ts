/*
 * Checks the whole catalogue of classic drills, first by rules that every drill in the table must
 * keep, then by samples with exact values. The rules run over configurations built once when the
 * helper module loads, and they report the names of the drills that fail. The samples request
 * configurations of their own, which is why one test can change what it gets. Lists of names are
 * expected in the order of the drill table.
 */
import { expect, test } from "vitest";
import { KIVDrillType } from "../../core/KIVDrillType";
import { MixedMetersType } from "../../music/rhythm/MixedMetersType";
import { DrillConfig } from "../rhythm/DrillConfig";
import { isADictationDrill, isAReadingDrill } from "../rhythm/rhythmDrillTypes";
import { allClassicDrills, classicConfig, classicDrill, elementsOf, limitsOf, metersOf } from "./catalogueForTests";
import { KivClassicDrillConfigs } from "./KivClassicDrillConfigs";
import { KivLevel1DrillConfigs } from "./level1/KivLevel1DrillConfigs";
import { KivLevel2DrillConfigs } from "./level2/KivLevel2DrillConfigs";
import { KivLevel3DrillConfigs } from "./level3/KivLevel3DrillConfigs";
import { KivLevel4DrillConfigs } from "./level4/KivLevel4DrillConfigs";
import { parseElementList } from "./parseElementList";

/**
 * The configurations are shared by the tests of this file, so a rule may read them but must not
 * change them.
 */
const namesWhere = (holds: (config: DrillConfig, type: KIVDrillType) => boolean) =>
  allClassicDrills.filter(({ config, type }) => holds(config, type)).map(({ name }) => name);

/**
 * Each key completes the sentence "every drill …" in the name of its test. For the points, 8
 * questions give 600 each and 16 give 300, while 7 would leave a fraction and fail.
 */
const rules: Record<string, (config: DrillConfig, type: KIVDrillType) => boolean> = {
  "has an entry, with something to draw in each of its meters": (config) =>
    config.timeSignatures?.every(({ timeSignature }) => config.getTotalWeight(timeSignature) > 0) ?? false,
  "is worth 4800 points, in whole points per answer": ({ numberOfQuestions, pointsPerAnswer }) =>
    Number.isInteger(pointsPerAnswer) && numberOfQuestions * pointsPerAnswer === 4800,
  "has everything from its first question on": (config) =>
    [...config.timeSignatures!, ...elementsOf(config)].every(({ startingQuestion }) => startingQuestion === 0),
  "changes its meter only when it is read": (config, type) => metersOf(config).length === 1 || isAReadingDrill(type),
  "has elements of no weight only for the wheel of a dictation, and lists them last": (config, type) => {
    // The elements of all meters are joined into one list here. That works because a dictation has
    // a single meter, as the rule above demands; with two, weights of the second would follow the
    // zeros of the first.
    const weights = elementsOf(config).map(({ weight }) => weight);
    const first = weights.indexOf(0);
    // Weights of 3, 3, 2, 1, 0, 0, 0, 0 pass, since nothing but zeros follows the first zero.
    // Without any zero there is nothing to check.
    return first === -1 || (isADictationDrill(type) && weights.slice(first).every((weight) => weight === 0));
  },
  "that is tapped allows 150 ms": (config, type) => isADictationDrill(type) || config.timeLimit === 150,
};

test.each(Object.entries(rules))("every drill %s", (_, rule) => {
  // Collects the drills that break the rule, so a failure names all of them at once.
  expect(namesWhere((config, type) => !rule(config, type))).toEqual([]);
});

// Entries are found by name alone, so one under a mistyped name would simply not be asked for. The
// opposite case, a drill without an entry, is covered by the first rule.
test("every entry of the catalogue belongs to a drill in the table of all drills", () => {
  const drills = namesWhere(() => true);
  const levels = [KivLevel1DrillConfigs, KivLevel2DrillConfigs, KivLevel3DrillConfigs, KivLevel4DrillConfigs];
  // Takes names from both places, the groups and the fixed questions, since either can hold a
  // wrong one. A name found in both is listed twice, which does no harm.
  const entries = levels.flatMap(({ groups, fixedQuestions }) =>
    [...groups.map((group) => group.drills), fixedQuestions].flatMap(Object.keys),
  );
  expect(entries.filter((name) => !drills.includes(name))).toEqual([]);
});

test("the imitations and one reading are written in advance, from the first question to the last", () => {
  const imitations = namesWhere((_, type) => type === KIVDrillType.RhythmImitation);
  // The reading drill can be put last because the imitations come before it in the table.
  expect(namesWhere((config) => config.isFixed())).toEqual([...imitations, "4.6.1"]);
  // Asks about the last question by its number, so a drill whose written questions run out early
  // would show up.
  expect(namesWhere((config) => config.isFixed() && !config.isFixed(config.numberOfQuestions))).toEqual([]);
});

test("swing and equal beats stay in the drills that teach them", () => {
  // An exact list, so it fails both when swing turns up elsewhere and when one of these drills
  // loses it.
  expect(namesWhere((config) => config.swingEighths).join(" ")).toBe("4.1.1 4.1.2 4.1.3 4.1.4 4.1.5 4.1.6");
  expect(namesWhere((config) => config.mixedMetersType === MixedMetersType.EqualBeats).join(" ")).toBe(
    "1.10.3 1.10.5 2.7.2 2.7.3 2.7.5",
  );
});

test.each([
  // Drill, meters, tempo, bars (aimed at), notes, questions, time limit and bonus
  ["1.1.1", "4/4", 66, "1-1 (1)", "2-4", 8, "150/20"],
  ["1.1.8", "4/4", 76, "2-2 (0)", "3-6", 8, "150/20"],
  ["1.4.5", "3/2", 56, "1-2 (2)", "3-7", 8, "40000/60"],
  ["1.10.4", "3/4, 2/4, 4/8, 3/8", 60, "1-2 (0)", "5-8", 16, "150/20"],
  ["1.11.11", "2/2", 60, "1-1 (1)", "1-4", 8, "48000/50"],
  ["2.1.3", "6/8", 56, "2-2 (2)", "3-9", 8, "32000/75"],
  ["2.3.5", "9/4", 56, "1-1 (2)", "3-9", 8, "24000/100"],
  ["2.8.6", "9/16", 52, "1-1 (0)", "3-7", 12, "150/20"],
  ["3.4.9", "11/8 (2+2+2+2+3)", 126, "1-1 (1)", "4-11", 8, "40000/60"],
  ["3.5.1", "5/8 (3+2)", 126, "2-2 (2)", "3-8", 8, "150/20"],
  ["4.5.7", "4/4", 48, "1-1 (1)", "6-14", 4, "150/20"],
  ["4.6.1", "2/4", 42, "1-2 (0)", "7-13", 10, "150/20"],
  ["4.6.3", "4/4", 54, "1-3 (2)", "8-12", 8, "60000/40"],
])("%s is in %s at %i", (name, ...expected) => {
  const config = classicConfig(name);
  expect([
    metersOf(config).join(", "),
    config.tempo,
    ...limitsOf(config),
    config.numberOfQuestions,
    `${config.timeLimit}/${config.bonusPoints}`,
  ]).toEqual(expected);
});

// The zeros of 1.3.3 are its extra items for the wheel, which are expected after the weighted
// elements.
test.each([
  ["1.3.2", "!8 8 ×1; 4 ×3; 2 ×2; 2. ×1"],
  ["1.3.3", "!8 8 ×3; 4 ×3; 2 ×2; 2. ×1; 1 ×0; 2r ×0; 4r ×0; ~ ×0"],
  [
    "2.4.1",
    `!8 8 16 16 ×1; !8 16 16 8 ×1; !16 16 8 8 ×1; !8 16 16 16 16 ×1; !16 16 16 16 8 ×1; !16 16 16 16 16 16 ×1;
      4. ×3; 4 ×1; 8 ×3`,
  ],
  ["3.4.6", "4. ×2; 4.r ×1; 4 ×2; 4r ×1; 8 ×6; 16 ×4; 8. 16 8 ×2; 8 8. 16 ×1; ~ ×1; 8r ×0"],
  ["4.5.8", "!7:4/16 16 16 16 16 16 16 16 ×2; 2 ×1; 4 ×2; 8 ×4; 8. ×2; 16 ×4; 3:2/8 8 8 8 ×2"],
])("%s is made of its own elements, in their order", (name, elements) => {
  // Both sides go through the same parser, so this compares elements, weights and order, not the
  // spelling of the text.
  expect(elementsOf(classicConfig(name))).toEqual(parseElementList(elements));
});

test("what a caller does to its configuration reaches nobody else", () => {
  // Kept as text, which later changes to an object cannot alter.
  const untouched = JSON.stringify(classicConfig("1.1.1"));
  // A second request for the same drill. The changes below go to different depths: a plain field,
  // a bar inside a question, an element and a list.
  const changed = classicConfig("1.1.1");
  changed.tempo = 150;
  changed.questions![0]![0]!.clear();
  elementsOf(changed)[0]!.rhythmElement.clearElements();
  changed.timeSignatures!.pop();
  expect(JSON.stringify(classicConfig("1.1.1"))).toBe(untouched);
});

test("a level that is not there has no drills, and a drill that is not there has only the default", () => {
  // There is no fifth level in the list, so the lookup itself finds nothing.
  expect(KivClassicDrillConfigs.getDrillConfig(Object.assign(classicDrill("1.1.1"), { level: 5 }))).toBeNull();
  // Here the level exists but is asked for a drill of another one, and it compares the numbers
  // itself.
  expect(KivLevel2DrillConfigs.getDrillConfig(classicDrill("1.1.1"))).toBeNull();
  // Only the drill number is replaced, so the type is still that of 1.1.1 and decides which
  // default is expected.
  expect(KivClassicDrillConfigs.getDrillConfig(Object.assign(classicDrill("1.1.1"), { drill: 10 }))).toEqual(
    DrillConfig.getDefaultConfig(KIVDrillType.RhythmImitation),
  );
});
