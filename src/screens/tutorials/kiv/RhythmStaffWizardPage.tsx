import type { ReactNode } from "react";
import { RhythmTrack } from "../../../audio/rhythm/RhythmTrack";
import { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import type { Samples } from "../../../drills/kiv/RhythmPlayback";
import { RhythmSound } from "../../../drills/kiv/RhythmSound";
import type { StaffViewHandle } from "../../../frame/canvas/StaffView";
import { getRhythmDisplayStyle } from "../../../music/notation/getDisplayStyle";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { StaffRenderer } from "../../../music/staff/StaffRenderer";
import { WizardPage } from "../WizardPage";
import { createExampleStaff, type RhythmExample } from "./RhythmExample";
import { StaffViewWizardPageContent, wizardStaffSize } from "./StaffViewWizardPageContent";

/** Words with a staff under them, which plays when the page is first reached and again at a click. */
export class RhythmStaffWizardPage extends WizardPage {
  readonly shallWePlayBars: boolean;
  private readonly staff: PositionedStaff;
  private readonly sound = new RhythmSound(false);
  private staffView?: StaffViewHandle;
  private staffRenderer?: StaffRenderer;
  private barsRendered = false;
  private playsOnceRendered = false;
  /** Those of the first playing, so that every other sounds the same. */
  private samples?: Samples;

  constructor(
    override readonly text: string,
    private readonly example: RhythmExample,
  ) {
    super(text);
    this.shallWePlayBars = example.sound !== "silent";
    this.staff = createExampleStaff(example);
  }

  override getContent(theme: ThemeMode): ReactNode {
    return <StaffViewWizardPageContent page={this} theme={theme} />;
  }

  /**
   * Draws the staff. In another theme it stays the same staff, so that sound and cursor go on. `onRendered` is called each
   * time that its notes have got their places.
   */
  setStaffViewControllerRef(
    staffView: StaffViewHandle,
    theme: ThemeMode,
    onRendered: (staff: PositionedStaff) => void,
  ): void {
    const renderer = new StaffRenderer(getRhythmDisplayStyle(SettingsStore.getState()[AppId.KIV].displayStyle), theme);
    this.staffView = staffView;
    this.staffRenderer = renderer;
    const { width, height } = wizardStaffSize;
    renderer.setDimensions(Math.trunc(width * devicePixelRatio), Math.trunc(height * devicePixelRatio), () => {
      const context = staffView.getCanvasContext();
      if (!context || renderer !== this.staffRenderer) return;
      renderer.renderStaff(this.staff, context);
      this.barsRendered = true;
      this.staff.onRenderedAgain = () => onRendered(this.staff);
      onRendered(this.staff);
      if (this.playsOnceRendered) this.replayBars();
    });
  }

  override onSelected(firstTime: boolean): void {
    super.onSelected(firstTime);
    if (firstTime) this.replayBars();
  }

  /** Only the selected page sounds: no other would be told when to stop. */
  replayBars(): void {
    if (!this.shallWePlayBars || !this.isSelected) return;
    // The cursor has no places to go to before the staff is drawn.
    this.playsOnceRendered = !this.barsRendered;
    if (this.barsRendered) this.playBars();
  }

  override onDeselected(): void {
    super.onDeselected();
    this.hush();
  }

  override onWizardStop(): void {
    super.onWizardStop();
    this.hush();
    this.sound.close();
  }

  private playBars(): void {
    this.hush();
    const metronomeOnly = this.example.sound === "metronome";
    const playback = this.sound.getNewPlayback(this.samples);
    playback.addStaff(this.staff, {
      metronomeOnly,
      // Clicks that are all there is to hear have to reach those who have muted the metronome too.
      metronomeTrack: metronomeOnly ? RhythmTrack.CountOff : RhythmTrack.Metronome,
      swingEighths: this.example.sound === "swing",
    });
    this.samples ??= playback.getSamples();
    playback.start((startNanos) => {
      this.staff.setBeatDataTimecodes(startNanos);
      this.staffView?.getStaffCursorViewController()?.setBeatData(this.staff.getBeatData(), playback.getLatencyNanos());
    });
  }

  private hush(): void {
    this.playsOnceRendered = false;
    this.sound.stop();
    this.staffView?.getStaffCursorViewController()?.setBeatData(undefined, 0);
  }
}
