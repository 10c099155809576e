import { beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { Alteration } from "../../music/pitch/Alteration";
import { NoteName } from "../../music/pitch/NoteName";
import { MIDIHelper } from "./MIDIHelper";

const { Natural, Sharp } = Alteration;
const [on, off] = [0x93, 0x83];

const newInput = (manufacturer: string, name: string) => ({
  manufacturer,
  name,
  onmidimessage: null as ((message: { data: Uint8Array; timeStamp: number }) => void) | null,
  close: async () => {},
  send(timeStamp: number, ...data: number[]) {
    this.onmidimessage?.({ data: Uint8Array.from(data), timeStamp });
  },
});

const piano = newInput("Kawano", "Stage piano");
const copy = newInput("Another maker", "Stage piano");
const pads = newInput("Kawano", "Pads");
const heard: unknown[] = [];
const listener = {
  onNoteOn: (...note: unknown[]) => heard.push(["on", ...note]),
  onNoteOff: (...note: unknown[]) => heard.push(["off", ...note]),
};

beforeEach(async () => {
  heard.length = 0;
  const inputs = new Map([piano, copy, pads].map((input) => [input, input]));
  vi.stubGlobal("navigator", { requestMIDIAccess: async () => ({ inputs }) });
  MIDIHelper.setListener(listener);
});

test.each([
  { key: 0, note: NoteName.C, alteration: Natural, octave: -1 },
  { key: 21, note: NoteName.A, alteration: Natural, octave: 0 },
  { key: 60, note: NoteName.C, alteration: Natural, octave: 4 },
  { key: 61, note: NoteName.C, alteration: Sharp, octave: 4 },
  { key: 64, note: NoteName.E, alteration: Natural, octave: 4 },
  { key: 65, note: NoteName.F, alteration: Natural, octave: 4 },
  { key: 70, note: NoteName.A, alteration: Sharp, octave: 4 },
  { key: 127, note: NoteName.G, alteration: Natural, octave: 9 },
])(
  "key $key is note $note with alteration $alteration in octave $octave",
  async ({ key, note, alteration, octave }) => {
    MIDIHelper.init(AppId.YOSK);
    await vi.waitFor(() => expect(piano.onmidimessage).toBeTruthy());
    piano.send(1000 * key, on, key, 127);
    expect(heard).toEqual([["on", note, alteration, octave, 1, 1_000_000_000 * key]]);
  },
);

test("a key that is reported twice within 30 ms is heard once, and nothing else is lost", () => {
  const [key, later] = [72, 73];
  MIDIHelper.setListener(undefined);
  piano.send(199_999, on, key, 100);
  MIDIHelper.setListener(listener);
  piano.send(200_000, on, key, 100);
  piano.send(200_005, off, key, 64);
  piano.send(200_010, on, later, 100);
  piano.send(200_029.999, on, key, 100);
  piano.send(200_030, on, key, 100);
  // A stroke without any force lets the key go.
  piano.send(200_040, on, key, 0);
  const msAfterTheFirst = heard.map((message) => {
    const [kind, , alteration, , ...rest] = message as [string, ...number[]];
    return [kind, alteration === Sharp ? later : key, rest.at(-1)! / 1_000_000 - 200_000];
  });
  expect(msAfterTheFirst).toEqual([
    ["on", key, 0],
    ["off", key, 5],
    ["on", later, 10],
    ["on", key, 30],
    ["off", key, 40],
  ]);
});

test("an excluded instrument stays silent, one with the same name from another maker does not", async () => {
  MIDIHelper.disable();
  const value = [{ manufacturer: "Kawano", name: "Stage piano" }];
  SettingsStore.dispatch({ type: "SetValue", payload: { app: AppId.KIV, key: "excludedMIDIInputs", value } });
  MIDIHelper.init(AppId.KIV);
  await vi.waitFor(() => expect(pads.onmidimessage).toBeTruthy());
  for (const [place, input] of [piano, copy, pads].entries()) input.send(300_000, on, 40 + place, 100);
  expect(heard.length).toBe(2);
  expect(await MIDIHelper.getAvailableInputs()).toHaveLength(3);
});

test("an instrument is heard as soon as it is plugged in, unless it is excluded, and until MIDI goes off", async () => {
  MIDIHelper.disable();
  const value = [{ manufacturer: "Kawano", name: "Stage piano" }];
  SettingsStore.dispatch({ type: "SetValue", payload: { app: AppId.YOSK, key: "excludedMIDIInputs", value } });
  const access = { inputs: new Set<typeof pads>(), onstatechange: null as (() => void) | null };
  vi.stubGlobal("navigator", { requestMIDIAccess: async () => access });
  const plugIn = (...inputs: (typeof pads)[]) => {
    access.inputs = new Set(inputs);
    access.onstatechange?.();
  };
  MIDIHelper.init(AppId.YOSK);
  await vi.waitFor(() => expect(access.onstatechange).toBeTruthy());

  const inAnotherSocket = newInput("Kawano", "Pads");
  plugIn(pads, piano);
  plugIn(inAnotherSocket);
  for (const [place, input] of [pads, piano, inAnotherSocket].entries()) input.send(400_000, on, 50 + place, 100);
  expect(heard).toHaveLength(2);

  plugIn();
  MIDIHelper.disable();
  plugIn(inAnotherSocket);
  inAnotherSocket.send(401_000, on, 50, 100);
  expect(heard).toHaveLength(2);
});
