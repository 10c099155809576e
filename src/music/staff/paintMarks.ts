import type { Mark } from "./Mark";
import type { StaffPictures } from "./StaffPictures";
import { paintTie } from "./tie";

/** In the colour that the context has at the moment. */
export function paintMarks(context: CanvasRenderingContext2D, marks: readonly Mark[], pictures: StaffPictures): void {
  for (const mark of marks) {
    if (mark.kind === "picture") pictures.paint(context, mark);
    else if (mark.kind === "tie") paintTie(context, mark);
    else context.fillRect(mark.x, mark.y, mark.width, mark.height);
  }
}
