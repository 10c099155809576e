import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { clamp } from "../../../core/utils/numbers";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";

/** The selected items in the order of their grid, each with how much more often it is asked. */
export type Weights<Item> = ReadonlyMap<Item, number>;

const highest = AppConfig[AppId.ZAV].customDrills.weight.max;
/** Only clicks that follow each other this fast raise the weight. */
const quickClickMs = 500;

/** A click selects, quick clicks raise the weight, and a slow one, or one past the highest weight, deselects. */
export function clickItem<Item>(
  weights: Weights<Item>,
  offered: readonly Item[],
  clicked: Item,
  elapsedMs: number,
): Weights<Item> {
  const before = weights.get(clicked) ?? 0;
  const rises = before === 0 || (elapsedMs <= quickClickMs && before < highest);
  return collect(offered, (item) => (item === clicked ? (rises ? before + 1 : 0) : (weights.get(item) ?? 0)));
}

/** `findPlace` tells where an item stands in the drill's lists, or -1. What is not offered is left out. */
export function readWeights<Item>(
  drill: CustomDrill,
  offered: readonly Item[],
  findPlace: (item: Item) => number,
): Weights<Item> {
  const weights = drill.getPropertyArray("weights");
  return collect(offered, (item) => (findPlace(item) < 0 ? 0 : clamp(weights?.[findPlace(item)] ?? 1, 1, highest)));
}

/** A drill whose items all weigh 1 has no list of weights. */
export function applyWeights(weights: Weights<unknown>, into: CustomDrill): void {
  const list = [...weights.values()];
  into.setProperty("weights", list.some((weight) => weight > 1) ? list : []);
}

function collect<Item>(offered: readonly Item[], getWeight: (item: Item) => number): Weights<Item> {
  return new Map(offered.map((item) => [item, getWeight(item)] as const).filter(([, weight]) => weight > 0));
}
