import { randomInt } from "node:crypto";
import { IncomingMessage } from "node:http";
import { Socket } from "node:net";
import type { UserRecord } from "../protocol/UserRecord";
import { findUserRecord } from "./accounts/findUserRecord";
import { createToken } from "./accounts/tokens";
import { createResponder } from "./createResponder";
import { readSettings } from "./settings";
import type { Database } from "./storage/Database";
import { openDatabaseForTests } from "./storage/openDatabaseForTests";

/** The real server inside this process, at the addresses that the page has by default. It opens no port. */
export interface BackendForTests {
  /** Takes the place of the global `fetch`. On the embedded database it needs no timers, so they may be faked. */
  readonly fetch: (address: string | URL, options?: RequestInit) => Promise<Response>;
  /** A new account, signed in on one device. It has no password, because hashing one takes a fifth of a second. */
  createUser(name?: string): Promise<UserRecord>;
  /** The same account with a token for another device. */
  signIn(uid: number): Promise<UserRecord>;
  readonly database: Database;
  close(): Promise<void>;
}

/** Takes a few seconds: open one for a file, and give each test a user of its own. */
export async function openBackendForTests(): Promise<BackendForTests> {
  const settings = readSettings({});
  const database = await openDatabaseForTests();
  const respond = createResponder(settings, database);

  async function signIn(uid: number): Promise<UserRecord> {
    return (await findUserRecord(settings, database, uid, await createToken(database, uid)))!;
  }

  return {
    async fetch(address, options = {}) {
      const { status, headers, body } = await respond(makeRequest(new URL(address), options));
      return new Response(body instanceof Uint8Array ? new Uint8Array(body) : body, { status, headers });
    },
    async createUser(name = "Clara") {
      const uid = randomInt(1, 2 ** 48);
      await database.query("INSERT INTO users (uid, email, password_hash, name) VALUES ($1, $2, '', $3)", [
        uid,
        `${uid}@example.org`,
        name,
      ]);
      return signIn(uid);
    },
    signIn,
    database,
    close: () => database.close(),
  };
}

function makeRequest({ host, pathname, search }: URL, { method = "GET", headers, body }: RequestInit): IncomingMessage {
  if (body && typeof body !== "string") throw new Error("The suite's clients send only text.");
  const request = new IncomingMessage(new Socket());
  request.method = method;
  request.url = pathname + search;
  request.headers = { ...Object.fromEntries(new Headers(headers)), host };
  if (body) request.push(body);
  request.push(null);
  request.complete = true;
  return request;
}
