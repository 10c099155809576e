import { fork } from "node:child_process";
import { availableParallelism } from "node:os";
import { fileURLToPath } from "node:url";

/**
 * Starts a program once for every core. Each gets an order, and the next one whenever it has answered. An answer that is
 * not empty tells what went wrong, and ends the work.
 */
export async function runOnAllCores<Order extends object>(
  program: URL,
  orders: readonly Order[],
  onProgress: (done: number) => void = () => {},
): Promise<void> {
  const waiting = [...orders];
  let done = 0;
  const run = () =>
    new Promise<void>((resolve, reject) => {
      const helper = fork(fileURLToPath(program), { execArgv: ["--import", "tsx"] });
      const handOut = () => {
        const order = waiting.shift();
        if (order) helper.send(order);
        else helper.disconnect();
      };
      helper.on("message", (fault: string) => {
        if (fault) {
          waiting.length = 0;
          reject(new Error(`A sound could not be made: ${fault}`));
        } else onProgress(++done);
        handOut();
      });
      helper.on("error", reject);
      helper.on("exit", (code) => {
        if (code === 0) return resolve();
        waiting.length = 0;
        reject(new Error(`A process that makes sounds ended with code ${code}.`));
      });
      handOut();
    });
  await Promise.all(Array.from({ length: Math.min(availableParallelism(), orders.length) }, run));
}
