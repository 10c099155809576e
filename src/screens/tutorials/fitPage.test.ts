// @vitest-environment jsdom
import { expect, test } from "vitest";
import { fitPage } from "./fitPage";

test.each([
  { content: [600, 280], scale: "100%" },
  { content: [600, 400], scale: "75%" },
  { content: [800, 280], scale: "85%" },
  // Nobody could read it any smaller.
  { content: [600, 3000], scale: "40%" },
])("on a page of 700 by 300, a content of $content is set at $scale", ({ content: [width, height], scale }) => {
  const page = document.createElement("section");
  const getScale = () => parseFloat(page.style.getPropertyValue("--contentScale")) / 100;
  Object.defineProperties(page, {
    clientWidth: { value: 700 },
    clientHeight: { value: 300 },
    scrollWidth: { get: () => width! * getScale() },
    scrollHeight: { get: () => height! * getScale() },
  });
  fitPage(page);
  expect(page.style.getPropertyValue("--contentScale")).toBe(scale);
});
