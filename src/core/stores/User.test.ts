import { expect, test } from "vitest";
import { AppId } from "../AppId";
import { appSections } from "../AppSection";
import { User } from "./User";

test.each([
  { name: "Ada ", email: "ada@lace.example", shown: "Ada " },
  { name: "  ", email: "jonas.smith@example.org", shown: "jonas" },
  { name: "", email: "jo.smith@example.org", shown: "jo.smith" },
  { name: "", email: "a.b.cde@example.org", shown: "a.b.cde" },
  { name: "", email: "@example.org", shown: "@example.org" },
  { name: "", email: "no address", shown: "no address" },
  { name: "", email: " ", shown: "Unnamed user" },
])("'$name' with address '$email' is shown as '$shown'", ({ name, email, shown }) => {
  expect(User.getNameOrDefaultName({ ...User.nobody, name, email })).toBe(shown);
});

test.each([
  { stored: '["arcade_mode","cp:a1"]', home: ["arcade_mode", "cp:a1"] },
  { stored: "[]", home: [] },
  { stored: "", home: appSections[AppId.KIV] },
  { stored: "null", home: appSections[AppId.KIV] },
  { stored: '["arcade_mode"', home: appSections[AppId.KIV] },
  { stored: '{"arcade_mode":1}', home: appSections[AppId.KIV] },
])("a school's home '$stored' shows $home", ({ stored, home }) => {
  expect(User.getHomeCustomizationArray({ ...User.nobody, homeCustomizationKiv: stored }, AppId.KIV)).toEqual(home);
});

test("two records of a user are equal until one member differs", () => {
  const user = { ...User.nobody, uid: 7 };
  expect(User.equals(user, { ...user })).toBe(true);
  expect(User.equals(user, { ...user, arcadeModeSchoolLeaderboardsKiv: true })).toBe(false);
  expect(User.equals(user, undefined)).toBe(false);
  expect(User.equals(undefined, undefined)).toBe(true);
});
