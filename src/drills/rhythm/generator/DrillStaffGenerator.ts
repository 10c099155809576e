import { debugLogging, verboseLogging } from "../../../core/build";
import { Log } from "../../../core/errors/Log";
import { KIVDrillType } from "../../../core/KIVDrillType";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { Bar } from "../../../music/rhythm/Bar";
import { ConsecutiveBarsHelper } from "../../../music/rhythm/ConsecutiveBarsHelper";
import { Tie } from "../../../music/rhythm/Tie";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { Staff } from "../../../music/staff/Staff";
import type { DrillConfig } from "../DrillConfig";
import { isADictationDrill, isAReadingDrill, isATwoVoiceDrill } from "../rhythmDrillTypes";
import { getUsableTimeSignatures, setTempo } from "./chooseMeter";
import type { Commission } from "./fillBar";
import { generateBars, MAXIMUM_PASSES, type SimultaneousBars } from "./generateBars";

interface StaffCommission extends Commission {
  readonly type: KIVDrillType;
  readonly previousStaff: PositionedStaff | undefined;
  readonly isLastQuestion: boolean;
  readonly barsWithSameTimeSignature: number;
}

/** Makes the staves of rhythm drills. */
export const DrillStaffGenerator = {
  /**
   * The staff of a question, which is counted from 1: a copy when it is written in advance, otherwise drawn by chance.
   * Absent when the configuration asks for what cannot be.
   *
   * In a reading it continues `previousStaff`, whose last meter has lasted `barsWithSameTimeSignature` bars. That staff
   * may get a tie or a cautionary meter at its end, and then has to be drawn again.
   */
  getStaff(
    type: KIVDrillType,
    config: DrillConfig,
    question: number,
    previousStaff: PositionedStaff | undefined,
    isLastQuestion: boolean,
    barsWithSameTimeSignature: number,
    random: RandomInt,
  ): PositionedStaff | undefined {
    const commission = { type, config, question, previousStaff, isLastQuestion, barsWithSameTimeSignature, random };
    const staff = config.isFixed(question) ? copyStaff(commission) : drawStaff(commission);
    if (typeof staff === "string") {
      Log.I(`DrillStaffGenerator: ${staff}`);
      return undefined;
    }
    const meter = staff.getBars()[0]?.timeSignature;
    if (previousStaff?.getLastBar()?.timeSignature.equals(meter) === false) {
      previousStaff.setCautionaryTimeSignature(meter);
    }
    staff.done();
    return staff;
  },
};

function createStaff(bars: Bar[], { type, config, isLastQuestion }: StaffCommission): PositionedStaff {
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

const getVoices = (type: KIVDrillType) => (isATwoVoiceDrill(type) ? [0, 1] : [0]);

function copyStaff(commission: StaffCommission): PositionedStaff {
  const { config, question, previousStaff } = commission;
  const bars = config.questions![question - 1]!.map((bar) => bar.clone());
  const staff = createStaff(bars, commission);
  let previous = previousStaff?.getLastBarOfStaff(0);
  for (const [index, bar] of staff.getBarsOfStaff(0).entries()) {
    setTempo(config, bar, previous);
    if (staff.isTwoStaffSystem()) staff.getBar(1, index).setTempo(bar.tempo);
    previous = bar;
  }
  return staff;
}

/** Or why there is none. */
function drawStaff(commission: StaffCommission): PositionedStaff | string {
  const { type, config, previousStaff, isLastQuestion } = commission;
  const isReading = isAReadingDrill(type);
  const enoughBars = isReading ? config.minNumberOfBarsPerQuestion : config.aimedNumberOfBarsPerQuestion;
  const maxNotes = config.maxNumberOfNotes - (isReading && isLastQuestion && config.falloutNote ? 1 : 0);
  let drawn: SimultaneousBars[] = [];
  let barsInMeter = commission.barsWithSameTimeSignature;
  let flaw: string | undefined;

  for (let pass = 0; pass <= MAXIMUM_PASSES; pass++) {
    const previousBars = drawn.at(-1)?.bars ?? getVoices(type).map((voice) => previousStaff?.getLastBarOfStaff(voice));
    const previousMeter = previousBars[0]?.timeSignature;
    const next = generateBars(getNextMeters(previousMeter, barsInMeter, commission), previousBars, commission);
    if (typeof next === "string") return next;
    drawn.push(next);
    barsInMeter = next.bars[0]!.timeSignature.equals(previousMeter) ? barsInMeter + 1 : 1;

    const notes = countNotes(drawn);
    const isLongEnough =
      (drawn.length >= enoughBars && notes >= config.minNumberOfNotes) ||
      drawn.length >= config.maxNumberOfBarsPerQuestion;
    if (notes > maxNotes) drawn.pop();
    else if (!isLongEnough) continue;

    const staff = createStaff(
      drawn.flatMap(({ bars }) => bars),
      commission,
    );
    const isCutTooShort = notes > maxNotes && drawn.length < config.minNumberOfBarsPerQuestion;
    flaw = isCutTooShort ? "NOT_ENOUGH_NOTES_AFTER_REMOVING_NOTES" : findFlaw(staff, drawn, commission);
    if (!flaw) {
      tieOverBarLines(staff, commission);
      if (debugLogging) Log.D(`DrillStaffGenerator: staff generated in ${pass + 1} passes`);
      return staff;
    }
    if (verboseLogging) Log.V(`DrillStaffGenerator pass: ${flaw}`);
    drawn = [];
    barsInMeter = commission.barsWithSameTimeSignature;
  }
  return `MAXIMUM_PASSES have been made: drill config problem. LastFailingReason: ${flaw ?? ""}`;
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

function findFlaw(staff: Staff, drawn: readonly SimultaneousBars[], commission: StaffCommission): string | undefined {
  const { type, config, previousStaff } = commission;
  if (staff.getMinNumberOfNonSilentNoteValuesPerStaff() === 0) return "NEED_ONE_NON_SILENT_NOTE_VALUE";
  if (type === KIVDrillType.RhythmImitation && staff.getBar(0, 0).getNumberOfNonSilentNoteValues() === 0) {
    return "FIRST_BAR_NEEDS_ONE_NON_SILENT_NOTE_VALUE";
  }
  if (staff.equals(previousStaff)) return "SAME_STAFF_AS_PREVIOUS_ONE";
  if (isADictationDrill(type) && previousStaff && Staff.areSoundingTheSame(staff, previousStaff, false, false, false)) {
    return "STAFF_IS_SOUNDING_THE_SAME_AS_PREVIOUS_ONE";
  }
  if (countNotes(drawn) < config.minNumberOfNotes) return "NOT_ENOUGH_NOTES";
  const lacksMandatory = needsMandatoryElement(commission) && !drawn.some((bars) => bars.hasMandatoryElement);
  return lacksMandatory ? "STAFF_DOESNT_HAVE_A_MANDATORY_ELEMENT" : undefined;
}

function needsMandatoryElement(commission: Commission): boolean {
  const { config, question } = commission;
  return getUsableTimeSignatures(commission)
    .flatMap((meter) => config.getRhythmElements(meter) ?? [])
    .some((element) => element.isDemanded() && element.startingQuestion <= question);
}

/**
 * A tie over a bar line stands in both bars. Its first half is written only when the staff is complete: a bar that was
 * thrown away would leave a tie to nowhere behind.
 */
function tieOverBarLines(staff: Staff, { type, previousStaff }: StaffCommission): void {
  for (const voice of getVoices(type)) {
    let previous = previousStaff?.getLastBarOfStaff(voice);
    for (const bar of staff.getBarsOfStaff(voice)) {
      previous?.removeEndingTie();
      if (bar.isStartingWithATie()) previous?.add(Tie.INSTANCE);
      previous = bar;
    }
  }
}
