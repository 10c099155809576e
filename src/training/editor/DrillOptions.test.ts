import { beforeAll, beforeEach, expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { KIVDrillType } from "../../core/KIVDrillType";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { CustomDrillTextMode } from "../../drills/custom/CustomDrillTextMode";
import { getLastCustomDrill } from "../../drills/custom/lastCustomDrill";
import { DrillOptions } from "./DrillOptions";
import { loadEnglishTexts } from "./editorForTests";
import { createKivOptionRules } from "./kiv/kivOptions";
import { constrainScoringOptions } from "./scoringConstraints";
import { applyScoringOptions, readScoringOptions, type ProgramScoring, type ScoringOptions } from "./scoringOptions";
import { intervalChoice } from "./zav/intervalChoice";
import { createZavOptionRules } from "./zav/zavOptions";

const { ZAV, KIV, YOSK } = AppId;
const { None, Automatic, Custom } = CustomDrillTextMode;

beforeAll(loadEnglishTexts);
beforeEach(() => getAppDataStore(ZAV).dispatch({ type: "ResetCustomDrills" }));

const program = (scoring: boolean, stars = false, required = 0): ProgramScoring => ({
  scoring,
  areStarsEnabled: () => stars,
  getRequiredStars: () => required,
});
const withStars = program(true, true, 3);

const drills = {
  ear: () => new CustomDrill(ZAV, "2|numbers=2,4|qualities=1,0"),
  reading: () => new CustomDrill(YOSK),
  tapping: () => new CustomDrill(KIV, KIVDrillType.RhythmReading),
  dictation: () => new CustomDrill(KIV, KIVDrillType.RhythmDictations),
};

const stars = (four: number, three: number, two: number) => ({
  maxWrongAnswers_4stars: four,
  maxWrongAnswers_3stars: three,
  maxWrongAnswers_2stars: two,
});

type Some = Partial<ScoringOptions>;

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
  const options = { ...readScoringOptions(drill, drill, withStars), ...before, ...change };
  constrainScoringOptions(options, Object.keys(change)[0]!, drill);
  expect(options).toMatchObject({ ...change, ...after });
});

const points = "pointsPerAnswer=150|timeLimit=6000|bonusPointsPerMs=1";
const limits = "maxWrongAnswers_4stars=2|maxWrongAnswers_3stars=4|maxWrongAnswers_2stars=8";

test.each([
  { place: "on its own", program: undefined, written: `2|questions=0|${points}` },
  { place: "without scoring", program: program(false), written: "2|questions=0" },
  { place: "with scoring", program: program(true), written: `2|questions=32|${points}` },
  { place: "with stars", program: program(true, true), written: `2|questions=32|${points}|${limits}` },
  { place: "with required stars", program: withStars, written: `2|questions=32|${points}|${limits}|forcedTimeLimit=1` },
])("a drill $place stores the options that apply there", ({ program, written }) => {
  const drill = new CustomDrill(ZAV, "2|questions=0");
  applyScoringOptions(readScoringOptions(drill, drill, program), drill, program);
  expect(drill.getString()).toBe(written);
});

test("the time for a rhythm dictation is chosen in seconds and stored in ms", () => {
  const drill = drills.dictation();
  const options = readScoringOptions(drill, drill);
  expect(options.timeLimit).toBe(24);
  applyScoringOptions({ ...options, timeLimit: 30 }, drill);
  expect(drill.getDrillConfig().timeLimit).toBe(30_000);
});

function open(drill = drills.ear()) {
  return { drill, options: new DrillOptions(drill, createZavOptionRules(drill)) };
}

test("an automatic description follows the options, and a typed one stays", () => {
  const { drill, options } = open();
  options.change("description", Automatic);
  options.change("direction", 2);
  expect(options.values.descriptionFieldValue).toContain("descending");
  options.change("descriptionFieldValue", "Mine");
  options.change("direction", 1);
  options.reset();
  expect(options.values).toMatchObject({ description: Custom, descriptionFieldValue: "Mine" });
  expect(drill.getString()).toBe(drills.ear().getString());
  options.change("descriptionFieldValue", "");
  expect(options.values.description).toBe(None);
});

test.each([
  { string: "4|chords=6,12", shown: "m7, 7b5." },
  { string: "7|scales=16,20", shown: "Dorian ♭2, locrian ♮2." },
  { string: "10|fixedRoot=1|tonic=343", shown: "F♯ major, 5 notes (easy)." },
])("the automatic description of $string stands in its field as '$shown', and stays automatic", ({ string, shown }) => {
  const { drill, options } = open(new CustomDrill(ZAV, string));
  options.change("description", Automatic);
  expect(options.values.descriptionFieldValue).toBe(shown);
  options.apply();
  expect(drill.getProperty("description", -1)).toBe(Automatic);
});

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
  const own = new CustomDrill(ZAV, `${drills.ear().getString()}|questions=0|mode=-1`);
  expect(open(own).options.values).toMatchObject({ questions: 0, mode: 2 });
});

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
    if (drill.app === KIV) drill.getDrillConfig().numberOfQuestions = questions;
    else drill.setProperty("questions", questions);
    const rules = { read: () => ({}), getDefaults: () => ({}), constrain() {}, apply() {} };
    expect(new DrillOptions(drill, rules, { isStored, customProgram: withStars }).values).toMatchObject(limits);
  },
);

test.each([
  ["2|questions=99999|timeLimit=1|pointsPerAnswer=9999", { questions: 100, timeLimit: 1000, pointsPerAnswer: 300 }],
  ["2|speed=0|octave1=99|octave2=0|mode=77|compound=5", { speed: 125, octave1: 5, octave2: 6, mode: 1, compound: 1 }],
  ["10|numberOfNotes=900|scale=99|fixedRoot=1|tonic=5", { numberOfNotes: 13, scale: 0, tonic: 0 }],
  ["11|keyMode=4|degrees=4,0,0,8,99|numberOfChords=0", { keyMode: 0, degrees: [0, 4], numberOfChords: 1 }],
])("the foreign drill %s opens, and is remembered, with values that the editor offers", (string, offered) => {
  const drill = new CustomDrill(ZAV, string);
  const options = new DrillOptions(drill, createZavOptionRules(drill));
  expect(options.values).toMatchObject(offered);
  options.remember();
  const remembered = getLastCustomDrill(ZAV, drill.type);
  for (const [key, value] of Object.entries(offered)) expect(remembered.getPropertyArray(key)).toEqual([value].flat());
});

test("so do a foreign rhythm drill and foreign weights", () => {
  const drill = drills.dictation();
  Object.assign(drill.getDrillConfig(), { numberOfQuestions: -5, timeLimit: 9e15, tempo: 70.4, inputWheelType: 9 });
  const { values } = new DrillOptions(drill, createKivOptionRules(drill));
  expect(values).toMatchObject({ questions: 4, timeLimit: 180, tempo: 70, inputWheelType: 1 });

  const weighted = new CustomDrill(ZAV, "2|numbers=2,4|qualities=1,0|weights=0,9999");
  expect([...intervalChoice.read(weighted, weighted).values()]).toEqual([1, 8]);
});
