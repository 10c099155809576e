import type { KIVDrillType } from "../../core/KIVDrillType";
import { decodeBase64, encodeBase64 } from "../../core/utils/base64";
import type { RandomInt } from "../../core/utils/RandomInt";
import { Bar } from "../../music/rhythm/Bar";
import { getClassVariable } from "../../music/rhythm/getClassVariable";
import { MixedMetersType } from "../../music/rhythm/MixedMetersType";
import type { NoteValue } from "../../music/rhythm/NoteValue";
import type { RhythmElement } from "../../music/rhythm/RhythmElement";
import { membersOf, valueOr } from "../../music/rhythm/storedValues";
import type { Tie } from "../../music/rhythm/Tie";
import type { TimeSignature } from "../../music/rhythm/TimeSignature";
import type { Tuplet } from "../../music/rhythm/Tuplet";
import { getDrillDefaults } from "./drillDefaults";
import { DrillRhythmElement } from "./DrillRhythmElement";
import { DrillTimeSignature } from "./DrillTimeSignature";
import { InputWheelType } from "./InputWheelType";
import { isATwoVoiceDrill } from "./rhythmDrillTypes";
import { RhythmRules } from "./RhythmRules";

/** The bars of one question. Two voices alternate: the upper one of the first bar, the lower one, the next upper one. */
export type FixedQuestion = Bar[];

/**
 * All that tells one rhythm drill from another: the rhythms that it makes or has, how they are played and answered, and
 * how the answers are scored. The order of the fields is that of the stored form.
 */
export class DrillConfig {
  rules = RhythmRules.Simple;
  /** Whether a beat may end with a single rest that is shorter than the beat, as in an eighth note and an eighth rest. */
  allowRestsAtTheEndOfBeats = false;
  /** Of the first bar of each question, in beats a minute. */
  tempo = 0;
  /** A change of meter that would make the beats faster than this is drawn again. */
  maxTempo = 0;
  swingEighths = false;
  /** Closes each question, in reading drills only the last one, with a note on the next downbeat. */
  falloutNote = false;
  mixedMetersType = MixedMetersType.EqualNoteDurations;
  /** Even where equal note durations follow from the denominators. */
  alwaysDisplayMixedMeterHelpers = false;
  inputWheelType = InputWheelType.Dynamic;
  minNumberOfBarsPerQuestion = 0;
  maxNumberOfBarsPerQuestion = 0;
  /** What imitations and dictations try to reach. Readings are content with the minimum. */
  aimedNumberOfBarsPerQuestion = 0;
  /** Only readings change the meter within a question. */
  minNumberOfBarsPerTimeSignature = 0;
  maxNumberOfBarsPerTimeSignature = 0;
  /** Rests count as notes here. */
  minNumberOfNotes = 0;
  maxNumberOfNotes = 0;
  /** 0 is a drill without end. */
  numberOfQuestions = 0;
  maxWrongAnswers_4stars = 0;
  maxWrongAnswers_3stars = 0;
  maxWrongAnswers_2stars = 0;
  pointsPerAnswer = 0;
  /** Milliseconds: how far a tap may miss its note, or in dictations the time for an answer. */
  timeLimit = 0;
  /** Whether a user who is slower on average does not pass. */
  forcedTimeLimit = false;
  /** For each millisecond, in dictations for each second, below the time limit. */
  bonusPoints = 0;
  timeSignatures: DrillTimeSignature[] | undefined = undefined;
  /** What rhythms are made of, by the text of their time signature. */
  rhythmElements: Map<string, DrillRhythmElement[]> | undefined = undefined;
  /** Written in advance; question 1 comes first. */
  questions: FixedQuestion[] | undefined = [];
  /** What a later version of the program may have stored, kept for it. */
  readonly #unknownMembers: [string, unknown][] = [];

  /** Without time signatures and rhythm elements, which make the drill. */
  static getDefaultConfig(type: KIVDrillType): DrillConfig {
    const defaults: Partial<DrillConfig> = getDrillDefaults(type);
    return Object.assign(new DrillConfig(), defaults);
  }

  static getDefaultArcadeConfig(type: KIVDrillType): DrillConfig {
    const config = DrillConfig.getDefaultConfig(type);
    config.pointsPerAnswer = 100;
    config.numberOfQuestions = 0;
    config.maxWrongAnswers_4stars = 0;
    config.maxWrongAnswers_3stars = 0;
    config.maxWrongAnswers_2stars = 0;
    return config;
  }

  static fromJSON(text: string): DrillConfig {
    return DrillConfig.fromJSONObject(JSON.parse(text));
  }

  static fromJSONObject(object: unknown): DrillConfig {
    const { timeSignatures, rhythmElements, questions, ...others } = membersOf(object);
    const config = new DrillConfig();
    const fields = config as unknown as Record<string, unknown>;
    for (const [key, value] of Object.entries(others)) {
      // Drills come from other people, whose text must not replace an operation.
      if (Object.hasOwn(fields, key)) fields[key] = valueOr(value, fields[key]);
      else config.#unknownMembers.push([key, value]);
    }
    if (timeSignatures) {
      config.timeSignatures = readList(timeSignatures, (entry) => DrillTimeSignature.fromJSONObject(entry));
    }
    if (rhythmElements) {
      const readElements = (list: unknown) => readList(list, (entry) => DrillRhythmElement.fromJSONObject(entry));
      config.rhythmElements = new Map(Object.entries(rhythmElements).map(([key, list]) => [key, readElements(list)]));
    }
    if (questions !== undefined) {
      const readBars = (bars: unknown) => readList(bars, (bar) => Bar.fromJSONObject(bar));
      config.questions = questions ? readList(questions, readBars) : undefined;
    }
    return config;
  }

  /** The note values of the longest question. Where two voices are played together, the fuller one counts in each bar. */
  static getFixedQuestionsMaxNumberOfNotes(type: KIVDrillType, questions: readonly FixedQuestion[] = []): number {
    return Math.max(0, ...questions.map((bars) => countNoteValues(bars, isATwoVoiceDrill(type) ? 2 : 1)));
  }

  // Making a drill

  addTimeSignature(timeSignature: TimeSignature, startingQuestion = 0): void {
    (this.timeSignatures ??= []).push(new DrillTimeSignature(timeSignature, startingQuestion));
  }

  addRhythmElement(
    timeSignature: TimeSignature,
    rhythmElement: RhythmElement,
    weight: number,
    mandatory = false,
    startingQuestion = 0,
  ): void {
    const element = new DrillRhythmElement(rhythmElement, weight, mandatory, startingQuestion);
    const list = this.getRhythmElements(timeSignature);
    if (list) list.push(element);
    else this.setRhythmElements(timeSignature, [element]);
  }

  /** Every generated staff in the meter holds at least one of its mandatory elements. */
  addMandatoryRhythmElement(timeSignature: TimeSignature, rhythmElement: RhythmElement, weight: number): void {
    this.addRhythmElement(timeSignature, rhythmElement, weight, true);
  }

  setRhythmElements(timeSignature: TimeSignature, elements: DrillRhythmElement[]): void {
    (this.rhythmElements ??= new Map()).set(timeSignature.toString(), elements);
  }

  /** Gives a meter the elements of another one, in a list of its own. */
  copyTimeSignatureRhythmElements(source: TimeSignature, target: TimeSignature): void {
    const elements = this.getRhythmElements(source);
    if (elements) this.setRhythmElements(target, [...elements]);
  }

  /** Forgets what was chosen for time signatures that the drill no longer has. */
  getRidOfOrphanRhythmElements(): void {
    const used = new Set(this.timeSignatures?.map(({ timeSignature }) => timeSignature.toString()));
    for (const key of this.rhythmElements?.keys() ?? []) if (!used.has(key)) this.rhythmElements!.delete(key);
  }

  addQuestion(...bars: FixedQuestion): void {
    (this.questions ??= []).push(bars);
  }

  // Asking it

  /** The question from which a meter may appear, -1 when the drill does not have it. */
  getTimeSignatureStartingQuestion(timeSignature: TimeSignature): number {
    return this.timeSignatures?.find((entry) => entry.timeSignature.equals(timeSignature))?.startingQuestion ?? -1;
  }

  /** How many meters may appear in a question. */
  getNumberOfTimeSignatures(question: number): number {
    return this.timeSignatures?.filter(({ startingQuestion }) => startingQuestion <= question).length ?? 0;
  }

  getRhythmElements(timeSignature: TimeSignature): DrillRhythmElement[] | undefined {
    return this.rhythmElements?.get(timeSignature.toString());
  }

  getTotalWeight(timeSignature: TimeSignature): number {
    return this.getRhythmElements(timeSignature)?.reduce((sum, { weight }) => sum + weight, 0) ?? 0;
  }

  /** One of those that are wanted, by chance but in proportion to the weights. Absent when none of them has any. */
  getRandomRhythmElement(
    timeSignature: TimeSignature,
    random: RandomInt,
    isWanted: (element: DrillRhythmElement) => boolean = () => true,
  ): DrillRhythmElement | undefined {
    const wanted = this.getRhythmElements(timeSignature)?.filter(isWanted) ?? [];
    const total = wanted.reduce((sum, { weight }) => sum + weight, 0);
    if (total <= 0) return undefined;
    let place = random(total);
    return wanted.find(({ weight }) => (place -= weight) < 0);
  }

  /** Whether this question is written in advance or, without a number, whether any question is. */
  isFixed(question = 0): boolean {
    const count = this.questions?.length ?? 0;
    return count > 0 && question <= count;
  }

  getRealMaxNumberOfNotes(type: KIVDrillType): number {
    return Math.max(this.maxNumberOfNotes, DrillConfig.getFixedQuestionsMaxNumberOfNotes(type, this.questions));
  }

  /** Whether the meter can change in a way that raises the question what happens to the tempo. */
  hasDifferentTimeSignatures(): boolean {
    const [first, ...others] = this.timeSignatures?.map(({ timeSignature }) => timeSignature) ?? [];
    return others.some(
      (other) =>
        other.denominator !== first!.denominator ||
        other.isCompoundTimeSignature() !== first!.isCompoundTimeSignature(),
    );
  }

  /** The most wrong answers that still earn a number of stars. */
  getMaxWrongAnswers(stars: number): number {
    switch (stars) {
      case 5:
        return 0;
      case 4:
        return this.maxWrongAnswers_4stars;
      case 3:
        return this.maxWrongAnswers_3stars;
      case 2:
        return this.maxWrongAnswers_2stars;
      default:
        return this.numberOfQuestions;
    }
  }

  /** The shared items that the drill can ask for, each once, in the order in which they first appear. */
  getSimpleElements(): Set<NoteValue | Tuplet | Tie> {
    const generated = this.timeSignatures?.flatMap(({ timeSignature }) => this.getRhythmElements(timeSignature) ?? []);
    const sequences = [
      ...(generated?.map(({ rhythmElement }) => rhythmElement) ?? []),
      ...(this.questions?.flat() ?? []),
    ];
    const items = sequences.flatMap(({ elements }) => elements.map(getClassVariable));
    return new Set(items.filter((item) => item !== undefined));
  }

  // Comparing and storing it

  equals(other: unknown): boolean {
    if (!(other instanceof DrillConfig)) return false;
    const { timeSignatures, rhythmElements, questions, ...values } = this;
    return (
      Object.entries(values).every(([key, value]) => value === other[key as keyof DrillConfig]) &&
      areSame(timeSignatures, other.timeSignatures, areEqual) &&
      (rhythmElements?.size ?? 0) === (other.rhythmElements?.size ?? 0) &&
      [...(rhythmElements ?? [])].every(
        ([key, list]) => other.rhythmElements!.has(key) && areSame(list, other.rhythmElements!.get(key), areEqual),
      ) &&
      areSame(questions, other.questions, (bars, otherBars) => areSame(bars, otherBars, areEqual))
    );
  }

  toString(): string {
    const fields = Object.entries(this).map(([name, value]) => `${name}=${value ?? null}`);
    return `DrillConfig{${fields.join(", ")}}`;
  }

  toJSON(): object {
    const fields = Object.entries(this).map(([key, value]) => [
      key,
      value instanceof Map ? Object.fromEntries(value) : (value ?? null),
    ]);
    return Object.fromEntries([...fields, ...this.#unknownMembers]);
  }
}

/** The text in which custom drills carry a configuration. */
export const getBase64EncodedDrillConfigJSON = (config: DrillConfig): string => encodeBase64(JSON.stringify(config));

/** Whoever reads a text catches the error of a damaged one. */
export const getDrillConfigFromBase64EncodedJSON = (text: string): DrillConfig =>
  DrillConfig.fromJSON(decodeBase64(text));

const readList = <Item>(stored: unknown, read: (item: unknown) => Item): Item[] =>
  (stored as unknown[]).map((item) => read(item));

function countNoteValues(bars: FixedQuestion, voices: number): number {
  let sum = 0;
  for (let i = 0; i + voices <= bars.length; i += voices)
    sum += Math.max(...bars.slice(i, i + voices).map((bar) => bar.getNumberOfNoteValues()));
  return sum;
}

const areEqual = (one: { equals(other: unknown): boolean }, other: unknown) => one.equals(other);

/** An absent list is as good as an empty one. */
const areSame = <Item>(one: readonly Item[] = [], other: readonly Item[] = [], isSame: (a: Item, b: Item) => boolean) =>
  one.length === other.length && one.every((item, i) => isSame(item, other[i]!));
