import { QUICK_CUSTOM_DRILLS_UID } from "../../../protocol/programs";

/** Each uid once, and the quick custom drills among them. */
export function completeOrder(uids: readonly string[]): readonly string[] {
  return [...new Set([...uids, QUICK_CUSTOM_DRILLS_UID])];
}

/** From the JSON in the app's data, which is empty before the first program. */
export function readOrder(text: string): readonly string[] {
  try {
    return completeOrder((JSON.parse(text) as unknown[]).filter((uid) => typeof uid === "string"));
  } catch {
    return completeOrder([]);
  }
}
