// @vitest-environment jsdom
// @vitest-environment-options { "url": "https://lorvan/app/" }
import "fake-indexeddb/auto";
import { fireEvent, render, screen } from "@testing-library/react";
import { MemoryRouter, useLocation, useNavigationType } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { writeSignInAnswer } from "../../account/signIn/signInAnswerForTests";
import { App } from "../../app/App";
import { startAppForTests } from "../../app/startAppForTests";
import { setSnackbarProvider, type SnackQueue } from "../../core/snacks";
import { DataStore } from "../../core/stores/DataStore";
import { TransientStore } from "../../core/stores/TransientStore";
import { User } from "../../core/stores/User";
import { SignIn } from "./SignIn";

const user = { ...User.nobody, uid: 7, name: "Ada", authToken: "t0ken" };
const answer = writeSignInAnswer(user);

beforeEach(() => {
  DataStore.dispatch({ type: "ClearUserData" });
  startAppForTests();
});

/** Shows where the window is and how it came there. */
function Address() {
  const { pathname, search } = useLocation();
  return <address>{`${useNavigationType()} ${pathname}${search}`}</address>;
}

const show = (query: string) =>
  render(
    <MemoryRouter initialEntries={[`/zavelin${query}`]}>
      <SignIn />
      <Address />
    </MemoryRouter>,
  );

test("the button and Enter open the sign-in page, which will answer the desktop", () => {
  const open = vi.spyOn(window, "open").mockReturnValue(null);
  show("");
  screen.getByRole("button", { name: "sign_in_title" }).click();
  fireEvent.keyDown(document.body, { key: "Enter" });
  const page = "http://suite.localhost:17440/?callback=bmF0aXZl&language=en";
  expect(open.mock.calls.map(([url]) => url)).toEqual([page, page]);
});

test("an answer signs in and leaves no trace in the history", () => {
  show(`?auth=${encodeURIComponent(answer)}`);
  expect(DataStore.getState().user).toEqual(user);
  expect(screen.getByRole("group").textContent).toBe("REPLACE /");
});

test("an answer that was cut signs in nobody, is reported without its text and gone after a reload", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const query = `?auth=${answer.slice(0, 40)}`;
  location.hash = `#/${query}`;
  show(query);
  await vi.waitFor(() => expect(TransientStore.getState().fatalError).toBeDefined());
  expect(DataStore.getState().user).toBe(User.nobody);
  expect(location.hash).toBe("#/");
  expect(vi.mocked(console.error).mock.calls.flat().map(String).join()).not.toContain(answer.slice(0, 20));
});

test.each([
  { whose: "the same user's", answer: writeSignInAnswer({ ...user, authToken: "n3w" }), isTold: false },
  { whose: "another user's", answer: writeSignInAnswer({ ...user, uid: 8, name: "Ben" }), isTold: true },
])("when a second answer is $whose, the user hears that the window stays with them: $isTold", async (row) => {
  const enqueue = vi.fn<SnackQueue["enqueue"]>();
  setSnackbarProvider({ enqueue, close() {} });
  DataStore.dispatch({ type: "SetUser", payload: { user } });
  location.hash = `#/?auth=${row.answer}`;
  startAppForTests();
  await App.getTranslationHelper().loaded;
  expect(enqueue.mock.calls.some(([{ text }]) => text === "signed_in_already")).toBe(row.isTold);
  expect(DataStore.getState().user).toBe(user);
});

test("an answer that finds somebody signed in is forgotten, or it would sign them in again after a sign-out", () => {
  DataStore.dispatch({ type: "SetUser", payload: { user } });
  location.hash = `#/?auth=${answer}`;
  startAppForTests();
  expect(location.hash).toBe("#/");
});
