import { expect, test } from "vitest";
import { gatherLicences } from "./licences";

test("the licences begin with those of the sounds, and name the libraries that are in the page", () => {
  const libraries = ["react/index.js", "react-dom/client.js", "react/jsx-runtime.js", "@emotion/react/dist/index.js"];
  const text = gatherLicences(["src/main.tsx", "\0helper", ...libraries.map((file) => `node_modules/${file}`)]);
  expect(text).toMatch(/^Sounds\n\nGrand piano: .* by Alexander Holm, .* Attribution 3.0/);
  expect(text).toContain("MuseScore_General SoundFont (MIT");
  expect(text).not.toMatch(/was downloaded|Available at/);
  expect(text).toContain("\nreact, react-dom\n\nMIT License\n\nCopyright");
  expect(text).toContain("\n@emotion/react\n");
  expect(text).not.toContain("zustand");
});
