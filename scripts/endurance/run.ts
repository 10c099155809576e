/** `npm run endurance [minutes]`: drills in all three apps in one life of the page. Fails when it holds more and more. */
import { createAccount } from "../../e2e/createAccount";
import { startSuite } from "../../e2e/startSuite";
import { setUp } from "../setUp";
import { endure } from "./endure";
import { stopRecordingRequests } from "./stopRecordingRequests";
import { watchPage } from "./watchPage";

const minutes = Number(process.argv[2] ?? 30);
if (!(minutes > 0)) throw new Error("Say for how many minutes, as in: npm run endurance 30");

await setUp();
const suite = await startSuite();
try {
  const { page } = await suite.open();
  // Nothing here is timed, and the machine may be busy.
  page.setDefaultTimeout(120_000);
  await page.addInitScript(watchPage);
  await page.reload();
  await createAccount(page, "Ada");
  await stopRecordingRequests(page);
  const faults = await endure(page, minutes);
  console.log(faults.join("\n") || "Nothing grows.");
  if (faults.length > 0) process.exitCode = 1;
} finally {
  await suite.end();
}
