// @vitest-environment jsdom
import { render } from "@testing-library/react";
import { expect, test } from "vitest";
import { AppId } from "../../../core/AppId";
import { ThemeMode } from "../../../core/theme/ThemeMode";
import { Achievement } from "../../../drills/achievements/Achievement";
import { AchievementIcon } from "./AchievementIcon";
import { ArcPath } from "./ArcPath";

test.each([
  { end: 108, start: [76.85, 51.97], largeArc: 0 },
  { end: 180, start: [40, 78.75], largeArc: 0 },
  { end: 270, start: [1.25, 40], largeArc: 1 },
])("a ring over $end° is drawn back to the top", ({ end, start, largeArc }) => {
  const path = ArcPath.describeArc(40, 40, 38.75, 0, end).split(" ");
  const numbers = path.map((part) => (/[MA]/.test(part) ? part : Math.round(Number(part) * 100) / 100));
  expect(numbers).toEqual(["M", ...start, "A", 38.75, 38.75, 0, largeArc, 0, 40, 1.25]);
});

test.each([
  { name: "half way", unlocked: false, progression: 30, text: "30%", rings: 1 },
  { name: "not yet begun", unlocked: false, progression: 0, text: "0%", rings: 0 },
  { name: "unlocked", unlocked: true, progression: undefined, text: "", rings: 0 },
])("an achievement that is $name shows '$text'", ({ unlocked, progression, text, rings }) => {
  const icon = { app: AppId.ZAV, id: Achievement.Practice, unlocked, progression, theme: ThemeMode.Light };
  const { container } = render(<AchievementIcon {...icon} />);
  expect(container.textContent).toBe(text);
  expect(container.querySelectorAll("path")).toHaveLength(rings);
});
