import { NotesDisplayStyle } from "./NotesDisplayStyle";

export class JazzNotesDisplayStyle extends NotesDisplayStyle {
  constructor() {
    super("jazz");
  }
}
