/*
 * Saves program forms and checks what that does to the stored rules, the results, the chapters and
 * the settings inside the drills. `open` puts one program into an emptied store and returns a
 * `save` that lays changes over the program's present form. The tests do not wait for `save`: they
 * read the same program object right after it, so they rely on the changes being made at once.
 */
import { expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { CustomProgramColor } from "../../core/CustomProgramColor";
import { KIVDrillType } from "../../core/KIVDrillType";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { programForTests } from "../../drills/custom/programForTests";
import { DrillConfig } from "../../drills/rhythm/DrillConfig";
import {
  costsResults,
  getNewProgramForm,
  getProgramForm,
  storeCustomProgramFormValues,
  type ProgramForm,
} from "./programForm";
import { playForTests, programStoreForTests } from "./programStoreForTests";
import { createCustomProgram, updateCustomProgram } from "./saveProgramForm";

const { ZAV, KIV } = AppId;

async function open(program: CustomProgram, app = ZAV) {
  const helper = await programStoreForTests([program], app);
  // The form is read anew at every call, so a second save builds on what the first one left, not
  // on the program as it was opened.
  const save = (changes: Partial<ProgramForm>) =>
    updateCustomProgram(helper, "p", { ...getProgramForm(program), ...changes });
  return { helper, save };
}

/**
 * With every switch on, a case needs to name just the one choice that it turns off, and `stored`
 * lists what goes off along with it.
 */
const allOn = { withChapters: true, leaderboards: true, progressiveUnlocking: true, displayProgression: true };
const noProgression = { progressiveUnlocking: false, displayProgression: false };

test.each([
  { form: {}, stored: {} },
  { form: { withChapters: false }, stored: noProgression },
  { form: { requiredStars: 0 }, stored: noProgression },
  { form: { stars: false }, stored: { requiredStars: 0, ...noProgression } },
  { form: { scoring: false }, stored: { leaderboards: false, stars: false, requiredStars: 0, ...noProgression } },
])("a program made with $form is stored without the rules that have no effect", async ({ form, stored }) => {
  const helper = await programStoreForTests([]);
  const filledIn = { ...getNewProgramForm(ZAV), name: " Week 1 ", ...allOn, ...form };
  const uid = createCustomProgram(helper, filledIn);
  // The form comes back as it was filled in apart from `stored`, so the blanks around the name are
  // expected to survive.
  expect(getProgramForm(helper.getEditableProgram(uid)!)).toEqual({ ...filledIn, ...stored });
});

test("the next program starts with the last choices, but without texts and an uploaded picture", () => {
  const choices = { color: CustomProgramColor.Blue, stars: false };
  const fresh = getNewProgramForm(KIV);
  // An uploaded picture gives way to the picture of a new program, and `customImage` goes back to
  // false with it.
  storeCustomProgramFormValues(KIV, { ...fresh, ...choices, name: "Mine", image: "a1b2", customImage: true });
  expect(getNewProgramForm(KIV)).toEqual({ ...fresh, ...choices });
});

// Progressive unlocking has no effect without chapters, so turning it on here leaves nothing to
// save and the version stays. A new name or new chapters make a new version but keep the results;
// losing the stars or the scoring deletes them.
test.each([
  { changes: {}, isNewVersion: false, costs: false },
  { changes: { progressiveUnlocking: true }, isNewVersion: false, costs: false },
  { changes: { name: "Other", requiredStars: 4, leaderboards: false }, isNewVersion: true, costs: false },
  { changes: { withChapters: true }, isNewVersion: true, costs: false },
  { changes: { stars: false }, isNewVersion: true, costs: true },
  { changes: { scoring: false }, isNewVersion: true, costs: true },
])("results are deleted by $changes exactly when the user is warned", async ({ changes, isNewVersion, costs }) => {
  const program = programForTests(["a"]);
  const { helper, save } = await open(program);
  playForTests(helper, "a");
  // Has to be asked before the save, because it compares the form with the scoring and stars that
  // the program still has.
  expect(costsResults(program, { ...getProgramForm(program), ...changes })).toBe(costs);
  save(changes);
  expect(program.version > 1).toBe(isNewVersion);
  expect(program.getAllDrills()[0]!.scoringVersion > 1).toBe(costs);
  expect(helper.getScores("p").scores.size).toBe(costs ? 0 : 1);
});

test("all drills of the largest program outlast chapters being turned off, on and off", async () => {
  const twenty = (prefix: string) => Array.from({ length: 20 }, (_, i) => `${prefix}x${i}`);
  const program = programForTests(Object.fromEntries(twenty("c").map((chapter) => [chapter, twenty(chapter)])));
  // The uids run from cx0x0 to cx19x19, 20 drills in each of 20 chapters, in the order of the
  // chapters.
  const uids = twenty("c").flatMap(twenty);
  const { save } = await open(program);
  // Turning chapters off joins the drills into one list of 400; turning them on again puts the 400
  // into a single chapter, not back into 20.
  for (const withChapters of [false, true, false]) {
    save({ withChapters });
    // Goes through JSON so that a drill lost in writing or reading the program would be missed
    // here too.
    const read = CustomProgram.fromJSON(JSON.stringify(program), ZAV);
    expect(read.getAllDrills().map(({ uid }) => uid)).toEqual(uids);
    expect([read.chapters.length, read.drills.length]).toEqual(withChapters ? [1, 0] : [0, 400]);
  }
});

test("drills follow the scoring and the stars of their program; one that cannot be read stays", async () => {
  const program = programForTests(["a", "broken"], { stars: false, requiredStars: 0 });
  const [drill, broken] = program.drills;
  drill!.setCustomDrillString("2|questions=5|maxWrongAnswers_4stars=0");
  broken!.setCustomDrillString("?");
  const { save } = await open(program);
  // An expected -1 is the fallback given here, for a setting that the drill does not have.
  const read = (...keys: string[]) => keys.map((key) => drill!.getCustomDrill(ZAV).getProperty(key, -1));
  const settings = () =>
    read("questions", "maxWrongAnswers_4stars", "maxWrongAnswers_3stars", "maxWrongAnswers_2stars", "forcedTimeLimit");

  save({ stars: true, requiredStars: 3 });
  // The 5 questions stay, but the limit of 0 wrong answers for four stars is replaced by 2. The
  // time limit is forced here, where the save asks for required stars, and not after the last
  // save, which names none.
  expect(settings()).toEqual([5, 2, 3, 3, 1]);
  save({ scoring: false });
  expect(settings()).toEqual([0, -1, -1, -1, -1]);
  save({ scoring: true, stars: true });
  // Turning scoring off has overwritten the 5 questions with 0, so 32 come back and not the old
  // number.
  expect(settings()).toEqual([32, 2, 4, 8, -1]);
  // A save must neither fail on a drill that it cannot read nor rewrite its text.
  expect(broken!.customDrillString).toBe("?");
});

test("a rhythm drill keeps these settings in its configuration", async () => {
  const type = KIVDrillType.RhythmReading;
  const program = programForTests(["a"], {}, KIV);
  const [drill] = program.drills;
  drill!.setCustomDrillString(new CustomDrill(KIV, type).getString());
  const { save } = await open(program, KIV);
  // Looks into the drill's configuration, where the test before this one reads single properties.
  const config = () => drill!.getCustomDrill(KIV).getDrillConfig();

  save({ scoring: false });
  expect(config()).toMatchObject({ numberOfQuestions: 0 });
  save({ scoring: true, stars: true, requiredStars: 0 });
  // As the 0 has replaced the earlier number of questions, the default for this type of drill is
  // what has to return.
  const { numberOfQuestions } = DrillConfig.getDefaultConfig(type);
  expect(config()).toMatchObject({ numberOfQuestions, forcedTimeLimit: false });
});
