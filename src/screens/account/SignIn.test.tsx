// @vitest-environment jsdom
// @vitest-environment-options { "url": "https://lorvan/app/" }
import { cleanup, render, screen } from "@testing-library/react";
import { MemoryRouter, useLocation, useNavigationType } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { writeSignInAnswer } from "../../account/writeSignInAnswer";
import { App } from "../../app/App";
import { DataStore } from "../../core/DataStore";
import { TransientStore } from "../../core/TransientStore";
import { User } from "../../core/User";
import { SignIn } from "./SignIn";

const user = { ...User.nobody, uid: 7, name: "Ada", authToken: "t0ken" };
const answer = writeSignInAnswer(user);

beforeEach(() => {
  vi.stubGlobal("fetch", async () => new Response("{}"));
  DataStore.dispatch({ type: "ClearUserData" });
  App.init();
});
afterEach(cleanup);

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

test("the button opens the sign-in page, which will answer the desktop", () => {
  const open = vi.spyOn(window, "open").mockReturnValue(null);
  show("");
  screen.getByRole("button", { name: "sign_in_title" }).click();
  expect(open.mock.calls[0]![0]).toBe("http://suite.localhost:17440/?callback=bmF0aXZl");
});

test("an answer signs in and leaves no trace in the history", () => {
  show(`?auth=${encodeURIComponent(answer)}`);
  expect(DataStore.getState().user).toEqual(user);
  expect(screen.getByRole("group").textContent).toBe("REPLACE /");
});

test("an answer that was cut signs in nobody and is reported without its text", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  show(`?auth=${answer.slice(0, 40)}`);
  await vi.waitFor(() => expect(TransientStore.getState().fatalError).toBeDefined());
  expect(DataStore.getState().user).toBe(User.nobody);
  expect(vi.mocked(console.error).mock.calls.flat().map(String).join()).not.toContain(answer.slice(0, 20));
});

test("an answer that finds somebody signed in is forgotten, or it would sign them in again after a sign-out", () => {
  DataStore.dispatch({ type: "SetUser", payload: { user } });
  location.hash = `#/?auth=${answer}`;
  App.init();
  expect(location.hash).toBe("#/");
});
