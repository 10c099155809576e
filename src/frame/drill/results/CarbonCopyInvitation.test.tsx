// @vitest-environment jsdom
import { cleanup, fireEvent, render, screen, waitFor } from "@testing-library/react";
import "fake-indexeddb/auto";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { AppId } from "../../../core/AppId";
import { setSnackbarProvider, type SnackQueue } from "../../../core/snacks";
import { decodeBase64 } from "../../../core/utils/base64";
import { ErrorHandler } from "../../../core/errors/ErrorHandler";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { getUserContentDatabase } from "../../../drills/custom/UserContentDatabase";
import { CarbonCopyInvitation } from "./CarbonCopyInvitation";

/** Gets what the user is told. */
const enqueue = vi.fn<SnackQueue["enqueue"]>();

beforeEach(() => setSnackbarProvider({ enqueue, close: () => {} }));
afterEach(() => {
  cleanup();
  enqueue.mockClear();
});

const drills = getUserContentDatabase().quickCustomDrillTable;
const getList = () => getAppDataStore(AppId.KIV).getState().customDrills;

test("the questions just played are kept once, at the end of the user's drills", async () => {
  const drill = new CustomDrill(AppId.KIV);
  getAppDataStore(AppId.KIV).dispatch({ type: "SetCustomDrills", payload: { string: "17" } });
  render(<CarbonCopyInvitation drill={drill} />);
  fireEvent.click(screen.getByRole("button"));
  fireEvent.click(screen.getByRole("button"));
  await waitFor(() => expect(enqueue).toHaveBeenCalled());
  const [kept, ...others] = await drills.toArray();
  expect(others).toEqual([]);
  expect(decodeBase64(kept!.data)).toBe(drill.getString());
  expect(`kiv-${getList()}`).toBe(kept!.id.replace("kiv-", "kiv-17|"));
});

test("a drill that could not be stored is offered again and stands in no list", async () => {
  const before = getList();
  const onError = vi.spyOn(ErrorHandler, "onError").mockReturnValue();
  vi.spyOn(drills, "put").mockRejectedValue(new Error("The disk is full"));
  render(<CarbonCopyInvitation drill={new CustomDrill(AppId.KIV)} />);
  fireEvent.click(screen.getByRole("button"));
  await waitFor(() => expect(onError).toHaveBeenCalled());
  expect(enqueue).not.toHaveBeenCalled();
  expect(getList()).toBe(before);
});
