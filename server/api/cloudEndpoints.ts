/*
 * Translates the cloud's requests into calls of the storage functions and their outcomes into
 * statuses. Each handler first reads its parameters strictly and answers with invalid input before
 * the database is touched. A cloud belongs to a user and an app together, so both are passed on
 * with every call. A device learns a syncId from the status, fetches slots by it, acknowledges it
 * and may then upload.
 */
import { APIStatus } from "../../protocol/APIStatus";
import { numberOfCloudSlots, type CloudSlotData } from "../../protocol/backendRecords";
import { checkCRC } from "../../protocol/checksum";
import { acknowledge, findSlots, findStatus } from "../cloud/cloudStates";
import { storeUpload, type UploadOutcome } from "../cloud/storeUpload";
import type { App } from "../settings";
import { found, invalidInput, success } from "./answers";
import type { Endpoint, Endpoints } from "./Endpoint";
import { isUid, isWholeNumber, readJSONRecords, readWholeNumber, type Members } from "./input";

/**
 * The Record type demands an entry for each outcome, so a new one in UploadOutcome doesn't compile
 * until it has a status here.
 */
const uploadStatuses: Readonly<Record<UploadOutcome, APIStatus>> = {
  stored: APIStatus.Success,
  conflict: APIStatus.Conflict,
  "content missing": APIStatus.Error,
  full: APIStatus.ErrorWritingData,
  deleted: APIStatus.InvalidUser,
};

const getStatus: Endpoint<App> = async ({ database, user, app, query }) => {
  const device = readDevice(query);
  if (!device) return invalidInput;
  return found(await findStatus(database, { user, app }, device));
};

const getSlots: Endpoint<App> = async ({ database, user, app, query }) => {
  const syncId = readWholeNumber(query.get("syncId"));
  // A missing list becomes "", which splits into one empty text and not into none, so it is
  // refused as a bad number. With three slots, "0,3" fails too, as the highest is 2.
  const slots = (query.get("slots") ?? "")
    .split(",")
    .map((slot) => readWholeNumber(slot, 0, numberOfCloudSlots[app] - 1));
  if (syncId === undefined || !slots.every((slot) => slot !== undefined)) return invalidInput;
  const records = await findSlots(database, { user, app }, syncId, slots);
  // An empty list would count as found, so it is turned into undefined to give DataNotFound.
  return found(records.length > 0 ? records : undefined);
};

const acknowledgeSyncId: Endpoint<App> = async ({ database, user, app, query }) => {
  const syncId = readWholeNumber(query.get("syncId"));
  const device = readDevice(query);
  if (syncId === undefined || !device) return invalidInput;
  await acknowledge(database, { user, app }, syncId, device);
  return success;
};

const postSlots: Endpoint<App> = async ({ database, user, app, query, body }) => {
  const device = readDevice(query);
  const slots = readAllSlots(body, app);
  if (!device || !slots) return invalidInput;
  // Empty data stands for a content that the server should already have, so there is nothing here
  // to compare the checksum with.
  if (slots.some(({ data, checksum }) => data !== "" && !checkCRC(data, checksum))) {
    return { status: APIStatus.CrcError };
  }
  return { status: uploadStatuses[await storeUpload(database, { user, app }, { device, slots }, new Date())] };
};

/** It stays in Base64: the server only compares it. */
function readDevice(query: ReadonlyMap<string, string>): string | undefined {
  // The pattern covers the whole text, so a missing, empty or overlong id gives undefined, never a
  // shortened one.
  return /^[A-Za-z0-9+/=]{1,200}$/.exec(query.get("deviceId") ?? "")?.[0];
}

/** An upload replaces the whole state, so one that left a slot out would lose it. */
function readAllSlots(body: string, app: App): CloudSlotData[] | undefined {
  const records = readJSONRecords(body);
  if (records?.length !== numberOfCloudSlots[app]) return undefined;
  // Looks for a record for each slot, which also puts them in order. As the count is right, a
  // duplicate means a gap: with 0, 1, 1 nothing is found for slot 2, and the empty object put in
  // its place fails in readSlot.
  const slots = records.map((_, slot) => readSlot(records.find((record) => record["slot"] === slot) ?? {}, slot));
  return slots.every((slot) => slot !== undefined) ? slots : undefined;
}

function readSlot({ uid, data, checksum }: Members, slot: number): CloudSlotData | undefined {
  // The database can hold neither a zero character nor half of a surrogate pair.
  const isText = typeof data === "string" && !data.includes("\0") && !/\p{Cs}/u.test(data);
  // With the u flag, a whole surrogate pair is read as one character, so emoji pass and only a
  // lone half is refused. The checksum must fit into 32 bits without a sign.
  return isText && isUid(uid) && isWholeNumber(checksum, 0, 0xffffffff) ? { slot, uid, data, checksum } : undefined;
}

export const cloudEndpoints: Endpoints<App> = {
  "GET cloudSync": getStatus,
  "GET cloudSync/data": getSlots,
  "POST cloudSync/acknowledge": acknowledgeSyncId,
  "POST cloudSync/data": { forLargeRequests: postSlots },
};
