import { readNumber, type CloudSlot } from "../CloudSlot";

export interface ResetComparison {
  /** The side whose reset the other has yet to follow. What the other side holds counts for nothing then. */
  readonly resetBy?: "device" | "cloud";
  /** The marker that both keep from now on. */
  readonly marker: string;
}

/**
 * Compares the marker of the last reset known here with the cloud's under `key`. A device that `isNew` to the slot only
 * takes note of the cloud's: what it has played since signing in is not what the user meant to be rid of.
 */
export function compareResets(marker: string, cloud: CloudSlot, key: string, isNew: boolean): ResetComparison {
  const [here, there] = [Number(marker), readNumber(cloud, key) ?? 0];
  if (there > here) return { resetBy: isNew ? undefined : "cloud", marker: String(there) };
  return { resetBy: here > there ? "device" : undefined, marker };
}
