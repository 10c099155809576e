import { numberOfCloudSlots } from "../../../../protocol/backendRecords";
import type { AppId } from "../../../core/AppId";
import { freePracticeSlot } from "./freePracticeSlot";
import { progressSlot } from "./progressSlot";
import { quickDrillsSlot } from "./quickDrillsSlot";
import type { SlotKind } from "./SlotKind";
import { whereaboutsSlot } from "./whereaboutsSlot";

/** The slots of an app, each at the place of its number. */
export function getSlotKinds(app: AppId): SlotKind[] {
  return [whereaboutsSlot, progressSlot, quickDrillsSlot, freePracticeSlot].slice(0, numberOfCloudSlots[app]);
}
