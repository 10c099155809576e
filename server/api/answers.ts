import { APIStatus } from "../../protocol/APIStatus";
import type { Answer } from "./Endpoint";

export const success: Answer = { status: APIStatus.Success };
export const invalidInput: Answer = { status: APIStatus.InvalidInputData };

export function found(data: unknown): Answer {
  return data === undefined ? { status: APIStatus.DataNotFound } : { status: APIStatus.Success, data };
}

/** For a change that can only fail because another device has deleted the account meanwhile. */
export function changed(outcome: void | "deleted"): Answer {
  return outcome === "deleted" ? { status: APIStatus.InvalidUser } : success;
}
