/*
 * Tests the cloud's endpoints against a real backend: who may replace a state, how long replaced
 * contents can be fetched, and which uploads are refused. The backend is shared by all tests, but
 * each starts with a new user and so with an empty cloud. Most requests go through the whole API;
 * where the time or the size limit matters, uploadAt calls the storage directly.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { APIStatus } from "../../protocol/APIStatus";
import type { CloudSlotData, CloudSyncServerStatus } from "../../protocol/backendRecords";
import { getCRC } from "../../protocol/checksum";
import type { UserRecord } from "../../protocol/UserRecord";
import { openBackendForTests, type BackendForTests } from "../backendForTests";
import { storeUpload } from "../cloud/storeUpload";
import { callForTests } from "./callForTests";

let backend: BackendForTests;
let user: UserRecord;

// The void drops the assigned value, because Vitest takes a function returned from such a hook for
// a cleanup.
beforeAll(async () => void (backend = await openBackendForTests()));
beforeEach(async () => void (user = await backend.createUser()));
afterAll(() => backend.close());

const call = <Data>(request: string, body?: string) => callForTests<Data>(backend, user, "zav", request, body);
const getStatus = async (device: string) =>
  (await call<CloudSyncServerStatus>(`GET cloudSync?deviceId=${device}`)).data;
const getSlots = (syncId: number) => call(`GET cloudSync/data?syncId=${syncId}&slots=0,1,2`);
const acknowledge = (device: string, syncId: number) =>
  call(`POST cloudSync/acknowledge?syncId=${syncId}&deviceId=${device}`);
const upload = async (device: string, slots: unknown) =>
  (await call(`POST cloudSync/data?deviceId=${device}`, JSON.stringify(slots))).status;

/** One uid for each slot. With "=" before it, it goes without its content. */
function slotsOf(uids: string): CloudSlotData[] {
  // The position gives the slot: "a2 =a" becomes uid "a2" with "a2 in slot 0", then uid "a" with
  // empty data in slot 1. The uid loses its "=" but the data stays empty, which asks the server to
  // use the content it already has.
  return uids.split(" ").map((uid, slot) => {
    const data = uid.startsWith("=") ? "" : `${uid} in slot ${slot}`;
    return { slot, uid: uid.replace("=", ""), data, checksum: getCRC(data) };
  });
}

// Follows two devices through three states. B's acknowledgement counts for one syncId, so it is
// worth nothing once A has uploaded again.
test("only a device that has acknowledged the current state may replace it", async () => {
  expect(await upload("A", slotsOf("a a a"))).toBe(APIStatus.Success);
  expect(await upload("B", slotsOf("b b b"))).toBe(APIStatus.Conflict);
  const first = (await getStatus("B"))!.syncId;
  await acknowledge("B", first);
  // A needs no acknowledgement of its own upload, and overtakes B.
  expect(await upload("A", slotsOf("a2 =a =a"))).toBe(APIStatus.Success);
  expect(await upload("B", slotsOf("b b b"))).toBe(APIStatus.Conflict);
  // Acknowledging an outdated state is answered with success, yet it doesn't entitle B to upload,
  // as the next line shows.
  expect(await acknowledge("B", first)).toEqual({ status: APIStatus.Success });
  expect(await upload("B", slotsOf("b b b"))).toBe(APIStatus.Conflict);

  const second = (await getStatus("B"))!.syncId;
  await acknowledge("B", second);
  // B sends only slot 1 and names the contents of slots 0 and 2, which A uploaded. The state read
  // back below must have all three filled in.
  expect(await upload("B", slotsOf("=a2 b =a"))).toBe(APIStatus.Success);
  expect(await getStatus("A")).toMatchObject({ needsToBeAcknowledged: true });
  expect((await getSlots((await getStatus("B"))!.syncId)).data).toEqual(slotsOf("a2 b a"));
});

// The first round meets an empty cloud, the other four a filled one. Which device wins is left
// open; the test demands just that there is exactly one and that its slots are stored unmixed.
test("of eight devices that upload at once one wins, into an empty cloud and into a filled one", async () => {
  const devices = Array.from({ length: 8 }, (_, number) => `d${number}`);
  for (const round of [1, 2, 3, 4, 5]) {
    // The trim matters: repeat leaves a space at the end, which split would turn into a fourth
    // slot. For d0 in round 1 this gives "d0r1 d0r1 d0r1".
    const own = (device: string) => slotsOf(`${device}r${round} `.repeat(3).trim());
    const statuses = await Promise.all(devices.map((device) => upload(device, own(device))));
    expect(statuses.toSorted((a, b) => a - b)).toEqual([APIStatus.Success, ...Array(7).fill(APIStatus.Conflict)]);
    const winner = devices[statuses.indexOf(APIStatus.Success)]!;
    const { syncId } = (await getStatus(winner))!;
    expect((await getSlots(syncId)).data).toEqual(own(winner));
    // Puts all eight level again. Without it, only the winner could upload in the next round, and
    // there would be no race.
    await Promise.all(devices.map((device) => acknowledge(device, syncId)));
    for (const device of devices) expect(await getStatus(device)).toMatchObject({ needsToBeAcknowledged: false });
  }
});

test("a device that is overtaken between its two requests gets the state that it asked for", async () => {
  await upload("A", slotsOf("a a a"));
  const { syncId } = (await getStatus("B"))!;
  await upload("A", slotsOf("b b b"));
  // The first state was replaced after B had learned its syncId, but its contents must still be
  // there for B's second request.
  expect((await getSlots(syncId)).data).toEqual(slotsOf("a a a"));
  expect(await getSlots(syncId + 99)).toEqual({ status: APIStatus.DataNotFound });
});

/**
 * Three good slots with some members of the last one overwritten, so that a single fault is all
 * the server can object to.
 */
const withLast = (change: object) => slotsOf("b b b").map((one) => (one.slot === 2 ? { ...one, ...change } : one));

// Rows without a status expect InvalidInputData, the default in the test's parameters. The zero
// character comes with its right checksum and the checksum as text with empty data, so neither can
// be refused for a mismatch. "=a0" names a content that exists, but in slot 0 and not in slot 2.
test.each([
  { fault: "a wrong checksum", slots: withLast({ checksum: 1 }), status: APIStatus.CrcError },
  { fault: "a content that the server never had", slots: slotsOf("b b =b"), status: APIStatus.Error },
  { fault: "the content of another slot", slots: slotsOf("b b =a0"), status: APIStatus.Error },
  { fault: "a slot too few", slots: slotsOf("b b") },
  { fault: "a slot too many", slots: slotsOf("b b b b") },
  { fault: "one slot twice", slots: withLast({ slot: 1 }) },
  { fault: "a path for a uid", slots: withLast({ uid: "../b" }) },
  { fault: "a checksum as text", slots: withLast({ data: "", checksum: "0" }) },
  { fault: "a zero character", slots: withLast({ data: "\0", checksum: getCRC("\0") }) },
  { fault: "no records", slots: [null, 1, []] },
  { fault: "no list", slots: {} },
])("an upload with $fault changes nothing", async ({ slots, status = APIStatus.InvalidInputData }) => {
  await upload("A", slotsOf("a0 a1 a2"));
  const before = await getStatus("A");
  expect(await upload("A", slots)).toBe(status);
  expect(await getStatus("A")).toEqual(before);
  // In most rows the refused upload brought a "b" for slot 0. Borrowing it now must fail, which
  // shows that no part of a refused upload was kept.
  expect(await upload("A", slotsOf("=b =a1 =a2"))).toBe(APIStatus.Error);
});

// Several rows lie just past a limit: 201 characters where 200 are allowed for a device, and slot
// 3 where the last one is 2.
test.each([
  "GET cloudSync",
  `GET cloudSync?deviceId=${"A".repeat(201)}`,
  "GET cloudSync/data?syncId=1",
  "GET cloudSync/data?syncId=1&slots=0,3",
  "GET cloudSync/data?syncId=99999999999999999999&slots=0",
  "POST cloudSync/acknowledge?syncId=one&deviceId=A",
  "POST cloudSync/acknowledge?syncId=1",
])("%s is bad input", async (request) => {
  expect(await call(request)).toEqual({ status: APIStatus.InvalidInputData });
});

test("another user and another app see nothing of a cloud and cannot borrow from it", async () => {
  await upload("A", slotsOf("a a a"));
  const { syncId } = (await getStatus("A"))!;
  // The first pair differs from the owner in the user, the second only in the app. Both send the
  // owner's real syncId and uids, so nothing but the separation of clouds can refuse them.
  for (const [asker, app] of [[await backend.createUser(), "zav"] as const, [user, "yosk"] as const]) {
    const ask = async (request: string, body?: string) =>
      (await callForTests(backend, asker, app, request, body)).status;
    expect(await ask("GET cloudSync?deviceId=A")).toBe(APIStatus.DataNotFound);
    expect(await ask(`GET cloudSync/data?syncId=${syncId}&slots=0`)).toBe(APIStatus.DataNotFound);
    expect(await ask("POST cloudSync/data?deviceId=A", JSON.stringify(slotsOf("=a =a =a")))).toBe(APIStatus.Error);
    await ask(`POST cloudSync/acknowledge?syncId=${syncId}&deviceId=B`);
  }
  // Both outsiders have acknowledged the owner's syncId as device B. Neither may count for B in
  // this cloud.
  expect(await getStatus("B")).toMatchObject({ needsToBeAcknowledged: true });
});

/**
 * Sets the clock in minutes from the start of 2030; Date.UTC carries larger numbers over into
 * hours and days. The default user is read at each call, so it is the one of the running test.
 */
function uploadAt(minute: number, uids: string, { uid } = user, limitBytes?: number) {
  const now = new Date(Date.UTC(2030, 0, 1, 0, minute));
  return storeUpload(
    backend.database,
    { user: uid, app: "zav" },
    { device: "A", slots: slotsOf(uids) },
    now,
    limitBytes,
  );
}

test("anybody's upload clears away what no device can be fetching any more, and nothing else", async () => {
  const inAMonth = 30 * 24 * 60;
  const other = await backend.createUser();
  const readUids = async () => {
    const rows = await backend.database.query<{ uid: string }>(
      "SELECT uid FROM cloud_contents WHERE user_uid = $1 ORDER BY slot, uid",
      [user.uid],
    );
    return rows.map(({ uid }) => uid).join(" ");
  };
  // The clock is ahead at first.
  await uploadAt(inAMonth, "a a a");
  // Slot 0 goes from a to b while the clock is a month ahead, and then to c at minute 0. The a
  // must not be kept for that month: it is gone at the first check, while b, replaced just now,
  // remains.
  await uploadAt(inAMonth, "b =a =a");
  await uploadAt(0, "c =a =a");
  expect(await readUids()).toBe("b c a a");
  await uploadAt(1, "=c d =a");
  // At minute 4, b (replaced at 0) and the a of slot 1 (replaced at 1) are still kept. At minute 7
  // both are gone, though the upload that clears them is another user's.
  await uploadAt(4, "a a a", other);
  expect(await readUids()).toBe("b c a d a");
  await uploadAt(7, "b b b", other);
  expect(await readUids()).toBe("c d a");
  expect((await getSlots((await getStatus("A"))!.syncId)).data).toEqual(slotsOf("c d a"));
});

test("a full cloud takes no more until its old contents have run out", async () => {
  // Each content has 11 characters, so there is room for 66. The a's and b's fill it exactly, and
  // c would make 77. At minute 7 the replaced a's no longer count, which leaves 33 and 11 for c.
  const roomForSix = 6 * "a in slot 0".length;
  expect(await uploadAt(0, "a a a", user, roomForSix)).toBe("stored");
  expect(await uploadAt(0, "b b b", user, roomForSix)).toBe("stored");
  expect(await uploadAt(1, "c =b =b", user, roomForSix)).toBe("full");
  expect(await uploadAt(7, "c =b =b", user, roomForSix)).toBe("stored");
});
