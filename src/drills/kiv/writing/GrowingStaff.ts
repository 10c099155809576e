import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { displaySimpleSnack } from "../../../core/snacks";
import { getTexts } from "../../../core/texts/getTexts";
import { CantAddElementReason } from "../../../music/input/CantAddElementReason";
import { RhythmInputHelper, type RhythmInputListener } from "../../../music/input/RhythmInputHelper";
import { Bar } from "../../../music/rhythm/Bar";
import { ConsecutiveBarsHelper } from "../../../music/rhythm/ConsecutiveBarsHelper";
import type { AskForMeter } from "../../../music/rhythm/meterChanges";
import type { MixedMeterHelper } from "../../../music/rhythm/MixedMeterHelper";
import type { NoteValue } from "../../../music/rhythm/NoteValue";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { Tuplet } from "../../../music/rhythm/Tuplet";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { blankBarsLike, createStaff, getVoices } from "./staves";
import { tellWhyRefused } from "./tellWhyRefused";

const { maximumNumberOfBarsPerStaff } = AppConfig[AppId.KIV];

/** Where the meters of a growing staff come from. */
interface MeterSources {
  /** For a bar that is added behind the last one. */
  readonly nextBar: AskForMeter;
  /** For the only bar of an empty staff. Absent where that has to stay as it is. */
  readonly firstBar: AskForMeter | undefined;
  /** The one that the staff follows, if any. */
  readonly barBefore: Bar | undefined;
}

/** The writing on a copy of some bars, which grows by a bar whenever that is needed. */
export class GrowingStaff implements RhythmInputListener {
  readonly staff: PositionedStaff;
  readonly input: RhythmInputHelper = new RhythmInputHelper(this);

  constructor(
    bars: readonly Bar[],
    protected readonly twoVoices: boolean,
    private readonly meters: MeterSources,
  ) {
    this.staff = createStaff(
      bars.map((bar) => bar.clone()),
      twoVoices,
    );
    this.input.setAllowRemovingBars(true);
    this.input.setStaff(this.staff, true);
    this.input.moveCursorBehindLastItem();
  }

  shouldRhythmInputHelperBeActive(): boolean {
    return true;
  }

  onCantAddElement(
    reason: CantAddElementReason,
    element: NoteValue | Tuplet | undefined,
    isRestTuplet: boolean,
  ): boolean {
    const { formatString } = getTexts(AppId.KIV);
    if (reason !== CantAddElementReason.AtEndOfStaff || !element) {
      tellWhyRefused(reason);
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
    const { staff, meters } = this;
    if (staff.getNumberOfBars() > 1 || !staff.isOnlyBlanksOrEmpty()) return;
    meters.firstBar?.(
      meters.barBefore,
      (timeSignature, equation) => {
        staff.setBars([]);
        this.addBar(timeSignature, equation);
        this.input.resetCursor();
      },
      staff.getBar(0, 0).timeSignature,
    );
  }

  /** Takes away the blank bars at the end, but never the first one. Returns the bars that are left. */
  protected trim(): Bar[] {
    const voices = getVoices(this.twoVoices).length;
    const bars = this.staff.getBars();
    while (bars.length > voices && bars.slice(-voices).every((bar) => bar.isOnlyBlanksOrEmpty())) bars.length -= voices;
    this.show();
    return bars;
  }

  private writeInNewBar(element: NoteValue | Tuplet, isRestTuplet: boolean): void {
    this.meters.nextBar(this.staff.getLastBar(), (timeSignature, equation) => {
      this.addBar(timeSignature, equation);
      if (element instanceof Tuplet) this.input.onTupletInput(element, isRestTuplet);
      else this.input.onNoteValueInput(element);
    });
  }

  /** It gets its tempo when the staff is played. */
  private addBar(timeSignature: TimeSignature, equation: MixedMeterHelper | undefined): void {
    const model = new Bar(timeSignature);
    model.setMixedMeterHelper(equation);
    ConsecutiveBarsHelper.setDisplayTimeSignature(model, this.staff.getLastBar(), false);
    for (const bar of blankBarsLike(model, this.twoVoices)) this.staff.addBar(bar);
    this.show();
  }

  private show(): void {
    this.staff.done();
    this.input.renderStaff();
    this.input.updateInputCursorView();
  }
}
