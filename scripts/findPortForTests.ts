import { findFreePort } from "./findFreePort";

/** Below the ports that systems hand out by themselves. Processes that are started one after the other have seven each. */
let nextPort = 11_000 + ((7 * process.pid) % 20_000);

/** A port that stays free until it is taken, also minutes later. What `findFreePort` chooses by itself, somebody else may get too. */
export async function findPortForTests(): Promise<number> {
  const port = nextPort++;
  return (await findFreePort(port)) === port ? port : findPortForTests();
}
