// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { AccountHelper } from "../../account/AccountHelper";
import { APIClient } from "../../account/api/APIClient";
import { APIHelper } from "../../account/sync/APIHelper";
import { App } from "../../app/App";
import { setSnackbarProvider } from "../../core/snacks";
import { DataStore } from "../../core/stores/DataStore";
import { User } from "../../core/stores/User";
import { DialogProvider } from "../../frame/dialogs/DialogProvider";
import { Account } from "./Account";

let userOnServer: User;
let snacks: string[];

beforeEach(() => {
  vi.spyOn(App, "getAPIHelper").mockReturnValue(new APIHelper());
  userOnServer = { ...User.nobody, uid: 7, name: "Ada", authToken: "t0ken" };
  DataStore.dispatch({ type: "SetUser", payload: { user: userOnServer } });
  vi.spyOn(APIClient, "getUserData").mockImplementation(async () => ({ status: 0, data: userOnServer }));
  snacks = [];
  setSnackbarProvider({ enqueue: ({ text }) => snacks.push(text), close: () => {} });
  openAccount();
});

const openAccount = () =>
  render(
    <MemoryRouter>
      <DialogProvider>
        <Account />
      </DialogProvider>
    </MemoryRouter>,
  );

test.each([
  { typed: " Ada ", isUp: true, sent: [], name: "Ada", told: [] },
  { typed: " Jo  ", isUp: true, sent: [], name: "Ada", told: ["username_too_short"] },
  { typed: " <b>Clara ", isUp: true, sent: ["<b>Clara"], name: "<b>Clara", told: [] },
  { typed: "Clara", isUp: false, sent: ["Clara"], name: "Ada", told: ["error_api_general_short"] },
])("typing '$typed' leaves the name $name and tells $told", async ({ typed, isUp, ...expected }) => {
  const sent: string[] = [];
  vi.spyOn(AccountHelper, "setName").mockImplementation(async (name) => {
    sent.push(name);
    if (isUp) userOnServer = { ...userOnServer, name };
    return isUp;
  });
  const button = screen.getByText("Ada");
  fireEvent.click(button);
  const field = screen.getByDisplayValue("Ada");
  fireEvent.change(field, { target: { value: typed } });
  fireEvent.keyDown(field, { key: "Enter" });
  await vi.waitFor(() => expect({ sent, name: button.textContent, told: snacks }).toEqual(expected));
});

test("the way back to a picture is not offered to the next user", async () => {
  vi.stubGlobal("fetch", async () => ({ ok: true, blob: async () => new Blob(["picture"]) }));
  vi.spyOn(AccountHelper, "setAvatar").mockResolvedValue(true);
  const signIn = (user: Partial<User>) => {
    cleanup();
    userOnServer = { ...userOnServer, ...user };
    DataStore.dispatch({ type: "SetUser", payload: { user: userOnServer } });
    openAccount();
  };
  const getMenuItem = (text: string) => {
    fireEvent.click(screen.getByLabelText("edit_your_picture"));
    return screen.getByText(text);
  };
  const canReset = () => getMenuItem("dialog_reset").ariaDisabled !== "true";

  signIn({ uid: 7, avatarUrl: "https://music.example.org/7" });
  // A picture that is removed before it has been read is gone for good.
  await vi.waitFor(() => {
    const hasWayBack = canReset();
    if (!hasWayBack) fireEvent.click(screen.getByText("dialog_remove"));
    expect(hasWayBack).toBe(true);
  });
  signIn({ uid: 8, avatarUrl: "" });
  expect(canReset()).toBe(false);
});

async function answer(question: string, button: string): Promise<void> {
  await vi.waitFor(() => void screen.getByText(question));
  fireEvent.click(screen.getAllByText(button).at(-1)!);
}

test.each([
  { last: "dialog_cancel", isUp: true, uid: 7, told: [] },
  { last: "dialog_delete", isUp: false, uid: 7, told: ["my_account_delete_error"] },
  { last: "dialog_delete", isUp: true, uid: 0, told: ["my_account_delete_successful"] },
])("answering the second warning with $last leaves user $uid and tells $told", async ({ last, isUp, ...expected }) => {
  const deleteAccount = vi.spyOn(AccountHelper, "deleteCurrentAccount").mockResolvedValue(isUp);
  fireEvent.click(screen.getByText("dialog_delete"));
  await answer("my_account_delete_confirm", "dialog_delete");
  await answer("my_account_delete_warning", last);
  await vi.waitFor(() => expect({ uid: DataStore.getState().user.uid, told: snacks }).toEqual(expected));
  expect(deleteAccount).toHaveBeenCalledTimes(last === "dialog_delete" ? 1 : 0);
});
