import { NotesDisplayStyle } from "./NotesDisplayStyle";

export class HandwrittenNotesDisplayStyle extends NotesDisplayStyle {
  constructor() {
    super("handwritten");
  }

  /** This hand's sharps are half as wide again as printed ones, and would run into each other. */
  override getSharpStep(): number {
    return 0.75;
  }
}
