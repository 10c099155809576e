import { beforeEach, expect, test, vi } from "vitest";
import { ErrorHandler } from "./ErrorHandler";
import { ErrorReporter } from "./ErrorReporter";
import { ErrorType } from "./ErrorType";
import { setSnackbarProvider } from "../snacks";
import { TransientStore } from "../stores/TransientStore";

const enqueue = vi.fn(() => 1);

beforeEach(() => {
  vi.useFakeTimers();
  enqueue.mockReset();
  setSnackbarProvider({ enqueue, close: () => {} });
});

test("a fatal failure is reported at once and raises the error screen on the next turn", () => {
  const report = vi.spyOn(ErrorReporter, "reportException").mockReturnValue();
  ErrorHandler.onError({ type: ErrorType.General, fatal: true, thrownError: "Illegal state exception" });
  expect(report).toHaveBeenCalledWith(new Error("Illegal state exception"));
  expect(TransientStore.getState().fatalError).toBeUndefined();
  vi.runAllTimers();
  expect(TransientStore.getState().fatalError).toMatchObject({ type: ErrorType.General });
});

test.each([
  { type: ErrorType.SoundBankManagerGeneralError, doNotReport: true, reports: 0, snacks: 1 },
  { type: ErrorType.General, doNotReport: false, reports: 1, snacks: 0 },
  // Its text has not been loaded, and its key would tell nobody anything.
  { type: ErrorType.AudioEngineDataError, doNotReport: false, reports: 1, snacks: 0 },
])("failure $type is reported $reports times and shown $snacks times", ({ type, doNotReport, reports, snacks }) => {
  const report = vi.spyOn(ErrorReporter, "reportExceptionSilently").mockReturnValue();
  ErrorHandler.onError({ type, fatal: false, display: true, doNotReport, thrownError: new Error("Offline") });
  expect(report).toHaveBeenCalledTimes(reports);
  expect(enqueue).toHaveBeenCalledTimes(snacks);
});

test("a snack that could not be shown is tried once more", () => {
  enqueue.mockImplementation(() => {
    throw new Error("The window is being redrawn");
  });
  ErrorHandler.onError({
    type: ErrorType.SoundBankManagerGeneralError,
    fatal: false,
    display: true,
    doNotReport: true,
  });
  vi.runAllTimers();
  expect(enqueue).toHaveBeenCalledTimes(2);
});
