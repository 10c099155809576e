import { spawnSync } from "node:child_process";
import { ensureBrowser } from "./ensureBrowser";
import { setUp } from "./setUp";

/** `npm test` on any machine: types, lint rules and format, then all tests with the journey through the real suite. */

await setUp();
process.env["LORVAN_BROWSER"] = ensureBrowser();
for (const command of ["npm run check", `npx vitest run ${process.argv.slice(2).join(" ")}`]) {
  const { status } = spawnSync(command, { stdio: "inherit", shell: true });
  if (status !== 0) process.exit(status ?? 1);
}
