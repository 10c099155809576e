import { expect, test, vi } from "vitest";
import { fetch, preloadImage } from "./requests";

test("an answer that tells of a failure is one", async () => {
  vi.stubGlobal("fetch", async () => new Response(null, { status: 503 }));
  await expect(fetch("https://lorvan.example/")).rejects.toThrow("Fetch status is 503");
});

test("a picture tells how much of it has come, and a missing one stops nobody", async () => {
  const parts = new Response(new Blob(["12345"]));
  vi.stubGlobal("fetch", async (url: string) => (url === "app.png" ? parts : new Response(null, { status: 404 })));
  const error = vi.spyOn(console, "error").mockImplementation(() => {});
  const onProgress = vi.fn();
  await preloadImage("app.png", onProgress);
  expect(onProgress).toHaveBeenLastCalledWith(5);
  expect(error).not.toHaveBeenCalled();
  await preloadImage("gone.png");
  expect(error).toHaveBeenCalledOnce();
});
