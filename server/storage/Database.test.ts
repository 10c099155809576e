import { once } from "node:events";
import { connect, createServer, type AddressInfo, type Socket } from "node:net";
import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { testLimitMs } from "../../scripts/timeLimitsForTests";
import { readSettings } from "../settings";
import { startServerForTests } from "../startServerForTests";
import type { Database, Queries } from "./Database";
import { migrate } from "./migrate";
import { openDatabaseForTests, postgresUrlForTests } from "./openDatabaseForTests";
import { openPostgresDatabase } from "./openPostgresDatabase";

let database: Database;
const write = (queries: Queries, name: string) => queries.query("INSERT INTO notes VALUES ($1)", [name]);
const readNotes = () => database.query("SELECT name FROM notes");

beforeAll(async () => {
  database = await openDatabaseForTests();
  await database.query("CREATE TABLE notes (name TEXT PRIMARY KEY)");
});
beforeEach(() => database.query("DELETE FROM notes"));
afterAll(() => database.close());

test("a transaction keeps everything or nothing", async () => {
  await database.transaction((queries) => write(queries, "do"));
  const failing = database.transaction(async (queries) => {
    await write(queries, "re");
    await write(queries, "do");
  });
  await expect(failing).rejects.toThrow("duplicate key");
  expect(await readNotes()).toEqual([{ name: "do" }]);
});

test("a transaction that went on after a failed statement is not reported as kept", async () => {
  const careless = database.transaction(async (queries) => {
    await write(queries, "do");
    await write(queries, "do").catch(() => {});
  });
  await expect(careless).rejects.toThrow();
  expect(await readNotes()).toEqual([]);
});

test("servers that start together leave the tables as they are", async () => {
  const before = await database.query("SELECT number FROM migrations");
  await Promise.all([migrate(database), migrate(database)]);
  expect(await database.query("SELECT number FROM migrations")).toEqual(before);
});

// The embedded database has no connections.
test.runIf(postgresUrlForTests)("a connection that is lost fails its transaction and nothing else", async () => {
  const log = vi.spyOn(console, "error").mockImplementation(() => {});
  const cutOff = database.transaction(async (queries) => {
    await write(queries, "do");
    const [own] = await queries.query<{ id: number }>("SELECT pg_backend_pid() AS id");
    await database.query("SELECT pg_terminate_backend($1)", [own!.id]);
    await vi.waitFor(() => expect(log).toHaveBeenCalled());
  });
  await expect(cutOff).rejects.toThrow(/connection/i);
  await database.transaction((queries) => write(queries, "re"));
  expect(await readNotes()).toEqual([{ name: "re" }]);
});

test.runIf(postgresUrlForTests)(
  "a database that is away is mentioned once, however many ask, and so is its return",
  async () => {
    const log = vi.spyOn(console, "error").mockImplementation(() => {});
    const way = await openWayTo(new URL(postgresUrlForTests!));
    const distant = openPostgresDatabase(way.url, testLimitMs);
    const server = await startServerForTests(distant);
    onTestFinished(async () => {
      server.close();
      await distant.close();
      way.close();
    });
    const askAll = async () => {
      const path = `/v3/user/data?api_key=${readSettings({}).apiKey}&user=1&authToken=a`;
      const ask = async () => (await server.ask(path, { host: "api.suite.localhost" })).status;
      return new Set(await Promise.all([ask(), ask(), ask()]));
    };
    await distant.query("SELECT 1");

    way.close();
    expect([await askAll(), await askAll()]).toEqual([new Set([503]), new Set([503])]);
    expect(log.mock.calls).toEqual([[expect.stringMatching(/^The connection to the database was lost: .+/)]]);
    await way.open();
    await distant.query("SELECT 1");
    await distant.query("SELECT 1");
    expect(log.mock.calls.slice(1)).toEqual([["The database is connected again."]]);
  },
);

/** A port that leads to a PostgreSQL server, and can be closed as if that server had ended. */
async function openWayTo(target: URL) {
  const sockets = new Set<Socket>();
  const server = createServer((near) => {
    const far = connect(Number(target.port), target.hostname);
    for (const socket of [near, far]) sockets.add(socket.on("error", () => {}));
    near.pipe(far).pipe(near);
  });
  const listen = (port: number) => once(server.listen(port, "127.0.0.1"), "listening");
  await listen(0);
  const { port } = server.address() as AddressInfo;
  const url = new URL(target);
  url.port = String(port);
  return {
    url: url.href,
    open: () => listen(port),
    close() {
      server.close();
      for (const socket of sockets) socket.destroy();
    },
  };
}
