import { execFile, fork } from "node:child_process";
import { once } from "node:events";
import { copyFileSync, existsSync, mkdtempSync, readdirSync, symlinkSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import { promisify } from "node:util";
import { getServerAddresses } from "../protocol/serverAddresses";
import { closeHost, driveHost, removeFolderWithProfiles, type DrivenHost } from "../host/driveHost";
import { findPortForTests } from "../scripts/findPortForTests";

/** The suite as a user starts it, on a port and in a folder of its own, so that an open suite is left alone. */
export interface Suite {
  /** Windows with different profiles are like different computers, and may be open at the same time. */
  open(profile?: string): Promise<DrivenHost>;
  end(): Promise<void>;
}

export async function startSuite(): Promise<Suite> {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-journey-"));
  const port = String(await findPortForTests());
  await buildPage(join(folder, "build"), port);
  for (const program of ["main.js", "soundConverter.js"]) copyFileSync(join("dist", program), join(folder, program));
  const server = fork("dist/server/main.js", {
    env: { ...process.env, LORVAN_PORT: port, LORVAN_DATA_FOLDER: folder },
    stdio: ["ignore", "ignore", "inherit", "ipc"],
  });
  // It listens. Whoever asks it waits until its database is open.
  await once(server, "message");
  const hosts: DrivenHost[] = [];
  return {
    async open(profile = "window") {
      const host = await driveHost(join(folder, "main.js"), join(folder, profile));
      hosts.push(host);
      return host;
    },
    async end() {
      await Promise.all(hosts.map(closeHost));
      const hasEnded = once(server, "exit");
      server.disconnect();
      await hasEnded;
      await removeFolderWithProfiles(folder);
    },
  };
}

/** The address of the account server is part of the page. Texts, pictures, icons and sounds are those of the usual build. */
async function buildPage(outDir: string, port: string): Promise<void> {
  // Several suites may be built at the same time, each into a folder of its own.
  const build = ["node_modules/vite/bin/vite.js", "build", "--bypass-lock", "--outDir", outDir];
  // In a process of its own: settings that stayed in this one would get into the usual build too.
  await promisify(execFile)(process.execPath, build, {
    env: { ...process.env, VITE_ACCOUNT_SERVER: getServerAddresses(undefined, port).signInHost },
  });
  for (const folder of [".", "static"]) {
    for (const entry of readdirSync(join("dist/build", folder), { withFileTypes: true })) {
      const [usual, own] = [resolve("dist/build", folder, entry.name), join(outDir, folder, entry.name)];
      if (existsSync(own)) continue;
      // Windows lets everybody link a folder, but not a file.
      if (entry.isDirectory()) symlinkSync(usual, own, "junction");
      else copyFileSync(usual, own);
    }
  }
}
