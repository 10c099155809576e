import { spawn, type SpawnOptions } from "node:child_process";
import { once } from "node:events";
import { ensureBrowser } from "./ensureBrowser";
import { setUp } from "./setUp";
import { startPostgresForTests } from "./startPostgresForTests";

/**
 * `npm test` on any machine: types, lint rules and format, then all tests with the journey through the real suite, and
 * those of the server once more on PostgreSQL. With arguments it runs only the tests that they name.
 */

const vitest = [process.execPath, "node_modules/vitest/vitest.mjs", "run"];
const chosenTests = process.argv.slice(2);

process.env["LORVAN_BROWSER"] = ensureBrowser();
process.env["LORVAN_PATIENT_TESTS"] = "1";
await setUp();
const hasPassed =
  (await passes(["npm run check"], { shell: true })) &&
  (await passes([...vitest, ...chosenTests])) &&
  (chosenTests.length > 0 || (await passesOnPostgres()));
process.exit(hasPassed ? 0 : 1);

/** A shell is only for what needs one: it would take the name of a test to pieces. */
async function passes([program = "", ...args]: string[], options: SpawnOptions = {}): Promise<boolean> {
  const child = spawn(program, args, { stdio: "inherit", ...options });
  const [exitCode] = (await once(child, "exit")) as [number | null];
  return exitCode === 0;
}

async function passesOnPostgres(): Promise<boolean> {
  // Ctrl+C reaches the tests too. This process waits for them, so that it can clear the server away.
  process.on("SIGINT", () => {});
  const postgres = await startPostgresForTests().catch(({ message }: Error) => {
    console.warn(`The server's tests ran on the embedded database only. ${message}`);
  });
  // A developer need not have PostgreSQL. What is merged has to be tested on it.
  if (!postgres) return !process.env["CI"];
  console.log("The server's tests once more, on PostgreSQL:");
  try {
    const command = [...vitest, "server/", "--exclude", "server/storage/{make,openEmbedded}Database.test.ts"];
    return await passes(command, { env: { ...process.env, LORVAN_TEST_POSTGRES: postgres.url } });
  } finally {
    await postgres.end();
  }
}
