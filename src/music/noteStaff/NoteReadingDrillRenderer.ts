import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { NotesDisplayStyle } from "../notation/NotesDisplayStyle";
import { measureScrollingStaff, type ScrollingStaffConfig } from "./measureScrollingStaff";
import type { LabelNote } from "./NoteLabel";
import type { NoteReadingController } from "./NoteReadingController";
import { NoteReadingDrillStatus } from "./NoteReadingDrillStatus";
import { getNoteStaffColors } from "./noteStaffColors";
import { NoteStaffMarks } from "./NoteStaffMarks";
import { NoteStaffPainter } from "./NoteStaffPainter";
import { type LabelSettings, NoteStream, type StreamFrame } from "./NoteStream";
import type { ScrollingScene } from "./ScrollingScene";
import { StaffIntro } from "./StaffIntro";
import { StaffScroll } from "./StaffScroll";

/** The settings of the reading app that its staff follows. */
export interface ScrollingStaffSettings extends LabelSettings {
  readonly animatedSheetMusic: boolean;
}

const arcadePauseNanos = 500_000_000;

/**
 * The scrolling staff of one run of a reading drill. Its frames also drive the run: they open the first question, start
 * the time of each, and start the arcade countdown.
 *
 * Only `drawThings` needs a page. Without one, `advance` makes the same frames and leaves them in `marks`. Times are
 * nanoseconds on the clock of the display's frames, which is also that of the answered times of notes.
 */
export class NoteReadingDrillRenderer {
  /** What the last frame shows. */
  readonly marks = new NoteStaffMarks();

  private readonly controller: NoteReadingController;
  private readonly isStatic: boolean;
  private readonly intro: StaffIntro;
  private readonly scroll: StaffScroll;
  private readonly stream: NoteStream;

  private theme: ThemeMode;
  private layout: ScrollingStaffConfig = { numberOfDisplayableNotes: 10, lowestNote: 5, highestNote: 5 };
  private width = 0;
  private height = 0;
  private pixelRatio = 1;
  private style: NotesDisplayStyle | undefined;
  private scene: ScrollingScene | undefined;
  private painter: NoteStaffPainter | undefined;

  private readonly frame: StreamFrame = {
    index: 0,
    x: 0,
    wantsCursor: false,
    finalIndex: -1,
    hasEnded: false,
    timeNanos: 0,
  };
  private firstFrameNanos: number | undefined;
  private pauseEndNanos = -1;
  private cursorIsDisplayed = false;
  /** The last note whose time was started. */
  private timedIndex = -1;

  /** `labelNote` names answered notes; `labelNotesIn` makes one for a naming system. */
  constructor(
    controller: NoteReadingController,
    theme: ThemeMode,
    settings: ScrollingStaffSettings,
    labelNote: LabelNote,
  ) {
    this.controller = controller;
    this.theme = theme;
    // An arcade staff always glides: its speed is the game.
    this.isStatic = !settings.animatedSheetMusic && !controller.isAnArcadeDrill();
    this.intro = new StaffIntro(controller, settings.animatedSheetMusic);
    this.scroll = new StaffScroll(controller, this.isStatic);
    this.stream = new NoteStream(settings, this.isStatic, labelNote);
  }

  /** `lowestNote` and `highestNote` are the positions to leave room for below the bottom line and above the top line. */
  config(numberOfDisplayableNotes: number, lowestNote: number, highestNote: number): void {
    this.layout = { numberOfDisplayableNotes, lowestNote, highestNote };
    this.calculateThings();
  }

  /** The size is in canvas pixels. Costs nothing when all is as it was; no frame is made before the first call. */
  setDimensionsAndStyle(width: number, height: number, pixelRatio: number, style: NotesDisplayStyle): void {
    const isSameStyle = style.equals(this.style);
    if (isSameStyle && width === this.width && height === this.height && pixelRatio === this.pixelRatio) return;
    if (!isSameStyle) this.painter = undefined;
    this.width = width;
    this.height = height;
    this.pixelRatio = pixelRatio;
    this.style = style;
    this.calculateThings();
  }

  setTheme(theme: ThemeMode): void {
    if (theme === this.theme) return;
    this.theme = theme;
    this.calculateThings();
  }

  /**
   * Whether the last frame showed the asked note under the cursor. Answers count only then, so that of two keys struck
   * together the second does not answer a note that nobody has seen.
   */
  isCursorDisplayed(): boolean {
    return this.cursorIsDisplayed && this.scroll.index === this.controller.getDataHelper().getCursorPosition();
  }

  /** After an arcade time-out the staff stands still for half a second, without a cursor. */
  setArcadeTimeoutPaused(nowNanos: number): void {
    this.pauseEndNanos = nowNanos + arcadePauseNanos;
  }

  /** Makes the next frame and paints it over the whole canvas. */
  drawThings(context: CanvasRenderingContext2D, frameNanos: number, elapsedNanos: number): void {
    if (!this.scene || !this.style) return;
    this.advance(frameNanos, elapsedNanos);
    context.fillStyle = this.scene.colors.background;
    context.fillRect(0, 0, this.width, this.height);
    this.painter ??= new NoteStaffPainter(this.style);
    this.painter.paint(context, this.marks, this.pixelRatio);
  }

  /** Makes the next frame: moves the staff, tells the controller what follows from that, and fills `marks`. */
  advance(frameNanos: number, elapsedNanos: number): void {
    const { controller, scene, scroll, frame } = this;
    if (!scene) return;
    this.marks.clear();
    this.firstFrameNanos ??= frameNanos;
    const introMs = this.isStatic ? Infinity : (frameNanos - this.firstFrameNanos) / 1e6;
    if (controller.getStatus() === NoteReadingDrillStatus.NotStarted && introMs >= this.intro.getDurationMs()) {
      controller.nextQuestion();
    }
    if (controller.getStatus() === NoteReadingDrillStatus.NotStarted || scene.notes.getNumberOfAddedNotes() === 0) {
      this.intro.layOut(scene, introMs);
      return;
    }

    const isOver = controller.getStatus() >= NoteReadingDrillStatus.AboutToBeFinished;
    const isHeld = isOver || frameNanos <= this.pauseEndNanos;
    scroll.followCursor(scene.metrics);
    if (!isHeld && controller.isAnArcadeDrill()) this.driveCountdown();
    scroll.advance(scene.metrics, elapsedNanos, isHeld);

    frame.index = scroll.index;
    frame.x = scroll.getX(scene.metrics);
    frame.wantsCursor = !isHeld && scroll.index === scene.notes.getCursorPosition();
    frame.finalIndex = controller.getTotalNumberOfQuestions() - 1;
    frame.hasEnded = isOver || scroll.isAtEnd(scene.metrics);
    frame.timeNanos = frameNanos;
    this.cursorIsDisplayed = this.stream.layOut(scene, frame);
    if (this.cursorIsDisplayed && this.timedIndex !== scroll.index) {
      this.timedIndex = scroll.index;
      controller.setQuestionStartTime();
    }
  }

  /** The countdown runs only while the staff waits for the player. */
  private driveCountdown(): void {
    const { controller, scroll } = this;
    if (!scroll.isAtRest()) controller.resetCompletionBar();
    else if (!controller.isAnimatingCompletionBar()) {
      const note = controller.getDataHelper().getDrillNoteAt(scroll.index)!;
      controller.startCompletionBarAnimation(note.getArcadeTimeoutValue());
    }
  }

  private calculateThings(): void {
    const { style, width, height, marks } = this;
    this.scene = undefined;
    if (!style || width <= 0 || height <= 0) return;
    const metrics = measureScrollingStaff(style, this.layout, width, height, this.pixelRatio);
    this.scene = { marks, metrics, colors: getNoteStaffColors(this.theme), notes: this.controller.getDataHelper() };
  }
}
