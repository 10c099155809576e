import { Alteration } from "../pitch/Alteration";
import { ClefPositions } from "../pitch/ClefPositions";
import type { DrillNote } from "../pitch/DrillNote";
import { KeySignatures } from "../pitch/KeySignatures";
import { allLetters, NoteName } from "../pitch/NoteName";
import { QuestionStatus } from "../pitch/QuestionStatus";
import { engraveLabel, engraveNote, engraveStaffLine, getKeySignatureWidth, getPositionY } from "./engrave";
import { layoutClef, layoutFinalBar, layoutKeySignature } from "./layoutSigns";
import { getDistanceBefore } from "./noteDistances";
import type { LabelNote, NoteLabel } from "./NoteLabel";
import { opaque } from "./NoteStaffMarks";
import { fadeIn, type ScrollingScene } from "./ScrollingScene";

/** Which answered notes get their name. */
export interface LabelSettings {
  readonly nameOfWrongNotes: boolean;
  readonly nameOfCorrectNotes: boolean;
}

/** The values of a stream of notes that differ from frame to frame. */
export interface StreamFrame {
  /** One note and where it is. All others follow from it. */
  index: number;
  x: number;
  /** Whether that note gets the cursor, if it can be seen. */
  wantsCursor: boolean;
  /** The index of the note before the final bar; -1 when the drill has no end. */
  finalIndex: number;
  /** The staff will move no more, so the final bar does not wait to fade in. */
  hasEnded: boolean;
  timeNanos: number;
}

const rippleMs = 300;
const rippleRingFromMs = 260;
/** Longer names make all labels smaller. */
const fullSizeLabelLength = 4;

const alterations = [Alteration.Flat, Alteration.Natural, Alteration.Sharp];

/** Lays out the staff with the notes that are on it, from left to right. */
export class NoteStream {
  private readonly settings: LabelSettings;
  /** A staff that jumps shows a note wholly or not at all. */
  private readonly isStatic: boolean;
  /** By alteration and letter. */
  private readonly labels: readonly (readonly NoteLabel[])[];
  /** As a share of the full size. */
  private readonly labelSize: number;
  /** Whether the last frame shows the ripple of a right answer. */
  hasRipple = false;

  constructor(settings: LabelSettings, isStatic: boolean, labelNote: LabelNote) {
    this.settings = settings;
    this.isStatic = isStatic;
    this.labels = alterations.map((alteration) => allLetters.map((letter) => labelNote(letter, alteration)));
    const longest = Math.max(...this.labels.flat().map(({ name, sign }) => name.length + sign.length));
    this.labelSize = Math.min(1, fullSizeLabelLength / longest);
  }

  /** Tells whether the cursor is among the marks. */
  layOut(scene: ScrollingScene, frame: Readonly<StreamFrame>): boolean {
    const { marks, metrics, colors, notes } = scene;
    this.hasRipple = false;
    marks.setInk(colors.staffLine);
    for (let line = 0; line < 5; line++) {
      engraveStaffLine(marks, metrics.staff, line, metrics.left, metrics.right - metrics.left);
    }

    let first = frame.index;
    let x = frame.x;
    while (x > metrics.clefX && notes.getDrillNoteAt(first - 1)) x -= getDistanceBefore(metrics, notes, first--);

    let hasCursor = false;
    for (let index = first; index < notes.getNumberOfAddedNotes() && x < metrics.right; index++) {
      if (index > first) x += getDistanceBefore(metrics, notes, index);
      const note = notes.getDrillNoteAt(index)!;
      if (index === first || note.isAClefChange) layoutClef(scene, index, x);
      if (index === first || note.isAKeySignatureChange) layoutKeySignature(scene, index, x);
      const alpha = this.getAlpha(scene, index, x);
      if (alpha > 0) this.layOutNote(scene, note, x, alpha, frame.timeNanos);
      if (alpha > 0 && index === frame.index && frame.wantsCursor) {
        const { cursorHalfWidth, cursorTop, cursorHeight } = metrics;
        marks.setInk(colors.cursor);
        marks.add("cursor", x - cursorHalfWidth, cursorTop, 2 * cursorHalfWidth, cursorHeight);
        hasCursor = true;
      }
      if (index === frame.finalIndex) layoutFinalBar(scene, x, frame.hasEnded);
    }
    return hasCursor;
  }

  private getAlpha({ metrics, notes }: ScrollingScene, index: number, x: number): number {
    const { fadeDistance } = metrics;
    // The last two notes of a key go on to the clef: their key signature has faded by then.
    const outlastsKey =
      notes.getDrillNoteAt(index + 1)?.isAKeySignatureChange || notes.getDrillNoteAt(index + 2)?.isAKeySignatureChange;
    const keyWidth = getKeySignatureWidth(metrics.staff, notes.getDrillNoteAt(index)!.keySignature);
    const firstX = metrics.firstNoteX + (outlastsKey ? 0 : keyWidth);
    const alpha = fadeIn(Math.min(x - firstX, metrics.lastNoteX - x) + fadeDistance, fadeDistance);
    return this.isStatic && alpha < opaque ? 0 : alpha;
  }

  private layOutNote(scene: ScrollingScene, note: DrillNote, x: number, alpha: number, timeNanos: number): void {
    const { marks, metrics, colors } = scene;
    const { staff } = metrics;
    const isCorrect = note.status === QuestionStatus.AnsweredCorrectly;
    const isWrong = note.status === QuestionStatus.AnsweredWrongly;
    const position = ClefPositions.getPositionOfNote(note.clef, note.note);
    const answeredColor = isWrong ? colors.wrongNote : colors.correctNote;
    marks.setInk(isCorrect || isWrong ? answeredColor : colors.note, alpha);
    engraveNote(marks, staff, x, position, note.value);

    if ((isWrong && this.settings.nameOfWrongNotes) || (isCorrect && this.settings.nameOfCorrectNotes)) {
      const letter = note.note.getNote();
      const alteration = KeySignatures.getAlteration(note.keySignature, letter);
      const label = this.labels[alteration - Alteration.Flat]![letter - NoteName.C]!;
      engraveLabel(marks, staff, x, position, label, metrics.noteSpacing, this.labelSize);
    }

    // A frame bears the time at which it began, which can be before the answer that it shows.
    const sinceAnswerMs = Math.max(0, (timeNanos - note.answeredNanos) / 1e6);
    if (isCorrect && sinceAnswerMs <= rippleMs) {
      this.hasRipple = true;
      const radius = Math.round(0.4 * staff.headWidth * (1 + sinceAnswerMs / rippleMs));
      const top = getPositionY(staff, position) - radius;
      marks.setInk(colors.ripple, alpha);
      marks.add(sinceAnswerMs < rippleRingFromMs ? "disc" : "ring", x - radius, top, 2 * radius, 2 * radius);
    }
  }
}
