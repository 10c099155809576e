import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { addWithWeight } from "../../../core/utils/chance";
import { clamp } from "../../../core/utils/numbers";
import type { CustomDrill } from "../../custom/CustomDrill";
import type { OctaveRange } from "../ZAVDrillConfig";

// Custom drills also come from other users. Whatever lies outside the ranges of the editor is brought into them here, where
// a run begins, and stays in the drill as it is.

export function readNumber(drill: CustomDrill, key: string, otherwise: number, low: number, high: number): number {
  return clamp(drill.getProperty(key, otherwise), low, high);
}

/** One of the values of an enumeration. */
export function readChoice<Choice extends number>(
  drill: CustomDrill,
  key: string,
  choices: Readonly<Record<string, string | Choice>>,
  otherwise: Choice,
): Choice {
  const value = drill.getProperty(key, otherwise);
  return value in choices ? (value as Choice) : otherwise;
}

export function readFlag(drill: CustomDrill, key: string): boolean {
  return drill.getProperty(key, 0) > 0;
}

export function readSpeed(drill: CustomDrill, otherwise: number = AppConfig[AppId.ZAV].arpeggiationSpeed): number {
  const { minimumSpeed, maximumSpeed } = AppConfig[AppId.ZAV];
  return readNumber(drill, "speed", otherwise, minimumSpeed, maximumSpeed);
}

/** `otherwise` is the range of a drill that names none, and `minimumSpan` how far its ends have to lie apart. */
export function readOctaves(drill: CustomDrill, otherwise: OctaveRange, highest: number, minimumSpan = 0): OctaveRange {
  const octave1 = readNumber(drill, "octave1", otherwise.octave1, 2, highest - minimumSpan);
  return { octave1, octave2: readNumber(drill, "octave2", otherwise.octave2, octave1 + minimumSpan, highest) };
}

/** The items of a list, and the pool in which each of them is as often as its weight says. */
interface WeightedItems<Item> {
  readonly items: readonly Item[];
  readonly pool: readonly Item[];
}

/** What `read` does not know is left out. Without a list of weights each item has its usual one. */
export function readWeightedItems<Item>(
  drill: CustomDrill,
  key: string,
  read: (value: number, place: number) => Item | undefined,
  getUsualWeight: (item: Item) => number = () => 1,
): WeightedItems<Item> {
  const weights = drill.getPropertyArray("weights");
  const items: Item[] = [];
  const pool: Item[] = [];
  for (const [place, value] of (drill.getPropertyArray(key) ?? []).entries()) {
    const item = read(value, place);
    if (item === undefined) continue;
    const weight = weights ? (weights[place] ?? 1) : getUsualWeight(item);
    addWithWeight(items, pool, item, clamp(weight, 1, AppConfig[AppId.ZAV].customDrillsMaxWeight));
  }
  return { items, pool };
}
