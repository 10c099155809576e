import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { addWithWeight } from "../../../core/utils/chance";
import { clamp, type Range } from "../../../core/utils/numbers";
import type { CustomDrill } from "../../custom/CustomDrill";
import type { OctaveRange } from "../ZAVDrillConfig";

// Custom drills also come from other users. Whatever lies outside the ranges of the editor is brought into them here, where
// a run begins, and stays in the drill as it is.

interface RangeOfProperty extends Range {
  /** The value of a drill that names none. */
  readonly usual: number;
}

export function readNumber(drill: CustomDrill, key: string, { min, max, usual }: RangeOfProperty): number {
  return clamp(drill.getProperty(key, usual), min, max);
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

export function readSpeed(drill: CustomDrill, usual: number = AppConfig[AppId.ZAV].arpeggiationSpeed): number {
  return readNumber(drill, "speed", { ...AppConfig[AppId.ZAV].speed, usual });
}

/** `usual` is the range of a drill that names none, and `minimumSpan` how far its ends have to lie apart. */
export function readOctaves(drill: CustomDrill, usual: OctaveRange, highest: number, minimumSpan = 0): OctaveRange {
  const octave1 = readNumber(drill, "octave1", { min: 2, max: highest - minimumSpan, usual: usual.octave1 });
  const octave2 = readNumber(drill, "octave2", { min: octave1 + minimumSpan, max: highest, usual: usual.octave2 });
  return { octave1, octave2 };
}

/** The items of a list, and the pool in which each of them is as often as its weight says. */
interface WeightedItems<Item> {
  readonly items: readonly Item[];
  readonly pool: readonly Item[];
}

/** Reads the items of a list that `read` knows. Without a list of weights, each item has its usual one. */
export function readWeightedItems<Item>(
  drill: CustomDrill,
  key: string,
  read: (value: number, place: number) => Item | undefined,
  getUsualWeight: (item: Item) => number = () => 1,
): WeightedItems<Item> {
  const weights = drill.getPropertyArray("weights");
  const { min, max } = AppConfig[AppId.ZAV].customDrills.weight;
  const items: Item[] = [];
  const pool: Item[] = [];
  for (const [place, value] of (drill.getPropertyArray(key) ?? []).entries()) {
    const item = read(value, place);
    if (item === undefined) continue;
    const weight = weights ? (weights[place] ?? 1) : getUsualWeight(item);
    addWithWeight(items, pool, item, clamp(weight, min, max));
  }
  return { items, pool };
}
