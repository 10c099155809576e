import { spawn, spawnSync } from "node:child_process";
import { randomBytes } from "node:crypto";
import { once } from "node:events";
import { chownSync, existsSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { delimiter, join } from "node:path";
import { findPortForTests } from "./findPortForTests";

interface Postgres {
  readonly url: string;
  /** Ends the server and deletes its files. */
  end(): Promise<void>;
}

const debianFolder = "/usr/lib/postgresql";
/** PostgreSQL refuses to run as root. This is the user "nobody". */
const user = process.getuid?.() === 0 ? { uid: 65534, gid: 65534 } : undefined;

/** A server of its own, made with the PostgreSQL programs of this machine. Throws when it has none, or they fail. */
export async function startPostgresForTests(): Promise<Postgres> {
  const programs = findPrograms();
  const folder = mkdtempSync(join(tmpdir(), "lorvan-postgres-"));
  const removeFolder = () => rmSync(folder, { recursive: true, force: true });
  try {
    const password = makeCluster(programs, folder);
    const port = await findPortForTests();
    const settings = [`port=${port}`, "listen_addresses=127.0.0.1", "unix_socket_directories=", "fsync=off"];
    const server = spawn(join(programs, "postgres"), ["-D", "data", ...settings.flatMap((one) => ["-c", one])], {
      ...user,
      cwd: folder,
      stdio: ["ignore", "ignore", "pipe"],
    });
    const hasEnded = once(server, "close");
    let log = "";
    await new Promise<void>((resolve, reject) => {
      server.stderr.on("data", (text: Buffer) => {
        log += text.toString();
        if (log.includes("ready to accept connections")) resolve();
      });
      hasEnded.then(() => reject(new Error(`PostgreSQL did not start: ${log.trim()}`)), reject);
    });
    return {
      url: `postgres://tests:${password}@127.0.0.1:${port}/postgres`,
      async end() {
        // With SIGTERM it would wait for clients that a failed test has left behind.
        server.kill("SIGINT");
        await hasEnded;
        removeFolder();
      },
    };
  } catch (error) {
    removeFolder();
    throw error;
  }
}

function findPrograms(): string {
  const versions = existsSync(debianFolder) ? readdirSync(debianFolder) : [];
  const folders = [
    ...versions.map((version) => join(debianFolder, version, "bin")).toReversed(),
    ...(process.env["PATH"]?.split(delimiter) ?? []),
  ];
  const found = folders.find((folder) => ["initdb", "postgres"].every((name) => existsSync(join(folder, name))));
  if (!found) throw new Error("This machine has no PostgreSQL.");
  return found;
}

/** Returns the password. Without one, every user of this machine could run programs as the one who tests. */
function makeCluster(programs: string, folder: string): string {
  const password = randomBytes(16).toString("hex");
  writeFileSync(join(folder, "password"), password);
  if (user) for (const path of [folder, join(folder, "password")]) chownSync(path, user.uid, user.gid);
  const access = ["--username=tests", "--pwfile=password", "--auth=scram-sha-256"];
  const { status, stderr, error } = spawnSync(
    join(programs, "initdb"),
    ["--pgdata=data", "--encoding=UTF8", "--locale=C", "--no-sync", ...access],
    { ...user, cwd: folder, encoding: "utf8" },
  );
  if (status !== 0) throw new Error(`PostgreSQL could not make its files: ${error?.message ?? stderr.trim()}`);
  return password;
}
