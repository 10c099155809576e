import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import type { KIVDrillType } from "../../../core/KIVDrillType";
import { createChance } from "../../../core/utils/chance";
import { clamp } from "../../../core/utils/numbers";
import { mostNoteValuesOnStaff } from "../../../music/input/RhythmInputHelper";
import { MixedMetersType } from "../../../music/rhythm/MixedMetersType";
import { DrillConfig } from "../DrillConfig";
import { getDrillDefaults } from "../drillDefaults";
import { DrillRhythmElement } from "../DrillRhythmElement";
import { cutRows, type Draft, drawRows, type Row } from "./drafts";
import { getAimedBars, getLengthLimits, type LengthLimits } from "./drawStaff";

const { barsPerQuestion } = AppConfig[AppId.KIV].customDrills;

/** Who guesses among so many rhythms does not pass. */
const unguessableRhythms = 4;
/** With fewer, a question gets more bars than the drill allows. */
const fewestRhythms = 3;
/** Among so many, questions hardly ever repeat each other. */
const enoughRhythms = 12;
/** Enough rows for every rhythm of a drill that has only a few. */
const fewestRows = 100;
/** Enough questions to tell how often a figure comes. */
const fewestQuestions = 25;
/** With fewer tries, it is chance whether one of them becomes a question. */
const fewestTries = 10;
/** Chance should find a question in so many tries, or it takes too long and sometimes finds none. */
const mostTries = 15;

/** Which part has to be left of what chance would make if the notes had no limits. */
interface Demands {
  /** Of the questions that have a figure or a meter. */
  readonly shares: number;
  /** Of the different rhythms. */
  readonly rhythms: number;
}

/** Limits that leave so much stay as they were chosen. */
const tolerable: Demands = { shares: 1 / 3, rhythms: 0 };
/** Where limits have to give way, they do so until there is so much. */
const good: Demands = { shares: 1 / 2, rhythms: 1 / 4 };

interface Attempt {
  readonly limits: LengthLimits;
  /** Questions within them, each as often as chance makes it. */
  readonly drafts: readonly Draft[];
  readonly rhythms: number;
  /** How many figures, meters and bars come too seldom. One more is that there is hardly any question. */
  readonly flaws: number;
  /** The more, the better. At 1, nothing more is wanted. */
  readonly choice: number;
}

/**
 * Finds limits for the length of a drill's questions: those that were chosen, if they leave enough choice, otherwise the
 * first looser ones that do, or that leave the most.
 */
export function findLimits(type: KIVDrillType, config: DrillConfig): Attempt {
  const rows = drawEnoughRows(type, config);
  const chosen = dropBarsWithoutRoom(getLengthLimits(config), rows);
  let best = judge(chosen, rows, measureRoom(type, config, chosen, rows), tolerable);
  if (best.choice === 1) return best;
  for (let mostBars = chosen.maxNumberOfBarsPerQuestion; mostBars <= barsPerQuestion.max; mostBars++) {
    const longer = { ...chosen, maxNumberOfBarsPerQuestion: mostBars };
    const room = measureRoom(type, config, longer, rows);
    const isRoomier = room.roomyBars > getAimedBars(type, chosen);
    for (const limits of listLimits(type, isRoomier ? { ...longer, ...aimAt(room.roomyBars) } : longer)) {
      const attempt = judge(limits, rows, room, good);
      if (attempt.choice > best.choice) best = attempt;
      if (attempt.choice === 1) return attempt;
    }
    if (best.flaws === 0 && best.rhythms >= fewestRhythms) break;
  }
  return best;
}

/** Draws more of them where the chosen limits let only a few become questions. */
function drawEnoughRows(type: KIVDrillType, config: DrillConfig): readonly Row[] {
  // Real chance would give a drill other limits at every start, and pupils on one leaderboard different drills.
  const chance = createChance(1);
  // Left to chance, changes of meter depend on the tempo, and each tempo would have limits of its own.
  const untimed = Object.assign(new DrillConfig(), config, { mixedMetersType: MixedMetersType.EqualNoteDurations });
  const rows = drawRows(type, untimed, fewestRows, chance);
  const questions = cutRows(rows, getLengthLimits(config)).length;
  const isEnough = questions >= fewestQuestions || questions * mostTries < rows.length;
  return isEnough ? rows : [...rows, ...drawRows(type, untimed, 2 * fewestRows, chance)];
}

function judge(limits: LengthLimits, rows: readonly Row[], room: Room, demands: Demands): Attempt {
  const drafts = cutRows(rows, limits);
  const flaws = countRareParts(drafts, room.shares, demands) + (isStuck(rows, limits) ? 1 : 0);
  const rhythms = countRhythms(drafts);
  const wanted = clamp(demands.rhythms * room.rhythms, unguessableRhythms, enoughRhythms);
  return { limits, drafts, rhythms, flaws, choice: Math.min(1, rhythms / wanted) - flaws / 2 };
}

/** Counts the figures, meters and bars that come too seldom, given how often they usually do. */
function countRareParts(drafts: readonly Draft[], usual: ReadonlyMap<unknown, number>, demands: Demands): number {
  const shares = new Map([...measureShares(drafts), ...measureShares(drafts, "bars")]);
  // One question more or less is chance.
  const chance = 1 / Math.max(1, drafts.length);
  return [...usual].filter(([part, share]) => (shares.get(part) ?? 0) + chance < demands.shares * share).length;
}

/** Whether there is hardly any question, be it only at some place of a reading that has to keep or to change its meter. */
function isStuck(rows: readonly Row[], limits: LengthLimits): boolean {
  const situations = new Map<string, { tries: number; questions: number }>();
  for (const row of rows) {
    const { tries, questions } = situations.get(row.situation) ?? { tries: 0, questions: 0 };
    situations.set(row.situation, { tries: tries + 1, questions: questions + (row.cut(limits) ? 1 : 0) });
  }
  return [...situations.values()].some(({ tries, questions }) => tries >= fewestTries && questions * mostTries < tries);
}

/** The fewest bars give way where so many hardly ever find room on a staff, or not with every figure and meter. */
function dropBarsWithoutRoom(chosen: LengthLimits, rows: readonly Row[]): LengthLimits {
  if (chosen.minNumberOfBarsPerQuestion === 1) return chosen;
  const draw = (fewestBars: number) => {
    const bars = { minNumberOfBarsPerQuestion: fewestBars, aimedNumberOfBarsPerQuestion: fewestBars };
    return cutRows(rows, { ...chosen, ...bars, minNumberOfNotes: 1, maxNumberOfNotes: mostNoteValuesOnStaff });
  };
  const usual = measureShares(draw(1));
  const hasRoom = (fewestBars: number) => {
    const drafts = draw(fewestBars);
    return drafts.length * mostTries >= rows.length && countRareParts(drafts, usual, tolerable) === 0;
  };
  let fewestBars = chosen.minNumberOfBarsPerQuestion;
  while (fewestBars > 1 && !hasRoom(fewestBars)) fewestBars--;
  return { ...chosen, minNumberOfBarsPerQuestion: fewestBars };
}

/** Looser and looser ones. What gives way first changes most often. */
function* listLimits(type: KIVDrillType, chosen: LengthLimits): Generator<LengthLimits> {
  for (let fewestNotes = chosen.minNumberOfNotes; fewestNotes > 0; fewestNotes--) {
    // One note more than the shortest questions have would hardly let them differ.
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

interface Room {
  /**
   * In which part of the questions each figure and each meter comes, of those for which there is any room, and each bar
   * that the chosen limits allow.
   */
  readonly shares: ReadonlyMap<unknown, number>;
  readonly rhythms: number;
  /** With so many bars, each has room beside a mandatory figure, which may fill a bar of its own. */
  readonly roomyBars: number;
}

/** Measures what chance makes of the figures where only the staff limits the notes. */
function measureRoom(type: KIVDrillType, config: DrillConfig, chosen: LengthLimits, rows: readonly Row[]): Room {
  const widest = { ...chosen, maxNumberOfNotes: mostNoteValuesOnStaff };
  const wantsBusyBars = chosen.minNumberOfNotes > getDrillDefaults(type).minNumberOfNotes;
  if (!wantsBusyBars || cutRows(rows, widest).length === 0) widest.minNumberOfNotes = 1;
  const numberOfParts = countParts(config);
  const shares = new Map<unknown, number>();
  let roomyBars: number | undefined;
  for (const limits of listBarLimits(type, widest)) {
    for (const [part, share] of measureShares(cutRows(rows, limits))) {
      if (shares.has(part)) continue;
      shares.set(part, share);
      if (part instanceof DrillRhythmElement && !part.isDemanded()) roomyBars ??= getAimedBars(type, limits);
    }
    if (shares.size === numberOfParts) break;
  }
  const drafts = cutRows(rows, widest);
  const allowed = measureShares(cutRows(rows, chosen), "bars");
  const bars = [...measureShares(drafts, "bars")].filter(([bar]) => allowed.has(bar));
  return { shares: new Map([...shares, ...bars]), rhythms: countRhythms(drafts), roomyBars: roomyBars ?? 1 };
}

/** Counts the meters and the figures that can be drawn. */
function countParts(config: DrillConfig): number {
  const meters = config.timeSignatures ?? [];
  const figures = meters.flatMap(({ timeSignature }) => config.getRhythmElements(timeSignature) ?? []);
  return meters.length + figures.filter(({ weight, rhythmElement }) => weight > 0 && !rhythmElement.isATie()).length;
}

/** Tells in which part of the questions each figure and each meter comes, or each bar. */
function measureShares(drafts: readonly Draft[], kind: "parts" | "bars" = "parts"): Map<unknown, number> {
  const shares = new Map<unknown, number>();
  for (const draft of drafts) {
    for (const part of draft[kind]) shares.set(part, (shares.get(part) ?? 0) + 1 / drafts.length);
  }
  return shares;
}

/** Counts those among which somebody has to choose who does not listen, but sees the meters on the blank staff. */
function countRhythms(drafts: readonly Draft[]): number {
  const rhythms = new Map<string, Set<string>>();
  for (const { look, rhythm } of drafts) rhythms.set(look, (rhythms.get(look) ?? new Set()).add(rhythm));
  const sum = drafts.reduce((total, { look }) => total + rhythms.get(look)!.size, 0);
  return drafts.length > 0 ? Math.round(sum / drafts.length) : 0;
}
