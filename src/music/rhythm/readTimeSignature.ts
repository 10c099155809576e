import { TimeSignature } from "./TimeSignature";

/** For records that are of no use without their meter. */
export function readTimeSignature(stored: unknown): TimeSignature {
  const timeSignature = TimeSignature.fromJSONObject(stored);
  if (!timeSignature) throw new Error(`Invalid time signature: ${JSON.stringify(stored)}`);
  return timeSignature;
}
