import type { KIVDrillType } from "../../../core/KIVDrillType";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import { createStaff, getVoices } from "../../../drills/kiv/writing/staves";
import type { DrillConfig, FixedQuestion } from "../../../drills/rhythm/DrillConfig";
import { isAReadingDrill, isATwoVoiceDrill } from "../../../drills/rhythm/rhythmDrillTypes";
import { getStaffRatio } from "../../../drills/rhythm/staffRatio";
import type { Bar } from "../../../music/rhythm/Bar";
import { renewEquation } from "../../../music/rhythm/meterChanges";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { EditorWarning } from "../EditorWarning";

const mostQuestions = 32;

/** The questions that a drill has in advance, while they are edited. The drill is changed by `apply` alone. */
export class FixedQuestions {
  /** A question stays the same object through all changes. */
  readonly questions: FixedQuestion[];
  readonly type: KIVDrillType;
  readonly isTwoVoice: boolean;
  readonly falloutNote: boolean;
  /** The meters that a new bar can have. */
  readonly timeSignatures: readonly TimeSignature[];

  /** Kept until their question changes: a card is painted again whenever it is given another staff. */
  private readonly staves = new WeakMap<FixedQuestion, PositionedStaff>();

  constructor(drill: CustomDrill) {
    const config = drill.getDrillConfig();
    this.questions = config.questions?.map((bars) => [...bars]) ?? [];
    this.type = drill.type as KIVDrillType;
    this.isTwoVoice = isATwoVoiceDrill(this.type);
    this.falloutNote = config.falloutNote;
    this.timeSignatures = config.timeSignatures?.map(({ timeSignature }) => timeSignature) ?? [];
  }

  /** For showing a question; it is not to be written on. */
  getStaff(question: FixedQuestion): PositionedStaff {
    const kept = this.staves.get(question);
    if (kept) return kept;
    const staff = createStaff(question, this.isTwoVoice);
    staff.setDisplayFalloutNote(this.falloutNote);
    staff.done();
    this.staves.set(question, staff);
    return staff;
  }

  /** A staff keeps its width, and gets flatter to hold many notes. */
  getStaffSize(width: number, numberOfNotes: number): { width: number; height: number } {
    return { width, height: Math.round(width / getStaffRatio(this.type, numberOfNotes, this.falloutNote)) };
  }

  /** Returns the bar before a question, or before a new one. Only a reading goes on from one question to the next. */
  getBarBefore(question?: FixedQuestion): Bar | undefined {
    const index = question ? this.questions.indexOf(question) : this.questions.length;
    return isAReadingDrill(this.type) ? this.questions[index - 1]?.at(-1) : undefined;
  }

  checkRoom(): EditorWarning | undefined {
    if (this.questions.length < mostQuestions) return undefined;
    return { key: "custom_drill_max_fixed_questions", values: { max: mostQuestions } };
  }

  /** Gives `edited` the bars, or without it adds a question. */
  put(bars: readonly Bar[], edited?: FixedQuestion): void {
    if (edited) {
      edited.splice(0, edited.length, ...bars);
      this.staves.delete(edited);
    } else {
      this.questions.push([...bars]);
    }
    this.renewEquations();
  }

  move(from: number, to: number): void {
    this.questions.splice(to, 0, ...this.questions.splice(from, 1));
    this.renewEquations();
  }

  remove(question: FixedQuestion): void {
    this.questions.splice(this.questions.indexOf(question), 1);
    this.renewEquations();
  }

  apply(config: DrillConfig): void {
    config.questions = this.questions.map((bars) => [...bars]);
  }

  /** An equation that was chosen behind another question would name a meter that is no longer there. */
  private renewEquations(): void {
    for (const question of this.questions) {
      if (!question[0]?.mixedMeterHelper) continue;
      this.staves.delete(question);
      for (const voice of getVoices(this.isTwoVoice)) {
        const bar = question[voice]!.clone();
        renewEquation(this.getBarBefore(question), bar);
        question[voice] = bar;
      }
    }
  }
}
