import { debugLogging, verboseLogging } from "../../../core/build";
import { Log } from "../../../core/errors/Log";
import { KIVDrillType } from "../../../core/KIVDrillType";
import type { Bar } from "../../../music/rhythm/Bar";
import { ConsecutiveBarsHelper } from "../../../music/rhythm/ConsecutiveBarsHelper";
import { Tie } from "../../../music/rhythm/Tie";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { Staff } from "../../../music/staff/Staff";
import type { DrillConfig } from "../DrillConfig";
import { isAReadingDrill, isATwoVoiceDrill } from "../rhythmDrillTypes";
import { chooseMeter, getUsableTimeSignatures } from "./chooseMeter";
import type { Commission } from "./fillBar";
import { generateBars, type SimultaneousBars, Variety } from "./generateBars";
import { findSparseBars } from "./sparseBars";

/** Which staff is wanted. */
export interface StaffCommission extends Commission {
  readonly type: KIVDrillType;
  /** The one that was asked before. A new one differs from it, and in a reading goes on where it ends. */
  readonly previousStaff: PositionedStaff | undefined;
  /** Like the next one, this matters to readings only. */
  readonly isLastQuestion: boolean;
  /** For how many bars the meter at the end of the previous staff has lasted. */
  readonly barsWithSameTimeSignature: number;
}

/** The options that decide how long a staff gets. */
export type LengthLimits = Pick<
  DrillConfig,
  | "minNumberOfBarsPerQuestion"
  | "aimedNumberOfBarsPerQuestion"
  | "maxNumberOfBarsPerQuestion"
  | "minNumberOfNotes"
  | "maxNumberOfNotes"
>;

export function getLengthLimits(config: DrillConfig): LengthLimits {
  const { minNumberOfBarsPerQuestion, aimedNumberOfBarsPerQuestion, maxNumberOfBarsPerQuestion } = config;
  const { minNumberOfNotes, maxNumberOfNotes } = config;
  const bars = { minNumberOfBarsPerQuestion, aimedNumberOfBarsPerQuestion, maxNumberOfBarsPerQuestion };
  return { ...bars, minNumberOfNotes, maxNumberOfNotes };
}

/** What a drawn staff has to be. */
interface Demands {
  readonly mostNotes: number;
  readonly variety: Variety;
  /** How often a bar may be drawn before the staff is given up. */
  readonly passes: number;
}

/** The staff that a new one continues. */
export const getContinuedStaff = ({ type, previousStaff }: StaffCommission) =>
  isAReadingDrill(type) ? previousStaff : undefined;

const getVoices = (type: KIVDrillType) => (isATwoVoiceDrill(type) ? [0, 1] : [0]);

export function createStaff(bars: Bar[], { type, config, isLastQuestion }: StaffCommission): PositionedStaff {
  const isReading = isAReadingDrill(type);
  const staff = new PositionedStaff(isATwoVoiceDrill(type));
  staff.setDisplayEndBarLine(isReading && isLastQuestion && !config.falloutNote);
  staff.setDisplayFalloutNote(config.falloutNote && (isLastQuestion || !isReading));
  staff.setBars(bars);
  for (const voice of getVoices(type)) {
    for (const [index, bar] of staff.getBarsOfStaff(voice).entries()) {
      ConsecutiveBarsHelper.setDisplayTimeSignature(bar, staff.getBarsOfStaff(0)[index - 1], index === 0);
    }
  }
  return staff;
}

/**
 * A staff as the options of its drill demand it, absent when there is hardly any. Where the elements leave little choice,
 * its bars may repeat each other.
 */
export function drawStaff(commission: StaffCommission): PositionedStaff | undefined {
  const { type, config, isLastQuestion } = commission;
  const { maxNumberOfNotes: mostNotes } = config;
  const falloutNotes = isAReadingDrill(type) && isLastQuestion && config.falloutNote ? 1 : 0;
  return (
    tryToDrawStaff({ mostNotes: mostNotes - falloutNotes, variety: Variety.Bars, passes: 200 }, commission) ??
    tryToDrawStaff({ mostNotes, variety: Variety.None, passes: 50 }, commission)
  );
}

/**
 * One of the bars with the fewest notes. It is there for drills in which chance hardly ever finds a staff, since nearly all
 * their bars are silent, too full or the same. Absent when no bar can be made of the elements.
 */
export function drawSparseStaff(commission: StaffCommission): PositionedStaff | undefined {
  const { type, config, previousStaff, barsWithSameTimeSignature } = commission;
  const continued = getContinuedStaff(commission);
  const previousBar = continued?.getLastBarOfStaff(0);
  const meters = getNextMeters(previousBar?.timeSignature, barsWithSameTimeSignature, commission);
  const empty = chooseMeter(meters, previousBar, commission);
  const [first, second = first] = empty ? findSparseBars(empty.timeSignature, config) : [];
  if (!empty || !first || !second) return undefined;
  const [upper, lower] = first.bar.equals(previousStaff?.getBar(0, 0)) ? [second, first] : [first, second];
  const bars = getVoices(type).map((voice) => {
    const bar = empty.clone();
    bar.setElements((voice === 0 ? upper : lower).bar.elements);
    return bar;
  });
  const staff = createStaff(bars, commission);
  tieOverBarLines(staff, continued);
  return staff;
}

function tryToDrawStaff(demands: Demands, commission: StaffCommission): PositionedStaff | undefined {
  const { type } = commission;
  const limits = { ...getLengthLimits(commission.config), maxNumberOfNotes: demands.mostNotes };
  const continued = getContinuedStaff(commission);
  let drawn: SimultaneousBars[] = [];
  let barsInMeter = commission.barsWithSameTimeSignature;

  for (let pass = 1; pass <= demands.passes; pass++) {
    const previousBars = drawn.at(-1)?.bars ?? getVoices(type).map((voice) => continued?.getLastBarOfStaff(voice));
    const previousMeter = previousBars[0]?.timeSignature;
    const meters = getNextMeters(previousMeter, barsInMeter, commission);
    const next = generateBars(meters, previousBars, commission, demands.variety);
    if (typeof next === "string") {
      if (verboseLogging) Log.V(`DrillStaffGenerator: ${next}`);
      return undefined;
    }
    drawn.push(next);
    barsInMeter = next.bars[0]!.timeSignature.equals(previousMeter) ? barsInMeter + 1 : 1;

    const length = measureLength(drawn.map(countNotes), type, limits);
    if (!length) continue;
    drawn.length = length.bars;
    const staff = createStaff(
      drawn.flatMap(({ bars }) => bars),
      commission,
    );
    tieOverBarLines(staff);
    const flaw = length.flaw ?? findFlaw(staff, drawn, commission);
    if (!flaw) {
      // The staff before that of a reading is changed only by the one that is chosen.
      if (continued) tieOverBarLines(staff, continued);
      if (debugLogging) Log.D(`DrillStaffGenerator: staff generated in ${pass} passes`);
      return staff;
    }
    if (verboseLogging) Log.V(`DrillStaffGenerator pass: ${flaw}`);
    drawn = [];
    barsInMeter = commission.barsWithSameTimeSignature;
  }
  return undefined;
}

/** If two voices are played together, the fuller one counts. */
export const countNotes = ({ bars }: SimultaneousBars): number =>
  Math.max(...bars.map((bar) => bar.getNumberOfNoteValues()));

/** The number of bars with which a staff is content if they have notes enough. */
export const getAimedBars = (type: KIVDrillType, limits: LengthLimits): number =>
  isAReadingDrill(type) ? limits.minNumberOfBarsPerQuestion : limits.aimedNumberOfBarsPerQuestion;

/**
 * How many of its bars a staff keeps, given the notes of each; absent as long as it needs another bar. One that has got
 * too many notes goes without its last bar.
 */
export function measureLength(
  notesOfBars: readonly number[],
  type: KIVDrillType,
  limits: LengthLimits,
): { readonly bars: number; readonly flaw?: string } | undefined {
  const { minNumberOfBarsPerQuestion: fewestBars, minNumberOfNotes: fewestNotes } = limits;
  const bars = notesOfBars.length;
  const notes = notesOfBars.reduce((sum, count) => sum + count, 0);
  if (notes > limits.maxNumberOfNotes) {
    const isEnough = bars > fewestBars && notes - notesOfBars.at(-1)! >= fewestNotes;
    return { bars: bars - 1, flaw: isEnough ? undefined : "NOT_ENOUGH_NOTES_AFTER_REMOVING_NOTES" };
  }
  if (bars >= limits.maxNumberOfBarsPerQuestion) {
    return { bars, flaw: notes >= fewestNotes ? undefined : "NOT_ENOUGH_NOTES" };
  }
  return bars >= getAimedBars(type, limits) && notes >= fewestNotes ? { bars } : undefined;
}

/** Only a reading keeps a meter for some bars and then has to change it. */
export function getNextMeters(current: TimeSignature | undefined, barsInMeter: number, commission: StaffCommission) {
  const { type, config, random } = commission;
  const usable = getUsableTimeSignatures(commission);
  const others = usable.filter((meter) => !meter.equals(current));
  if (!isAReadingDrill(type) || !current || others.length === 0 || others.length === usable.length) return usable;
  const { minNumberOfBarsPerTimeSignature: min, maxNumberOfBarsPerTimeSignature: max } = config;
  return barsInMeter >= max || (barsInMeter >= min && random(1 + max - min) === 0) ? others : [current];
}

/** Tells what is wrong with a staff apart from its length. */
export function findFlaw(
  staff: Staff,
  drawn: readonly SimultaneousBars[],
  commission: StaffCommission,
): string | undefined {
  const { type, previousStaff } = commission;
  if (staff.getMinNumberOfNonSilentNoteValuesPerStaff() === 0) return "NEED_ONE_NON_SILENT_NOTE_VALUE";
  if (type === KIVDrillType.RhythmImitation && staff.getBar(0, 0).getNumberOfNonSilentNoteValues() === 0) {
    return "FIRST_BAR_NEEDS_ONE_NON_SILENT_NOTE_VALUE";
  }
  if (staff.equals(previousStaff)) return "SAME_STAFF_AS_PREVIOUS_ONE";
  const lacksMandatory = !drawn.some((bars) => bars.hasMandatoryElement) && needsMandatoryElement(staff, commission);
  return lacksMandatory ? "STAFF_DOESNT_HAVE_A_MANDATORY_ELEMENT" : undefined;
}

/** A meter without mandatory elements comes, too. */
const needsMandatoryElement = (staff: Staff, { config, question }: StaffCommission) =>
  staff
    .getBars()
    .flatMap(({ timeSignature }) => config.getRhythmElements(timeSignature) ?? [])
    .some((element) => element.isDemanded() && element.startingQuestion <= question);

/**
 * A tie over a bar line stands in both bars. Its first half is written only when the staff is complete: a bar that was
 * thrown away would leave a tie to nowhere behind.
 */
export function tieOverBarLines(staff: Staff, before?: Staff): void {
  for (const voice of staff.isTwoStaffSystem() ? [0, 1] : [0]) {
    let previous = before?.getLastBarOfStaff(voice);
    for (const bar of staff.getBarsOfStaff(voice)) {
      previous?.removeEndingTie();
      if (bar.isStartingWithATie()) previous?.add(Tie.INSTANCE);
      previous = bar;
    }
  }
}
