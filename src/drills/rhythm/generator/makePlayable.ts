import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import type { KIVDrillType } from "../../../core/KIVDrillType";
import type { RandomInt } from "../../../core/utils/RandomInt";
import { mostNoteValuesOnStaff } from "../../../music/input/RhythmInputHelper";
import type { DrillConfig } from "../DrillConfig";
import { getDrillDefaults } from "../drillDefaults";
import { DrillRhythmElement } from "../DrillRhythmElement";
import type { DrillTimeSignature } from "../DrillTimeSignature";
import { RhythmRules } from "../RhythmRules";
import type { PlacementRules } from "./canPlace";
import { cutRows, type Draft, drawRows, type Row } from "./drafts";
import { getAimedBars, getLengthLimits, type LengthLimits } from "./drawStaff";
import { findSparseBars } from "./sparseBars";
import { writeQuestions } from "./writeQuestions";

/** The rules that allow the most bars. */
export const freestRules = { rules: RhythmRules.Advanced, allowRestsAtTheEndOfBeats: true };

const { barsPerQuestion } = AppConfig[AppId.KIV].customDrills;

/** Who guesses among so many rhythms does not pass. */
const enoughRhythms = 4;
/** With fewer, a question gets more bars than the drill allows. */
const fewestRhythms = 3;
/** Limits may make a figure rarer than it would be without them, but not less than a third as frequent. */
const smallestPart = 1 / 3;
/** Chance should find a question in so many tries, or it takes too long and sometimes finds none. */
const mostTries = 15;

/**
 * Prepares a custom drill, whose options may contradict each other. What a teacher wants to be practised always comes:
 * every figure, every meter, and in each question a mandatory figure if its meter has any. And nobody passes without
 * listening. Whatever stands in the way gives way, in this order and no further than it must:
 *
 * 1. Neighbours differ. Bars and questions repeat each other where the figures make only a few rhythms.
 * 2. The number of bars that a question aims at.
 * 3. The most notes that it may have.
 * 4. The fewest notes that it may have. Who asks for more than the usual three wants busy bars: then this limit gives
 *    way to more choice, but not to a figure that is too long for so many notes.
 * 5. The most bars that it may have.
 *
 * The limits are the same for the whole run, whose staves have one height.
 */
export function makePlayable(type: KIVDrillType, config: DrillConfig, random: RandomInt): void {
  dropWhatNeverFits(config);
  const { limits, drafts } = findLimits(type, config, random);
  Object.assign(config, limits);
  writeQuestions(type, config, drafts, random);
}

/**
 * The freest rules hold where the drill's own allow no bar. A meter that nothing fills never comes, and an element that
 * fits into no bar is not waited for.
 */
function dropWhatNeverFits(config: DrillConfig): void {
  const meters = config.timeSignatures ?? [];
  const canFill = ({ timeSignature }: DrillTimeSignature, rules?: PlacementRules) =>
    findSparseBars(timeSignature, config, rules).length > 0;
  if (meters.some((meter) => !canFill(meter) && canFill(meter, freestRules))) Object.assign(config, freestRules);

  for (const meter of meters) {
    const found = findSparseBars(meter.timeSignature, config);
    if (found.length === 0) meter.startingQuestion = Infinity;
    if (!found.some(({ hasMandatoryElement }) => hasMandatoryElement)) {
      for (const element of config.getRhythmElements(meter.timeSignature) ?? []) {
        if (!element.rhythmElement.isATie()) element.mandatory = false;
      }
    }
    const notes = found.map(({ bar }) => bar.getNumberOfNoteValues());
    config.maxNumberOfNotes = Math.max(config.maxNumberOfNotes, ...notes);
  }
}

interface Attempt {
  readonly limits: LengthLimits;
  /** Questions within them, each as often as chance makes it. */
  readonly drafts: readonly Draft[];
  readonly choice: number;
}

/** The first limits that leave enough choice, or those that leave the most. */
function findLimits(type: KIVDrillType, config: DrillConfig, random: RandomInt): Attempt {
  const rows = drawRows(type, config, barsPerQuestion.max, random);
  const chosen = dropBarsWithoutRoom(type, getLengthLimits(config), rows);
  let best: Attempt = { limits: chosen, drafts: [], choice: -Infinity };
  for (let mostBars = chosen.maxNumberOfBarsPerQuestion; mostBars <= barsPerQuestion.max; mostBars++) {
    const longer = { ...chosen, maxNumberOfBarsPerQuestion: mostBars };
    const { roomyBars, expected } = measureRoom(type, longer, rows);
    const isRoomier = roomyBars > getAimedBars(type, chosen);
    for (const limits of listLimits(type, isRoomier ? { ...longer, ...aimAt(roomyBars) } : longer)) {
      const drafts = cutRows(rows, type, limits);
      if (drafts.length === 0) continue;
      const choice = measureChoice(drafts, expected, rows.length);
      if (choice > best.choice) best = { limits, drafts, choice };
      if (choice === enoughRhythms) return best;
    }
    if (best.choice >= fewestRhythms) break;
  }
  return best;
}

/** Counts the rhythms up to what is enough, less two for whatever hardly comes: a figure, a meter or any question at all. */
function measureChoice(drafts: readonly Draft[], expected: ReadonlyMap<unknown, number>, tries: number): number {
  const shares = measureShares(drafts);
  // One question more or less is chance.
  const missing = [...expected].filter(([part, share]) => (shares.get(part) ?? 0) + 1 / drafts.length < share);
  const flaws = missing.length + (tries > mostTries * drafts.length ? 1 : 0);
  return Math.min(countRhythms(drafts), enoughRhythms) - 2 * flaws;
}

/** The fewest bars give way where so many hardly ever find room on a staff, or not with every figure and meter. */
function dropBarsWithoutRoom(type: KIVDrillType, chosen: LengthLimits, rows: readonly Row[]): LengthLimits {
  const draw = (fewestBars: number) => {
    const bars = { minNumberOfBarsPerQuestion: fewestBars, aimedNumberOfBarsPerQuestion: fewestBars };
    return cutRows(rows, type, { ...chosen, ...bars, minNumberOfNotes: 1, maxNumberOfNotes: mostNoteValuesOnStaff });
  };
  const usual = measureShares(draw(1));
  const hasRoom = (fewestBars: number) => {
    const drafts = draw(fewestBars);
    const shares = measureShares(drafts);
    const isThere = ([part, share]: [unknown, number]) => (shares.get(part) ?? 0) >= smallestPart * share;
    return drafts.length * mostTries >= rows.length && [...usual].every(isThere);
  };
  let fewestBars = chosen.minNumberOfBarsPerQuestion;
  while (fewestBars > 1 && !hasRoom(fewestBars)) fewestBars--;
  return { ...chosen, minNumberOfBarsPerQuestion: fewestBars };
}

/** Looser and looser ones. What gives way first changes most often. */
function* listLimits(type: KIVDrillType, chosen: LengthLimits): Generator<LengthLimits> {
  for (let fewestNotes = chosen.minNumberOfNotes; fewestNotes > 0; fewestNotes--) {
    // With only one note more than the shortest questions have, they would hardly differ.
    for (let mostNotes = chosen.maxNumberOfNotes; mostNotes <= mostNoteValuesOnStaff; mostNotes += 2) {
      yield* listBarLimits(type, { ...chosen, minNumberOfNotes: fewestNotes, maxNumberOfNotes: mostNotes });
    }
  }
}

function* listBarLimits(type: KIVDrillType, chosen: LengthLimits): Generator<LengthLimits> {
  yield chosen;
  for (let bars = getAimedBars(type, chosen) + 1; bars <= chosen.maxNumberOfBarsPerQuestion; bars++) {
    yield { ...chosen, ...aimAt(bars) };
  }
}

const aimAt = (bars: number) => ({ minNumberOfBarsPerQuestion: bars, aimedNumberOfBarsPerQuestion: bars });

/**
 * How often each figure and each meter is expected to come, of those for which there is any room. In `roomyBars`, each
 * has room beside a mandatory figure, which may fill a bar of its own.
 */
function measureRoom(type: KIVDrillType, chosen: LengthLimits, rows: readonly Row[]) {
  const widest = { ...chosen, maxNumberOfNotes: mostNoteValuesOnStaff };
  if (chosen.minNumberOfNotes <= getDrillDefaults(type).minNumberOfNotes) widest.minNumberOfNotes = 1;
  const expected = new Map<unknown, number>();
  let roomyBars: number | undefined;
  for (const limits of listBarLimits(type, widest)) {
    for (const [part, share] of measureShares(cutRows(rows, type, limits))) {
      if (expected.has(part)) continue;
      expected.set(part, smallestPart * share);
      if (part instanceof DrillRhythmElement && !part.isDemanded()) roomyBars ??= getAimedBars(type, limits);
    }
  }
  return { roomyBars: roomyBars ?? 1, expected };
}

/** In which part of the questions each figure and each meter comes. */
function measureShares(drafts: readonly Draft[]): Map<unknown, number> {
  const shares = new Map<unknown, number>();
  for (const { parts } of drafts) {
    for (const part of parts) shares.set(part, (shares.get(part) ?? 0) + 1 / drafts.length);
  }
  return shares;
}

/** Those among which somebody has to choose who does not listen, but sees the meters on the blank staff. */
function countRhythms(drafts: readonly Draft[]): number {
  const count = (property: "rhythm" | "look") => new Set(drafts.map((draft) => draft[property])).size;
  return Math.round(count("rhythm") / count("look"));
}
