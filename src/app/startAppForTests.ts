import "fake-indexeddb/auto";
import { vi } from "vitest";
import { App } from "./App";

/** Starts the program as a page does, with silent sounds and without texts: every text shows as its key. */
export function startAppForTests(): void {
  vi.stubGlobal("fetch", async (url: string) => new Response(url.endsWith(".wav") ? "RIFF    WAVE" : "{}"));
  App.init();
}
