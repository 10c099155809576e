/*
 * Tables of small examples pin down the rules behind the editor's ZAV steps: choosing items,
 * weighing them, refusing a choice, and storing it along with the options. Most drills are written
 * as strings, read by the rules under test, and then compared by the problem they cause or by what
 * is stored in them. The expected values depend on the numbers of the enums and on the configured
 * limits, so a change to either shows up here.
 */
import { beforeAll, expect, test } from "vitest";
import { AppId } from "../../../core/AppId";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { ZAVDrillType } from "../../../drills/ZAVDrillType";
import { ChordType } from "../../../music/pitch/ChordType";
import { ScaleType } from "../../../music/pitch/ScaleType";
import type { ZavNumberKey } from "../../describe/usualZavOptions";
import { DrillOptions } from "../DrillOptions";
import { loadEnglishTexts } from "../editorForTests";
import type { ChoiceRules } from "../ChoiceRules";
import { chordChoice, getOfferedChords, isPlayableChordDrill } from "./chordChoice";
import { findEnharmonics, getOfferedIntervals, intervalChoice } from "./intervalChoice";
import { inversionChoice, toggleInvertedChord } from "./inversionChoice";
import { offeredScales, scaleChoice, toggleScale } from "./scaleChoice";
import { getSpeedOfTempo, getTempoPlace, offeredTempos } from "./tempos";
import { clickItem, type Weights } from "./weights";
import { createZavOptionRules, toggleDegree } from "./zavOptions";

beforeAll(loadEnglishTexts);

/**
 * The string starts with the number of the type, followed by its properties: "5|chords=0,4" is
 * type 5 with the chords 0 and 4.
 */
const drillOf = (string: string) => new CustomDrill(AppId.ZAV, string);
/**
 * Stands in as the remembered drill where nothing is to be recalled: it has a type but no
 * properties.
 */
const nothing = drillOf("1");
/**
 * Lists that many numbers from 0: `upTo(3)` is "0,1,2".
 */
const upTo = (count: number) => Array.from({ length: count }, (_, place) => place).join();
/**
 * The keys are the step names in the first column of the tables below.
 */
const steps: Record<string, ChoiceRules<unknown>> = {
  intervals: intervalChoice,
  chords: chordChoice,
  inversions: inversionChoice,
  scales: scaleChoice,
};

test.each([
  { items: "chords", all: ChordType, offered: getOfferedChords(ZAVDrillType.ChordRecognition) },
  { items: "scales", all: ScaleType, offered: offeredScales },
])("the editor offers all $items that there are", ({ all, offered }) => {
  // The filter drops the names that a numeric enum has among its values. Sets ignore order and
  // duplicates, so only missing or surplus items fail.
  expect(new Set<unknown>(offered)).toEqual(new Set(Object.values(all).filter(Number.isInteger)));
});

// The limits lie between neighbouring rows: 500 ms is still quick and 501 is not, and an eighth
// quick click reaches the highest weight while a ninth deselects. The first pause has no effect,
// since a click on an unselected item selects it anyway.
test.each([
  { pauses: [9000], weight: 1 },
  { pauses: [9000, 500], weight: 2 },
  { pauses: [9000, 501], weight: undefined },
  { pauses: [9000, 200, 200, 900], weight: undefined },
  { pauses: Array<number>(8).fill(200), weight: 8 },
  { pauses: Array<number>(9).fill(200), weight: undefined },
])("clicks after pauses of $pauses ms give the weight $weight", ({ pauses, weight }) => {
  const click = (weights: Weights<string>, pause: number) => clickItem(weights, ["m3", "M3"], "m3", pause);
  const weights = pauses.reduce(click, new Map([["M3", 3]]));
  // The clicked m3 comes before M3 although it was added later, because the result follows the
  // offered order. The weight of M3 must stay 3.
  expect([...weights]).toEqual([...(weight ? [["m3", weight]] : []), ["M3", 3]]);
});

// Only the first row clashes. A click on d5 itself deselects it, P5 has another sound, and type 1
// accepts both names together.
test.each([
  { type: 2, clicked: "A4", pair: ["augmented fourth", "diminished fifth"] },
  { type: 2, clicked: "d5", pair: undefined },
  { type: 2, clicked: "P5", pair: undefined },
  { type: 1, clicked: "A4", pair: undefined },
])("in type $type with d5, a click on $clicked is refused for $pair", ({ type, clicked, pair }) => {
  const choice = intervalChoice.read(drillOf(`${type}|numbers=4|qualities=3`), nothing);
  const interval = getOfferedIntervals(type).find((offered) => String(offered) === clicked)!;
  const values = findEnharmonics(choice, interval, type)?.values;
  expect(values && Object.values(values)).toEqual(pair);
});

// Pairs of rows enclose each limit: type 5 takes 18 chords but not 19, and type 6 takes 12 with
// inversions but not 13. Exclusions count for each chord: without 0, 1 and 2 the sevenths 4 and 5
// still have their third inversion, while the triad 0 has nothing left and the choice is refused.
test.each([
  ["intervals", "1", "no_interval_selected"],
  ["intervals", "1|numbers=2|qualities=1", undefined],
  ["intervals", "2|numbers=2|qualities=1", "not_enough_intervals_selected"],
  ["chords", "4", "no_chord_selected"],
  ["chords", "5|chords=0", "not_enough_chords_selected"],
  ["chords", "5|chords=0|inversions=0", undefined],
  ["chords", `5|chords=${upTo(18)}`, undefined],
  ["chords", `5|chords=${upTo(19)}`, "too_many_chords_selected"],
  ["chords", `6|chords=${upTo(12)}|inversions=0`, undefined],
  ["chords", `6|chords=${upTo(13)}|inversions=0`, "too_many_chords_selected"],
  ["chords", `4|chords=${upTo(28)}`, undefined],
  ["chords", "5|chords=2,9,13|inversions=0", "no_inversions_enabled_chord_selected"],
  ["chords", "6|chords=2,9,13|inversions=0", undefined],
  ["inversions", "5|chords=0|inversions=0|excludedInversions=1,2", "at_least_two_inversions"],
  ["inversions", "4|chords=0|inversions=0|excludedInversions=1,2", undefined],
  ["inversions", "4|chords=0|inversions=0|excludedInversions=0,1,2", "all_inversions_excluded"],
  ["inversions", "5|chords=0,4|inversions=0,4|excludedInversions=0,1,2", "all_inversions_excluded"],
  ["inversions", "5|chords=4,5|inversions=4,5|excludedInversions=0,1,2", undefined],
  ["inversions", "5|chords=0,4|inversions=4|excludedInversions=0,1", undefined],
  // In a seventh chord with a flat fifth, the third inversion sounds like the first.
  ["inversions", "5|chords=12|inversions=12|excludedInversions=0,2", "inversions_sound_alike"],
  ["inversions", "5|chords=12|inversions=12|excludedInversions=0,2,3", "at_least_two_inversions"],
  ["inversions", "5|chords=12|inversions=12|excludedInversions=3", undefined],
  ["inversions", "6|chords=12|inversions=12|excludedInversions=0,2", undefined],
  ["scales", "7", "no_scale_selected"],
  ["scales", "8|scales=0", "not_enough_scales_selected"],
  ["scales", `8|scales=${upTo(14)}`, undefined],
  ["scales", `9|scales=${upTo(15)}`, "too_many_scales_selected"],
  ["scales", `7|scales=${upTo(15)}`, undefined],
])("the %s of %s are refused with: %s", (step, string, problem) => {
  const [rules, drill] = [steps[step]!, drillOf(string)];
  // A row without a problem expects undefined, that is, a choice that is accepted.
  expect(rules.findProblem(rules.read(drill, nothing), drill)?.key).toBe(problem && `custom_drill_${problem}`);
});

// A drill's own lists win over the remembered ones, even where it excludes nothing. Reading also
// puts items in order and moves their weights along, so 2,1 with weights 3,1 becomes 1,2 with 1,3.
// Chord 13 cannot be inverted, which leaves 0 as the only candidate, and it is selected whatever
// was remembered.
test.each([
  ["intervals", "2", "2|numbers=2,1|qualities=2,1|weights=3,1", "2|numbers=1,2|qualities=1,2|weights=1,3"],
  ["intervals", "2|numbers=2|qualities=1|weights=1", "2|numbers=1|qualities=1", "2|numbers=2|qualities=1"],
  ["intervals", "2|numbers=1,8|qualities=1,1|compound=1", "2", "2|numbers=1,8|qualities=1,1"],
  [
    "chords",
    "5|chords=0,1|inversions=0,4|excludedInversions=1,3",
    "5",
    "5|chords=0,1|inversions=0|excludedInversions=1",
  ],
  ["chords", "5|chords=0,1|inversions=4|excludedInversions=1", "5", "5|chords=0,1"],
  ["inversions", "5|chords=0,13", "5|inversions=1", "5|chords=0,13|inversions=0"],
  ["inversions", "5|chords=0,1|inversions=0", "5|inversions=0|excludedInversions=1", "5|chords=0,1|inversions=0"],
])("the %s of %s, with %s remembered, are stored as %s", (step, string, remembered, stored) => {
  const [rules, drill] = [steps[step]!, drillOf(string)];
  rules.apply(rules.read(drill, drillOf(remembered)), drill);
  // Comparing the whole string also shows that properties which no longer hold have been removed.
  expect(drill.getString()).toBe(stored);
});

test.each([
  ["5|chords=0", false],
  ["4|chords=0", true],
  ["5|chords=0|inversions=0", true],
  ["5|chords=0,1|inversions=0,1|excludedInversions=0,1,2", false],
])("Back from the chords may save %s: %s", (string, isPlayable) => {
  expect(isPlayableChordDrill(drillOf(string))).toBe(isPlayable);
});

test("exclusions go with the last chord that has them", () => {
  const drill = drillOf("5|chords=0,4");
  // Without the seventh chord 4 only a triad is left, which has no third inversion: exclusion 3
  // goes and 1 stays. Once no chord is inverted, no exclusion can stay either.
  const triad = toggleInvertedChord({ inverted: [0, 4], excluded: [1, 3] }, 4, drill);
  expect(triad).toEqual({ inverted: [0], excluded: [1] });
  expect(toggleInvertedChord(triad, 0, drill)).toEqual({ inverted: [], excluded: [] });
});

test("a scale takes the place of its other name", () => {
  const { Major, Blues, Ionian } = ScaleType;
  expect(toggleScale([Major, Blues], Ionian)).toEqual([Blues, Ionian]);
});

type Some = Partial<Record<ZavNumberKey, number>>;

// Intervals need an octave between the limits, so a lowest octave of 5 pushes the highest to 6,
// while for chords 5 and 5 will do. Open positions cap the lowest octave at 3 before the highest
// is adjusted, which is why that one stays at 4. A tonic is stored only with a fixed root, and
// degrees only if there are two or more for the current mode.
test.each<[drill: string, change: Some, stored: Record<string, number | undefined>]>([
  ["2|octave2=4", { octave1: 5 }, { octave1: 5, octave2: 6 }],
  ["2|octave1=4|octave2=5", { octave2: 3 }, { octave1: 2, octave2: 3 }],
  ["5|octave2=4", { octave1: 5 }, { octave1: 5, octave2: 5 }],
  ["5|chordPositions=2", { octave1: 5 }, { octave1: 3, octave2: 4 }],
  ["5|octave1=4", { chordPositions: 2 }, { octave1: 3, octave2: 4 }],
  ["2|numbers=1,8|qualities=1,1|compound=1", {}, { compound: 0 }],
  ["10|fixedRoot=1", { tonic: 321 }, { tonic: 321 }],
  ["10", { tonic: 321 }, { tonic: undefined }],
  ["11|keyMode=0|degrees=3,4", { numberOfChords: 2 }, { degrees: 3 }],
  ["11|keyMode=0|degrees=3,4", { keyMode: 1 }, { degrees: undefined }],
  ["11|keyMode=0|degrees=3", {}, { degrees: undefined }],
  ["11|keyMode=99", {}, { keyMode: 0 }],
  ["9", {}, { direction: undefined, speed: undefined }],
])("the options of %s with %o are stored as %o", (string, change, stored) => {
  const drill = drillOf(string);
  const options = new DrillOptions(drill, createZavOptionRules);
  for (const [key, value] of Object.entries(change)) options.change(key as ZavNumberKey, value);
  options.apply();
  // Only the first value of each property is compared, so the degrees 3,4 appear as 3. A property
  // that is not stored gives undefined.
  expect(Object.keys(stored).map((key) => drill.getPropertyArray(key)?.[0])).toEqual(Object.values(stored));
});

test("every tempo that is offered comes back from its drill as it was", () => {
  // Tempo 476 is stored as 126 ms and read as 476 again. 475 would be stored as 126 ms too and
  // come back as 476, so it is not offered.
  expect(offeredTempos.map((tempo) => offeredTempos[getTempoPlace(getSpeedOfTempo(tempo))])).toEqual(offeredTempos);
});

// Speeds beyond the limits are moved to the nearer end before dividing: 9000 gives the slowest
// tempo and 0 the fastest. Within them the tempo is rounded: 60000 / 435 is about 137.9, shown as
// 138.
test.each([
  { speed: 435, tempo: 138 },
  { speed: 126, tempo: 476 },
  { speed: 1499, tempo: 40 },
  { speed: 9000, tempo: 40 },
  { speed: 0, tempo: 480 },
])("$speed ms a note are shown as the tempo $tempo", ({ speed, tempo }) => {
  expect(offeredTempos[getTempoPlace(speed)]).toBe(tempo);
});

test("degrees that are all selected again are no change", () => {
  // Null stands for all degrees, so the first click on 2 leaves the other six. The second
  // completes the list, which has to turn back into null and not into seven numbers. The degrees
  // of the other mode are left alone both times.
  const allButOne = toggleDegree({ 0: null, 1: [3, 4] }, 0, 2);
  expect(allButOne).toEqual({ 0: [0, 1, 3, 4, 5, 6], 1: [3, 4] });
  expect(toggleDegree(allButOne, 0, 2)).toEqual({ 0: null, 1: [3, 4] });
});
