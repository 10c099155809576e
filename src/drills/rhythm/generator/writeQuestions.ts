import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import type { KIVDrillType } from "../../../core/KIVDrillType";
import type { RandomInt } from "../../../core/utils/RandomInt";
import { Staff } from "../../../music/staff/Staff";
import type { DrillConfig } from "../DrillConfig";
import { isAReadingDrill, isATwoVoiceDrill } from "../rhythmDrillTypes";
import type { Draft } from "./drafts";
import { tieOverBarLines } from "./drawStaff";

const { questions: numbersOfQuestions } = AppConfig[AppId.KIV].customDrills;

/**
 * Writes the questions of a drill in advance when most of them could be guessed: its figures make only a few rhythms, or
 * one of them all the time. Each question is drawn by lot, so that who has heard those before knows next to nothing about
 * it. It may come twice in a row, but not three times.
 */
export function writeQuestions(
  type: KIVDrillType,
  config: DrillConfig,
  drafts: readonly Draft[],
  random: RandomInt,
): void {
  // Who reads has no need to guess.
  if (isAReadingDrill(type) || !canBeGuessed(drafts)) return;
  const lots = thinOut(drafts);
  const written = config.questions?.length ?? 0;
  const rhythms: string[] = [];
  for (let question = written + 1; question <= (config.numberOfQuestions || numbersOfQuestions.max); question++) {
    const inPlay = lots.filter(({ startingQuestion }) => startingQuestion <= question);
    if (inPlay.length === 0) return;
    const [beforeLast, last] = rhythms.slice(-2);
    const fresh = inPlay.filter(({ rhythm }) => rhythm !== last || rhythm !== beforeLast);
    const ready = fresh.length > 0 ? fresh : inPlay;
    const draft = ready[random(ready.length)]!;
    rhythms.push(draft.rhythm);
    const staff = new Staff(isATwoVoiceDrill(type));
    staff.setBars(draft.drawn.flatMap(({ bars }) => bars.map((bar) => bar.clone())));
    tieOverBarLines(staff);
    config.addQuestion(...staff.getBars());
  }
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

/** Whether more than a fifth of the answers would be right if they were always the most frequent one. */
function canBeGuessed(drafts: readonly Draft[]): boolean {
  // The blank staff for an answer shows its meters, and so narrows down what it can be.
  const counts = new Map<string, Map<string, number>>();
  for (const { look, rhythm } of drafts) {
    const alike = counts.get(look) ?? new Map<string, number>();
    counts.set(look, alike.set(rhythm, (alike.get(rhythm) ?? 0) + 1));
  }
  const right = [...counts.values()].reduce((sum, alike) => sum + Math.max(...alike.values()), 0);
  return right > drafts.length / 5;
}
