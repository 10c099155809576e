/*
 * Builds invitation mails for programs with awkward names and parses the links again, to show that
 * no character of a name can add a recipient, a header or a fragment to the mail.
 */
import { expect, test, vi } from "vitest";
import { AppId } from "../../../../core/AppId";
import { programForTests } from "../../../../drills/custom/programForTests";
import { getInvitationLink } from "./getInvitationLink";

const texts: Readonly<Record<string, string>> = {
  app_name: "Zavelin",
  share_custom_program_creator: "{$title}\n{$link}\n{$code}",
  share_custom_program_own_server: "Only on my computer",
};
vi.mock("i18next", () => ({ default: { language: "en", t: (key: string) => texts[key] } }));

test.each([
  { altName: "a&bcc=x@example.org#?to=y %0A {$code}", title: "a&bcc=x@example.org#?to=y %0A {$code}" },
  { altName: "a\nBcc: x@example.org", title: "a\r\nBcc: x@example.org" },
  { altName: "🎵 cut off \ud83c", title: "🎵 cut off " },
  { altName: "", title: "Course" },
])("the name $altName stays in the body of the mail", ({ altName, title }) => {
  const program = Object.assign(programForTests([]), { altName, shareUID: "ABCD2345" });
  const { pathname, hash, searchParams } = new URL(getInvitationLink(AppId.ZAV, program));
  // Parsing decodes the body, so a name has to come back literally, and `{$code}` inside it must
  // not be filled in. The host is cut out below before the comparison.
  expect([pathname, hash, ...searchParams.keys()]).toEqual(["", "", "subject", "body"]);
  expect(searchParams.get("body")!.replace(/http:\/\/zavelin[^/]+/, "")).toBe(
    `${title}\r\n/join/ABCD2345\r\nABCD2345\r\n\r\nOnly on my computer`,
  );
});
