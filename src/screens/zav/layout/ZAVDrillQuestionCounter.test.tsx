// @vitest-environment jsdom
import { render } from "@testing-library/react";
import i18next from "i18next";
import { beforeAll, expect, test } from "vitest";
import englishTexts from "../../../../assets/texts/en/drill.json";
import { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import { createDrillStats } from "../../../core/stores/DrillStats";
import { ThemeMode } from "../../../core/theme/ThemeMode";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import type { DrillProps } from "../../../drills/DrillProps";
import { ZAVDrillQuestionCounter } from "./ZAVDrillQuestionCounter";

beforeAll(async () => {
  await i18next.init({ lng: "en", resources: { en: { "zav-strings_drill": englishTexts.zav } } });
});

const app = AppId.ZAV;
const classic: DrillProps = { app, type: DrillMode.Classic, level: 1, chapter: 1, drill: 1 };
const arcade: DrillProps = { app, type: DrillMode.Arcade, drill: 1 };
const quick: DrillProps = {
  ...{ app, type: DrillMode.QuickCustomDrill, quickCustomDrill: new CustomDrill(app) },
  ...{ quickCustomDrillUid: "1", isUnsavedQuickCustomDrill: false },
};

test.each([
  {
    ...{ name: "within the limits", drillProps: classic, answers: "5/9", averageMs: 4000, total: 20 },
    ...{ text: "Question: 10/20 | Correct: 5/9 | Time: 4.0s", warnings: [], bars: ["50%", "25%"] },
  },
  {
    ...{ name: "beyond the limits", drillProps: classic, answers: "4/9", averageMs: 4060, total: 20 },
    ...{ text: "Question: 10/20 | Correct: 4/9 | Time: 4.1s", warnings: ["4/9", "4.1"], bars: ["50%", "20%"] },
  },
  {
    ...{ name: "without end", drillProps: quick, answers: "2/8", averageMs: 9000, total: 0 },
    ...{ text: "Question: 9/* | Correct: 2/8 | Time: 9.0s", warnings: [], bars: ["100%", "25%"] },
  },
  {
    ...{ name: "in arcade mode", drillProps: arcade, answers: "0/0", averageMs: 0, total: 0 },
    ...{ text: "Question: 1/* | Wrong: 0/4", warnings: ["0/4"], bars: ["100%", "100%"] },
  },
])("a run $name counts $text", ({ drillProps, answers, averageMs, total, text, warnings, bars }) => {
  const [numberOfCorrectQuestions, numberOfQuestions] = answers.split("/").map(Number) as [number, number];
  const stats = {
    ...createDrillStats(app),
    numberOfQuestions,
    numberOfCorrectQuestions,
    averageResponseTime: averageMs,
  };
  const limits = { totalNumberOfQuestions: total, isInfinite: total === 0, maxWrongAnswers: 4, timeLimit: 4000 };
  const { container } = render(
    <ZAVDrillQuestionCounter
      {...{ drillProps, stats, limits }}
      inAQuestion
      completionBar1Color="#36778e"
      theme={ThemeMode.Light}
    />,
  );
  expect(container.textContent).toBe(text);
  expect([...container.querySelectorAll(".warning")].map(({ textContent }) => textContent)).toEqual(warnings);
  expect(
    [...container.querySelectorAll<HTMLElement>("[class*=Bar0], [class*=Bar1]")].map(({ style }) => style.width),
  ).toEqual(bars);
});
