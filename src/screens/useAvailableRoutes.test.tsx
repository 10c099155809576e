// @vitest-environment jsdom
// @vitest-environment-options { "url": "https://lorvan/app/" }
import { render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { startAppForTests } from "../app/startAppForTests";
import { AppRoot } from "../frame/root/AppRoot";
import { AppRouter } from "./AppRouter";

vi.mock("./routes", () => {
  throw new Error("There is no such file");
});

test("without the script of the other screens nobody is left waiting for it", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  startAppForTests();
  render(
    <AppRoot>
      <AppRouter />
    </AppRoot>,
  );
  expect(await screen.findByText("Something went wrong")).not.toBeNull();
});
