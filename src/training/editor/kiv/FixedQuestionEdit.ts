import { GrowingStaff } from "../../../drills/kiv/writing/GrowingStaff";
import { blankBarsLike } from "../../../drills/kiv/writing/staves";
import type { FixedQuestion } from "../../../drills/rhythm/DrillConfig";
import { Bar } from "../../../music/rhythm/Bar";
import type { AskForMeter } from "../../../music/rhythm/meterChanges";
import { NoteValueType } from "../../../music/rhythm/NoteValueType";
import type { EditorWarning } from "../EditorWarning";
import type { FixedQuestions } from "./FixedQuestions";

/** The writing of one fixed question. The list is changed by `finish` alone. */
export class FixedQuestionEdit extends GrowingStaff {
  private onChange: (() => void) | undefined;

  private constructor(
    private readonly list: FixedQuestions,
    askForMeter: AskForMeter,
    bars: readonly Bar[],
    readonly edited?: FixedQuestion,
  ) {
    super(bars, list.isTwoVoice, {
      nextBar: askIfThereIsAChoice(list, askForMeter),
      firstBar: list.timeSignatures.length > 1 ? askForMeter : undefined,
      barBefore: list.getBarBefore(edited),
    });
    this.staff.setDisplayFalloutNote(list.falloutNote);
    this.staff.done();
  }

  static of(question: FixedQuestion, list: FixedQuestions, askForMeter: AskForMeter): FixedQuestionEdit {
    return new FixedQuestionEdit(list, askForMeter, question, question);
  }

  /** A new question begins with its meter. `onBegun` is not called if the user chooses none. */
  static begin(list: FixedQuestions, askForMeter: AskForMeter, onBegun: (edit: FixedQuestionEdit) => void): void {
    const chooseMeter = askIfThereIsAChoice(list, askForMeter);
    chooseMeter(list.getBarBefore(), (timeSignature, equation) => {
      const model = new Bar(timeSignature);
      model.setDisplayTimeSignature(true);
      model.setMixedMeterHelper(equation);
      onBegun(new FixedQuestionEdit(list, askForMeter, blankBarsLike(model, list.isTwoVoice)));
    });
  }

  /** `onChange` is called when the staff has gained or lost notes, and so may need another height. */
  watch(onChange: () => void): void {
    this.onChange = onChange;
  }

  onElementAdded(): void {
    this.onChange?.();
  }

  onElementRemoved(): void {
    this.onChange?.();
  }

  onBarRemoved(): void {
    this.onChange?.();
  }

  /** Hands the bars to the list, or says why they are no question. Blank bars at the end are taken away in any case. */
  finish(): EditorWarning | undefined {
    const bars = this.trim();
    this.onChange?.();
    if (this.staff.getNumberOfTypedNoteValues(NoteValueType.Blank) > 0) return { key: "custom_drill_incomplete_bar" };
    if (bars.every((bar) => bar.getNumberOfNonSilentNoteValues() === 0)) return { key: "custom_drill_only_rests" };
    this.list.put(bars, this.edited);
    return undefined;
  }
}

function askIfThereIsAChoice({ timeSignatures }: FixedQuestions, askForMeter: AskForMeter): AskForMeter {
  return timeSignatures.length === 1 ? (_, onChosen) => onChosen(timeSignatures[0]!, undefined) : askForMeter;
}
