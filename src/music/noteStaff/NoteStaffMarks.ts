import type { NoteLabel } from "./NoteLabel";

type Bar = "staffLine" | "ledgerLine" | "stem" | "barLine";
export type Drawing = "gClef" | "fClef" | "cClef" | "sharp" | "flat" | "natural" | "whole" | "half" | "quarter";
type Shape = Bar | Drawing | "cursor" | "disc" | "ring" | "label";

/**
 * Something on the canvas: what, and the box that it fills, in canvas pixels. Heads and accidentals have their pitch in
 * the middle of the box. A label stands in the middle of a box that is as high as its type and as wide as it may get.
 */
export interface NoteStaffMark {
  shape: Shape;
  x: number;
  y: number;
  width: number;
  height: number;
  color: string;
  /** From 1 to 255. */
  alpha: number;
  label: NoteLabel | undefined;
}

export const opaque = 255;

/**
 * Everything on a staff of five lines, in the order of painting. A moving staff fills the same records again for each
 * frame: garbage would have to be collected, and the eye sees every such pause.
 */
export class NoteStaffMarks {
  private readonly records: NoteStaffMark[] = [];
  private color = "";
  private alpha = opaque;
  count = 0;

  at(index: number): Readonly<NoteStaffMark> {
    return this.records[index]!;
  }

  clear(): void {
    this.count = 0;
  }

  /** For the marks that follow. Those without any alpha are left out. */
  setInk(color: string, alpha = opaque): void {
    this.color = color;
    this.alpha = alpha;
  }

  add(shape: Shape, x: number, y: number, width: number, height: number, label?: NoteLabel): void {
    const { color, alpha } = this;
    if (alpha <= 0) return;
    const mark = (this.records[this.count++] ??= { shape, x, y, width, height, color, alpha, label });
    mark.shape = shape;
    mark.x = x;
    mark.y = y;
    mark.width = width;
    mark.height = height;
    mark.color = color;
    mark.alpha = alpha;
    mark.label = label;
  }
}
