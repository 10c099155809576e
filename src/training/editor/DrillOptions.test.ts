/*
 * Tests how the options of a custom drill are opened, changed, reset, stored and remembered,
 * together with the scoring limits that tie them to each other. Most drills are written as
 * strings, the type first and then `key=value` fields between bars, so that a stored result can be
 * compared as a whole. A typical test builds DrillOptions from a drill and the rules of its app,
 * calls `change`, and then `apply` to write to the drill or `remember` to write to the last drill.
 * That last drill outlives a test, hence the reset before each one.
 */
import { beforeAll, beforeEach, expect, test } from "vitest";
import { allApps, AppId } from "../../core/AppId";
import { KIVDrillType } from "../../core/KIVDrillType";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { compareCustomDrills, CustomDrillComparison } from "../../drills/custom/compareCustomDrills";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { getDefaultNumberOfQuestions } from "../../drills/custom/customDrillDefaults";
import { CustomDrillTextMode } from "../../drills/custom/CustomDrillTextMode";
import { getLastCustomDrill, setLastCustomDrill } from "../../drills/custom/lastCustomDrill";
import { YOSKDrillType } from "../../drills/YOSKDrillType";
import { zavDrillTypes } from "../../drills/ZAVDrillType";
import { DrillOptions, type OwnOptionRules } from "./DrillOptions";
import { expectScoredAsShown, loadEnglishTexts, programWithStars } from "./editorForTests";
import { createKivOptionRules } from "./kiv/kivOptions";
import { constrainScoringOptions } from "./scoringConstraints";
import { applyScoringOptions, readScoringOptions, type ProgramScoring, type ScoringOptions } from "./scoringOptions";
import { createYoskOptionRules } from "./yosk/yoskOptions";
import { intervalChoice } from "./zav/intervalChoice";
import { createZavOptionRules } from "./zav/zavOptions";

const { ZAV, KIV, YOSK } = AppId;
const { None, Automatic, Custom } = CustomDrillTextMode;

beforeAll(loadEnglishTexts);
// New options take from the remembered drill what their own drill leaves open. Without the reset a
// test would depend on those that ran before it.
beforeEach(() => {
  for (const app of allApps) getAppDataStore(app).dispatch({ type: "ResetCustomDrills" });
});

/**
 * Switches scoring and stars separately and requires no stars. The cases with required stars take
 * `programWithStars` instead.
 */
const program = (scoring: boolean, stars = false): ProgramScoring => ({
  scoring,
  areStarsEnabled: () => stars,
  getRequiredStars: () => 0,
});

/**
 * Functions instead of finished drills, because the tests write into them and each needs a fresh
 * one.
 */
const drills = {
  ear: () => new CustomDrill(ZAV, "2|numbers=2,4|qualities=1,0"),
  reading: () => new CustomDrill(YOSK),
  tapping: () => new CustomDrill(KIV, KIVDrillType.RhythmReading),
  dictation: () => new CustomDrill(KIV, KIVDrillType.RhythmDictations),
};

/**
 * The numbers are wrong answers still allowed, so four stars have the lowest limit and two stars
 * the highest.
 */
const stars = (four: number, three: number, two: number) => ({
  maxWrongAnswers_4stars: four,
  maxWrongAnswers_3stars: three,
  maxWrongAnswers_2stars: two,
});

type Some = Partial<ScoringOptions>;

// The option just changed keeps its value and the others give way. For tapping, 100 questions at
// 2000 points shrink to 30, and 2000 points at 100 questions to 600; both products are 60,000.
// Star limits have to rise strictly and stay below the number of questions: 6 questions turn 2, 4,
// 8 into 2, 4, 5. A limit of 9 for four stars pushes the next ones up to 10 and 11, and one of 2
// for three stars presses four stars down to 1.
test.each<[drill: keyof typeof drills, before: Some, change: Some, after: Some]>([
  ["ear", { timeLimit: 60_000 }, { bonusPointsPerMs: 2 }, { timeLimit: 34_500 }],
  ["ear", { bonusPointsPerMs: 2 }, { timeLimit: 60_000 }, { bonusPointsPerMs: 1 }],
  ["ear", { bonusPointsPerMs: 5 }, { timeLimit: 13_500 }, { bonusPointsPerMs: 5 }],
  ["ear", { questions: 100 }, { pointsPerAnswer: 300 }, { questions: 100 }],
  ["reading", { timeLimit: 8000 }, { bonusPointsPerMs: 5 }, { timeLimit: 7900 }],
  ["tapping", { timeLimit: 500 }, { bonusPointsPerMs: 200 }, { timeLimit: 195 }],
  ["dictation", { timeLimit: 180 }, { bonusPointsPerMs: 200 }, { timeLimit: 180 }],
  ["tapping", { questions: 100 }, { pointsPerAnswer: 2000 }, { questions: 30 }],
  ["tapping", { pointsPerAnswer: 2000 }, { questions: 100 }, { pointsPerAnswer: 600 }],
  ["tapping", { questions: 100, ...stars(10, 40, 90) }, { pointsPerAnswer: 2000 }, stars(10, 28, 29)],
  ["ear", stars(2, 4, 8), { questions: 6 }, stars(2, 4, 5)],
  ["ear", stars(2, 4, 8), { questions: 4 }, stars(1, 2, 3)],
  ["ear", stars(2, 4, 8), { maxWrongAnswers_4stars: 9 }, stars(9, 10, 11)],
  ["ear", stars(2, 4, 8), { maxWrongAnswers_3stars: 2 }, stars(1, 2, 8)],
  ["ear", stars(2, 4, 8), { maxWrongAnswers_3stars: 8 }, stars(2, 8, 9)],
  ["ear", stars(3, 4, 5), { maxWrongAnswers_2stars: 4 }, stars(2, 3, 4)],
])("%s drill with %o: setting %o gives %o", (kind, before, change, after) => {
  const drill = drills[kind]();
  // The later spreads win, so the change stands over the values before it, and both over what the
  // drill itself gives.
  const options = { ...readScoringOptions(drill, programWithStars, drill), ...before, ...change };
  // The first key tells which option was moved, so each row may change just one. The options are
  // adjusted in place.
  constrainScoringOptions(options, Object.keys(change)[0]!, drill);
  expect(options).toMatchObject({ ...change, ...after });
});

/**
 * Written in the order in which the drill stores the fields, since the test compares the whole
 * string.
 */
const points = "pointsPerAnswer=150|timeLimit=6000|bonusPointsPerMs=1";
const limits = "maxWrongAnswers_4stars=2|maxWrongAnswers_3stars=4|maxWrongAnswers_2stars=8";

// Each place adds to what is stored: points and time come with scoring, limits with stars, and the
// forced time limit with required stars. Zero questions survive on their own and without scoring,
// but become 32 where the drill is scored.
test.each([
  { place: "on its own", program: undefined, written: `2|questions=0|${points}` },
  { place: "without scoring", program: program(false), written: "2|questions=0" },
  { place: "with scoring", program: program(true), written: `2|questions=32|${points}` },
  { place: "with stars", program: program(true, true), written: `2|questions=32|${points}|${limits}` },
  {
    place: "with required stars",
    program: programWithStars,
    written: `2|questions=32|${points}|${limits}|forcedTimeLimit=1`,
  },
])("a drill $place stores the options that apply there", ({ program, written }) => {
  const drill = new CustomDrill(ZAV, "2|questions=0");
  applyScoringOptions(readScoringOptions(drill, program, drill), drill, program);
  expect(drill.getString()).toBe(written);
});

// The 24 read here and the 30 written are seconds. Only the drill's config holds ms, so a missing
// conversion would be off by a factor of 1000.
test("the time for a rhythm dictation is chosen in seconds and stored in ms", () => {
  const drill = drills.dictation();
  const options = readScoringOptions(drill);
  expect(options.timeLimit).toBe(24);
  applyScoringOptions({ ...options, timeLimit: 30 }, drill);
  expect(drill.getDrillConfig().timeLimit).toBe(30_000);
});

/**
 * Hands back the drill as well, because `apply` writes into that same object. Neither a stored
 * version nor a program is given here.
 */
function open(drill = drills.ear()) {
  return { drill, options: new DrillOptions(drill, createZavOptionRules) };
}

const readingDrill = "clefs=2|notePositions_2=0,1,2";
/**
 * The rules of the two apps have different option types. Casting them to a common one lets a table
 * choose between them by app.
 */
const createReadingRules = createYoskOptionRules as (drill: CustomDrill) => OwnOptionRules<object>;
const createHearingRules = createZavOptionRules as (drill: CustomDrill) => OwnOptionRules<object>;

test.each([
  ...zavDrillTypes.map((type) => ({ app: ZAV, type, content: "" })),
  { app: YOSK, type: YOSKDrillType.NoteReading, content: `${readingDrill}|` },
])("a stored $app drill of type $type is shown as it is scored, and left alone by who changes nothing", (kind) => {
  const { app, type, content } = kind;
  const questions = getDefaultNumberOfQuestions(app, type);
  const string = `${type}|${content}questions=${questions}`;
  // Differs from the tested drill in its points, its time and more. It becomes the remembered
  // drill, and none of its values may show up in a drill that is already stored.
  const other = `${string}|pointsPerAnswer=30|timeLimit=3000|bonusPointsPerMs=4|forcedTimeLimit=0|direction=2`;
  setLastCustomDrill(new CustomDrill(app, `${other}|maxWrongAnswers_4stars=1|focusOn=1|percentageOfForcedSeconds=50`));

  const drill = new CustomDrill(app, string);
  // A second object with the same content, since `drill` is written to and the comparison needs an
  // untouched one.
  const stored = new CustomDrill(app, string);
  const createRules = app === ZAV ? createHearingRules : createReadingRules;
  const options = new DrillOptions(drill, createRules, { stored, customProgram: programWithStars });
  expectScoredAsShown(options.values, drill);
  options.change("questions", 20);
  options.apply();
  expectScoredAsShown(options.values, drill);

  // Going back to the first number must restore the string exactly, which shows that no filled-in
  // value was written along the way.
  options.change("questions", questions);
  options.apply();
  expect(drill.getString()).toBe(string);
  options.change("nameFieldValue", "Mine");
  options.apply();
  // A new name alone makes the drills differ, but their scores can still be compared.
  expect(compareCustomDrills(stored, drill)).toBe(CustomDrillComparison.ScoreCompatible);
});

// An option that a stored drill leaves open is shown with the value that a run takes, not with the
// usual one. Type 2 opens with direction 3, which is both, and type 10 with the octave above as
// its highest note. `added` is content that the edited drill has and the stored one lacks, and
// there the fixed key signature starts at 1 instead of 0.
test.each([
  { app: ZAV, stored: "2|numbers=2,4|qualities=1,0", shown: { direction: 3 } },
  { app: ZAV, stored: "10", shown: { highestNote: 8 } },
  { app: ZAV, stored: "2|numbers=2,4|qualities=1,0|questions=2", shown: { questions: 4, pointsPerAnswer: 1200 } },
  { app: YOSK, stored: `31|${readingDrill}|keySignatures=1`, shown: { startsWithAFixedKeySignature: 0 } },
  { app: YOSK, stored: "31|clefs=4|notePositions_4=-10,0", shown: { lowNotesAndAudio: 3 } },
  { app: YOSK, stored: `31|${readingDrill}`, added: "keySignatures=1", shown: { startsWithAFixedKeySignature: 1 } },
])("the stored drill $stored opens as it is played, with $shown (added: $added)", ({ app, stored, added, shown }) => {
  const drill = new CustomDrill(app, added ? `${stored}|${added}` : stored);
  const createRules = app === ZAV ? createHearingRules : createReadingRules;
  const options = new DrillOptions(drill, createRules, { stored: new CustomDrill(app, stored) });
  expect(options.values).toMatchObject(shown);
});

// Once the root is free again, the tonic has to vanish from the string and not stay behind as
// `tonic=0`.
test("a drill that is changed back after the question whether to save it is the stored one", () => {
  const string = "10|fixedRoot=0|questions=12";
  const drill = new CustomDrill(ZAV, string);
  const options = new DrillOptions(drill, createZavOptionRules, { stored: new CustomDrill(ZAV, string) });
  options.change("fixedRoot", 1);
  options.change("tonic", 343);
  options.apply();
  options.change("fixedRoot", 0);
  options.change("tonic", 0);
  options.apply();
  expect(drill.getString()).toBe(string);
});

// Five notes with 20,000 ms make 4000 ms a note, so 13 notes get 52,000 and 7 get 28,000. A time
// of 25,000 for five notes does not match this and counts as chosen by hand, so it stays. A reset
// brings back 20,000 in every case.
test.each([
  { stored: "10|numberOfNotes=5|timeLimit=20000", notes: [13], timeLimit: 52_000 },
  { stored: "10", notes: [13, 7], timeLimit: 28_000 },
  { stored: "10|numberOfNotes=5|timeLimit=25000", notes: [13], timeLimit: 25_000 },
])("the time limit of $stored is $timeLimit ms after the numbers of notes $notes", ({ stored, notes, timeLimit }) => {
  const { options } = open(new CustomDrill(ZAV, stored));
  for (const numberOfNotes of notes) options.change("numberOfNotes", numberOfNotes);
  expect(options.values.timeLimit).toBe(timeLimit);
  options.reset();
  expect(options.values).toMatchObject({ numberOfNotes: 5, timeLimit: 20_000 });
});

test("the time for a melody follows its notes also where no time is shown", () => {
  setLastCustomDrill(new CustomDrill(ZAV, "10|numberOfNotes=5|timeLimit=20000"));
  const drill = new CustomDrill(ZAV, "10|questions=0|numberOfNotes=5|timeLimit=20000");
  const place = { stored: new CustomDrill(ZAV, drill.getString()), customProgram: program(false) };
  const options = new DrillOptions(drill, createZavOptionRules, place);
  options.change("numberOfNotes", 13);
  options.apply();
  options.remember();
  const scored = { customProgram: programWithStars };
  // The new time must arrive in two places: in the edited drill through `apply`, and through
  // `remember` in a bare drill that takes its values from the last one.
  for (const [next, stored] of [[drill, drill] as const, [new CustomDrill(ZAV, "10")] as const]) {
    const { values } = new DrillOptions(next, createZavOptionRules, { ...scored, stored });
    expect(values).toMatchObject({ numberOfNotes: 13, timeLimit: 52_000 });
  }
});

// With 4 questions the limits 2, 4, 8 shrink to 1, 2, 3. At 8 questions they return as 2, 4, 7, so
// they are worked out from the values before the slider moved and not from the shrunken ones. The
// change of points in between must not make the lowered limits final.
test("a slider that is drawn too far and half back leaves the others where they have room", () => {
  const drill = new CustomDrill(ZAV, "2|numbers=2,4|qualities=1,0|questions=20");
  const options = new DrillOptions(drill, createZavOptionRules, { customProgram: programWithStars });
  options.change("questions", 4);
  expect(options.values).toMatchObject(stars(1, 2, 3));
  options.change("pointsPerAnswer", 200);
  options.change("questions", 8);
  expect(options.values).toMatchObject({ ...stars(2, 4, 7), pointsPerAnswer: 200 });
});

test("an automatic description follows the options, and a typed one stays", () => {
  const { drill, options } = open();
  options.change("description", Automatic);
  options.change("direction", 2);
  expect(options.values.descriptionFieldValue).toContain("descending");
  // Typing into the field switches the description from automatic to custom, and from then on
  // neither another option nor a reset replaces the text.
  options.change("descriptionFieldValue", "Mine");
  options.change("direction", 1);
  options.reset();
  expect(options.values).toMatchObject({ description: Custom, descriptionFieldValue: "Mine" });
  // Nothing has been applied yet, so the drill itself is unchanged.
  expect(drill.getString()).toBe(drills.ear().getString());
  options.change("descriptionFieldValue", "");
  expect(options.values.description).toBe(None);
});

// The field shows real signs such as ♯ in place of markup. Applying the untouched field must not
// take its text for a typed one, or the description would stop following the options.
test.each([
  { string: "4|chords=6,12", shown: "m7, 7♭5." },
  { string: "7|scales=16,20", shown: "Dorian ♭2, locrian ♮2." },
  { string: "10|fixedRoot=1|tonic=343", shown: "F♯ major, 5 notes (easy)." },
])("the automatic description of $string stands in its field as '$shown', and stays automatic", ({ string, shown }) => {
  const { drill, options } = open(new CustomDrill(ZAV, string));
  options.change("description", Automatic);
  expect(options.values.descriptionFieldValue).toBe(shown);
  options.apply();
  expect(drill.getProperty("description", -1)).toBe(Automatic);
});

// A typed name equal to the automatic one, or a blank one, is stored as automatic with an empty
// custom name.
test.each([
  { typed: "Thirds", mode: Custom, name: "Thirds" },
  { typed: "Interval recognition", mode: Automatic, name: "" },
  { typed: "  ", mode: Automatic, name: "" },
])("the name '$typed' is stored as '$name'", ({ typed, mode, name }) => {
  const { drill, options } = open();
  options.change("name", Custom);
  options.change("nameFieldValue", typed);
  options.apply();
  expect([drill.getProperty("name", -1), drill.getCustomName()]).toEqual([mode, name]);
});

test("a new drill starts from the remembered options but not from their name, and a drill's own come first", () => {
  const { options } = open();
  options.change("questions", 20);
  options.change("mode", 2);
  options.change("nameFieldValue", "Mine");
  options.remember();
  expect(open().options.values).toMatchObject({ questions: 20, mode: 2, nameFieldValue: "Interval recognition" });
  // Zero questions are a choice of the drill and win over the remembered 20. A mode of -1 counts
  // as none, so the remembered 2 is shown.
  const own = new CustomDrill(ZAV, `${drills.ear().getString()}|questions=0|mode=-1`);
  expect(open(own).options.values).toMatchObject({ questions: 0, mode: 2 });
});

// A stored drill keeps limits that do not fit its questions, here 2, 4, 8 with 4 questions,
// because it must open as it is scored. A new one gets them adjusted to 1, 2, 3.
test.each([
  { kind: "ear", questions: 4, isStored: false, limits: stars(1, 2, 3) },
  { kind: "ear", questions: 4, isStored: true, limits: stars(2, 4, 8) },
  { kind: "ear", questions: 20, isStored: false, limits: stars(2, 4, 8) },
  { kind: "reading", questions: 8, isStored: false, limits: stars(3, 6, 7) },
  { kind: "dictation", questions: 4, isStored: false, limits: stars(1, 2, 3) },
] as const)(
  "$kind drill with $questions questions (stored: $isStored) opens with the star limits $limits",
  ({ kind, questions, isStored, limits }) => {
    const drill = drills[kind]();
    // KIV drills keep the number of questions in their config and not in a property.
    if (drill.app === KIV) drill.getDrillConfig().numberOfQuestions = questions;
    else drill.setProperty("questions", questions);
    // Rules without any options of their own, so that one test can serve every app and sees just
    // the scoring.
    const createRules = () => ({ read: () => ({}), getDefaults: () => ({}), constrain() {}, apply() {} });
    const place = { stored: isStored ? drill : undefined, customProgram: programWithStars };
    expect(new DrillOptions(drill, createRules, place).values).toMatchObject(limits);
  },
);

// Numbers outside their range move to its nearest end: 99999 questions become 100 and a time of 1
// ms becomes 1000. The second octave also has to fit the first, so with `octave1` at 5 it opens at
// 6. An unknown choice such as mode 77 falls back to one that exists.
test.each([
  ["2|questions=99999|timeLimit=1|pointsPerAnswer=9999", { questions: 100, timeLimit: 1000, pointsPerAnswer: 300 }],
  ["2|speed=0|octave1=99|octave2=0|mode=77|compound=5", { speed: 125, octave1: 5, octave2: 6, mode: 1, compound: 1 }],
  ["10|numberOfNotes=900|scale=99|fixedRoot=1|tonic=5", { numberOfNotes: 13, scale: 0, tonic: 0 }],
  ["11|keyMode=4|numberOfChords=0", { keyMode: 0, numberOfChords: 1 }],
])("the foreign drill %s opens, and is remembered, with values that the editor offers", (string, offered) => {
  const drill = new CustomDrill(ZAV, string);
  const options = new DrillOptions(drill, createZavOptionRules);
  expect(options.values).toMatchObject(offered);
  options.remember();
  const remembered = getLastCustomDrill(ZAV, drill.type);
  // Reading each property as an array and flattening the expected value lets single numbers and
  // lists pass through the same comparison.
  for (const [key, value] of Object.entries(offered)) expect(remembered.getPropertyArray(key)).toEqual([value].flat());
});

test("so do foreign degrees, a foreign rhythm drill and foreign weights", () => {
  const { options } = open(new CustomDrill(ZAV, "11|keyMode=4|degrees=4,0,0,8,99"));
  // The degrees come out sorted, without the repeated 0 and without 8 and 99, under key mode 0.
  // The other mode has none and stays null.
  expect(options.values.degrees).toEqual({ 0: [0, 4], 1: null });

  const drill = drills.dictation();
  Object.assign(drill.getDrillConfig(), { numberOfQuestions: -5, timeLimit: 9e15, tempo: 70.4, inputWheelType: 9 });
  const { values } = new DrillOptions(drill, createKivOptionRules);
  // The time is capped at 180 seconds although it was set in ms, and the tempo is rounded to a
  // whole number.
  expect(values).toMatchObject({ questions: 4, timeLimit: 180, tempo: 70, inputWheelType: 1 });

  const weighted = new CustomDrill(ZAV, "2|numbers=2,4|qualities=1,0|weights=0,9999");
  // Weights are held between 1 and 8, so an interval with a weight of 0 is still asked.
  expect([...intervalChoice.read(weighted, weighted).values()]).toEqual([1, 8]);
});
