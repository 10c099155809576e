import { NotesDisplayStyle } from "./NotesDisplayStyle";

export class JazzNotesDisplayStyle extends NotesDisplayStyle {
  constructor() {
    super("jazz");
  }

  /** Its sharps are broad, and so tall that neighbours stand side by side and not one above the other. */
  override getSharpStep(): number {
    return 0.68;
  }
}
