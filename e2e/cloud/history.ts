import assert from "node:assert/strict";
import { readText, type CloudSlot } from "../../src/account/cloud/CloudSlot";
import { AppId } from "../../src/core/AppId";
import { CustomDrill } from "../../src/drills/custom/CustomDrill";
import { clockErrorMs } from "../devices/DeviceForTests";
import type { DrillParts, Page } from "./pageForTests";

export type ResetKind = keyof Page["reset"];

export type Deed =
  | { readonly is: "result"; readonly key: string; readonly score: number }
  | { readonly is: "unlock" | "tutorial"; readonly key: string }
  | { readonly is: "answer" }
  /** Has the parts that were made or changed, or none when the drill came back. Without `parts` it was deleted. */
  | { readonly is: "drill"; readonly uid: string; readonly parts?: DrillParts }
  | { readonly is: "points"; readonly uid: string; readonly task: number; readonly score: number }
  /** Those that were saved, and those on which they were written or in whose place nothing was put. */
  | { readonly is: "staves"; readonly saved?: string; readonly replaced?: string }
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
  /** By the clock of the device. */
  readonly deviceTimeMs: number;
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
  checkDrills(final, history);
  checkStaves(final, history, new Set(unheard.flatMap(({ knew }) => [...knew])));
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
    // Of several results only the best is there, and a reset that comes later may delete that one.
    const isBest = events.every((other) => other.key !== key || valueOf(other) <= valueOf(event));
    // The clocks decide between two devices that have not heard of each other, and no third one.
    const isPlayedAfter = (reset: Event) =>
      kind === "result" && isBest && !reset.knew.has(event) && event.deviceTimeMs > reset.deviceTimeMs;
    if (resets.every((reset) => knows(reset) || isPlayedAfter(reset)))
      assert(Number(final[kind][key]) >= valueOf(event), `The ${kind} ${key} is lost`);
  }

  const isWellBefore = (event: Event, reset: Event) =>
    kind !== "unlock" && event.hadSynced && event.timeMs + 2 * clockErrorMs < reset.timeMs;
  const isReset = (event: Event) => resets.some((reset) => reset.knew.has(event) || isWellBefore(event, reset));
  for (const [key, value] of Object.entries(final[kind])) {
    const sources = events.filter((event) => event.key === key && valueOf(event) === value);
    assert(!sources.every(isReset), `The ${kind} ${key} should be gone`);
  }
}

export interface DrillInList extends Required<DrillParts> {
  readonly score: number;
}

/** The quick drills by uid, without those that the device has lost. */
export function readDrills({ quickDrills }: Contents): Map<string, DrillInList> {
  return readListed(quickDrills, "customDrills", (uid) => {
    const text = readText(quickDrills, `customDrill_${uid}`);
    if (!text) return undefined;
    const drill = new CustomDrill(AppId.KIV, text);
    const [task, score] = ["timeLimit", "score"].map((key) => drill.getProperty(key, 0)) as [number, number];
    return { texts: drill.getCustomName(), task, score };
  });
}

/** What is written on the saved staves, by uid. */
export function readStaves({ staves }: Contents): Map<string, string> {
  return readListed(staves, "saved_free_practice_uids", (uid) => {
    const bars = [0, 1].map((bar) => readText(staves, `free_practice_${uid}_staff_0_${bar}`));
    return bars.join(" ").trim() || undefined;
  });
}

function readListed<Thing>(slot: CloudSlot, uidsKey: string, read: (uid: string) => Thing | undefined) {
  const things = new Map<string, Thing>();
  for (const uid of readText(slot, uidsKey).match(/\d+/g) ?? []) {
    const thing = read(uid);
    if (thing !== undefined) things.set(uid, thing);
  }
  return things;
}

const isLongBefore = (event: Event, other: Event) => event.timeMs + 2 * clockErrorMs < other.timeMs;

/** Whether somebody has deleted a drill, or all of them. */
export const isDeletion = (event: Event) =>
  event.is === "drill" ? !event.parts : event.is === "reset" && event.of === "quickDrills";

/** Each part of a drill is as somebody has left it last, and a drill is there unless whoever deleted it knew it so. */
function checkDrills(final: Contents, history: readonly Event[]): void {
  const drills = readDrills(final);
  const edits = history.filter((event) => event.is === "drill");
  const deletions = history.filter(isDeletion);
  for (const uid of new Set([...edits.map((edit) => edit.uid), ...drills.keys()])) {
    const own = edits.filter((edit) => edit.uid === uid);
    const ends = deletions.filter((end) => !("uid" in end) || end.uid === uid);
    const isEnded = (edit: Event) => ends.some((end) => end.knew.has(edit) || (end.is === "reset" && !end.hadSynced));
    const lasting = own.filter((edit) => edit.parts && !ends.some(({ knew }) => knew.has(edit)));
    const drill = drills.get(uid);
    if (!drill) {
      // A later change may have taken its place, and then have gone with the drill.
      const isReplaced = ({ parts, ...edit }: (typeof own)[number]) => {
        const others = own.filter((other) => isEnded(other) && !isLongBefore(other, edit));
        const names = Object.keys(parts!) as (keyof DrillParts)[];
        // Whoever takes their own deletion back has not changed what somebody else deletes.
        if (names.length === 0) return ends.length > 1;
        return names.every((name) => others.some((other) => other.parts?.[name] !== undefined));
      };
      assert(
        lasting.every((edit) => isEnded(edit) || isReplaced(edit)),
        `The drill ${uid} is lost`,
      );
      continue;
    }
    // Several devices that have each deleted another version of it may leave one that none of them had.
    assert(lasting.length > 0 || ends.length > 1, `The drill ${uid} should be gone`);
    for (const part of ["texts", "task"] as const) {
      const changes = own.filter(({ parts }) => parts?.[part] !== undefined);
      // A change that went with the drill no longer stands against an earlier one by which the drill was saved.
      const isLater = (other: Event, change: Event) => other.knew.has(change) || isLongBefore(change, other);
      const isLast = (change: Event) => !changes.some((other) => isLater(other, change) && !isEnded(other));
      const last = changes.filter(isLast).map(({ parts }) => parts![part]);
      assert(last.includes(drill[part]), `The ${part} of the drill ${uid} should be ${last.join(" or ")}`);
    }
    const points = history.filter((event) => event.is === "points" && event.uid === uid && event.task === drill.task);
    const scores = points.map((event) => ("score" in event ? event.score : 0));
    if (ends.length === 0) assert.equal(drill.score, Math.max(0, ...scores), `The score of the drill ${uid}`);
  }
}

/** All staves that were saved are there, but for those that somebody has replaced or deleted while they saw them. */
function checkStaves(final: Contents, history: readonly Event[], arrivedUnheard: ReadonlySet<Event>): void {
  const there = [...readStaves(final).values()];
  const events = history.filter((event) => event.is === "staves");
  for (const event of events.filter(({ saved }) => saved !== undefined)) {
    const isReplaced = events.some(({ replaced }) => replaced === event.saved);
    const count = there.filter((staves) => staves === event.saved).length;
    assert(isReplaced || count > 0, "Staves are lost");
    // A device cannot know that its staves have arrived, and not been lost on the way.
    assert(!isReplaced || count === 0 || arrivedUnheard.has(event), "Staves should be gone");
  }
}
