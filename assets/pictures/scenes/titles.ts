import { letters } from "../kit/letters";
import { sign } from "../kit/notes";
import { fill, place, sheet } from "../kit/shapes";

type Name = keyof typeof letters;

interface TitleSize {
  width: number;
  height: number;
  /** How much of the width the letters take. */
  lettersWidth: number;
}

const CAPITAL = 728;

/** A name as artwork; the dot of its i, or its o, is the one note that sounds. */
export function title(
  name: Name,
  colour: string,
  sounding: string,
  { width, height, lettersWidth }: TitleSize,
): string {
  const { left, right, note, d } = letters[name];
  const scale = lettersWidth / (right - left);
  const head = note.of === "i" ? sign("black", sounding, 150) : sign("whole", sounding, 348);
  return sheet(
    width,
    height,
    place(
      width / 2 - ((left + right) / 2) * scale,
      height / 2 + (CAPITAL / 2) * scale,
      fill(d, colour) + place(note.x, note.y, head),
      { scale },
    ),
  );
}
