import { audioBase } from "../../core/build";
import { fetch } from "../../core/utils/requests";
import { sleep } from "../../core/utils/time";
import { generatorFiles } from "./generatorFiles";

/** Sounds that are on this machine must not wait long for a server that does not answer. */
const answerTimeoutMs = 5000;
const pollMs = 1000;
/** A generator that has made nothing for so many polls is taken to have ended. */
const pollsOfPatience = 120;
/** No generator is at work, or nobody answers. That may last only for a moment. */
const pollsWithoutGenerator = 10;

/** Tells which sounds are on offer. Undefined when that cannot be learned just now. */
export function fetchGeneratorMark(): Promise<string | undefined> {
  return fetchGeneratorFile(generatorFiles.mark);
}

/**
 * After the very first start most instruments are made while the window is open, so a missing file is waited for as long
 * as that work goes on. Undefined when the file is no longer wanted.
 */
export async function fetchSoundFile(url: string, isWanted: () => boolean): Promise<Blob | undefined> {
  let lastProgress: string | undefined;
  let idlePolls = 0;
  while (isWanted()) {
    try {
      return await fetchFinishedFile(url);
    } catch {
      const progress = await fetchGeneratorFile(generatorFiles.progress);
      idlePolls = progress === lastProgress ? idlePolls + 1 : 0;
      lastProgress = progress;
      // A last try, whose failure is the one to tell: the generator may have finished a moment ago.
      const patience = progress === undefined ? pollsWithoutGenerator : pollsOfPatience;
      if (idlePolls >= patience) return fetchFinishedFile(url);
      await sleep(pollMs);
    }
  }
  return undefined;
}

async function fetchFinishedFile(url: string): Promise<Blob> {
  // Past the browser's cache, which may hold the sound of an older generator.
  const data = await (await fetch(url, { cache: "no-store" })).blob();
  const start = new TextDecoder("latin1").decode(await data.slice(0, 12).arrayBuffer());
  // A network that wants its users to log in first answers everything with a page of its own.
  if (!start.startsWith("RIFF") || !start.endsWith("WAVE")) throw new Error(`There is no sound file at ${url}`);
  return data;
}

async function fetchGeneratorFile(name: string): Promise<string | undefined> {
  try {
    const response = await fetch(audioBase + name, { cache: "no-store", signal: AbortSignal.timeout(answerTimeoutMs) });
    const text = await response.text();
    // Both files hold one number. Anything else is such a log-in page.
    return /^[\da-f]*$/.test(text) ? text : undefined;
  } catch {
    return undefined;
  }
}
