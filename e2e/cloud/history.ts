import assert from "node:assert/strict";
import { isDeepStrictEqual } from "node:util";
import { readText, type CloudSlot } from "../../src/account/cloud/CloudSlot";
import { clockErrorMs } from "../devices/DeviceForTests";
import type { Page } from "./pageForTests";

export type ResetKind = keyof Page["reset"];
export type ListKind = "quickDrills" | "staves";

export type Deed =
  | { readonly is: "result"; readonly key: string; readonly score: number }
  | { readonly is: "unlock" | "tutorial"; readonly key: string }
  | { readonly is: "answer" }
  /** Without a `row` it was deleted. */
  | { readonly is: "edit"; readonly of: ListKind; readonly uid: string; readonly row?: CloudSlot }
  | { readonly is: "reset"; readonly of: ResetKind };

/** From one sign-in of a device to its sign-out. */
export interface Session {
  readonly inCloudAtSignIn: ReadonlySet<Event>;
  hasSynced: boolean;
  hasResetBeforeSyncing: boolean;
}

/** Something that the user did, and what the device knew then: its own events and those of every state it had merged. */
export type Event = Deed & {
  readonly knew: ReadonlySet<Event>;
  readonly session: Session;
  readonly hadSynced: boolean;
  /** By the true clock. */
  readonly timeMs: number;
};

/** A device's slots on their way to the server. */
export interface Upload {
  /** What the device knew when it built them. */
  readonly knew: ReadonlySet<Event>;
  readonly newAnswers: number;
  isAccepted: boolean;
  isHeard: boolean;
}

type Contents = ReturnType<typeof getContents>;

/** Picks from the slots of a device or of the cloud what the user cares about. */
export function getContents(slots: readonly CloudSlot[]) {
  const entries = slots.flatMap((slot) => Object.entries(slot));
  const pick = (keys: RegExp): CloudSlot =>
    Object.fromEntries(entries.filter(([key, value]) => keys.test(key) && value !== undefined && value !== ""));
  return {
    result: pick(/_score$/),
    unlock: pick(/_unlocked$/),
    tutorial: pick(/^display_once_/),
    count: Number(Object.fromEntries(entries)["questions_answered_correctly"]),
    quickDrills: pick(/^customDrill(s$|_)/),
    staves: pick(/^(saved_free_practice_uids$|free_practice_\d)/),
  };
}

/** `unheard` are the uploads that the server accepted without their sender's ever hearing so. */
export function checkAgainstHistory(final: Contents, history: readonly Event[], unheard: readonly Upload[]): void {
  checkProgress(final, history, "result", ["scores", "progression"]);
  checkProgress(final, history, "unlock", ["progression"]);
  checkProgress(final, history, "tutorial", ["tutorials"]);
  const total = history.filter(({ is }) => is === "answer").length;
  const unheardAnswers = unheard.reduce((sum, { newAnswers }) => sum + newAnswers, 0);
  assert(total <= final.count && final.count <= total + unheardAnswers, `${total} answers count as ${final.count}`);
  const arrivedUnheard = new Set(unheard.flatMap(({ knew }) => [...knew]));
  checkList(final, history, "quickDrills", arrivedUnheard);
  checkList(final, history, "staves", arrivedUnheard);
}

function checkProgress(
  final: Contents,
  history: readonly Event[],
  kind: "result" | "unlock" | "tutorial",
  resetKinds: readonly ResetKind[],
): void {
  const resets = history.filter((event) => event.is === "reset" && resetKinds.some((of) => of === event.of));
  const events = history.filter((event): event is Event & { key: string } => event.is === kind);
  const valueOf = (event: Event) => (event.is === "result" ? event.score : 1);

  for (const event of events) {
    const { knew, session, key } = event;
    const knows = (reset: Event) =>
      knew.has(reset) || (session.inCloudAtSignIn.has(reset) && !session.hasResetBeforeSyncing);
    if (resets.every(knows)) assert(Number(final[kind][key]) >= valueOf(event), `The ${kind} ${key} is lost`);
  }

  const isWellBefore = (event: Event, reset: Event) =>
    kind !== "unlock" && event.hadSynced && event.timeMs + 2 * clockErrorMs < reset.timeMs;
  const isReset = (event: Event) => resets.some((reset) => reset.knew.has(event) || isWellBefore(event, reset));
  for (const [key, value] of Object.entries(final[kind])) {
    const sources = events.filter((event) => event.key === key && valueOf(event) === value);
    assert(!sources.every(isReset), `The ${kind} ${key} should be gone`);
  }
}

const uidsKeys = { quickDrills: "customDrills", staves: "saved_free_practice_uids" } satisfies Record<ListKind, string>;

export function listUids(contents: Contents, of: ListKind): string[] {
  return readText(contents[of], uidsKeys[of]).match(/\d+/g) ?? [];
}

/** All that a list holds under one uid; nothing when that is not listed. */
export function findRow(contents: Contents, of: ListKind, uid: string): CloudSlot | undefined {
  const keys = new RegExp(`^(customDrill|free_practice)_${uid}(_|$)`);
  const entries = Object.entries(contents[of]).filter(([key]) => keys.test(key));
  assert(
    listUids(contents, of).includes(uid) === entries.length > 0,
    `${uid} of the ${of} is listed without its content`,
  );
  return entries.length > 0 ? Object.fromEntries(entries) : undefined;
}

/**
 * Each thing is as somebody has left it, and nobody who knew that has changed or deleted it since. One that
 * `arrivedUnheard` may be back: its device cannot know that it was deleted, and not lost on the way.
 */
function checkList(final: Contents, history: readonly Event[], of: ListKind, arrivedUnheard: ReadonlySet<Event>): void {
  const edits = history.filter((event): event is Event & { is: "edit" } => event.is === "edit" && event.of === of);
  const uids = new Set([...edits.map(({ uid }) => uid), ...listUids(final, of)]);
  for (const uid of uids) {
    const own = edits.filter((edit) => edit.uid === uid);
    const knewIt = ({ knew }: Event) => own.some((edit) => knew.has(edit));
    const resets = history.filter(
      (event) => event.is === "reset" && event.of === of && (knewIt(event) || !event.hadSynced),
    );
    const changes: Event[] = [...own, ...resets];
    const latest = changes.filter((change) => !changes.some(({ knew }) => knew.has(change)));
    const row = findRow(final, of, uid);
    const isDeleted = latest.every((change) => !("row" in change && change.row));
    if (row && isDeleted) latest.push(...own.filter((edit) => arrivedUnheard.has(edit)));
    assert(
      latest.some((change) => isDeepStrictEqual("row" in change ? change.row : undefined, row)),
      `${uid} of the ${of} is not as anybody has left it`,
    );
  }
}
