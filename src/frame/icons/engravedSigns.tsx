import { notationArtwork } from "../../music/notation/NotationArtwork";

const { noteHeads, clefs, accidentals } = notationArtwork.modern;

/** The signs that the icons take from the music font, with 100 units from one staff line to the next. */
const signs = {
  head: noteHeads[4]!,
  openHead: noteHeads[2]!,
  clefG: clefs.G2,
  clefF: clefs.F4,
  clefC: clefs.C3,
  sharp: accidentals.sharp,
};

export type EngravedSignName = keyof typeof signs;

interface EngravedSignProps {
  name: EngravedSignName;
  x: number;
  /** The middle of a head or accidental, the middle line for a clef. */
  y: number;
  scale?: number;
}

/** A sign of printed music inside a drawing, centred on its place and in the colour of the drawing. */
export function EngravedSign({ name, x, y, scale = 1 }: EngravedSignProps) {
  const [, width, height, path] = /width="(.+?)" height="(.+?)".* d="(.+?)"/.exec(signs[name])!;
  return (
    <path
      d={path}
      transform={`translate(${x} ${y}) scale(${scale}) translate(${-Number(width) / 2} ${-Number(height) / 2})`}
    />
  );
}
