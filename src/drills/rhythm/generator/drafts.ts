import type { KIVDrillType } from "../../../core/KIVDrillType";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import type { DrillConfig } from "../DrillConfig";
import type { DrillRhythmElement } from "../DrillRhythmElement";
import { isATwoVoiceDrill } from "../rhythmDrillTypes";
import {
  countNotes,
  createStaff,
  findFlaw,
  getNextMeters,
  type LengthLimits,
  measureLength,
  type StaffCommission,
} from "./drawStaff";
import { generateBars, type SimultaneousBars, Variety } from "./generateBars";

/** Enough for every rhythm of a drill that has only a few, and to tell how often a figure comes. */
const numberOfRows = 120;

/** Past the one from which the last figure of any drill joins in. */
const lateQuestion = Number.MAX_SAFE_INTEGER;

/** A question that a drill could ask. */
export interface Draft {
  readonly drawn: readonly SimultaneousBars[];
  /** The one from which all its parts may come. */
  readonly startingQuestion: number;
  /** All that is written in it. */
  readonly rhythm: string;
  /** What is known before it is heard: the staff for the answer shows its meters. */
  readonly look: string;
  /** The figures and meters that it is made of. */
  readonly parts: ReadonlySet<DrillRhythmElement | TimeSignature>;
}

/** Bars that follow each other by chance. A question has as many of them as its limits allow. */
export interface Row {
  readonly notesOfBars: readonly number[];
  /** By the number of their bars less one. Absent where something other than the length is wrong. */
  readonly drafts: readonly (Draft | undefined)[];
}

/** Tries out what chance makes of the figures of a drill. Bars may repeat each other, and no limit for the notes holds. */
export function drawRows(type: KIVDrillType, config: DrillConfig, bars: number, random: RandomInt): Row[] {
  const place = { question: lateQuestion, previousStaff: undefined, isLastQuestion: false };
  const commission = { ...place, barsWithSameTimeSignature: 0, type, config, random };
  // Where there is but one bar, the voices have to double each other.
  for (const variety of [Variety.Voices, Variety.None]) {
    const rows: Row[] = [];
    for (let count = 0; count < numberOfRows; count++) {
      const row = drawRow(bars, variety, commission);
      if (row) rows.push(row);
      else if (rows.length === 0) break;
    }
    if (rows.length > 0) return rows;
  }
  return [];
}

function drawRow(bars: number, variety: Variety, commission: StaffCommission): Row | undefined {
  const drawn: SimultaneousBars[] = [];
  while (drawn.length < bars) {
    const previousBars =
      drawn.at(-1)?.bars ?? (isATwoVoiceDrill(commission.type) ? [undefined, undefined] : [undefined]);
    const meters = getNextMeters(previousBars[0]?.timeSignature, drawn.length, commission);
    const next = generateBars(meters, previousBars, commission, variety);
    if (typeof next === "string") return undefined;
    drawn.push(next);
  }
  return {
    notesOfBars: drawn.map(countNotes),
    drafts: drawn.map((_, index) => {
      const taken = drawn.slice(0, index + 1);
      const staff = createStaff(
        taken.flatMap((simultaneous) => simultaneous.bars),
        commission,
      );
      return findFlaw(staff, taken, commission) ? undefined : describe(taken, commission.config);
    }),
  };
}

function describe(drawn: readonly SimultaneousBars[], config: DrillConfig): Draft {
  const meters = drawn.map(({ bars }) => bars[0]!.timeSignature);
  const elements = drawn.flatMap((simultaneous) => simultaneous.elements);
  return {
    drawn,
    startingQuestion: Math.max(
      ...meters.map((meter) => config.getTimeSignatureStartingQuestion(meter)),
      ...elements.map((element) => element.startingQuestion),
    ),
    rhythm: drawn.map(({ bars }) => bars.map((bar) => bar.elements.join()).join("/")).join("|"),
    look: meters.join(),
    parts: new Set([...meters, ...elements]),
  };
}

/** What the rows become within these limits. */
export const cutRows = (rows: readonly Row[], type: KIVDrillType, limits: LengthLimits): Draft[] =>
  rows.flatMap(({ notesOfBars, drafts }) => {
    for (let bars = 1; bars <= notesOfBars.length; bars++) {
      const length = measureLength(notesOfBars.slice(0, bars), type, limits);
      if (length) return length.flaw ? [] : (drafts[length.bars - 1] ?? []);
    }
    return [];
  });
