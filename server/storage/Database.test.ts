import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import type { Database, Queries } from "./Database";
import { migrate } from "./migrate";
import { openDatabaseForTests, postgresUrlForTests } from "./openDatabaseForTests";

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
