import type { FreePracticeConfig } from "../../../core/stores/FreePracticeConfig";
import { decodeBase64, encodeBase64 } from "../../../core/utils/base64";
import { membersOf } from "../../../music/rhythm/storedValues";
import { completeConfig, type FreePracticeOptions } from "./FreePracticeConfiguration";

/** The name of each option in a saved record, in the order in which they are written. */
const recordKeys = Object.entries({
  tempo: "tempo",
  twoVoices: "two_voices",
  loop: "loop",
  swingEighths: "swing_eighths",
  multipleTimeSignatures: "multiple_time_signatures",
  countOff: "count_off",
  abbreviatedCountOff: "abbreviated_count_off",
  metronome: "metronome",
  instrument: "instrument",
  instrument1: "instrument1",
  instrument2: "instrument2",
  metronomeVolume: "metronome_volume",
  instrumentVolume: "instrument_volume",
  instrument1Volume: "instrument1_volume",
  instrument2Volume: "instrument2_volume",
} satisfies Record<keyof FreePracticeOptions, string>);

const getBarKey = (staff: number, bar: number) => `staff_${staff}_${bar}`;

/** The record is flat, since the cloud carries each of its keys by itself. */
export function encodeRecord(name: string, config: FreePracticeConfig): string {
  const record: Record<string, unknown> = { name };
  for (const [option, key] of recordKeys) record[key] = membersOf(config)[option];
  for (const [staff, bars] of config.staves.entries()) {
    for (const [bar, text] of bars.entries()) record[getBarKey(staff, bar)] = text;
  }
  return encodeBase64(JSON.stringify(record));
}

/** Throws when the text holds no record at all. */
export function parseRecord(data: string): Record<string, unknown> {
  const parsed: unknown = JSON.parse(decodeBase64(data));
  if (parsed?.constructor !== Object) throw new Error("Invalid free practice record");
  return parsed as Record<string, unknown>;
}

/** Fails like `parseRecord`. */
export function decodeRecord(data: string): FreePracticeConfig {
  const record = parseRecord(data);
  const staves: unknown[][] = [];
  for (let staff = 0; getBarKey(staff, 0) in record; staff++) {
    const bars: unknown[] = [];
    for (let bar = 0; getBarKey(staff, bar) in record; bar++) bars.push(record[getBarKey(staff, bar)]);
    // With two voices the place of an empty entry still says which voice the later bars belong to.
    staves.push(record.two_voices === true ? bars : bars.filter(Boolean));
  }
  return completeConfig({ ...Object.fromEntries(recordKeys.map(([option, key]) => [option, record[key]])), staves });
}
