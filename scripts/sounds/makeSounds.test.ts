/*
 * Runs makeSounds twice on a temporary folder with empty catalogues, and expects the second run to
 * leave each change time as the first run left it.
 */
import { mkdtempSync, readdirSync, rmSync, statSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { makeSounds } from "./makeSounds";

vi.mock("./listSounds", () => ({ allSounds: [], firstSounds: [] }));
vi.mock("./previews", () => ({ listPreviews: () => [] }));

test("nothing is written where no sound is missing, because whoever plays may not be allowed to", async () => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-sounds-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  // The folder itself counts as ".", since a file that is written and removed again would alter no
  // other time.
  const listChanges = () => [".", ...readdirSync(folder)].map((name) => [name, statSync(join(folder, name)).ctimeMs]);
  await makeSounds(folder, () => {});
  const changes = listChanges();
  await makeSounds(folder, () => {});
  expect(listChanges()).toEqual(changes);
});
