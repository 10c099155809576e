/*
 * Drives the rules for chord degree questions in the order a run uses, but without timers or
 * sound. goOn collects the interludes and draws a question, and tests that ask several count an
 * answer before the next. One state object goes through all these calls and remembers what was
 * asked. Chance comes from a fixed seed or a constant, so that results can be repeated.
 */
import { expect, test } from "vitest";
import { KeyMode } from "../../../music/pitch/KeyMode";
import type { Note } from "../../../music/pitch/Note";
import { pitchOf } from "../../../music/pitch/notesForTests";
import { ZAVDrillType } from "../../ZAVDrillType";
import { chordDegreeRecognition, compareDegree, mayCompareDegrees } from "./chordDegreeRecognition";
import { drawTonic } from "./drawTonic";
import { AppId } from "../../../core/AppId";
import { createChance } from "../../../core/utils/chance";
import { CustomDrill } from "../../custom/CustomDrill";
import { programDrillPropsForTests, programForTests } from "../../custom/programForTests";
import { getTestConfigs } from "../configsForTests";
import type { ChordDegreeRecognitionConfig } from "../ZAVDrillConfig";

const { classic, arcade, custom } = getTestConfigs(ZAVDrillType.ChordDegreeRecognition);
type State = ReturnType<typeof chordDegreeRecognition.createState>;

/** Asks the next question and gives what comes before it. */
function goOn(state: State, config: ChordDegreeRecognitionConfig, randomInt = createChance(13)): string[] {
  // A part that sounds is written as its duration and notes, such as "1500 C3 E3 G3", and a silent
  // one as its duration alone, such as "2000".
  const parts: string[] = [];
  // As in a run, the same call is repeated until it gives no further part, and only then is a
  // question drawn.
  for (;;) {
    const part = chordDegreeRecognition.getInterlude!(state, config, randomInt);
    if (!part) break;
    parts.push(part.phrase ? `${part.durationMs} ${part.phrase.notes.join(" ")}` : `${part.durationMs}`);
  }
  // False would mean that the config allows no question, which makes a run leave its screen.
  expect(chordDegreeRecognition.drawQuestion(state, config, randomInt)).toBe(true);
  return parts;
}

test.each([
  { key: "major", config: classic(3, 7, 2), tonic: "C3 E3 G3" },
  { key: "minor", config: classic(3, 7, 4), tonic: "C3 Eb3 G3" },
])("a cadence leads into each $key key, and six questions follow", ({ config, tonic }) => {
  const state = chordDegreeRecognition.createState(config);
  // The first thing of everything: always C.
  const before = Array.from({ length: 13 }, () => {
    const parts = goOn(state, config, () => 0);
    chordDegreeRecognition.countAnswer(state, config, true);
    return parts;
  });
  // The middle chord has B and not Bb in both rows, so the minor key gets a major dominant too.
  // The last part is a silence of two seconds.
  const cadence = [`1500 ${tonic}`, "1500 G3 B3 D4", `2000 ${tonic}`, "2000"];
  const isInKey = Array<string[]>(5).fill([]);
  // Thirteen questions reach into a third key: one after the cadence and five more, twice, and
  // then the first of the next. Later keys have two silent parts before their cadence.
  expect(before).toEqual([cadence, ...isInKey, ["1500", "1500", ...cadence], ...isInKey, ["1500", "1500", ...cadence]]);
});

test.each([KeyMode.Major, KeyMode.Minor])("in mode %i all eleven tonics come before one comes again", (mode) => {
  const randomInt = createChance(14);
  const tonics: Note[] = [];
  // Each draw sees the tonics before it, so the list has to grow inside the loop. 33 draws make
  // three full rounds of eleven.
  for (let key = 0; key < 33; key++) tonics.push(drawTonic(mode, tonics, { octave1: 3, octave2: 4 }, randomInt));
  const names = tonics.map((tonic) => tonic.getName());
  for (const start of [0, 11, 22]) expect(new Set(names.slice(start, start + 11)).size).toBe(11);
  // The rounds alone would allow the last tonic of one to open the next, at places 10 and 11. The
  // first name is compared with undefined and so never matches.
  expect(names.some((name, place) => name === names[place - 1])).toBe(false);
});

test.each([
  { drill: "triads", config: classic(3, 7, 1), lowest: "Bb2" },
  { drill: "an arcade drill that has gone far", config: arcade(21), answered: 36, lowest: "Bb2" },
  { drill: "high positions", config: custom("octave1=4|octave2=4|withInversions=1|chordPositions=1"), lowest: "E3" },
  { drill: "high sevenths", config: custom("octave1=4|octave2=4|withInversions=1|chordDensity=2"), lowest: "E3" },
  { drill: "two degrees", config: custom("octave1=2|octave2=2|degrees=4,0|keyMode=1"), lowest: "C2" },
])("$drill: there is always another question, and it can be played", ({ config, answered = 0, lowest }) => {
  const state = chordDegreeRecognition.createState(config);
  const randomInt = createChance(15);
  // Set by hand, as no run adds to the stats here, so that the drill is far along from its first
  // question.
  state.stats.numberOfQuestions = answered;
  const roots: Note[] = [];
  for (let question = 0; question < 600; question++) {
    // Has to be read before goOn, which puts the new question in its place. It is undefined at
    // first, but the opening cadence counts as a new key, so the comparison below is skipped then.
    const previous = state.asked;
    const isNewKey = goOn(state, config, randomInt).length > 0;
    const { degree, inversion, notes, root } = state.asked!;
    roots.push(root);
    // Of two degrees, the other one would always be next.
    const mayRepeat = isNewKey || config.degrees?.length === 2;
    if (!mayRepeat) expect([degree, inversion]).not.toEqual([previous!.degree, previous!.inversion]);
    const octaves = notes.map((note) => note.getSoundingOctave());
    expect(Math.min(...octaves)).toBeGreaterThanOrEqual(2);
    expect(Math.max(...octaves)).toBeLessThanOrEqual(6);
    chordDegreeRecognition.countAnswer(state, config, true);
  }
  // An exact match shows two things: no root lies deeper, and the 600 draws do get down to this
  // one.
  expect(roots.toSorted((a, b) => pitchOf(a) - pitchOf(b))[0]!.toString()).toBe(lowest);
});

test.each([
  { scoring: true, mayCompare: false },
  { scoring: false, mayCompare: true },
])("in a program with scoring $scoring, pupils may compare degrees: $mayCompare", ({ scoring, mayCompare }) => {
  const program = programForTests(["d"], { scoring });
  // Both rows use the same kind of custom drill, so scoring alone makes the difference.
  const props = programDrillPropsForTests(program, "d", new CustomDrill(AppId.ZAV));
  expect(mayCompareDegrees(props)).toBe(mayCompare);
});

test.each([
  { how: "close", config: custom("chordPositions=1|withInversions=1") },
  { how: "far apart", config: custom("chordPositions=2|withInversions=1|chordDensity=2") },
])("compared with others, chords $how stay where they were heard", ({ config }) => {
  for (let seed = 1; seed < 40; seed++) {
    const randomInt = createChance(seed);
    const state = chordDegreeRecognition.createState(config);
    goOn(state, config, randomInt);
    const { degree, inversion, notes } = state.asked!;
    const compare = (answer: { degree: number; inversion: number }) =>
      compareDegree(state, config, answer, randomInt)!.notes.join(" ");
    // Three degrees on, wrapped into 0 to 6, is always another degree: 5 becomes 1.
    const other = { degree: (degree + 3) % 7, inversion: 1 };
    // The other chord is heard before and after the asked one. Chance may have moved on between
    // the calls, yet the asked chord must match the question note for note and the other must not
    // shift.
    const heard = compare(other);
    expect(compare({ degree, inversion })).toBe(notes.join(" "));
    expect(compare(other)).toBe(heard);
  }
});
