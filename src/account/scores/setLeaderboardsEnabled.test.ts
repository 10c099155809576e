/*
 * Runs `setLeaderboardsEnabled` against a faked server and checks the setting, the marks and the
 * snacks it leaves. The upload is faked as well, and records which marks it finds when it is
 * called.
 */
import { expect, test, vi } from "vitest";
import { APIStatus } from "../../../protocol/APIStatus";
import { AppId } from "../../core/AppId";
import { setSnackbarProvider } from "../../core/snacks";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { APIClient } from "../api/APIClient";
import { LeaderboardsManager } from "./LeaderboardsManager";
import { setLeaderboardsEnabled } from "./setLeaderboardsEnabled";

const { ZAV, KIV } = AppId;
const { Success, InvalidUser } = APIStatus;

/**
 * Object keys that look like integers come first, in rising order, so the levels precede "easy"
 * and "arcade" in the result.
 */
function listMarks(app: AppId): string {
  const { easyModeState: easy, classicModeState, arcadeModeState: arcade } = getAppDataStore(app).getState();
  const marked = Object.entries({ ...classicModeState.levels, easy, arcade }).filter(
    ([, of]) => of.scoresShouldBeUploaded,
  );
  return marked.map(([name]) => name).join(" ");
}

// A status of `undefined` stands for a request that throws. `marks` stays empty where no upload is
// asked for.
test.each([
  { app: ZAV, wanted: true, status: Success, stored: true, marks: "1 2 3 4 easy arcade", snacks: 0 },
  { app: KIV, wanted: true, status: Success, stored: true, marks: "arcade", snacks: 0 },
  { app: ZAV, wanted: false, status: Success, stored: false, marks: "", snacks: 0 },
  { app: ZAV, wanted: true, status: InvalidUser, stored: false, marks: "", snacks: 1 },
  { app: ZAV, wanted: false, status: undefined, stored: true, marks: "", snacks: 1 },
])("$app: asking for $wanted with the answer $status leaves $stored", async ({ app, wanted, status, ...expected }) => {
  getAppDataStore(app).dispatch({ type: "ClearAllData" });
  // Starting from the opposite matters: with the wanted value in place the function would return
  // before any request.
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "leaderboards", value: !wanted } });
  const enqueue = vi.fn(() => 0);
  setSnackbarProvider({ enqueue, close: () => {} });
  vi.spyOn(APIClient, "setUserLeaderboardsEnabled").mockImplementation(async () => {
    if (status === undefined) throw new Error("Failed to fetch");
    return { status, data: undefined };
  });
  let marks = "";
  vi.spyOn(LeaderboardsManager, "uploadLeaderboardScoresIfNeededAndPossible").mockImplementation(async () => {
    // Reading the marks here, not at the end, proves that they are set before the upload starts.
    marks = listMarks(app);
    return true;
  });
  const getStored = () => SettingsStore.getState()[app].leaderboards;

  const request = setLeaderboardsEnabled(app, wanted);
  // Checked before the request is awaited, as the switch must not wait for the server.
  expect(getStored()).toBe(wanted);
  expect(await request).toBe(status === Success);
  expect({ stored: getStored(), marks, snacks: enqueue.mock.calls.length }).toEqual(expected);
});
