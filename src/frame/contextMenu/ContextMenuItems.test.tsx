// @vitest-environment jsdom
import MenuList from "@mui/material/MenuList";
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { MemoryRouter, useLocation } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { CloudSyncStatus } from "../../core/CloudSyncStatus";
import { ContextMenuConfiguration, MenuAction } from "../../core/menuActions";
import { TransientStore } from "../../core/stores/TransientStore";
import { useBoundAction } from "./boundActions";
import { ContextMenuItems } from "./ContextMenuItems";
import { MenuActionCallbacks } from "./MenuActionCallbacks";

const { Back, Forward, Account, Refresh, SoundBanks, Calibrate, Settings, About, ChangeTempo, Tutorial } = MenuAction;
const line = "---";

beforeEach(() => vi.useFakeTimers());
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

function open(path: string, configuration = ContextMenuConfiguration.default(), closeContextMenu = () => {}) {
  TransientStore.dispatch({ type: "SetContextMenuConfiguration", payload: { configuration } });
  const Path = () => <output>{useLocation().pathname}</output>;
  // Addresses that the router has not made itself, such as a link that was opened, all have this key.
  const entries = ["/before", path].map((pathname) => ({ pathname, key: "default" }));
  const { container } = render(
    <MemoryRouter initialEntries={entries}>
      <MenuList>
        <ContextMenuItems closeContextMenu={closeContextMenu} />
      </MenuList>
      <Path />
    </MemoryRouter>,
  );
  return [...container.querySelectorAll("li")].map((entry) => entry.id || line);
}

function pick(action: MenuAction): void {
  fireEvent.click(document.getElementById(action)!);
  act(() => void vi.runAllTimers());
}

test.each([
  ["/kivrel/classic", [Back, Forward, line, Account, Refresh, line, Calibrate, Settings, About]],
  ["/zavelin", [Back, Forward, line, Account, Refresh, line, SoundBanks, Settings, About]],
  ["/about", [Back, Forward, line, Account, line, Settings, About]],
  ["/settings/zavelin", [Back, Forward, line, Account, line, SoundBanks, Settings, About]],
])("the usual menu on %s", (path, entries) => {
  expect(open(path)).toEqual(entries);
});

test("a screen offers more, hides some, and leaves no line without a neighbour", () => {
  expect(open("/kivrel/arcade/1", { [Forward]: { visible: false }, [Tutorial]: {}, [About]: {} })).toEqual([
    Tutorial,
    line,
    About,
  ]);
  cleanup();
  expect(open("/kivrel", { [Back]: { visible: false }, [About]: {} })).toEqual([About]);
});

test("the tempo can be changed, and a key refreshes, only where something on the screen does it", () => {
  const menu = { [ChangeTempo]: {}, [Refresh]: {} };
  const getRefreshEntry = () => document.getElementById(Refresh)!.textContent;
  expect(open("/kivrel/classic/1/1/1", menu)).toEqual([Refresh]);
  expect(getRefreshEntry()).toBe("menu_refresh");
  cleanup();
  const Drill = () => {
    useBoundAction(ChangeTempo);
    useBoundAction(Refresh);
    return null;
  };
  render(<Drill />);
  expect(open("/kivrel/classic/1/1/1", menu)).toEqual([ChangeTempo, line, Refresh]);
  expect(getRefreshEntry()).toMatch(/^menu_refresh.*R$/);
});

test.each([
  { path: "/kivrel/arcade", action: Settings, leadsTo: "/settings/kivrel" },
  { path: "/about", action: Settings, leadsTo: "/settings" },
  { path: "/zavelin", action: SoundBanks, leadsTo: "/zavelin/soundbanks" },
  { path: "/zavelin", action: Back, leadsTo: "/before" },
])("$action on $path leads to $leadsTo", ({ path, action, leadsTo }) => {
  open(path);
  pick(action);
  expect(screen.getByRole("status").textContent).toBe(leadsTo);
});

test("a screen that takes an action is asked before the menu's own callback", () => {
  const ownCallback = vi.fn();
  const takeOver = vi.fn(() => true);
  MenuActionCallbacks.registerCallback(takeOver);
  open("/zavelin", { [Back]: { callback: ownCallback } });
  pick(Back);
  expect(takeOver).toHaveBeenCalledWith(Back);
  expect(ownCallback).not.toHaveBeenCalled();

  MenuActionCallbacks.unregisterCallback(takeOver);
  pick(Back);
  expect(ownCallback).toHaveBeenCalledOnce();
  expect(screen.getByRole("status").textContent).toBe("/zavelin");
});

test("there is nothing to refresh while the app is syncing", () => {
  const payload = { app: AppId.ZAV, status: CloudSyncStatus.SyncInProgress };
  TransientStore.dispatch({ type: "SetCloudSyncStatus", payload });
  open("/zavelin");
  expect(document.getElementById(Refresh)!.getAttribute("aria-disabled")).toBe("true");
});

test("a menu closes when the screen changes under it, and when the frame goes with the screen", () => {
  const close = vi.fn();
  open("/zavelin", undefined, close);
  fireEvent.click(document.getElementById(Back)!);
  // The entry itself has closed the menu, and leads back a moment later.
  close.mockClear();
  act(() => void vi.runAllTimers());
  expect(close).toHaveBeenCalledOnce();

  close.mockClear();
  cleanup();
  expect(close).toHaveBeenCalledOnce();
});
