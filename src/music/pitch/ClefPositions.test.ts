/*
 * Checks the arithmetic between staff positions and notes against known facts of notation. One
 * table of clefs drives two groups of tests: first middle C and the way from position to note and
 * back, then the order and reach of the signs in key signatures. The rest covers a change of
 * octave, refused arguments and the alterations that a key gives to the letters.
 */
import { expect, test } from "vitest";
import { Alteration } from "./Alteration";
import { Clef } from "./Clef";
import { ClefPositions } from "./ClefPositions";
import { KeySignature } from "./KeySignature";
import { KeySignatures } from "./KeySignatures";
import { NoteName } from "./NoteName";
import { readNote } from "./notesForTests";

/**
 * In this order each clef puts middle C a third, and so two positions, higher than the one before.
 */
const clefs = [
  { name: "French violin", clef: Clef.FrenchViolinKey, middleC: -4 },
  { name: "treble", clef: Clef.TrebleClef, middleC: -2 },
  { name: "soprano", clef: Clef.SopranoClef, middleC: 0 },
  { name: "mezzo-soprano", clef: Clef.MezzoSopranoClef, middleC: 2 },
  { name: "alto", clef: Clef.AltoClef, middleC: 4 },
  { name: "tenor", clef: Clef.TenorClef, middleC: 6 },
  { name: "baritone", clef: Clef.BaritoneClef, middleC: 8 },
  { name: "bass", clef: Clef.BassClef, middleC: 10 },
  { name: "sub-bass", clef: Clef.SubBassClef, middleC: 12 },
];

test.each(clefs)("middle C stands at $middleC in the $name clef", ({ clef, middleC }) => {
  // The sharp makes no difference, because only letter and octave count: in the treble clef C is
  // two letters below the E of the bottom line, so -2.
  expect(ClefPositions.getPositionOfNote(clef, readNote("C#4"))).toBe(middleC);
  // From far below the staff to far above it, positions and notes follow each other.
  for (let position = -8; position <= 18; position++) {
    const note = ClefPositions.getNoteAt(clef, position);
    expect(ClefPositions.getPositionOfNote(clef, note)).toBe(position);
  }
});

test.each(clefs)("key signatures of the $name clef are in order and on the staff", ({ clef }) => {
  const lettersAt = (positions: readonly number[] = []) =>
    positions.map((position) => NoteName[ClefPositions.getNoteAt(clef, position).getNote()]).join("");
  const sharps = ClefPositions.getKeySignatureSharpPositions(clef)!;
  const flats = ClefPositions.getKeySignatureFlatPositions(clef)!;
  expect(lettersAt(sharps)).toBe("FCGDAEB");
  expect(lettersAt(flats)).toBe("BEADGCF");
  // Positions -1 to 9 pass, one space beyond the outer lines at most; the last flat of the bass
  // clef stands at -1.
  for (const position of [...sharps, ...flats]) expect(Math.abs(position - 4)).toBeLessThanOrEqual(5);
});

test("a note in another octave than its bottom line's", () => {
  const output = readNote("Eb5");
  // Three letters below E, which is 3, comes to 0: the B before C, so the octave drops from 4 to
  // 3.
  expect(ClefPositions.getNoteAt(Clef.TrebleClef, -3, output).toString()).toBe("B3");
  // Position 40 would lie in octave 10, which is refused before anything is written.
  expect(() => ClefPositions.getNoteAt(Clef.TrebleClef, 40, output)).toThrow("Illegal argument exception");
  expect(output.toString()).toBe("B3");
  expect(() => ClefPositions.getNoteAt(10 as Clef, 0)).toThrow("Invalid clef 10");
});

test.each([
  { key: KeySignature.CMajor, scale: "C D E F G A B" },
  { key: KeySignature.GMajor, scale: "C D E F# G A B" },
  { key: KeySignature.EMajor, scale: "C# D# E F# G# A B" },
  { key: KeySignature.FSharpMajor, scale: "C# D# E# F# G# A# B" },
  { key: KeySignature.CSharpMajor, scale: "C# D# E# F# G# A# B#" },
  { key: KeySignature.FMajor, scale: "C D E F G A Bb" },
  { key: KeySignature.AFlatMajor, scale: "C Db Eb F G Ab Bb" },
  { key: KeySignature.GFlatMajor, scale: "Cb Db Eb F Gb Ab Bb" },
  { key: KeySignature.CFlatMajor, scale: "Cb Db Eb Fb Gb Ab Bb" },
])("key signature $key makes the notes $scale", ({ key, scale }) => {
  const signs = { [Alteration.Flat]: "b", [Alteration.Natural]: "", [Alteration.Sharp]: "#" } as const;
  const written = ["C", "D", "E", "F", "G", "A", "B"].map((letter, index) => {
    // Letters count from C as 1 whatever the tonic is, so the expected scales start at C too.
    const alteration = KeySignatures.getAlteration(key, index + 1) as keyof typeof signs;
    return letter + signs[alteration];
  });
  expect(written.join(" ")).toBe(scale);
});
