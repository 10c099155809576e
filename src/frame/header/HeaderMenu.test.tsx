// @vitest-environment jsdom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { MemoryRouter, useLocation } from "react-router";
import { expect, test, vi } from "vitest";
import { createAPIHelperStatus } from "../../core/stores/APIHelperStatus";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { createSoundBankDownloadProgressMap } from "../../core/stores/SoundBankDownloadProgress";
import { SoundBankManagerStatus } from "../../core/SoundBankManagerStatus";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { ThemePreference } from "../../core/theme/ThemePreference";
import { TransientStore } from "../../core/stores/TransientStore";
import { MenuActionCallbacks } from "../contextMenu/MenuActionCallbacks";
import { refreshData } from "../navigation/refreshData";
import { HeaderMenu } from "./HeaderMenu";

vi.mock("../navigation/refreshData", () => ({ refreshData: vi.fn() }));

function open() {
  const Path = () => <output>{useLocation().pathname}</output>;
  render(
    <MemoryRouter initialEntries={["/before", "/here"]}>
      <HeaderMenu />
      <Path />
    </MemoryRouter>,
  );
}

const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));

test("the back button leaves the screen unless the screen goes back a step of its own", () => {
  open();
  const takeStep = vi.fn(() => true);
  MenuActionCallbacks.registerCallback(takeStep);
  press("history_go_back");
  expect(takeStep).toHaveBeenCalledOnce();
  expect(screen.getByRole("status").textContent).toBe("/here");

  MenuActionCallbacks.unregisterCallback(takeStep);
  press("history_go_back");
  expect(screen.getByRole("status").textContent).toBe("/before");
});

test("a refresh can be asked for by button and by keyboard, also while a sync is running", () => {
  open();
  press("menu_refresh");
  const status = { ...createAPIHelperStatus([]), isSyncingData: true };
  act(() => TransientStore.dispatch({ type: "SetAPIHelperStatus", payload: { status } }));
  press("cloud_sync_in_progress");
  fireEvent.keyDown(document.body, { key: "r", ctrlKey: true });
  expect(refreshData).toHaveBeenCalledTimes(3);
});

test("the theme button takes the place of the system's preference", () => {
  SettingsStore.dispatch({ type: "SetValue", payload: { key: "theme", value: ThemePreference.FollowSystem } });
  TransientStore.dispatch({ type: "SetTheme", payload: { value: ThemeMode.Dark } });
  open();
  press("switch_theme");
  expect(SettingsStore.getState().general.theme).toBe(ThemePreference.Light);
});

test("a download of sounds shows how far it is", () => {
  open();
  const progress = createSoundBankDownloadProgressMap();
  progress.global.percentageEstimate = 0.429;
  const status = SoundBankManagerStatus.DownloadingAdditionalSoundBank;
  act(() => TransientStore.dispatch({ type: "SetSoundBankManagerStatus", payload: { status, progress } }));
  expect(screen.getByRole("button", { name: "downloading_audio_data 42%" })).toBeDefined();
});
