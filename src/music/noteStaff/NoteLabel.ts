import type { NoteNaming } from "../../core/choices/NoteNaming";
import type { Alteration } from "../pitch/Alteration";
import { nameNote } from "../pitch/nameNote";
import type { NoteName } from "../pitch/NoteName";

/** The name that is printed at a note. */
export interface NoteLabel {
  readonly name: string;
  /** What stands raised behind the name: "#", "b" or nothing. */
  readonly sign: string;
}

export type LabelNote = (letter: NoteName, alteration: Alteration) => NoteLabel;

/** The labels of a naming system: "F" with a sharp sign in English, "Fis" in full German. */
export function labelNotesIn(naming: NoteNaming): LabelNote {
  return (letter, alteration) => {
    const [name, sign = ""] = nameNote(letter, alteration, naming, " ").split(" ") as [string, string?];
    return { name, sign };
  };
}
