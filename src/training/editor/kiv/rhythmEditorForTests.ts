import { AppId } from "../../../core/AppId";
import type { KIVDrillType } from "../../../core/KIVDrillType";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import type { RhythmInputHelper } from "../../../music/input/RhythmInputHelper";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { parseItems, parseTimeSignature } from "../../../music/rhythm/rhythmNotation";
import { Tuplet } from "../../../music/rhythm/Tuplet";

/** A new drill with these meters and no rhythms. */
export function drillIn(type: KIVDrillType, ...meters: string[]): CustomDrill {
  const drill = new CustomDrill(AppId.KIV, type);
  for (const meter of meters) drill.getDrillConfig().addTimeSignature(parseTimeSignature(meter));
  return drill;
}

/** Presses the wheel's buttons, so a tuplet brings its first note along. "<" erases; ">", "^" and "v" move the cursor. */
export function write(input: RhythmInputHelper, presses: string): void {
  for (const word of presses.split(" ").filter(Boolean)) {
    if (word === "<") input.onCorrectClick();
    else if (word === ">") input.onMovementInput("right");
    else if (word === "^") input.moveCursorAtBeginningOfStaff();
    else if (word === "v") input.onMovementInput("down");
    else {
      const [item] = parseItems(word);
      if (item instanceof NoteValue) input.onNoteValueInput(item);
      else if (item instanceof Tuplet) input.onTupletInput(item, false);
      else input.onTieInput();
    }
  }
}
