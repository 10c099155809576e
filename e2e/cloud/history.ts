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
  | { readonly is: "edit"; readonly of: ListKind; readonly list: CloudSlot }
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

/** `unheardAnswers` were new in uploads that the server accepted without their sender's ever hearing so. */
export function checkAgainstHistory(final: Contents, history: readonly Event[], unheardAnswers: number): void {
  checkProgress(final, history, "result", ["scores", "progression"]);
  checkProgress(final, history, "unlock", ["progression"]);
  checkProgress(final, history, "tutorial", ["tutorials"]);
  const total = history.filter(({ is }) => is === "answer").length;
  assert(total <= final.count && final.count <= total + unheardAnswers, `${total} answers count as ${final.count}`);
  checkList(final, history, "quickDrills");
  checkList(final, history, "staves");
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

/** Under which key each list has its uids, and one that is there for every uid whose content has not been lost. */
const listKeys = {
  quickDrills: { uids: "customDrills", getContentKey: (uid: string) => `customDrill_${uid}` },
  staves: { uids: "saved_free_practice_uids", getContentKey: (uid: string) => `free_practice_${uid}_name` },
} satisfies Record<ListKind, object>;

/**
 * The list is one that was saved, and nobody who knew it has changed it since. What a device had lost when it saved the
 * list is as it was saved at some other time.
 */
function checkList(final: Contents, history: readonly Event[], of: ListKind): void {
  const changes = history.filter((event) => "of" in event && event.of === of);
  const latest = changes.filter((change) => !changes.some(({ knew }) => knew.has(change)));
  const getList = (change: Event): CloudSlot => (change.is === "edit" ? change.list : {});
  const { uids: uidsKey, getContentKey } = listKeys[of];
  const wasSaved = (key: string, value: unknown) => changes.some((change) => getList(change)[key] === value);
  const isFinal = (list: CloudSlot) => {
    const restored = Object.entries(final[of]).filter(
      ([key, value]) => key !== uidsKey && !(key in list) && wasSaved(key, value),
    );
    return isDeepStrictEqual({ ...list, ...Object.fromEntries(restored) }, final[of]);
  };
  assert(
    changes.length === 0 ? isFinal({}) : latest.map(getList).some(isFinal),
    `The ${of} are not the latest of any device`,
  );
  const uids = readText(final[of], uidsKey).match(/\d+/g) ?? [];
  assert(
    uids.every((uid) => getContentKey(uid) in final[of]),
    `The ${of} are listed without their content`,
  );
}
