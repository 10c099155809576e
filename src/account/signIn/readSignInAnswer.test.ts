/*
 * Feeds `readSignInAnswer` with answers made by `writeSignInAnswer`, its counterpart, and with
 * damaged ones. An answer yields a complete user or `undefined`, and never an exception.
 */
import { expect, test } from "vitest";
import { User } from "../../core/stores/User";
import { readSignInAnswer } from "./readSignInAnswer";
import { writeSignInAnswer } from "./signInAnswerForTests";

/**
 * The "ë" lies outside ASCII, so the name survives only if both directions encode text alike.
 */
const record = { uid: 7, name: "Noël", authToken: "t0ken" };

test("reads the user and completes what the answer leaves out", () => {
  expect(readSignInAnswer(writeSignInAnswer(record))).toEqual({ ...User.nobody, ...record });
});

test("takes over nothing that is not what it should be", () => {
  // Wrong types fall back to the values of `User.nobody`, and unknown keys are dropped.
  const forged = { ...record, email: { toString: "x" }, schoolUid: null, extra: 1 };
  expect(readSignInAnswer(writeSignInAnswer(forged))).toEqual({ ...User.nobody, ...record });
});

// Some rows fail in decoding or parsing, others are proper records that lack a uid above 0, a name
// or a token.
test.each([
  { answer: "", what: "an empty answer" },
  { answer: "no answer at all", what: "some text" },
  { answer: writeSignInAnswer(record).slice(0, -9), what: "an answer that was cut" },
  { answer: writeSignInAnswer({ ...record, uid: 0 }), what: "nobody" },
  { answer: writeSignInAnswer({ ...record, uid: "7" }), what: "a uid that is no number" },
  { answer: writeSignInAnswer({ ...record, name: "" }), what: "a user without a name" },
  { answer: writeSignInAnswer({ uid: 7, name: "Ada" }), what: "a user without a token" },
  { answer: writeSignInAnswer(null), what: "no record" },
])("signs in nobody for $what", ({ answer }) => {
  expect(readSignInAnswer(answer)).toBeUndefined();
});
