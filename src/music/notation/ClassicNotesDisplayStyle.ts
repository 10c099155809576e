/*
 * Binds the engraving of five-line staves to the classic artwork.
 */
import { NotesDisplayStyle } from "./NotesDisplayStyle";

export class ClassicNotesDisplayStyle extends NotesDisplayStyle {
  constructor() {
    super("classic");
  }
}
