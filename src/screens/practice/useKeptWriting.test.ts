// @vitest-environment jsdom
import { fireEvent, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { DataStore } from "../../core/stores/DataStore";
import { User } from "../../core/stores/User";
import { useKeptWriting } from "./useKeptWriting";

// One mock serves both visits, so the expected counts add up: one for pagehide, a second for the
// unmount, and none after that.
test("what is being written is kept when the page or the window goes, but not for the next user", () => {
  // The hook keeps nothing unless the uid is above 0, so a user has to be signed in first.
  DataStore.dispatch({ type: "SetUser", payload: { user: { ...User.nobody, uid: 7 } } });
  const keep = vi.fn();
  const visit = () => renderHook(() => useKeptWriting(keep));
  const { unmount } = visit();
  expect(keep).not.toHaveBeenCalled();
  fireEvent(window, new Event("pagehide"));
  expect(keep).toHaveBeenCalledTimes(1);
  unmount();
  expect(keep).toHaveBeenCalledTimes(2);

  // The user is cleared before the page is left, so the cleanup of the hook runs but must not call
  // keep.
  const next = visit();
  DataStore.dispatch({ type: "ClearUserData" });
  next.unmount();
  expect(keep).toHaveBeenCalledTimes(2);
});
