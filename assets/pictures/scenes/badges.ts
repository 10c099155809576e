import { beat } from "../kit/beat";
import type { Drawing } from "../kit/light";
import { FIVE, curve } from "../kit/lines";
import { note, sign, type Glyph } from "../kit/notes";
import type { Ink } from "../kit/palette";
import { bar, disc, fill, place, stroke } from "../kit/shapes";

const HOURS = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11];

/** Middle C, the first note that everyone learns. */
export const middleC = (ink: Ink) =>
  bar(-54, 28, 90, 8, ink.face) + place(-9, 32, note(ink.spark, { stem: 2.6 }), { scale: 1.15 });

/** A note without fault. */
export const saint = (ink: Ink) =>
  place(-12, 34, note(ink.face, { stem: 2.3 }), { scale: 1.15 }) +
  `<ellipse cx="14" cy="-47" rx="30" ry="9" fill="none" stroke="${ink.spark}" stroke-width="8"/>`;

/** Gone before it has been seen. */
export const quickNote = (ink: Ink) =>
  stroke("M-60 -30H-16M-72 -4H-26M-60 22H-34", ink.face, 8, "round") +
  place(6, 30, note(ink.spark, { stem: 2.5 }) + fill("M20 -88C24 -66 52 -62 40 -26C42 -46 32 -52 20 -56Z", ink.spark), {
    turn: 14,
    scale: 1.1,
  });

/** The last barline of a piece. */
export const finalBar = (ink: Ink) =>
  FIVE.map((n) => bar(-80, n * 20 - 2, 112, 4, ink.face)).join("") +
  bar(2, -42, 6, 84, ink.face) +
  bar(18, -42, 20, 84, ink.spark);

const starPoints = Array.from({ length: 10 }, (_, n) => {
  const angle = (n * Math.PI) / 5;
  const radius = n % 2 ? 15 : 36;
  return `${(radius * Math.sin(angle)).toFixed(1)} ${(-radius * Math.cos(angle)).toFixed(1)}`;
});

/** A note with a star for its head. */
export const starNote = (ink: Ink) =>
  stroke("M12 26V-58", ink.face, 8) +
  fill("M8 -62C14 -36 50 -34 38 6C38 -16 26 -26 8 -30Z", ink.face) +
  place(-14, 24, fill(`M${starPoints.join("L")}Z`, ink.spark));

/** The first lines of the staff have begun to sound, from the lowest up. */
export const soundingLines =
  (count: number): Drawing =>
  (ink) =>
    FIVE.map((n) => {
      const y = -n * 22;
      const wave = curve(-80, 80, (x) => y + 7 * Math.sin(x / 9) * Math.cos((x * Math.PI) / 170));
      return n + 2 < count ? stroke(wave, ink.spark, 8) : bar(-80, y - 2.5, 160, 5, ink.face);
    }).join("");

/** A clover with note heads for leaves: whoever finds it has not been looking. */
export const clover = (ink: Ink) =>
  stroke("M0 0C2 24 8 40 24 54", ink.face, 8, "round") +
  [0, 90, 180, 270]
    .map((turn) =>
      place(0, -8, place(0, -25, sign("black", turn ? ink.face : ink.spark, 34), { turn: -62 }), { turn: turn + 45 }),
    )
    .join("");

/** A coin with two heads: note heads. */
export const twoHeads = (ink: Ink) =>
  disc(0, 0, 56, ink.face) +
  disc(0, 0, 49, ink.spark) +
  place(-5, 22, sign("black", ink.gap, 28)) +
  place(-5, -14, sign("black", ink.gap, 28)) +
  stroke("M11.5 18 V-40", ink.gap, 5);

const ring = (x: number, y: number, radius: number, colour: string, width = 10) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;

/** More than two rings. */
export const rings = (ink: Ink) =>
  ring(-24, 18, 26, ink.face) + ring(24, 18, 26, ink.face) + ring(0, -20, 26, ink.spark);

/** Two whole notes to ride on. */
export const chopper = (ink: Ink) =>
  stroke("M-34 22L-14 -10H18L6 22H-34M18 -10L42 22M18 -10L8 -40H-8", ink.face, 9, "round") +
  stroke("M-34 -14H-10", ink.face, 13, "round") +
  ring(-34, 24, 18, ink.face) +
  ring(42, 24, 18, ink.spark);

/** The first instrument that everyone can play. */
export const triangle = (ink: Ink) =>
  stroke("M-30 40H44Q58 40 51 28L7 -46Q0 -57 -7 -46L-48 24", ink.spark, 12, "round") +
  stroke("M14 6L62 -18", ink.face, 9, "round");

/** A string that swings in equal parts, as the levels of the ear-training app show it. */
export const loops =
  (parts: number): Drawing =>
  (ink) => {
    const swing = (height: number) => curve(-80, 80, (x) => height * Math.sin((parts * Math.PI * (x + 64)) / 128), 2);
    const height = 40 - 3 * parts;
    return (
      fill(`${swing(height)}L${swing(-height).slice(1).split("L").reverse().join("L")}Z`, ink.trace) +
      stroke(swing(-height), ink.face, 8) +
      stroke(swing(height), ink.spark, 8)
    );
  };

/** A beat in one to four notes, as the levels of the rhythm app divide it. */
export const dividedBeat =
  (...starts: number[]): Drawing =>
  (ink) =>
    place(-6, 28, beat(ink, starts), { scale: [0.72, 0.48, 0.36, 0.34][starts.length - 1] });

/** A note that is struck like lightning. */
export const thunder = (ink: Ink) =>
  fill("M14 -62L-22 -6H0L-14 34L34 -20H10L30 -62Z", ink.spark) + place(-22, 36, sign("black", ink.face, 40));

/** Upside down on a rope, and reading. */
export const acrobat = (ink: Ink) =>
  stroke("M-80 30Q0 50 80 30", ink.face, 7) +
  place(8, -26, note(ink.spark, { down: true, stem: 2.1 }), { turn: -12, scale: 1.1 }) +
  stroke("M-46 -2L46 12", ink.face, 5, "round");

/** It has just written a note. */
export const quill = (ink: Ink) =>
  place(-34, 36, sign("black", ink.spark, 30)) +
  fill("M-14 34C-10 -10 18 -48 52 -58C56 -26 34 12 2 18Z", ink.face) +
  stroke("M-20 46L34 -36", ink.gap, 4, "round");

/** Two voices share a beat: one stem goes up and one down. */
export const twoVoices = (ink: Ink) =>
  place(0, -17, note(ink.face, { stem: 1.5 })) + place(0, 19, note(ink.spark, { down: true, stem: 1.5 }));

/** A station clock whose second hand is a note. */
export const clock = (ink: Ink) =>
  disc(0, 0, 58, ink.face) +
  HOURS.map((hour) => place(0, 0, bar(-3.5, -53, 7, hour % 3 ? 9 : 15, ink.gap), { turn: hour * 30 })).join("") +
  stroke("M6 5 L-22 -19", ink.gap, 9) +
  stroke("M-2 8 L11 -42", ink.gap, 7) +
  place(0, 0, stroke("M0 16 V-28", ink.spark, 5) + disc(0, -32, 10, ink.spark), { turn: 125 });

/** A clef where it stands; the line that it names sounds. Lines are counted from the middle one up. */
export const clef =
  (glyph: Glyph, middle: number, named: number): Drawing =>
  (ink) => {
    const space = 18;
    const lines = FIVE.map((n) => {
      const [width, colour] = n === named ? [8, ink.spark] : [3, ink.side];
      return bar(-80, -n * space - width / 2, 160, width, colour);
    });
    // A clef that hangs from the staff would leave the medal.
    return place(0, 7 * middle, lines.join("") + place(0, -middle * space, sign(glyph, ink.face, space)));
  };

/** The more clefs are mixed, the more olives: heads on their stems. */
export const cocktail =
  (olives: number): Drawing =>
  (ink) =>
    fill("M-50 -40H50L6 8V42H28V52H-28V42H-6V8Z", ink.face) +
    fill("M-30 -28H30L0 3Z", ink.gap) +
    place(
      2,
      -22,
      stroke(`M-16 0H62`, ink.spark, 5, "round") +
        Array.from({ length: olives }, (_, n) => disc(-10 + n * 20, 0, 10, ink.spark)).join(""),
      { turn: -38 },
    );

/** What holds the two staves of a piano together. */
export const brace = (ink: Ink) =>
  [-1, 1].flatMap((staff) => FIVE.map((n) => bar(-14, staff * 32 + n * 9 - 1.5, 94, 3, ink.face))).join("") +
  fill("M-20 -54C-44 -44 -22 -14 -52 0C-22 14 -44 44 -20 54C-34 34 -16 12 -38 0C-16 -12 -34 -34 -20 -54Z", ink.face) +
  place(22, -23, sign("black", ink.spark, 20)) +
  place(22, 23, sign("black", ink.spark, 20));

/** Lined up where everybody can see how tall they are. */
export const lineUp = (ink: Ink) =>
  FIVE.map((n) => bar(-80, n * 20 - 1.5, 160, 3, ink.side)).join("") +
  [
    [-40, -10],
    [-13, -30],
    [14, 0],
    [41, -22],
  ]
    .map(([x, y], n) => {
      const colour = n === 1 ? ink.spark : ink.face;
      return stroke(`M${x} ${y}V54`, colour, 9) + place(x!, y!, sign("black", colour, 22));
    })
    .join("");

/** The stick and the way that it has taken. */
export const baton = (ink: Ink) =>
  stroke("M-46 -20C-36 30 -12 44 -4 8C4 44 34 34 40 -4", ink.side, 6, "round") +
  stroke("M-36 40L44 -44", ink.face, 8, "round") +
  place(-36, 40, disc(0, 0, 13, ink.spark));
