// @vitest-environment jsdom
import { render } from "@testing-library/react";
import { expect, test } from "vitest";
import { buildStringForDisplay, getLink, getNamedSymbol } from "../core/texts/displayMarkup";
import { RichText } from "./RichText";

const drawn = (markup: string) => render(<RichText markup={markup} />).container.innerHTML;

test.each([
  { name: "a plain text", markup: "C & D < E", shown: "C &amp; D &lt; E" },
  {
    name: "line breaks and emphasis",
    markup: "<p>a<br />b</p><b>c</b> <i>d</i>",
    shown: "<p>a<br>b</p><b>c</b> <i>d</i>",
  },
  { name: "a blank at the start", markup: " and <b>more</b>", shown: " and <b>more</b>" },
  {
    name: "a chord symbol",
    markup: buildStringForDisplay("C[[#]]{7}"),
    shown: 'C<span class="accidental" role="img" aria-label="♯">#</span><sup>7</sup>',
  },
  {
    name: "a symbol with its name",
    markup: getNamedSymbol("m<sup>7</sup>", 'minor "seventh"'),
    shown:
      '<span role="img" aria-label="minor &quot;seventh&quot;"><span title="minor &quot;seventh&quot;">m<sup>7</sup></span></span>',
  },
  {
    name: "a link",
    markup: getLink("mailto:help@example.org", "help"),
    shown: '<a class="RichText__Link" href="mailto:help@example.org" target="_blank" rel="noreferrer">help</a>',
  },
])("$name is shown as it is meant", ({ markup, shown }) => {
  expect(drawn(markup)).toBe(shown);
});

test.each([
  { name: "a script", markup: "a<script>steal()</script>b", shown: "ab" },
  { name: "a picture with a handler", markup: 'a<img src="x" onerror="steal()">b', shown: "ab" },
  {
    name: "a handler on a known element",
    markup: '<b onclick="steal()" style="position:fixed">a</b>',
    shown: "<b>a</b>",
  },
  { name: "a class of the window's own", markup: '<span class="MuiDialog-root">a</span>', shown: "a" },
  { name: "a frame", markup: '<iframe src="https://example.org"></iframe>a', shown: "a" },
  { name: "a form around words", markup: '<form action="https://example.org"><input name="x">a</form>', shown: "a" },
  { name: "a drawing with a script", markup: "<svg><script>steal()</script><g>a</g></svg>", shown: "a" },
  { name: "a comment", markup: "a<!-- b -->", shown: "a" },
  { name: "markup that never ends", markup: 'a<b>b<a href="', shown: "a<b>b</b>" },
  ...[
    "javascript:steal()",
    " JaVa\tScript:steal()",
    "data:text/html,a",
    "file:///etc/passwd",
    "lorvan://lorvan/app",
    "/",
  ].map((address) => ({ name: `a link to ${address.trim()}`, markup: `<a href="${address}">a</a>`, shown: "a" })),
])("of $name only the words remain", ({ markup, shown }) => {
  expect(drawn(markup)).toBe(shown);
});
