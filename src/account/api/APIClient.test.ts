/*
 * Checks what `APIClient` sends and how it treats answers, with `fetch` replaced by the `request`
 * mock. Calls go through the real code down to that mock, so the tests can read the finished
 * address, method and body. Later tests swap in silent, failed or refusing answers and watch the
 * user in `DataStore`, which is set afresh before each test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { decodeBase64 } from "../../core/utils/base64";
import { sleep } from "../../core/utils/time";
import { DataStore } from "../../core/stores/DataStore";
import { User } from "../../core/stores/User";
import { APIStatus } from "../../../protocol/APIStatus";
import { APIClient } from "./APIClient";

const user = { ...User.nobody, uid: 7, name: "Ada", authToken: "t0ken" };
const request = vi.fn<(url: string, options: RequestInit) => Response>();

beforeEach(() => {
  request.mockReset().mockImplementation(() => new Response('{"status":0,"data":"x"}'));
  vi.stubGlobal("fetch", async (url: string, options: RequestInit) => request(url, options));
  // The store holds this very object, so `toBe(user)` later proves that nobody has been signed
  // out.
  DataStore.dispatch({ type: "SetUser", payload: { user } });
});

test("a request names the client, the user, its own parameters and the device, in this order", async () => {
  const answer = await APIClient.getCloudSyncStatus("a+b/c=", { user, app: AppId.KIV });
  expect(answer).toEqual({ status: APIStatus.Success, data: "x" });
  const url = request.mock.calls[0]![0];
  // The device id keeps its + and / as they are, and the described device comes last, in Base64.
  const pattern =
    /^http:\/\/api\.kivrel\.localhost:17440\/v3\/cloudSync\?api_key=\w{32}&user=7&authToken=t0ken&deviceId=a\+b\/c=&headers=([\w+/=]+)$/;
  expect(url).toMatch(pattern);
  const device = JSON.parse(decodeBase64(pattern.exec(url)![1]!)) as object;
  expect(Object.keys(device)).toEqual(["Device-Name", "Os", "Os-Version", "App-Version"]);
});

// An unescaped slash would let the second uid climb out of `userScores` and name another endpoint.
test.each([
  { uid: "a1b2c3", path: "/v3/userScores/a1b2c3" },
  { uid: "../user/delete", path: "/v3/userScores/..%2Fuser%2Fdelete" },
  { uid: "a?b#c&d=e", path: "/v3/userScores/a%3Fb%23c%26d%3De" },
])("the program uid $uid stays one segment of the path", async ({ uid, path }) => {
  await APIClient.getUserScores(uid, { user, app: AppId.ZAV });
  expect(new URL(request.mock.calls[0]![0]).pathname).toBe(path);
});

// Escaping does not change dots, and a URL parser resolves such segments away, so these have to be
// refused before any request.
test.each(["..", ".", ""])("the program uid '%s' reaches no server", async (uid) => {
  await expect(APIClient.deleteCustomProgram(uid, { user, app: AppId.ZAV })).rejects.toThrow(
    "Illegal argument exception",
  );
  expect(request).not.toHaveBeenCalled();
});

test.each([
  { name: "a name", send: () => APIClient.setUserName("Zoë", user), method: "POST", body: "Zoë" },
  { name: "nothing", send: () => APIClient.deleteUser(user), method: "POST", body: undefined },
  {
    name: "members as texts",
    // The uids go in as numbers and leave as strings.
    send: () => APIClient.removeCustomProgramUsers([3, 12], "a1", { user, app: AppId.ZAV }),
    method: "POST",
    body: '["3","12"]',
  },
])("sends $name", async ({ send, method, body }) => {
  await send();
  expect(request.mock.calls[0]![1]).toMatchObject({ method, body });
});

test("a request that is larger than the server takes is refused before it is sent", async () => {
  // An é takes two bytes in UTF-8, so the bodies come to about 18 and 16 million bytes, and the
  // limit lies between them.
  const ofSize = (length: number) =>
    APIClient.updateCustomProgram({ name: "é".repeat(length) }, "a1", { user, app: AppId.ZAV });
  expect(await ofSize(9_000_000)).toEqual({ status: APIStatus.InvalidInputData });
  expect(request).not.toHaveBeenCalled();
  expect(await ofSize(8_000_000)).toMatchObject({ status: APIStatus.Success });
});

test("a silent server has less time than a large program that has begun to arrive", async () => {
  const limits: { ms: number; runOut: () => void }[] = [];
  // Puts the time limits in the test's hands: each is recorded with its length and runs out only
  // when told to.
  vi.spyOn(AbortSignal, "timeout").mockImplementation((ms) => {
    const limit = new AbortController();
    limits.push({ ms, runOut: () => limit.abort() });
    return limit.signal;
  });
  request.mockImplementation((_, { signal }) => {
    // The headers arrive at once but the body never does; it fails only when the request's signal
    // aborts.
    const body = new ReadableStream({ start: (it) => signal!.addEventListener("abort", () => it.error("Given up")) });
    return new Response(body, { headers: { "Content-Length": "12000000" } });
  });
  const outcome = APIClient.getCustomProgram("a1", { user, app: AppId.KIV }).catch((reason: unknown) => reason);
  // The second limit appears once the answer has begun.
  await vi.waitUntil(() => limits.length === 2);
  limits[0]!.runOut();
  // The first limit no longer counts by now. The sleep wins the race with undefined, which shows
  // that the request is still pending.
  expect(await Promise.race([outcome, sleep(10)])).toBeUndefined();
  limits[1]!.runOut();
  expect(await outcome).toBe("Given up");
  expect(limits[1]!.ms).toBeGreaterThan(20 * limits[0]!.ms);
});

test.each([
  { problem: "a failed request", response: () => new Response("", { status: 503 }), error: "Fetch status is 503" },
  { problem: "an answer that is no JSON", response: () => new Response("<html>"), error: /JSON/ },
])("$problem is a failure and signs nobody out", async ({ response, error }) => {
  vi.useFakeTimers();
  request.mockImplementation(response);
  await expect(APIClient.getUserData(user)).rejects.toThrow(error);
  // Lets any sign-out that was put off happen before the store is looked at.
  await vi.runAllTimersAsync();
  expect(DataStore.getState().user).toBe(user);
});

test.each([APIStatus.InvalidUser, APIStatus.InvalidUserCredentials])(
  "an answer with status %i reaches the caller first and then signs out whom it concerns",
  async (status) => {
    vi.useFakeTimers();
    request.mockImplementation(() => new Response(JSON.stringify({ status })));
    // The uid matches the signed-in user but the token does not, so the refusal concerns an
    // earlier session and the present one stays.
    expect(await APIClient.getUserData({ ...user, authToken: "of an earlier user" })).toEqual({ status });
    await vi.runAllTimersAsync();
    expect(DataStore.getState().user).toBe(user);

    await APIClient.getUserData(user);
    // The caller already has its answer while the user is still signed in; the sign-out waits for
    // a timer.
    expect(DataStore.getState().user).toBe(user);
    await vi.runAllTimersAsync();
    expect(DataStore.getState().user).toEqual(User.nobody);
  },
);
