import { once } from "node:events";
import { Agent, get, type IncomingMessage } from "node:http";
import { connect, type AddressInfo } from "node:net";
import { availableParallelism } from "node:os";
import { setTimeout } from "node:timers/promises";
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from "vitest";
import { APIStatus } from "../protocol/APIStatus";
import { LARGEST_REQUEST_BYTES } from "../protocol/requests";
import type { UserRecord } from "../protocol/UserRecord";
import { decodeImage } from "./images/decodeImage";
import { makePictureForTests } from "./images/makePictureForTests";
import { readSettings } from "./settings";
import { html } from "./pages/html";
import type { Database } from "./storage/Database";
import { databaseOnceOpen } from "./storage/databaseOnceOpen";
import { openDatabaseForTests } from "./storage/openDatabaseForTests";
import { startServer } from "./startServer";
import { startServerForTests, type TestRequest } from "./startServerForTests";
import { PageTexts } from "./texts/PageTexts";

const { apiKey, signInHost } = readSettings({});
const accountsHost = "api.suite.localhost";
const webPage = "https://suite.example/app/#/";
const password = "so sol la sol do si";

interface User {
  readonly uid: number;
  readonly authToken: string;
  readonly email: string;
  readonly avatarUrl: string;
}

let database: Database;
let server: Awaited<ReturnType<typeof startServerForTests>>;
/** For the tests that leave their user as they found them. */
let player: User;

beforeAll(async () => {
  database = await openDatabaseForTests();
  server = await startServerForTests(database, { signInHost, webPageOrigins: ["https://suite.example"] });
  player = await createAccount("player@example.org");
});

afterAll(async () => {
  server.close();
  await database.close();
});

function post(path: string, entries: Readonly<Record<string, string>>, callback = "native", origin = signInHost) {
  const encoded = encodeURIComponent(Buffer.from(callback).toString("base64"));
  const body = new URLSearchParams(entries).toString();
  return server.ask(`${path}?callback=${encoded}`, { headers: { Origin: origin }, body });
}

/** Reads the answer of the sign-in page as the suite does. */
function readUser(page: string): User {
  const [, auth = ""] = /auth=([\w-]+)"/.exec(page) ?? [];
  const lowered = Array.from(Buffer.from(auth, "base64").toString(), (c) => String.fromCharCode(c.charCodeAt(0) - 3));
  return JSON.parse(Buffer.from(lowered.reverse().join(""), "base64").toString()) as User;
}

async function createAccount(email: string): Promise<User> {
  return readUser((await post("/new-account", { name: "Clara Noël", email, password })).body);
}

const addressOf = (path: string, { uid, authToken }: Pick<User, "uid" | "authToken">) =>
  `/v3/${path}?api_key=${apiKey}&user=${uid}&authToken=${authToken}&headers=e30=`;

async function call(path: string, user: User, request: TestRequest = {}) {
  const { body } = await server.ask(addressOf(path, user), { host: accountsHost, ...request });
  return JSON.parse(body) as { status: APIStatus; data?: User };
}

test("a page speaks the language of the browser, also where it refuses an entry", async () => {
  const headers = { "Accept-Language": "de-CH,en;q=0.5" };
  const { body } = await server.ask(`/?callback=${btoa("native")}`, { headers, body: "email=nobody" });
  expect(body).toContain('<html lang="de">');
  expect(body).toContain(html`${new PageTexts("de").get("refusal_email")}`.text);
});

test("the sign-in pages speak the language that the suite names", async () => {
  const headers = { "Accept-Language": "de" };
  const { body } = await server.ask(`/?callback=${btoa("native")}&language=es`, { headers });
  const [, next] = /formaction="([^"]*new-account[^"]*)"/.exec(body) ?? [];
  const pages = [body, (await server.ask(next!.replace(/&[#\w]+;/, "&"), { headers })).body];
  expect(pages.map((page) => /<html lang="([^"]+)"/.exec(page)?.[1])).toEqual(["es", "es"]);
  const unknown = await server.ask(`/?callback=${btoa("native")}&language=<b>`, { headers });
  expect(unknown.body).toContain('<html lang="de">');
});

test("a new account leads back to the suite with everything that the suite keeps of its user", async () => {
  const page = await post("/new-account", { name: " Clara Noël ", email: " Clara@Example.org ", password });
  expect(page.body).toContain('href="lorvan://lorvan/app/#/?auth=');
  const user = readUser(page.body);
  expect(user).toEqual({
    uid: expect.any(Number) as number,
    name: "Clara Noël",
    authToken: expect.stringMatching(/^[0-9a-z]+$/) as string,
    email: "clara@example.org",
    signedInVia: "",
    avatarUrl: "",
    leaderboardsEnabledZav: false,
    leaderboardsEnabledYosk: false,
    leaderboardsEnabledKiv: false,
    schoolUid: "",
    schoolName: "",
    homeCustomizationZav: "",
    homeCustomizationYosk: "",
    homeCustomizationKiv: "",
    easyModeSchoolLeaderboardsZav: false,
    classicModeSchoolLeaderboardsZav: false,
    arcadeModeSchoolLeaderboardsZav: false,
    arcadeModeSchoolLeaderboardsYosk: false,
    arcadeModeSchoolLeaderboardsKiv: false,
  } satisfies UserRecord);
  expect(await call("user/data", user)).toEqual({ status: APIStatus.Success, data: user });
});

test("a password opens the account however a keyboard writes its accents", async () => {
  const entries = { email: "rene@example.org", password: "do ré mi fa".normalize("NFC") };
  const { uid } = readUser((await post("/new-account", { name: "René", ...entries })).body);
  const decomposed = { ...entries, password: entries.password.normalize("NFD") };
  expect(readUser((await post("/", decomposed)).body).uid).toBe(uid);
});

test("each device has a token of its own, and no secret is stored as it is", async () => {
  const second = readUser((await post("/", { email: player.email, password })).body);
  expect(second.uid).toBe(player.uid);
  expect(second.authToken).not.toBe(player.authToken);
  for (const device of [player, second]) expect((await call("user/data", device)).data).toEqual(device);
  const stored = JSON.stringify(await database.query("SELECT * FROM tokens, users"));
  for (const secret of [player.authToken, second.authToken, password]) expect(stored).not.toContain(secret);
});

test.each([
  { wrong: "a short name", entries: { name: " Al " }, reason: "3 to 32 characters" },
  { wrong: "an invisible name", entries: { name: "\u{3164}\u{200b}\u{2800}" }, reason: "3 to 32 characters" },
  { wrong: "half an address", entries: { email: "clara@" }, reason: "Enter an e-mail address" },
  {
    wrong: "an endless address",
    entries: { email: `${"a".repeat(3000)}@example.org` },
    reason: "Enter an e-mail address",
  },
  { wrong: "a short password", entries: { password: "do re m" }, reason: "at least 8 characters" },
  {
    wrong: "the address of another user",
    entries: { email: "Player@example.org", password: "another password" },
    reason: "has an account already",
  },
])("a new account with $wrong is refused with the reason", async ({ entries, reason }) => {
  const page = await post("/new-account", { name: "Clara", email: "new@example.org", password, ...entries });
  expect(page.status).toBe(422);
  expect(page.body).toContain(reason);
});

test("who presses the button for a new account twice has one account, and is signed in", async () => {
  const entries = { name: "Twice", email: "twice@example.org", password };
  const users = (await Promise.all([1, 2].map(() => post("/new-account", entries)))).map(({ body }) => readUser(body));
  expect(users[0]!.uid).toBe(users[1]!.uid);
});

test("an address without an account is told so, and goes along to the other form and back, without the password", async () => {
  const entries = { email: "newcomer@example.org", password };
  const refused = await post("/", entries);
  expect(refused.status).toBe(422);
  expect(refused.body).toMatch(/id="email-note"[^>]*>This e-mail address has no account yet/);
  for (const path of ["/new-account", "/"]) {
    const { status, headers } = await post(path, { ...entries, "changes-form": "" });
    const next = new URL(headers.location!, signInHost);
    expect([status, next.pathname, ...next.searchParams.keys()]).toEqual([303, path, "callback", "email"]);
    expect((await server.ask(headers.location!)).body).toContain('value="newcomer@example.org"');
  }
});

test("what somebody typed comes back as text and never as markup", async () => {
  const { body } = await post("/", { email: '"><script>alert(1)</script>', password });
  expect(body).toContain('value="&#34;&#62;&#60;script&#62;');
  expect(body).not.toContain("<script");
});

test("guessing a password takes longer and longer, also when the guesses arrive together", async () => {
  const { email } = await createAccount("victim@example.org");
  const attempt = async (password: string) => (await post("/", { email, password })).body;
  vi.useFakeTimers({ toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());
  const guesses = await Promise.all(Array.from({ length: 8 }, (_, guess) => attempt(`guess ${guess}`)));
  expect(guesses.filter((page) => page.includes("is not right"))).toHaveLength(5);
  expect(guesses.filter((page) => page.includes("Wait a minute"))).toHaveLength(3);
  vi.setSystemTime(Date.now() + 1000);
  expect(await attempt("another guess")).toContain("is not right");
  vi.setSystemTime(Date.now() + 1000);
  expect(await attempt(password)).toContain("Wait a minute");
  vi.setSystemTime(Date.now() + 1000);
  expect(await attempt(password)).toContain("You are signed in");
});

test("made-up addresses keep nobody at the same network from signing in, even after a typing mistake", async () => {
  await Promise.all(Array.from({ length: 310 }, (_, n) => post("/", { email: `nobody${n}@example.org`, password })));
  expect((await post("/", { email: player.email, password: "so do so do" })).body).toContain("is not right");
  expect((await post("/", { email: player.email, password })).body).toContain("You are signed in");
});

test("whoever makes one account after the other holds up nobody who signs in from the same network", async () => {
  let made = 0;
  const flood = Array.from({ length: 3 * availableParallelism() }, async (_, n) => {
    await createAccount(`flood${n}@example.org`);
    made++;
  });
  expect((await post("/", { email: player.email, password })).body).toContain("You are signed in");
  expect(made).toBeLessThan(flood.length);
  await Promise.all(flood);
});

test.each([
  { callback: "native", answer: "lorvan://lorvan/app/#/?auth=" },
  { callback: webPage, answer: `${webPage}?auth=` },
])("a sign-in for $callback goes to $answer", async ({ callback, answer }) => {
  const { status, body } = await post("/", { email: player.email, password }, callback);
  expect(status).toBe(200);
  expect(body).toContain(`href="${answer}`);
});

test.each([
  "",
  "https://stranger.example/#/",
  "https://suite.example.stranger.example/#/",
  "https://suite.example@stranger.example/#/",
  "https://suite.example/?to=https://stranger.example#/",
  "javascript:alert(1)//https://suite.example/#/",
])('no sign-in goes to "%s"', async (callback) => {
  const { status, body } = await post("/", { email: player.email, password }, callback);
  expect(status).toBe(400);
  expect(body).not.toContain("auth=");
});

test.each(["https://stranger.example", "http://suite.localhost:8080", "null"])(
  "a form that a page of %s sends is refused",
  async (origin) => {
    for (const path of ["/", "/new-account"]) {
      const { status, body } = await post(path, { name: "Clara", email: player.email, password }, "native", origin);
      expect(status).toBe(400);
      expect(body).not.toContain("auth=");
    }
  },
);

test("a request is checked in the order that clients rely on", async () => {
  const deleted = await createAccount("deleted@example.org");
  expect(await call("user/delete", deleted, { method: "POST" })).toEqual({ status: APIStatus.Success });
  const cases: [address: string, status: APIStatus][] = [
    ["/v3/user/none?user=1", APIStatus.NoApiKey],
    ["/v3/user/none?api_key=other&user=1", APIStatus.InvalidApiKey],
    [`/v3/user/none?api_key=${apiKey}`, APIStatus.InvalidEndpoint],
    [`/v3/user/leaveSchool/..?api_key=${apiKey}`, APIStatus.InvalidEndpoint],
    [`/v3/user/data?api_key=${apiKey}`, APIStatus.UserNeeded],
    [addressOf("user/data", deleted), APIStatus.InvalidUser],
    [addressOf("user/data", { ...player, authToken: "" }), APIStatus.InvalidUserCredentials],
    [addressOf("user/data", { ...player, authToken: deleted.authToken }), APIStatus.InvalidUserCredentials],
    [addressOf("user/data", player), APIStatus.Success],
    // Nobody whom this store has ever known. Perhaps it took the place of a lost one: the user stays signed in.
    [addressOf("user/data", { ...player, uid: 12345 }), APIStatus.Error],
  ];
  for (const [address, status] of cases) {
    const { body } = await server.ask(address, { host: accountsHost });
    expect([address, JSON.parse(body)]).toEqual([address, expect.objectContaining({ status })]);
  }
});

test("a user changes their record", async () => {
  const user = await createAccount("changing@example.org");
  await database.query(
    "INSERT INTO schools (uid, name, classic_mode_leaderboards_zav) VALUES ('s1', 'Conservatoire', TRUE)",
  );
  await database.query("UPDATE users SET school_uid = 's1' WHERE uid = $1", [user.uid]);
  const atSchool = { schoolUid: "s1", schoolName: "Conservatoire", classicModeSchoolLeaderboardsZav: true };
  expect((await call("user/data", user)).data).toEqual({ ...user, ...atSchool });

  const success = { status: APIStatus.Success };
  expect(await call("user/leaveSchool/s1", user, { method: "POST" })).toEqual(success);
  expect(await call("user/name", user, { body: "Jo" })).toEqual({ status: APIStatus.InvalidInputData });
  expect(await call("user/name", user, { body: " Fanny " })).toEqual(success);
  expect(await call("user/leaderboardsEnabled", user, { host: "api.kivrel.localhost", body: "1" })).toEqual(success);
  expect((await call("user/data", user)).data).toEqual({ ...user, name: "Fanny", leaderboardsEnabledKiv: true });
});

const setAvatar = (data: unknown) => call("user/data", player, { body: JSON.stringify(data) });

async function fetchAvatar() {
  const { href, pathname, hostname } = new URL((await call("user/data", player)).data!.avatarUrl);
  return { href, ...(await server.ask(pathname, { host: hostname })) };
}

test("an avatar is served as the picture that it is, at a new address each time", async () => {
  const avatarData = await makePictureForTests(288, 288);
  await setAvatar({ avatarData: avatarData.replace("image/png", "image/svg+xml") });
  const first = await fetchAvatar();
  expect(first.body).toContain("PNG");
  expect(first.headers).toMatchObject({ "content-type": "image/png", "x-content-type-options": "nosniff" });
  await setAvatar({ avatarData });
  expect((await fetchAvatar()).href).not.toBe(first.href);
  await setAvatar({});
  expect((await call("user/data", player)).data?.avatarUrl).toBe("");
});

test.each([
  { fault: "is no picture", make: () => `data:image/png;base64,${btoa("<svg/>")}` },
  { fault: "unpacks to a vast one", make: () => makePictureForTests(2000, 2000) },
  {
    fault: "is a large file",
    make: () => makePictureForTests(1000, 1000, (picture) => picture.png({ compressionLevel: 0 })),
  },
])("an avatar that $fault is refused", async ({ make }) => {
  expect(await setAvatar({ avatarData: await make() })).toEqual({ status: APIStatus.InvalidInputData });
});

test("a vast avatar from before there was a limit is not served", async () => {
  await setAvatar({ avatarData: await makePictureForTests(288, 288) });
  const vast = decodeImage(await makePictureForTests(2000, 2000))!;
  await database.query("UPDATE avatars SET bytes = $2 WHERE user_uid = $1", [player.uid, vast.bytes]);
  expect(await fetchAvatar()).toMatchObject({ status: 404 });
  await setAvatar({});
});

test.each([
  { origin: "lorvan://lorvan", mayRead: true },
  { origin: "https://lorvan", mayRead: true },
  { origin: "https://suite.example", mayRead: true },
  { origin: "https://stranger.example", mayRead: false },
])("a page of $origin may read what the server answers: $mayRead", async ({ origin, mayRead }) => {
  for (const method of ["OPTIONS", "GET"]) {
    const request = { host: "api.yoskel.localhost", method, headers: { Origin: origin } };
    const { headers } = await server.ask("/v3/customPrograms/abc", request);
    expect(headers["access-control-allow-origin"]).toBe(mayRead ? origin : undefined);
  }
});

test.each([false, true])("an invitation tells how far its code reaches, on a shared server: %s", async (isShared) => {
  const inviting = await startServerForTests(database, { isShared });
  const { body } = await inviting.ask("/join/BCDF2345", { host: "zavelin.localhost" });
  expect(body.includes(html`${new PageTexts("en").get("invitation_own_server")}`.text)).toBe(!isShared);
  inviting.close();
});

test("an unknown host is turned away", async () => {
  expect(await server.ask("/", { host: "stranger.example" })).toMatchObject({ status: 421 });
});

const appHost = "api.zavelin.localhost";

test.each([
  { what: "a large program", host: appHost, path: "customPrograms/new", bytes: LARGEST_REQUEST_BYTES, status: 200 },
  { what: "a vast program", host: appHost, path: "customPrograms/new", bytes: LARGEST_REQUEST_BYTES + 1, status: 413 },
  { what: "a name as long as a program", host: accountsHost, path: "user/name", bytes: 5_000_000, status: 413 },
])("$what is answered with $status, and its connection serves the next request", async (sent) => {
  const { host, path, bytes, status } = sent;
  const agent = new Agent({ keepAlive: true, maxSockets: 1 });
  const body = "x".repeat(bytes);
  expect(await server.ask(addressOf(path, player), { host, agent, body })).toMatchObject({ status });
  expect(await server.ask(addressOf("user/data", player), { host: accountsHost, agent })).toMatchObject({
    status: 200,
  });
  agent.destroy();
});

test("uploads that stop on their way take no room from another user, and give theirs back when they end", async () => {
  const other = await createAccount("sending@example.org");
  const body = "x".repeat(LARGEST_REQUEST_BYTES);
  const send = async (user: User) =>
    (await server.ask(addressOf("customPrograms/new", user), { host: appHost, body })).status;
  const stopped = Array.from({ length: 60 }, () => {
    const upload = connect(server.port).on("error", () => {});
    const head = [`POST ${addressOf("customPrograms/new", player)} HTTP/1.1`, `Host: ${appHost}`];
    upload.write([...head, `Content-Length: ${body.length}`, "", "x"].join("\r\n"));
    return upload;
  });
  await expect.poll(() => send(player)).toBe(503);
  expect(await send(other)).toBe(200);
  for (const upload of stopped) upload.destroy();
  await expect.poll(() => send(player)).toBe(200);
});

test("while the database is being opened, the sign-in page is there, and what needs the database waits", async () => {
  let handOver!: (database: Database) => void;
  const starting = await startServerForTests(databaseOnceOpen(new Promise((resolve) => (handOver = resolve))));
  expect(await starting.ask(`/?callback=${btoa("native")}`)).toMatchObject({ status: 200 });
  const answer = starting.ask(addressOf("user/data", player), { host: accountsHost });
  expect(await Promise.race([answer, setTimeout(100)])).toBeUndefined();
  handOver(database);
  expect(JSON.parse((await answer).body)).toEqual({ status: APIStatus.Success, data: player });
  starting.close();
});

test("a failing store signs nobody out, and the log shows no secret", async () => {
  const log = vi.spyOn(console, "error").mockImplementation(() => {});
  const failing = await startServerForTests({
    ...database,
    query: () => Promise.reject(new Error("The disk is full.")),
  });
  const request = { host: accountsHost, headers: { Origin: "lorvan://lorvan" } };
  const answer = await failing.ask(addressOf("user/data", player), request);
  expect(answer.status).toBe(503);
  expect(answer.headers["access-control-allow-origin"]).toBe("lorvan://lorvan");
  failing.close();
  const logged = log.mock.calls.flat().join(" ");
  expect(logged).toContain("GET api.suite.localhost/v3/user/data: Error: The disk is full.");
  expect(logged).not.toContain(player.authToken);
});

test("whoever stops reading an answer is cut off, and whoever reads slowly is not", async () => {
  // The clock goes on with what is read, whatever else the machine has to do.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  // More than the system itself keeps of what a client has not read.
  const bytes = Buffer.alloc(40_000_000);
  const pictures = { ...database, query: <Row>() => Promise.resolve([{ type: "image/png", bytes }] as Row[]) };
  const large = await startServer(readSettings({ LORVAN_PORT: "0" }), pictures, 1000);
  const { port } = large.address() as AddressInfo;
  const still = connect(port).on("error", () => {});
  still.pause();
  still.write("GET /custom/1 HTTP/1.1\r\nHost: api.suite.localhost\r\n\r\n");
  const question = get({ port, path: "/custom/1", headers: { Host: "api.suite.localhost" } });
  const [slow] = (await once(question, "response")) as [IncomingMessage];
  expect(slow.headers["content-length"]).toBe(String(bytes.length));
  let length = 0;
  for await (const piece of slow as AsyncIterable<Buffer>) {
    length += piece.length;
    // Sending is no sign of reading.
    still.write("\r\n");
    vi.advanceTimersByTime(piece.length / 20_000);
  }
  expect(length).toBe(bytes.length);
  expect(still.destroyed).toBe(true);
  large.close();
});
