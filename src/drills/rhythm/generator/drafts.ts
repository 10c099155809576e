import type { KIVDrillType } from "../../../core/KIVDrillType";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { Bar } from "../../../music/rhythm/Bar";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { Staff } from "../../../music/staff/Staff";
import type { DrillConfig } from "../DrillConfig";
import type { DrillRhythmElement } from "../DrillRhythmElement";
import { isAReadingDrill, isATwoVoiceDrill } from "../rhythmDrillTypes";
import { getUsableTimeSignatures } from "./chooseMeter";
import {
  countNotes,
  findFlaw,
  getNextMeters,
  type LengthLimits,
  measureLength,
  type StaffCommission,
} from "./drawStaff";
import { generateBars, type SimultaneousBars, Variety } from "./generateBars";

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
  /** What is written in each of its bars. */
  readonly bars: ReadonlySet<string>;
}

/** A place in a row of bars. */
interface Place {
  readonly drawn: SimultaneousBars;
  /** For how many bars its meter has lasted there. */
  readonly barsInMeter: number;
}

interface RowCommission extends StaffCommission {
  /** The choices of meters that leave only one bar, as far as they are known. To find that out takes long. */
  readonly metersOfOneBar: Set<string>;
}

/** Bars that follow each other by chance, drawn when they are needed. A question has as many as its limits allow. */
export class Row {
  private readonly places: Place[] = [];
  /** By the number of their bars. `null` where something other than the length is wrong. */
  private readonly drafts: (Draft | null)[] = [];

  constructor(
    private readonly commission: RowCommission,
    /** A row that has begun, if this one has to go on from there. */
    private readonly start?: Row,
  ) {}

  /** What decides which meters it can have: a reading keeps its meter for some bars. */
  get situation(): string {
    const place = this.start?.places[0];
    return place ? `${place.drawn.bars[0]!.timeSignature.toString()} ${place.barsInMeter}` : "";
  }

  /** Draws its first bar. Answers whether there is any. */
  begin(): boolean {
    return this.reach(1);
  }

  /** The question that it becomes within these limits, if any. */
  cut(limits: LengthLimits): Draft | undefined {
    for (let bars = 1; this.reach(bars); bars++) {
      const notesOfBars = this.places.slice(0, bars).map(({ drawn }) => countNotes(drawn));
      const length = measureLength(notesOfBars, this.commission.type, limits);
      if (length) return length.flaw ? undefined : this.getDraft(length.bars);
    }
    return undefined;
  }

  private reach(bars: number): boolean {
    while (this.places.length < bars) {
      const next = this.drawPlace(this.places.at(-1) ?? this.start?.places[0]);
      if (!next) return false;
      this.places.push(next);
    }
    return true;
  }

  private drawPlace(previous: Place | undefined): Place | undefined {
    const { commission } = this;
    const noBars = isATwoVoiceDrill(commission.type) ? [undefined, undefined] : [undefined];
    const previousBars = previous?.drawn.bars ?? noBars;
    const meter = previousBars[0]?.timeSignature;
    const meters = getNextMeters(meter, previous?.barsInMeter ?? 0, commission);
    const drawn = this.drawBars(meters, previousBars);
    if (typeof drawn === "string") return undefined;
    const isSameMeter = drawn.bars[0]!.timeSignature.equals(meter);
    return { drawn, barsInMeter: previous && isSameMeter ? previous.barsInMeter + 1 : 1 };
  }

  /** Where there is but one bar, the voices have to double each other. */
  private drawBars(meters: readonly TimeSignature[], previousBars: readonly (Bar | undefined)[]) {
    const { commission } = this;
    const choice = meters.join();
    if (!commission.metersOfOneBar.has(choice)) {
      const drawn = generateBars(meters, previousBars, commission, Variety.Voices);
      if (typeof drawn !== "string") return drawn;
      commission.metersOfOneBar.add(choice);
    }
    return generateBars(meters, previousBars, commission, Variety.None);
  }

  private getDraft(bars: number): Draft | undefined {
    this.drafts[bars] ??= this.createDraft(this.places.slice(0, bars).map(({ drawn }) => drawn));
    return this.drafts[bars] ?? undefined;
  }

  private createDraft(drawn: readonly SimultaneousBars[]): Draft | null {
    const { type, config } = this.commission;
    const staff = new Staff(isATwoVoiceDrill(type));
    staff.setBars(drawn.flatMap(({ bars }) => bars));
    return findFlaw(staff, drawn, this.commission) ? null : describe(drawn, config);
  }
}

/** Tries out what chance makes of the figures of a drill. Bars may repeat each other, and no limit for the notes holds. */
export function drawRows(type: KIVDrillType, config: DrillConfig, count: number, random: RandomInt): Row[] {
  const place = { question: lateQuestion, previousStaff: undefined, isLastQuestion: false };
  const commission = {
    ...place,
    barsWithSameTimeSignature: 0,
    type,
    config,
    random,
    metersOfOneBar: new Set<string>(),
  };
  const isContinued = isAReadingDrill(type) && getUsableTimeSignatures(commission).length > 1;
  const rows: Row[] = [];
  for (let drawn = 0; drawn < count; drawn++) {
    const row = new Row(commission, isContinued ? rows.at(-1) : undefined);
    if (row.begin()) rows.push(row);
    else if (rows.length === 0) break;
  }
  return rows;
}

function describe(drawn: readonly SimultaneousBars[], config: DrillConfig): Draft {
  const meters = drawn.map(({ bars }) => bars[0]!.timeSignature);
  const elements = drawn.flatMap((simultaneous) => simultaneous.elements);
  const rhythms = drawn.map(({ bars }) => bars.map((bar) => bar.elements.join()).join("/"));
  return {
    drawn,
    startingQuestion: Math.max(
      ...meters.map((meter) => config.getTimeSignatureStartingQuestion(meter)),
      ...elements.map((element) => element.startingQuestion),
    ),
    rhythm: rhythms.join("|"),
    look: meters.join(),
    parts: new Set([...meters, ...elements]),
    bars: new Set(rhythms),
  };
}

/** What the rows become within these limits. */
export const cutRows = (rows: readonly Row[], limits: LengthLimits): Draft[] =>
  rows.flatMap((row) => row.cut(limits) ?? []);
