import { expect, test } from "vitest";
import { imagePreloadList } from "../../src/frame/imagePreloadList";
import { catalogue } from "./catalogue";

test("every picture that the page fetches at its start is drawn", () => {
  expect(Object.keys(catalogue)).toEqual(expect.arrayContaining([...imagePreloadList]));
});

test("no drawing has a coordinate that went wrong", () => {
  const isWrong = ([, drawing]: [string, string | readonly string[]]) => /NaN|undefined|Infinity/.test(String(drawing));
  expect(Object.entries(catalogue).filter(isWrong)).toEqual([]);
});
