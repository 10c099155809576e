/*
 * Puts the policy into one small page and reads single directives back out of the markup. The
 * table sets one variable at a time and looks for the origin it adds.
 */
import { expect, test } from "vitest";
import { addContentPolicy } from "./contentPolicy";

/**
 * The inline script must yield a hash, while the one with a src must yield none.
 */
const page = '<head></head><script>alert(1)</script><script defer src="other.js"></script>';

function sourcesOf(directive: string, variables: Record<string, string>): string[] {
  // The list ends at the semicolon before the next directive, or at the quote that closes the
  // attribute.
  return new RegExp(`${directive} ([^;"]*)`).exec(addContentPolicy(page, variables))![1]!.split(" ");
}

test("no script runs but the page's own", () => {
  expect(sourcesOf("script-src", {})).toEqual(["'self'", "'sha256-bhHHL3z2vDgxUt0W3dWQOrprscmda2Y5pLsLg4GF+pI='"]);
});

test.each([
  {
    name: "VITE_ACCOUNT_SERVER",
    value: "https://m.example",
    directive: "connect-src",
    source: "https://api.kivrel.m.example",
  },
  { name: "VITE_STATIC_HOST", value: "https://s.example/a", directive: "connect-src", source: "https://s.example" },
  { name: "VITE_STATIC_HOST", value: "https://s.example/a", directive: "media-src", source: "https://s.example" },
  {
    name: "VITE_ANALYTICS_SCRIPT_URL",
    value: "https://count.example/script.js",
    directive: "script-src",
    source: "https://count.example",
  },
  {
    name: "VITE_ERROR_TRACKER_PROJECT",
    value: "https://key@errors.example/4",
    directive: "connect-src",
    source: "https://errors.example",
  },
])("a build with $name may reach $source", ({ name, value, directive, source }) => {
  // Absent without the variable, so the next line shows that the variable brought it in.
  expect(sourcesOf(directive, {})).not.toContain(source);
  expect(sourcesOf(directive, { [name]: value })).toContain(source);
});
