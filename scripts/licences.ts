import { readFileSync, writeFileSync } from "node:fs";
import { soundLicence } from "./sounds/soundLicence";

/** What the suite carries of others, and the words under which it may. */
const licences = {
  Sounds: soundLicence,
  "Modern notation": "assets/notation/modern-licence.txt",
  "Classic notation": "assets/notation/classic-licence.txt",
  "Handwritten notation": "assets/notation/handwritten-licence.txt",
  "Jazz notation": "assets/notation/jazz-licence.txt",
  Roboto: "node_modules/@fontsource/roboto/LICENSE",
  "PT Sans": "node_modules/@fontsource/pt-sans/LICENSE",
};

/** Puts all of them into the one file that the About screen shows. */
export function writeLicences(file: string): void {
  const texts = Object.entries(licences).map(([name, path]) => `${name}\n\n${readFileSync(path, "utf8").trim()}`);
  writeFileSync(file, texts.join("\n\n\n"));
}
