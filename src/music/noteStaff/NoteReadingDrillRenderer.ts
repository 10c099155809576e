import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { NotesDisplayStyle } from "../notation/NotesDisplayStyle";
import { measureScrollingStaff, type ScrollingStaffConfig } from "./measureScrollingStaff";
import type { LabelNote } from "./NoteLabel";
import { getNoteStaffColors } from "./noteStaffColors";
import { NoteStaffMarks } from "./NoteStaffMarks";
import { NoteStaffPainter } from "./NoteStaffPainter";
import { type LabelSettings, NoteStream, type StreamFrame } from "./NoteStream";
import type { ScrollingDrill } from "./ScrollingDrill";
import type { ScrollingScene } from "./ScrollingScene";
import { StaffIntro } from "./StaffIntro";
import { StaffScroll } from "./StaffScroll";

/** The settings of the reading app that its staff follows. */
export interface ScrollingStaffSettings extends LabelSettings {
  readonly animatedSheetMusic: boolean;
}

/** The events of one frame that the drill has to know. */
export interface FrameEvents {
  /** The note to answer is under the cursor for the first time. */
  readonly showsNewNote: boolean;
  /** The staff moves, or waits for an answer. `undefined` while it is held: nothing can be answered then. */
  readonly movement: "moving" | "waiting" | undefined;
}

const nothing: FrameEvents = { showsNewNote: false, movement: undefined };
const arcadePauseNanos = 500_000_000;

/**
 * The scrolling staff of one run of a reading drill. `advance` makes a frame and tells what has happened in it;
 * `drawThings` paints it, and alone needs a page. Times are nanoseconds on the clock of the display's frames, which is
 * also that of the answered times of notes.
 */
export class NoteReadingDrillRenderer {
  /** What the last frame shows. */
  readonly marks = new NoteStaffMarks();

  private readonly drill: ScrollingDrill;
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
  /** The last note that came under the cursor. */
  private shownIndex = -1;
  private isFinished = false;
  private isWaiting = false;

  /** `labelNote` names answered notes; `labelNotesIn` makes one for a naming system. */
  constructor(drill: ScrollingDrill, theme: ThemeMode, settings: ScrollingStaffSettings, labelNote: LabelNote) {
    this.drill = drill;
    this.theme = theme;
    // An arcade staff always glides: its speed is the game.
    this.isStatic = !settings.animatedSheetMusic && !drill.isArcade;
    this.intro = new StaffIntro(drill, settings.animatedSheetMusic);
    this.scroll = new StaffScroll(drill, this.isStatic);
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
    return this.cursorIsDisplayed && this.scroll.index === this.drill.notes.getCursorPosition();
  }

  /** After an arcade time-out the staff stands still for half a second, without a cursor. */
  setArcadeTimeoutPaused(nowNanos: number): void {
    this.pauseEndNanos = nowNanos + arcadePauseNanos;
  }

  /** After the last answer the staff stands still for good, without a cursor. */
  finish(): void {
    this.isFinished = true;
  }

  /** Whether clef and key signature are there, so that the first notes can come. */
  hasAppeared(frameNanos: number): boolean {
    return this.scene !== undefined && this.getIntroMs(frameNanos) >= this.intro.getDurationMs();
  }

  /** Makes the next frame and leaves it in `marks`. */
  advance(frameNanos: number, elapsedNanos: number): FrameEvents {
    const { drill, scene, scroll, frame } = this;
    if (!scene) return nothing;
    this.marks.clear();
    this.isWaiting = false;
    if (drill.notes.getNumberOfAddedNotes() === 0) {
      this.intro.layOut(scene, this.getIntroMs(frameNanos));
      return nothing;
    }

    const isHeld = this.isFinished || frameNanos <= this.pauseEndNanos;
    scroll.followCursor(scene.metrics);
    const movement = scroll.isAtRest() ? "waiting" : "moving";
    scroll.advance(scene.metrics, elapsedNanos, isHeld);

    frame.index = scroll.index;
    frame.x = scroll.getX(scene.metrics);
    frame.wantsCursor = !isHeld && scroll.index === drill.notes.getCursorPosition();
    frame.finalIndex = drill.totalNumberOfQuestions - 1;
    frame.hasEnded = this.isFinished || scroll.isAtEnd(scene.metrics);
    frame.timeNanos = frameNanos;
    this.cursorIsDisplayed = this.stream.layOut(scene, frame);
    const showsNewNote = this.cursorIsDisplayed && this.shownIndex !== scroll.index;
    if (showsNewNote) this.shownIndex = scroll.index;
    this.isWaiting = !isHeld && movement === "waiting";
    return { showsNewNote, movement: isHeld ? undefined : movement };
  }

  /** Whether all further frames will be like the last one until a note is answered. */
  isStill(): boolean {
    // A name is written anew when its font has come.
    return this.isWaiting && !this.stream.hasRipple && this.painter?.hasFonts !== false;
  }

  /** Paints the last frame over the whole canvas. */
  drawThings(context: CanvasRenderingContext2D): void {
    if (!this.scene || !this.style) return;
    context.fillStyle = this.scene.colors.background;
    context.fillRect(0, 0, this.width, this.height);
    this.painter ??= new NoteStaffPainter(this.style);
    this.painter.paint(context, this.marks, this.pixelRatio);
  }

  private getIntroMs(frameNanos: number): number {
    this.firstFrameNanos ??= frameNanos;
    return this.isStatic ? Infinity : (frameNanos - this.firstFrameNanos) / 1e6;
  }

  private calculateThings(): void {
    const { style, width, height, marks } = this;
    this.scene = undefined;
    if (!style || width <= 0 || height <= 0) return;
    const metrics = measureScrollingStaff(style, this.layout, width, height, this.pixelRatio);
    this.scene = { marks, metrics, colors: getNoteStaffColors(this.theme), notes: this.drill.notes };
  }
}
