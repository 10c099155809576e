/*
 * Compares whole addresses before and after the sign-in answer is taken out.
 */
import { expect, test } from "vitest";
import { withoutSignInAnswer } from "./withoutSignInAnswer";

// Each query ends at "#", so the third row has two to clean; "author=" stays because it does not
// start with "auth=".
test.each([
  { address: "lorvan://lorvan/app/#/?auth=c2VjcmV0", shown: "lorvan://lorvan/app/#/" },
  { address: "?auth=c2VjcmV0&app=zav", shown: "?app=zav" },
  { address: "?a=1&auth=c2VjcmV0#/home?auth=c2VjcmV0&b=2", shown: "?a=1#/home?b=2" },
  { address: "/zavelin/classic/1?author=Noël", shown: "/zavelin/classic/1?author=Noël" },
])("$address", ({ address, shown }) => {
  expect(withoutSignInAnswer(address)).toBe(shown);
});
