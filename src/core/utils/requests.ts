import { verboseLogging } from "../build";
import { Log } from "../errors/Log";

/** Like the platform's own `fetch`, but an answer that tells of a failure is one. */
export async function fetch(url: string, options?: RequestInit): Promise<Response> {
  const response = await globalThis.fetch(url, options);
  if (!response.ok) throw new Error(`Fetch status is ${response.status}`);
  return response;
}

/** Gets a picture into the platform's cache. A picture that cannot be had is no reason to stop anybody. */
export async function preloadImage(url: string, onProgress?: (receivedBytes: number) => void): Promise<void> {
  if (verboseLogging) Log.V(`Preloading image ${url}`);
  try {
    const response = await fetch(url);
    const reader = response.body!.getReader();
    let receivedBytes = 0;
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      receivedBytes += part.value.length;
      onProgress?.(receivedBytes);
    }
  } catch {
    Log.E(`Error downloading ${url}`);
  }
}
