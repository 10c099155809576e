import { NotesDisplayStyle } from "./NotesDisplayStyle";

export class HandwrittenNotesDisplayStyle extends NotesDisplayStyle {
  constructor() {
    super("handwritten");
  }
}
