import { utimesSync } from "node:fs";
import { workerData } from "node:worker_threads";

/** Shows others that work under a lock goes on. A thread of its own, because the work may keep the first one busy. */
const { lock, beatMs } = workerData;
setInterval(() => {
  try {
    utimesSync(lock, new Date(), new Date());
  } catch {
    // Somebody has deleted the whole folder.
  }
}, beatMs);
