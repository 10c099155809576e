import { randomUUID } from "node:crypto";
import { testLimitMs } from "../../scripts/timeLimitsForTests";
import type { Database } from "./Database";
import { migrate } from "./migrate";
import { openDatabaseInMemory } from "./openEmbeddedDatabase";
import { openPostgresDatabase } from "./openPostgresDatabase";

/** `npm test` runs the server's tests a second time, with a PostgreSQL server that it throws away afterwards. */
export const postgresUrlForTests = process.env["LORVAN_TEST_POSTGRES"];

/** Empty tables that no other test file sees. */
export async function openDatabaseForTests(): Promise<Database> {
  const database = postgresUrlForTests ? await createDatabase(postgresUrlForTests) : await openDatabaseInMemory();
  await migrate(database);
  return database;
}

async function createDatabase(serverUrl: string): Promise<Database> {
  const name = `test_${randomUUID().replaceAll("-", "")}`;
  const server = openPostgresDatabase(serverUrl, testLimitMs);
  await server.query(`CREATE DATABASE ${name}`);
  await server.close();
  return openPostgresDatabase(new URL(name, serverUrl).href, testLimitMs);
}
