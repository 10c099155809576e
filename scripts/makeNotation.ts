/**
 * `npx tsx scripts/makeNotation.ts` takes the drawings of all staves, and the fonts for signs in texts, out of four
 * openly licensed music fonts. Its results are kept with the sources, so that only those who change them need the fonts.
 */
import { mkdirSync, writeFileSync } from "node:fs";
import { makeArtwork } from "./notation/makeArtwork";
import { makeAccidentals, makeTupletNumbers } from "./notation/textFonts";
import { MusicFont } from "./notation/MusicFont";

const sources = { Modern: "bravura", Classic: "leland", Handwritten: "petaluma", Jazz: "musejazz" };
const folder = "assets/notation";

mkdirSync(folder, { recursive: true });
for (const [style, packageName] of Object.entries(sources)) {
  const font = new MusicFont(packageName);
  const file = `${folder}/${style.toLowerCase()}`;
  writeFileSync(`${file}.json`, `${JSON.stringify(makeArtwork(font), undefined, 1)}\n`);
  // Derived work has to carry the licence, and a name that is not the font's own.
  writeFileSync(`${file}-licence.txt`, font.licence);
  writeFileSync(`${folder}/${style}Tuplets.otf`, makeTupletNumbers(`${style}Tuplets`, font));
  if (style === "Modern") writeFileSync(`${folder}/Accidentals.otf`, makeAccidentals("Accidentals", font));
}
