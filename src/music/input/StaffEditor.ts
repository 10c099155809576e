import { Cursor } from "../rhythm/Cursor";
import type { Bar } from "../rhythm/Bar";
import type { MusicItem } from "../rhythm/MusicItem";
import { NoteValue } from "../rhythm/NoteValue";
import { NoteValueType } from "../rhythm/NoteValueType";
import { Tie } from "../rhythm/Tie";
import type { Tuplet } from "../rhythm/Tuplet";
import type { PositionedStaff } from "../staff/PositionedStaff";

export type Direction = "left" | "right" | "up" | "down";

/**
 * Writes rhythms on a staff at a cursor. Every edit answers whether it was made; one that is refused leaves staff and
 * cursor as they were. A tie over a bar line is always written on both sides of it.
 */
export class StaffEditor {
  readonly cursor: Cursor;
  private staff: PositionedStaff;
  private staffIndex = 0;
  private barIndex = 0;

  constructor(staff: PositionedStaff) {
    this.staff = staff;
    this.cursor = new Cursor(staff.getBar(0, 0).timeSignature);
  }
}
