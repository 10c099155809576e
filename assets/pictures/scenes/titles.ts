import { letters } from "../kit/letters";
import { sign } from "../kit/notes";
import { fill, place, sheet } from "../kit/shapes";

const CAPITAL = 728;

/** A name as artwork, its letters in a size of that many pixels. The dot of its i, or its o, is the note that sounds. */
const title = (name: keyof typeof letters, width: number, height: number, size: number) => {
  const { left, right, note, d } = letters[name];
  const scale = size / 1000;
  const x = (width - (left + right) * scale) / 2;
  const y = (height + CAPITAL * scale) / 2;
  return (colour: string, sounding: string) => {
    const head = note.of === "i" ? sign("black", sounding, 150) : sign("whole", sounding, 348);
    return sheet(width, height, place(x, y, fill(d, colour) + place(note.x, note.y, head), { scale }));
  };
};

export const zavelin = title("Zavelin", 480, 151, 129);
export const kivrel = title("Kivrel", 480, 151, 129);
/** Larger in a taller picture: where all three have the same height, their letters look alike. */
export const yoskel = title("Yoskel", 480, 225, 169);
export const lorvan = title("Lorvan", 300, 90, 88);
