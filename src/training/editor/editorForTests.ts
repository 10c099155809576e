import i18next from "i18next";
import { expect } from "vitest";
import { allApps, type AppId } from "../../core/AppId";
import type { RandomInt } from "../../core/utils/RandomInt";
import { compareCustomDrills, CustomDrillComparison } from "../../drills/custom/compareCustomDrills";
import { CustomDrill } from "../../drills/custom/CustomDrill";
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

/** Moves one of the common controls, as far as a quick custom drill shows them. */
export function changeCommonOption<Own extends object>(
  options: DrillOptions<Own>,
  drill: CustomDrill,
  randomInt: RandomInt,
): void {
  const common = options as unknown as DrillOptions<CommonOptions>;
  const sliders = ["questions", "pointsPerAnswer", "timeLimit", "bonusPointsPerMs"] as const;
  const key = pick(
    [...sliders, "nameFieldValue", "descriptionFieldValue", "description", "unlimited"] as const,
    randomInt,
  );
  if (key === "unlimited") common.change("questions", 0);
  else if (key === "description") common.change(key, CustomDrillTextMode.Automatic);
  else if (key === "nameFieldValue" || key === "descriptionFieldValue") common.change(key, pick(typedTexts, randomInt));
  else {
    const { min, max, step } = getScoringRanges(drill, common.values.questions)[key];
    common.change(key, min + step * randomInt((max - min) / step + 1));
  }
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
  new DrillOptions(reopened, createRules(reopened)).apply();
  expect(compareCustomDrills(stored, reopened), `${string}\n${reopened.getString()}`).toBe(CustomDrillComparison.Equal);
  return read();
}
