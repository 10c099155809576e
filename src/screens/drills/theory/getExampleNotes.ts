import { Chord } from "../../../music/pitch/Chord";
import { Interval } from "../../../music/pitch/Interval";
import type { Note } from "../../../music/pitch/Note";
import { Scale } from "../../../music/pitch/Scale";

/** The notes of an example of a theory page, from the lowest up. What is no example has none. */
export function getExampleNotes(data: string, root: Note): Note[] {
  const [kind, ...fields] = data.split("|");
  const [first = 0, second = 0] = fields.map(Number);
  const notes: Note[] = [];
  switch (kind) {
    case "interval":
      return [root, new Interval(first, second).addTo(root)];
    case "chord":
      new Chord(first).getPosition(root, second, 0, notes);
      return notes;
    case "scale":
      return new Scale(first).getNotes(root, notes, true);
    default:
      return notes;
  }
}
