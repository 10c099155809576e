/*
 * Binds the engraving of five-line staves to the modern artwork.
 */
import { NotesDisplayStyle } from "./NotesDisplayStyle";

export class ModernNotesDisplayStyle extends NotesDisplayStyle {
  constructor() {
    super("modern");
  }
}
