import { afterEach, expect, test, vi } from "vitest";
import { AppId } from "./AppId";

afterEach(() => vi.unstubAllEnvs());

/** As it is in a page that names this account server. */
async function buildFor(server: string) {
  vi.stubGlobal("document", { querySelector: () => ({ content: server }) });
  vi.resetModules();
  return import("./build");
}

async function buildWith(variables: Readonly<Record<string, string>>) {
  for (const [name, value] of Object.entries(variables)) vi.stubEnv(name, value);
  vi.resetModules();
  return import("./build");
}

test("the whole account server moves with its port", async () => {
  const { appDomains, BASE_DOMAIN, signInHost } = await buildFor("http://suite.localhost:20440");
  expect([BASE_DOMAIN, appDomains[AppId.KIV]]).toEqual(["suite.localhost:20440", "kivrel.localhost:20440"]);
  expect(signInHost).toBe("http://suite.localhost:20440");
});

test("what is kept of a user lies apart for each shared server, and stays in its place for the suite's own", async () => {
  const namesWith = async (server: string) => {
    const { soundBanks: _, ...ofUser } = (await buildFor(server)).databaseNames;
    const { StorePersistence } = await import("./stores/StorePersistence");
    return [StorePersistence.keptAs("data", 1, true)({}).name, ...Object.values(ofUser)];
  };
  const own = await namesWith("http://suite.localhost:20440");
  const school = await namesWith("https://school.example");
  const family = await namesWith("https://family.example");
  expect(own).toEqual(["data", "CloudDataDatabase", "UserContent", "CustomTraining"]);
  expect(new Set([...own, ...school, ...family]).size).toBe(3 * own.length);
});

test("the page's files and sounds are found where the page lies", async () => {
  expect(await buildWith({})).toMatchObject({ hashBase: "./#", audioBase: "./static/audio/" });
  const atRoot = await buildWith({ VITE_USE_RELATIVE_BASE_PATH: "false" });
  expect(atRoot).toMatchObject({ hashBase: "/#", imagesBase: "/static/images/" });
});

test.each([
  { version: "90512", writes: true },
  { version: "1209", writes: false },
])("version $version writes debug lines: $writes", async ({ version, writes }) => {
  const { debugLogging, verboseLogging } = await buildWith({ VITE_BUILD_VERSION: version });
  expect([debugLogging, verboseLogging]).toEqual([writes, writes]);
});
