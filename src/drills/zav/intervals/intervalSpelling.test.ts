import { expect, test } from "vitest";
import { Alteration } from "../../../music/pitch/Alteration";
import { Interval } from "../../../music/pitch/Interval";
import { readNotes } from "../../../music/pitch/notesForTests";
import { ZAVDrillType } from "../../ZAVDrillType";
import { Direction } from "../Direction";
import { intervalSpelling } from "./intervalSpelling";
import { createChance } from "../../../core/utils/chance";
import { getTestConfigs } from "../configsForTests";
import type { IntervalSpellingConfig } from "../ZAVDrillConfig";

const { classic, custom } = getTestConfigs(ZAVDrillType.IntervalSpelling);

/** The questions of a run from its start. */
function ask(config: IntervalSpellingConfig, count: number, seed = 1) {
  const randomInt = createChance(seed);
  const state = intervalSpelling.createState(config);
  return Array.from({ length: count }, () => {
    expect(intervalSpelling.drawQuestion(state, config, randomInt)).toBe(true);
    state.stats.numberOfQuestions++;
    return state.asked!;
  });
}

/** The lower note of the interval, whichever of the two is asked for. Only this note is drawn. */
const rootOf = ({ direction, start, answer }: ReturnType<typeof ask>[number]) =>
  direction === Direction.Up ? start : answer;

test("a drill begins upwards and on plain roots", () => {
  const runs = Array.from({ length: 50 }, (_, seed) => ask(classic(1, 1, 1), 32, seed + 1));
  const isDown = (place: number) => runs.some((run) => run[place]!.direction === Direction.Down);
  const isAltered = (place: number) => runs.some((run) => rootOf(run[place]!).getAlteration() !== Alteration.Natural);
  expect([3, 4].map(isDown)).toEqual([false, true]);
  expect([6, 8].map(isAltered)).toEqual([false, true]);
});

test.each([
  { way: "upwards", direction: Direction.Up, count: 17 },
  // Above A sharp lies E sharp, from which nobody is asked to count down.
  { way: "downwards", direction: Direction.Down, count: 16 },
])("$way a fifth is asked on $count roots before one comes again", ({ direction, count }) => {
  const roots = ask(custom(`numbers=4|qualities=0|direction=${direction}`), count).map(rootOf);
  expect(new Set(roots.map((root) => root.getName())).size).toBe(count);
});

test("all that is asked can be written, and downwards it starts from a usual note", () => {
  const all = "numbers=1,2,3,3,4,4,6,6,7,8|qualities=4,3,4,3,3,4,3,4,3,4";
  for (const { interval, direction, start, answer } of ask(custom(all), 500)) {
    const found = new Interval();
    const isUp = direction === Direction.Up;
    Interval.getInterval(isUp ? start : answer, isUp ? answer : start, found);
    expect(found.toString()).toBe(interval.toString());
    if (!isUp) expect(start.getName()).toMatch(/^([A-G]|[CDFGA]#|[DEGAB]b)$/);
  }
});

test.each([
  { written: "F#", isRight: true },
  { written: "Gb", isRight: false },
  { written: "F", isRight: false },
])("an augmented fourth above C written as $written: $isRight", ({ written, isRight }) => {
  const config = classic(2, 1, 1);
  const [start, answer] = readNotes("C F#");
  const asked = { interval: Interval.parse("A4"), direction: Direction.Up, start: start!, answer: answer! } as const;
  const state = { ...intervalSpelling.createState(config), asked, answeredNotes: readNotes(written) };
  expect(intervalSpelling.isWrittenRight!(state, config)).toBe(isRight);
});
