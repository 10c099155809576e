import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { readSoundLicences } from "./sounds/soundLicence.ts";

/** The licences of all that the suite carries of others beside their code. */
const artworkLicences = {
  "Modern notation": "assets/notation/modern-licence.txt",
  "Classic notation": "assets/notation/classic-licence.txt",
  "Handwritten notation": "assets/notation/handwritten-licence.txt",
  "Jazz notation": "assets/notation/jazz-licence.txt",
  Roboto: "node_modules/@fontsource/roboto/LICENSE",
  "PT Sans": "node_modules/@fontsource/pt-sans/LICENSE",
};

const read = (path: string) => readFileSync(path, "utf8").replaceAll("\r\n", "\n").trim();

/** The text that the About screen shows. `scriptFiles` are the files that went into the page's script. */
export function gatherLicences(scriptFiles: readonly string[]): string {
  const notices = [
    ["Sounds", readSoundLicences().trim()],
    ...Object.entries(artworkLicences).map(([name, path]) => [name, read(path)]),
    ...listLibraryNotices(scriptFiles),
  ];
  return notices.map(([name, notice]) => `${name}\n\n${notice}`).join("\n\n\n");
}

/** Libraries of one maker share their notice, which is then shown once. */
function listLibraryNotices(scriptFiles: readonly string[]): [names: string, notice: string][] {
  const folders = scriptFiles.flatMap((file) => /^[^\0]*node_modules\/(@[^/]+\/)?[^/]+/.exec(file)?.[0] ?? []);
  const namesByNotice = new Map<string, Set<string>>();
  for (const folder of [...new Set(folders)].toSorted()) {
    const { name, license } = JSON.parse(read(join(folder, "package.json"))) as { name: string; license: string };
    const files = readdirSync(folder).filter((file) => /^(licen[cs]e|notice|copying)/i.test(file));
    const notice = files.map((file) => read(join(folder, file))).join("\n\n") || `Licence: ${license}`;
    namesByNotice.set(notice, (namesByNotice.get(notice) ?? new Set<string>()).add(name));
  }
  return Array.from(namesByNotice, ([notice, names]) => [[...names].join(", "), notice]);
}
