import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { displaySimpleSnack } from "../../../core/snacks";
import { getTexts } from "../../../core/texts/getTexts";
import { ConsecutiveBarsHelper } from "../../../music/generator/ConsecutiveBarsHelper";
import { CantAddElementReason } from "../../../music/input/CantAddElementReason";
import { RhythmInputHelper, type RhythmInputListener } from "../../../music/input/RhythmInputHelper";
import { Bar } from "../../../music/rhythm/Bar";
import type { AskForMeter } from "../../../music/rhythm/meterChanges";
import type { MixedMeterHelper } from "../../../music/rhythm/MixedMeterHelper";
import type { NoteValue } from "../../../music/rhythm/NoteValue";
import { Tie } from "../../../music/rhythm/Tie";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { Tuplet } from "../../../music/rhythm/Tuplet";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { blankBarsLike, createStaff, getVoices } from "./staves";

const { maximumNumberOfBarsPerStaff } = AppConfig[AppId.KIV];

/** The writing on one staff of a piece. It is done on a copy, which grows by a bar whenever that is needed. */
export class StaffEdit implements RhythmInputListener {
  readonly staff: PositionedStaff;
  readonly input: RhythmInputHelper = new RhythmInputHelper(this);
  private readonly twoVoices: boolean;

  constructor(
    private readonly original: PositionedStaff,
    private readonly previousStaff: PositionedStaff | undefined,
    private readonly multipleTimeSignatures: boolean,
    private readonly askForMeter: AskForMeter,
  ) {
    this.twoVoices = original.isTwoStaffSystem();
    const bars = original.getBars().map((bar) => bar.clone());
    this.staff = createStaff(bars, this.twoVoices);
    this.input.setAllowRemovingBars(true);
    this.input.setStaff(this.staff, true);
  }

  /** Writes the copy back, without blank bars at its end. It decides about the ties that lead into it. */
  finish(): void {
    const voices = getVoices(this.twoVoices);
    const bars = this.staff.getBars();
    while (bars.length > voices.length && bars.slice(-voices.length).every((bar) => bar.isOnlyBlanksOrEmpty())) {
      bars.length -= voices.length;
    }
    this.original.setBars(bars);
    for (const voice of voices) {
      const barBefore = this.previousStaff?.getLastBarOfStaff(voice);
      barBefore?.removeEndingTie();
      if (this.staff.getBar(voice, 0).isStartingWithATie()) barBefore?.elements.push(Tie.INSTANCE);
    }
  }

  shouldRhythmInputHelperBeActive(): boolean {
    return true;
  }

  onCantAddElement(
    reason: CantAddElementReason,
    element: NoteValue | Tuplet | undefined,
    isRestTuplet: boolean,
  ): boolean {
    const { getString, formatString } = getTexts(AppId.KIV);
    if (reason === CantAddElementReason.TooManyNoteValues) {
      displaySimpleSnack(getString("drill_too_many_elements", "drill"));
    } else if (reason !== CantAddElementReason.AtEndOfStaff || !element) {
      displaySimpleSnack(getString("drill_cant_add_element", "drill"));
    } else if (this.staff.getNumberOfBars() >= maximumNumberOfBarsPerStaff) {
      displaySimpleSnack(
        formatString("free_practice_too_many_bars", "free_practice", { number: maximumNumberOfBarsPerStaff }),
      );
    } else {
      this.writeInNewBar(element, isRestTuplet);
      return true;
    }
    return false;
  }

  /** Erasing on an empty staff is the way to change its meter. */
  onCorrectAtBeginningOfStaff(): void {
    const { staff, previousStaff } = this;
    const hasOwnMeter = !previousStaff || this.multipleTimeSignatures;
    if (!hasOwnMeter || staff.getNumberOfBars() > 1 || !staff.isOnlyBlanksOrEmpty()) return;
    this.askForMeter(previousStaff?.getLastBar(), (timeSignature, equation) => {
      staff.setBars([]);
      this.addBar(timeSignature, equation);
      this.input.resetCursor();
    });
  }

  private writeInNewBar(element: NoteValue | Tuplet, isRestTuplet: boolean): void {
    const write = (timeSignature: TimeSignature, equation?: MixedMeterHelper) => {
      this.addBar(timeSignature, equation);
      if (element instanceof Tuplet) this.input.onTupletInput(element, isRestTuplet);
      else this.input.onNoteValueInput(element);
    };
    if (this.multipleTimeSignatures) this.askForMeter(this.staff.getLastBar(), write);
    else write(this.staff.getBar(0, 0).timeSignature);
  }

  /** It gets its tempo when the staves are laid out. */
  private addBar(timeSignature: TimeSignature, equation: MixedMeterHelper | undefined): void {
    const model = new Bar(timeSignature);
    model.setMixedMeterHelper(equation);
    ConsecutiveBarsHelper.setDisplayTimeSignature(model, this.staff.getLastBar(), false);
    for (const bar of blankBarsLike(model, this.twoVoices)) this.staff.addBar(bar);
    this.staff.done();
    this.input.renderStaff();
    this.input.updateInputCursorView();
  }
}
