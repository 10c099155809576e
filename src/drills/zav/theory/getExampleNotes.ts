import { Chord } from "../../../music/pitch/Chord";
import { Interval } from "../../../music/pitch/Interval";
import { Note } from "../../../music/pitch/Note";
import { Scale } from "../../../music/pitch/Scale";
import { questionRoots } from "../questions/questionRoots";

/** From D3 to B4. A ninth below D3 lies the lowest note that the instruments have. */
export const exampleRoots: readonly Note[] = [3, 4]
  .flatMap((octave) => questionRoots.map(([letter, alteration]) => new Note(letter, alteration, octave)))
  .filter((root) => root.getOctave() > 3 || root.getNumber() >= 2);

/** The notes of an example of a theory page, in the order in which they sound. What is no example has none. */
export function getExampleNotes(data: string, root: Note): Note[] {
  const [kind, ...fields] = data.split("|");
  const [first = 0, second = 0] = fields.map(Number);
  const notes: Note[] = [];
  switch (kind) {
    case "interval":
      if (fields[2] === "falling") return [root, Interval.addDescendingInterval(root, first, second)];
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
