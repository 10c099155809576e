import { debugLogging } from "../../core/build";
import { Log } from "../../core/errors/Log";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { uptimeMilliseconds } from "../../core/utils/time";
import type { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";
import { layoutStaff } from "./layoutStaff";
import { measureStaff } from "./measureStaff";
import type { PositionedStaff } from "./PositionedStaff";
import { RhythmRenderer } from "./RhythmRenderer";

/** The staff that each canvas was last asked to show, and its renderer. */
const shownStaves = new WeakMap<CanvasRenderingContext2D, { renderer: StaffRenderer; staff: PositionedStaff }>();

/** For a canvas that was cleared by a change of its size: draws the staff that it showed, in the new size. */
export function renderStaffAgain(context: CanvasRenderingContext2D): void {
  const shown = shownStaves.get(context);
  // A staff that has gained or lost a voice since then is about to get another renderer.
  if (!shown || shown.staff.isTwoStaffSystem() !== shown.renderer.isTwoStaffSystem) return;
  if (shown.renderer.renderStaff(shown.staff, context)) shown.staff.onRenderedAgain?.();
}

/** Draws staves of rhythm, and tells each staff where its notes and beats came to lie. */
export class StaffRenderer extends RhythmRenderer {
  protected readonly name = "StaffRenderer";
  readonly isTwoStaffSystem: boolean;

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
    shownStaves.set(context, { renderer: this, staff });
    const { pictures } = this;
    const { width, height } = this.getSizeOn(context);
    if (!pictures || height <= 0) return false;
    const startMs = uptimeMilliseconds();
    const fullSize = this.measure(this.style, width, height);
    const { metrics, staffLines, marks } = layoutStaff(staff, fullSize, (text, size) =>
      pictures.inSizeOf(size).getTupletText(text),
    );
    this.paint(context, pictures.inSizeOf(metrics), staffLines, marks);
    if (debugLogging) Log.D(`StaffRenderer: staff rendered in ${uptimeMilliseconds() - startMs} ms`);
    return true;
  }
}
