import { debugLogging } from "../../core/build";
import { Log } from "../../core/errors/Log";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { uptimeMilliseconds } from "../../core/utils/time";
import type { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";
import { layoutStaff } from "./layoutStaff";
import { measureStaff } from "./measureStaff";
import type { PositionedStaff } from "./PositionedStaff";
import { RhythmRenderer } from "./RhythmRenderer";

/** Draws staves of rhythm, and tells each staff where its notes and beats came to lie. */
export class StaffRenderer extends RhythmRenderer {
  protected readonly name = "StaffRenderer";
  private readonly isTwoStaffSystem: boolean;

  constructor(style: RhythmDisplayStyle, theme: ThemeMode, isTwoStaffSystem = false) {
    super(style, theme);
    this.isTwoStaffSystem = isTwoStaffSystem;
  }

  protected measure(style: RhythmDisplayStyle, width: number, height: number) {
    return measureStaff(style, width, height, this.isTwoStaffSystem);
  }

  /** Tells whether it was ready to draw. `done` of the staff comes first when its bars have changed. */
  renderStaff(staff: PositionedStaff, context: CanvasRenderingContext2D): boolean {
    if (staff.isTwoStaffSystem() !== this.isTwoStaffSystem) {
      throw new Error("If the staff is a two staff system, the renderer must be too!");
    }
    const { pictures, metrics } = this;
    if (!pictures || !metrics || metrics.height <= 0) return false;
    const startMs = uptimeMilliseconds();
    const { staffLines, marks } = layoutStaff(staff, metrics, (text) => pictures.getTupletText(text));
    this.paint(context, pictures, staffLines, marks);
    if (debugLogging) Log.D(`StaffRenderer: staff rendered in ${uptimeMilliseconds() - startMs} ms`);
    return true;
  }
}
