import { afterEach, expect, test, vi } from "vitest";
import { getCurrentRhythmAudioEngine } from "../../../audio/getRhythmAudioEngine";
import { recordAudio } from "../../../audio/mixer/audioForTests";
import { AppId } from "../../../core/AppId";
import { setSnackbarProvider } from "../../../core/snacks";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import type { PolyrhythmsConfig } from "../../../core/stores/PolyrhythmsConfig";
import { getTexts } from "../../../core/texts/getTexts";
import { getBase64EncodedBarJSON } from "../../../music/rhythm/barText";
import { Cursor } from "../../../music/rhythm/Cursor";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { parseItems } from "../../../music/rhythm/rhythmNotation";
import { simulateClockAndSound } from "../rhythmDrillsForTests";
import { PolyrhythmPractice } from "./PolyrhythmPractice";
import { PolyrhythmDisplay, type Voice } from "./PolyrhythmsState";
import { createBar } from "./polyrhythmStaves";

const { Plain, Decomposed, Custom } = PolyrhythmDisplay;

simulateClockAndSound();
afterEach(() => setSnackbarProvider(undefined));

const reopen = () => new PolyrhythmPractice(() => {});

function open(config: Partial<PolyrhythmsConfig> = {}): PolyrhythmPractice {
  // What is stored may lack any key.
  const payload = { config: config as PolyrhythmsConfig };
  getAppDataStore(AppId.KIV).dispatch({ type: "SetPolyrhythmsConfig", payload });
  return reopen();
}

const storedBar = (beats: number, rhythm: string) => getBase64EncodedBarJSON(createBar(beats, 60, parseItems(rhythm)));

/** Erases the bar, and writes from its start. */
function write(practice: PolyrhythmPractice, voice: Voice, rhythm: string): void {
  practice.startEditing(voice);
  const bar = practice.edit!.staff.getBar(0, 0);
  const cursor = new Cursor(bar.timeSignature);
  bar.clearAndFillWithBlanks();
  for (const item of rhythm ? parseItems(rhythm) : []) bar.addElementAtCursor(cursor, item);
}

async function play(config: Partial<PolyrhythmsConfig>): Promise<PolyrhythmPractice> {
  const practice = open({ firstNumber: 4, secondNumber: 3, tempo: 150, ...config });
  practice.player.open();
  await vi.waitUntil(() => practice.player.isReady);
  practice.player.toggle();
  return practice;
}

/** When something is struck, in tenths of a second from the first sound: at tempo 150, these are the units of 4:3. */
async function listen(seconds: number): Promise<number[]> {
  const engine = getCurrentRhythmAudioEngine()!;
  const { left } = await recordAudio(engine, seconds);
  const frames = [...left.keys()].filter((frame) => left[frame] !== 0);
  return frames.map((frame) => Math.round(((frame - frames[0]!) * 1000) / engine.getOutputSampleRate()) / 100);
}

test.each([
  { stored: {}, read: { firstNumber: 4, secondNumber: 3, tempo: 66, display: Plain, decompositionVolume: 0.344 } },
  {
    stored: { firstNumber: 12, tempo: 10, metronomeVolume: 3 },
    read: { firstNumber: 11, tempo: 30, metronomeVolume: 1 },
  },
  { stored: { metronome: "gone", instrument2: "gone" }, read: { metronome: "classic", instrument2: "kendang_low" } },
  { stored: { display: Custom, customBarFirstNumber: "damaged" }, read: { display: Plain } },
  { stored: { display: Custom, customBarSecondNumber: storedBar(4, "2 2") }, read: { display: Plain } },
])("stored $stored is read as $read", ({ stored, read }) => {
  expect(open(stored).state).toMatchObject(read);
});

test.each([2, 6, 9, 10, 11])("a rhythm of %i beats is still there at the next start", (beats) => {
  const rhythm = `8 8 ${"4 ".repeat(beats - 1)}`;
  const practice = open({ secondNumber: beats });
  write(practice, 1, rhythm);
  practice.finishEditing();
  const bar = reopen().staves[1]!.getBar(0, 0);
  expect(bar.elements).toEqual(parseItems(rhythm));
  expect(bar.timeSignature.getNumberOfBeats()).toBe(beats);
});

test.each([
  { written: "4 4 4", kept: undefined },
  { written: "", kept: undefined },
  { written: "2r 4r", kept: undefined },
  { written: "4 ~ 4 4", kept: "4 ~ 4 4" },
  { written: "~ 4 4 4", kept: undefined },
  { written: "~ 2 4", kept: "2 4" },
])("writing '$written' over a custom rhythm leaves $kept", ({ written, kept }) => {
  const practice = open({ display: Custom, customBarSecondNumber: storedBar(3, "4 2") });
  write(practice, 1, written);
  expect(practice.finishEditing()).toBe(true);
  expect(practice.state.customBars[1]?.elements).toEqual(kept && parseItems(kept));
  expect(practice.state.display).toBe(kept ? Custom : Plain);
});

test("a half-written bar is refused, and leaving it keeps the rhythm from before", () => {
  const practice = open({ display: Custom, customBarSecondNumber: storedBar(3, "4 2") });
  write(practice, 1, "2");
  expect(practice.finishEditing()).toBe(false);
  expect(practice.edit).toBeDefined();
  practice.keepEdit();
  practice.cancelEditing();
  expect(practice.state.customBars[1]!.elements).toEqual(parseItems("4 2"));
  expect(reopen().edit).toBeUndefined();
});

test("who leaves while writing finds a full bar in its voice, and one that is not full in the editor", () => {
  const practice = open({ customBarSecondNumber: storedBar(3, "4 2") });
  write(practice, 0, "2 2");
  practice.keepEdit();
  write(practice, 1, "2");
  practice.keepEdit();
  const next = reopen();
  expect(next.state.customBars.map((bar) => bar?.elements)).toEqual([parseItems("2 2"), parseItems("4 2")]);
  expect(next.edit!.voice).toBe(1);
  next.edit!.input.onNoteValueInput(NoteValue.QUARTER);
  next.keepEdit();
  const last = reopen();
  expect(last.edit).toBeUndefined();
  expect(last.state.customBars[1]!.elements).toEqual(parseItems("2 4"));
});

test.each(["", "4r", "2r 4r"])("who leaves with '%s' where notes were finds them again", (written) => {
  const practice = open({ customBarSecondNumber: storedBar(3, "4 2") });
  write(practice, 1, written);
  practice.keepEdit();
  expect(reopen().state.customBars[1]!.elements).toEqual(parseItems("4 2"));
});

test.each([
  { stored: {}, displays: [Decomposed, Plain], isExplained: false },
  { stored: { customBarFirstNumber: storedBar(4, "2 2") }, displays: [Custom, Decomposed, Plain], isExplained: false },
  { stored: { firstNumber: 8, secondNumber: 7 }, displays: [Plain], isExplained: true },
])("the display switches to $displays", ({ stored, displays, isExplained }) => {
  const snacks: string[] = [];
  setSnackbarProvider({ enqueue: ({ text }) => snacks.push(text), close() {} });
  const practice = open(stored);
  for (const display of displays) {
    practice.switchDisplay();
    expect(practice.state.display).toBe(display);
  }
  expect(snacks).toEqual(isExplained ? [getTexts(AppId.KIV).getString("polyrhythm_too_complex", "polyrhythms")] : []);
});

test("another number takes away the custom rhythms, the same number does not", () => {
  const practice = open({ display: Custom, customBarFirstNumber: storedBar(4, "2 2") });
  practice.setNumbers(4, 3);
  expect(practice.requestGrid()).toBeUndefined();
  practice.setNumbers(4, 5);
  expect(reopen().state).toMatchObject({ display: Plain, customBars: [undefined, undefined] });
});

const onlyMetronome = { instrument1Volume: 0, instrument2Volume: 0 };
const onlyFirstVoice = { metronomeVolume: 0, instrument2Volume: 0 };
const customBarFirstNumber = storedBar(4, "2. 4");

test.each([
  { what: "both voices", stored: { metronomeVolume: 0 }, units: [0, 3, 4, 6, 8, 9] },
  { what: "the metronome", stored: { ...onlyMetronome, halfDecomposition: true }, units: [0, 4, 8] },
  {
    what: "the decomposition",
    stored: { ...onlyMetronome, decomposition: true },
    units: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11],
  },
  {
    what: "the beat of a muted decomposition",
    stored: { ...onlyMetronome, decomposition: true, decompositionVolume: 0 },
    units: [0, 4, 8],
  },
  {
    what: "half the decomposition",
    stored: { ...onlyMetronome, decomposition: true, halfDecomposition: true },
    units: [0, 2, 4, 6, 8, 10],
  },
  { what: "a custom rhythm", stored: { ...onlyFirstVoice, customBarFirstNumber, display: Custom }, units: [0, 9] },
  {
    what: "a custom rhythm that was stored with a tie from nothing",
    stored: { ...onlyFirstVoice, customBarFirstNumber: storedBar(4, "~ 2. 4"), display: Custom },
    units: [0, 9],
  },
  {
    what: "a voice whose custom rhythm is hidden",
    stored: { ...onlyFirstVoice, customBarFirstNumber },
    units: [0, 3, 6, 9],
  },
])("in 4 against 3, $what falls on $units in cycle after cycle", async ({ stored, units }) => {
  const { player } = await play(stored);
  const heard = await listen(4);
  player.close();
  expect(heard.filter((unit) => unit < 36)).toEqual([0, 12, 24].flatMap((start) => units.map((unit) => start + unit)));
});

test("a volume changes the sound at once, and a tempo begins it anew", async () => {
  const practice = await play({ metronomeVolume: 0 });
  await listen(0.2);
  practice.setVolume("instrument1", 0);
  expect(await listen(1.1)).toEqual([0, 4, 8]);
  practice.setPulse({ tempo: 300 });
  expect(await listen(0.9)).toEqual([0, 2, 4, 6, 8]);
  practice.player.close();
});

test("editing silences the sound, also when it had yet to begin", async () => {
  const practice = await play({});
  practice.startEditing(0);
  expect(await listen(3)).toEqual([]);
  expect(practice.player.isPlaying).toBe(false);
});
