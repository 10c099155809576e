/*
 * Compares an `es-ES` title with the one in the base language's file.
 */
import { expect, test } from "vitest";
import es from "./es.json";
import { PageTexts } from "./PageTexts";

test("a regional language takes what it does not word itself from its base", () => {
  expect(new PageTexts("es-ES").get("sign_in_title")).toBe(es.sign_in_title);
});
