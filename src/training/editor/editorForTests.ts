import i18next from "i18next";
import { expect } from "vitest";
import { allApps, AppId } from "../../core/AppId";
import type { RandomInt } from "../../core/utils/RandomInt";
import { compareCustomDrills, CustomDrillComparison } from "../../drills/custom/compareCustomDrills";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { getCustomDrillScoring, getCustomRhythmScoring } from "../../drills/custom/customDrillScoring";
import { CustomDrillTextMode } from "../../drills/custom/CustomDrillTextMode";
import { getLastCustomDrill } from "../../drills/custom/lastCustomDrill";
import {
  getAutomaticDescription,
  getAutomaticName,
  getCustomDrillDescription,
  getCustomDrillTitle,
  getDesc,
  getNoteNaming,
} from "../describe/describeCustomDrill";
import type { ChoiceRules } from "./ChoiceRules";
import { DrillOptions, type CommonOptions, type OwnOptionRules } from "./DrillOptions";
import { rememberChoices } from "./editorMemory";
import { getScoringRanges } from "./scoringConstraints";
import type { ProgramScoring, ScoringOptions } from "./scoringOptions";

// What the random walks through the editors of all apps share.

type TextFile = Partial<Record<AppId | "all", Record<string, string>>>;

/** Gives the tests the real English texts of all apps. */
export async function loadEnglishTexts(): Promise<void> {
  const files = import.meta.glob<TextFile>("../../../assets/texts/en/*.json", { eager: true, import: "default" });
  const texts: Record<string, Record<string, string>> = {};
  for (const app of allApps) {
    for (const part of ["all", app] as const) {
      for (const [path, file] of Object.entries(files)) {
        const namespace = path.split("/").at(-1)!.split(".")[0];
        Object.assign((texts[`${app}-strings_${namespace}`] ??= {}), file[part]);
      }
    }
  }
  await i18next.init({ lng: "en", resources: { en: texts } });
}

export const pick = <Item>(items: readonly Item[], randomInt: RandomInt): Item => items[randomInt(items.length)]!;

/**
 * Clicks until a step lets the user go on. Now and then it starts from nothing, as on a first visit. Who comes back to the
 * step has to find the choice as it was left, or the part of it that `getKept` names.
 */
export function passStep<Choice>(
  rules: ChoiceRules<Choice>,
  drill: CustomDrill,
  chance: RandomInt,
  click: (choice: Choice) => Choice,
  getKept: (choice: Choice) => unknown = (choice) => choice,
): Choice {
  const blank = new CustomDrill(drill.app, drill.type);
  let choice = rules.read(drill, chance(3) === 0 ? blank : getLastCustomDrill(drill.app, drill.type));
  for (let clicks = chance(5); clicks > 0 || rules.findProblem(choice, drill); clicks--) choice = click(choice);
  rules.apply(choice, drill);
  rememberChoices(drill, (remembered) => rules.apply(choice, remembered));
  expect(getKept(rules.read(drill, blank))).toEqual(getKept(choice));
  return choice;
}

const typedTexts = ["", "Thirds [slow]", 'a|b=c \\ "d"', "<img src=x onerror=alert(1)>", "two\nlines", "𝄞".repeat(40)];

/** For drills that have every common option. */
export const programWithStars: ProgramScoring = {
  scoring: true,
  areStarsEnabled: () => true,
  getRequiredStars: () => 3,
};

/** Types a name or a description, or chooses the automatic one. */
export function changeText<Own extends object>(options: DrillOptions<Own>, chance: RandomInt): void {
  const common = options as unknown as DrillOptions<CommonOptions>;
  const key = pick(["nameFieldValue", "descriptionFieldValue", "description"] as const, chance);
  if (key === "description") common.change(key, CustomDrillTextMode.Automatic);
  else common.change(key, pick(typedTexts, chance));
}

/** Moves one of the common sliders, as far as the drill has them, and tells which. */
export function moveCommonSlider<Own extends object>(
  options: DrillOptions<Own>,
  drill: CustomDrill,
  chance: RandomInt,
): keyof ScoringOptions {
  const common = options as unknown as DrillOptions<CommonOptions>;
  const ranges = getScoringRanges(drill, common.values.questions);
  const key = pick(Object.keys(ranges) as (keyof typeof ranges)[], chance);
  const { min, max, step } = ranges[key];
  if (common.values[key] !== null && min <= max) common.change(key, min + step * chance((max - min) / step + 1));
  return key;
}

/** `move` changes a setting and tells which. Once all that it has moved are back, the others are too. */
export function expectWayBack<Own extends object>(
  options: DrillOptions<Own>,
  move: () => PropertyKey,
  chance: RandomInt,
): void {
  const before: Own & CommonOptions = options.values;
  const moved = [...new Set(Array.from({ length: 1 + chance(5) }, move))] as (keyof (Own & CommonOptions))[];
  // One that is put back may push another, which then has to be put back again.
  for (let round = 0; round < moved.length; round++) for (const key of moved) options.change(key, before[key] as never);
  expect(options.values, `after a way through ${moved.join(", ")}`).toEqual(before);
}

/** Runs of the drill are scored by what its options show. */
export function expectScoredAsShown(shown: ScoringOptions, drill: CustomDrill): void {
  if (shown.questions === 0) return;
  const isRhythm = drill.app === AppId.KIV;
  const rule = isRhythm
    ? getCustomRhythmScoring(drill, drill.getDrillConfig())
    : getCustomDrillScoring(drill, shown.questions);
  const scored: ScoringOptions = {
    questions: drill.getProperty("questions", 0),
    maxWrongAnswers_4stars: rule.getMaxWrongAnswers(4),
    maxWrongAnswers_3stars: rule.getMaxWrongAnswers(3),
    maxWrongAnswers_2stars: rule.getMaxWrongAnswers(2),
    pointsPerAnswer: rule.pointsPerAnswer,
    timeLimit: isRhythm ? rule.timeLimit / rule.bonusPeriodMs : rule.timeLimit,
    bonusPointsPerMs: rule.bonusPoints,
    forcedTimeLimit: Number(rule.forcedTimeLimit),
  };
  const applying = Object.entries(scored).filter(([key]) => shown[key as keyof ScoringOptions] !== null);
  expect(shown, drill.getString()).toMatchObject(Object.fromEntries(applying));
}

/**
 * Checks a drill that has passed its editor: it comes back from its string unchanged, it has texts that a user could be
 * shown, and opening its options and confirming them changes nothing. Returns the drill as it is read from its string.
 */
export function expectSoundDrill<Own extends object>(
  drill: CustomDrill,
  createRules: (drill: CustomDrill) => OwnOptionRules<Own>,
): CustomDrill {
  const string = drill.getString();
  const read = () => new CustomDrill(drill.app, string);
  expect(read().getString()).toBe(string);

  const stored = read();
  const texts = [getAutomaticName(stored), getAutomaticDescription(stored), getDesc(stored, getNoteNaming(drill.app))];
  for (const text of texts) {
    expect(text, string).not.toBe("");
    // A key shows where its text is missing.
    expect(text, string).not.toMatch(/\{\$|DELETE|undefined|NaN|\w_\w/);
  }
  expect(getCustomDrillTitle(stored), string).not.toBe("");
  expect(getCustomDrillDescription(stored), string).not.toContain("<img");

  const reopened = read();
  new DrillOptions(reopened, createRules).apply();
  expect(compareCustomDrills(stored, reopened), `${string}\n${reopened.getString()}`).toBe(CustomDrillComparison.Equal);
  return read();
}
