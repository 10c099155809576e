import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import type { KIVDrillType } from "../../../core/KIVDrillType";
import type { RandomInt } from "../../../core/utils/RandomInt";
import { Staff } from "../../../music/staff/Staff";
import type { DrillConfig } from "../DrillConfig";
import { isATwoVoiceDrill } from "../rhythmDrillTypes";
import { cutRows, type Draft, drawRows } from "./drafts";
import { getLengthLimits, tieOverBarLines } from "./drawStaff";

const { questions: numbersOfQuestions } = AppConfig[AppId.KIV].customDrills;

/** Enough that the lots of two runs hardly ever lack the same rhythm. */
const fewestLots = 40;
/** Where the limits allow hardly any question, it would take too long to find so many. */
const mostDraws = 3;

/**
 * Writes the questions of a drill in advance, for one whose figures make only a few rhythms, or one of them all the time.
 * Each question is drawn by lot, so that who has heard those before knows next to nothing about it. It may come twice in
 * a row where there are too few others to guess among, but not three times.
 */
export function writeQuestions(type: KIVDrillType, config: DrillConfig, random: RandomInt): void {
  const lots = thinOut(drawLots(type, config, random));
  const written = config.questions?.length ?? 0;
  const rhythms: string[] = [];
  for (let question = written + 1; question <= (config.numberOfQuestions || numbersOfQuestions.max); question++) {
    const inPlay = lots.filter(({ startingQuestion }) => startingQuestion <= question);
    if (inPlay.length === 0) return;
    const [last, beforeLast] = [rhythms.at(-1), rhythms.at(-2)];
    const others = inPlay.filter(({ rhythm }) => rhythm !== last);
    const mayRepeat = others.length === 0 || (last !== beforeLast && canBeGuessed(others, 1 / 4));
    const ready = mayRepeat ? inPlay : others;
    const draft = ready[random(ready.length)]!;
    rhythms.push(draft.rhythm);
    const staff = new Staff(isATwoVoiceDrill(type));
    staff.setBars(draft.drawn.flatMap(({ bars }) => bars.map((bar) => bar.clone())));
    tieOverBarLines(staff);
    config.addQuestion(...staff.getBars());
  }
}

function drawLots(type: KIVDrillType, config: DrillConfig, random: RandomInt): readonly Draft[] {
  const lots: Draft[] = [];
  for (let draw = 0; draw < mostDraws && lots.length < fewestLots; draw++) {
    const rows = drawRows(type, config, 2 * fewestLots, random);
    lots.push(...cutRows(rows, getLengthLimits(config)));
  }
  return lots;
}

/** Leaves out frequent rhythms where they come once more, until nobody passes who always answers with them. */
function thinOut(drafts: readonly Draft[]): readonly Draft[] {
  const counts = new Map<string, number>();
  const numbered = drafts.map((draft) => {
    const count = (counts.get(draft.rhythm) ?? 0) + 1;
    counts.set(draft.rhythm, count);
    return { draft, count };
  });
  let lots = drafts;
  for (let most = Math.max(...counts.values()) - 1; most > 0 && canBeGuessed(lots); most--) {
    lots = numbered.filter(({ count }) => count <= most).map(({ draft }) => draft);
  }
  return lots;
}

/** Whether more than this part of the answers would be right if they were always the most frequent one. */
export function canBeGuessed(drafts: readonly Draft[], part = 1 / 5): boolean {
  // The blank staff for an answer shows its meters, and so narrows down what it can be.
  const counts = new Map<string, Map<string, number>>();
  for (const { look, rhythm } of drafts) {
    const alike = counts.get(look) ?? new Map<string, number>();
    counts.set(look, alike.set(rhythm, (alike.get(rhythm) ?? 0) + 1));
  }
  const right = [...counts.values()].reduce((sum, alike) => sum + Math.max(...alike.values()), 0);
  return right > drafts.length * part;
}
