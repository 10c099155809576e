/*
 * Fetches sounds over HTTP from the server of page files, as the page does, and checks those that
 * are converted on the way. Only sounds at 48,000 samples a second lie on the disk; a request
 * under `44100` is answered from them by a worker thread. The tests run in order on one server, so
 * a sound may have been prepared by the request before it.
 */
import { once } from "node:events";
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import type { Server } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { buildHost } from "../../scripts/buildHost";
import { answerPageRequest } from "../answerPageRequest";
import { servePageFiles } from "../chromium/servePageFiles";
import { lengthsFile } from "./readConvertedSound";

const folder = mkdtempSync(join(tmpdir(), "lorvan-sounds-"));
const build = join(folder, "build");
const piano = join(build, "static", "audio", "classic", "piano", "48000");
/**
 * One second of sound: 48,000 frames of two channels with two bytes each, after a header of 44
 * bytes.
 */
const sound = Buffer.alloc(44 + 4 * 48_000);
/**
 * `2_0` is left out on purpose and gets the length that follows from its duration. `2_3` stands
 * right after `2_1` in the same folder, so it is converted ahead when `2_1` is asked for.
 */
const lengths = { "classic/piano/44100/2_1.wav": 44_098, "classic/piano/44100/2_3.wav": 44_097 };
let files: Server;

const height = 20_000;
/** In the left ear. What the right one hears is too high for 44,100 samples a second. */
const [leftHertz, rightHertz] = [16_000, 23_000];

beforeAll(async () => {
  sound.writeUInt16LE(2, 22);
  sound.writeUInt32LE(48_000, 24);
  // Left and right samples take turns: frame `i` begins at byte 44 + 4 * i, and its right sample
  // lies two bytes further.
  for (const [side, hertz] of [leftHertz, rightHertz].entries())
    for (let i = 0; i < 48_000; i++)
      sound.writeInt16LE(Math.round(height * Math.sin((2 * Math.PI * hertz * i) / 48_000)), 44 + 4 * i + 2 * side);
  mkdirSync(piano, { recursive: true });
  for (const note of ["2_0", "2_1", "2_3"]) writeFileSync(join(piano, `${note}.wav`), sound);
  writeFileSync(join(piano, "../../..", lengthsFile), JSON.stringify(lengths));
  // The program of the worker thread is looked for beside the build folder, which is `folder`.
  await buildHost(folder);
  files = servePageFiles((method, path) => answerPageRequest(build, method, `lorvan://lorvan${path}`));
  // A connection that is closed as the next download begins would fail that.
  files.keepAliveTimeout = 0;
  await once(files, "listening");
});

afterAll(() => {
  files.close();
  rmSync(folder, { recursive: true });
});

async function download(file: string): Promise<Buffer> {
  const { port } = files.address() as AddressInfo;
  const answer = await fetch(`http://127.0.0.1:${port}/app/static/audio/classic/piano/${file}`);
  return Buffer.from(await answer.arrayBuffer());
}

test("a sound at the rate for which it was made is sent as it is", async () => {
  expect(sound.equals(await download("48000/2_0.wav"))).toBe(true);
});

// Without a promised length, 48,000 frames become 48,000 / 160 * 147 = 44,100.
test.each([
  { file: "44100/2_0.wav", frames: 44_100 },
  { file: "44100/2_1.wav", frames: 44_098 },
  { file: "44100/2_3.wav", frames: 44_097 },
])("$file, made of the sound for the other rate, has $frames frames", async ({ file, frames }) => {
  const converted = await download(file);
  expect(converted.length).toBe(44 + 4 * frames);
  // The first size leaves out the 8 bytes up to its own end: for 44,098 frames the samples take
  // 176,392 bytes, and the field says 176,428.
  expect([converted.readUInt32LE(4), converted.readUInt32LE(40)]).toEqual([36 + 4 * frames, 4 * frames]);
  expect([converted.readUInt32LE(24), converted.readUInt32LE(28)]).toEqual([44_100, 4 * 44_100]);
});

test("a converted sound has the same moments, pitches and levels, and nothing of what it cannot hold", async () => {
  const converted = await download("44100/2_0.wav");
  let [leftError, right] = [0, 0];
  // Where the sound breaks off at its ends, it holds every pitch.
  for (let i = 100; i < 44_000; i++) {
    const left = height * Math.sin((2 * Math.PI * leftHertz * i) / 44_100);
    leftError = Math.max(leftError, Math.abs(converted.readInt16LE(44 + 4 * i) - left));
    right = Math.max(right, Math.abs(converted.readInt16LE(46 + 4 * i)));
  }
  // A ten-thousandth is 80 dB less.
  expect(leftError).toBeLessThan(height / 10_000 + 1);
  // At 44,100 samples a second, 23,000 Hz would come back as a tone of 21,100 Hz if it were not
  // filtered out. Of its height of 20,000, 2 may remain, and 1 more for rounding.
  expect(right).toBeLessThanOrEqual(height / 10_000 + 1);
});

// No `2_2.wav` was written, so there is nothing to send at one rate and nothing to convert for the
// other.
test.each(["48000/2_2.wav", "44100/2_2.wav"])("%s, which is not made yet, is missing", async (file) => {
  await expect(download(file)).rejects.toThrow("fetch failed");
});

test("after a damaged sound, which is missing too, the next one comes", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  // Four bytes end before the channel count at byte 22, so `convertSound` throws when it reads
  // that.
  writeFileSync(join(piano, "2_4.wav"), "RIFF");
  await expect(download("44100/2_4.wav")).rejects.toThrow("fetch failed");
  expect((await download("44100/2_0.wav")).length).toBe(44 + 4 * 44_100);
});
