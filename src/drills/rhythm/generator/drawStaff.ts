import { debugLogging, verboseLogging } from "../../../core/build";
import { Log } from "../../../core/errors/Log";
import { KIVDrillType } from "../../../core/KIVDrillType";
import type { Bar } from "../../../music/rhythm/Bar";
import { ConsecutiveBarsHelper } from "../../../music/rhythm/ConsecutiveBarsHelper";
import { Tie } from "../../../music/rhythm/Tie";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { Staff } from "../../../music/staff/Staff";
import { isAReadingDrill, isATwoVoiceDrill } from "../rhythmDrillTypes";
import { chooseMeter, getUsableTimeSignatures } from "./chooseMeter";
import type { Commission } from "./fillBar";
import { generateBars, type SimultaneousBars } from "./generateBars";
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

/** What a drawn staff has to be. */
interface Demands {
  readonly fewestBars: number;
  readonly fewestNotes: number;
  readonly mostNotes: number;
  /** Whether each bar has to differ from the one before. */
  readonly variety: boolean;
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
  const { minNumberOfBarsPerQuestion: fewestBars, minNumberOfNotes: fewestNotes, maxNumberOfNotes: mostNotes } = config;
  const fewest = { fewestBars, fewestNotes };
  const falloutNotes = isAReadingDrill(type) && isLastQuestion && config.falloutNote ? 1 : 0;
  return (
    tryToDrawStaff({ ...fewest, mostNotes: mostNotes - falloutNotes, variety: true, passes: 200 }, commission) ??
    tryToDrawStaff({ ...fewest, mostNotes, variety: false, passes: 50 }, commission)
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
  const { type, config } = commission;
  const { fewestBars, fewestNotes, mostNotes } = demands;
  const enoughBars = isAReadingDrill(type) ? config.minNumberOfBarsPerQuestion : config.aimedNumberOfBarsPerQuestion;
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

    const notes = countNotes(drawn);
    const isLongEnough =
      (drawn.length >= enoughBars && notes >= fewestNotes) || drawn.length >= config.maxNumberOfBarsPerQuestion;
    if (notes > mostNotes) drawn.pop();
    else if (!isLongEnough) continue;

    const staff = createStaff(
      drawn.flatMap(({ bars }) => bars),
      commission,
    );
    // The staff before that of a reading is changed only by the one that is chosen.
    if (!continued) tieOverBarLines(staff);
    const isCutTooShort = notes > mostNotes && drawn.length < fewestBars;
    const flaw = isCutTooShort
      ? "NOT_ENOUGH_NOTES_AFTER_REMOVING_NOTES"
      : findFlaw(staff, drawn, fewestNotes, commission);
    if (!flaw) {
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

/** Counts the notes of a staff. If two voices are played together, the fuller one counts. */
const countNotes = (drawn: readonly SimultaneousBars[]) =>
  drawn.reduce((sum, { bars }) => sum + Math.max(...bars.map((bar) => bar.getNumberOfNoteValues())), 0);

/** Only a reading keeps a meter for some bars and then has to change it. */
function getNextMeters(current: TimeSignature | undefined, barsInMeter: number, commission: StaffCommission) {
  const { type, config, random } = commission;
  const usable = getUsableTimeSignatures(commission);
  const others = usable.filter((meter) => !meter.equals(current));
  if (!isAReadingDrill(type) || !current || others.length === 0 || others.length === usable.length) return usable;
  const { minNumberOfBarsPerTimeSignature: min, maxNumberOfBarsPerTimeSignature: max } = config;
  return barsInMeter >= max || (barsInMeter >= min && random(1 + max - min) === 0) ? others : [current];
}

function findFlaw(
  staff: Staff,
  drawn: readonly SimultaneousBars[],
  fewestNotes: number,
  commission: StaffCommission,
): string | undefined {
  const { type, previousStaff } = commission;
  if (staff.getMinNumberOfNonSilentNoteValuesPerStaff() === 0) return "NEED_ONE_NON_SILENT_NOTE_VALUE";
  if (type === KIVDrillType.RhythmImitation && staff.getBar(0, 0).getNumberOfNonSilentNoteValues() === 0) {
    return "FIRST_BAR_NEEDS_ONE_NON_SILENT_NOTE_VALUE";
  }
  if (staff.equals(previousStaff)) return "SAME_STAFF_AS_PREVIOUS_ONE";
  if (countNotes(drawn) < fewestNotes) return "NOT_ENOUGH_NOTES";
  const lacksMandatory = !drawn.some((bars) => bars.hasMandatoryElement) && needsMandatoryElement(staff, commission);
  return lacksMandatory ? "STAFF_DOESNT_HAVE_A_MANDATORY_ELEMENT" : undefined;
}

function needsMandatoryElement(staff: Staff, commission: StaffCommission): boolean {
  const { type, config, question } = commission;
  // A reading has to keep its meter for a while, also one without mandatory elements.
  const meters = isAReadingDrill(type)
    ? staff.getBars().map(({ timeSignature }) => timeSignature)
    : getUsableTimeSignatures(commission);
  return meters
    .flatMap((meter) => config.getRhythmElements(meter) ?? [])
    .some((element) => element.isDemanded() && element.startingQuestion <= question);
}

/**
 * A tie over a bar line stands in both bars. Its first half is written only when the staff is complete: a bar that was
 * thrown away would leave a tie to nowhere behind.
 */
function tieOverBarLines(staff: Staff, before?: Staff): void {
  for (const voice of staff.isTwoStaffSystem() ? [0, 1] : [0]) {
    let previous = before?.getLastBarOfStaff(voice);
    for (const bar of staff.getBarsOfStaff(voice)) {
      previous?.removeEndingTie();
      if (bar.isStartingWithATie()) previous?.add(Tie.INSTANCE);
      previous = bar;
    }
  }
}
