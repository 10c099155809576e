// @vitest-environment jsdom
import { act, renderHook } from "@testing-library/react";
import type { ReactNode } from "react";
import { MemoryRouter, useLocation } from "react-router";
import { afterEach, expect, onTestFinished, test, vi } from "vitest";
import { App } from "../../app/App";
import { audioEngines } from "../../audio/audioEngines";
import type { RhythmAudioEngine } from "../../audio/rhythm/RhythmAudioEngine";
import { AppId } from "../../core/AppId";
import { useAppNavigate } from "./useAppNavigate";
import { useIsPathActive } from "./useIsPathActive";

afterEach(() => vi.useRealTimers());

const at = (...initialEntries: string[]) => ({
  wrapper: ({ children }: { children: ReactNode }) => (
    <MemoryRouter initialEntries={initialEntries}>{children}</MemoryRouter>
  ),
});

test.each(["/kivrel", -1])("going to %s waits for the end of what sounds, and for nothing else", (target) => {
  vi.useFakeTimers();
  const engine = { getNumberOfActiveAudioSessions: vi.fn(() => 1), stopAllAudioSessions: vi.fn() };
  audioEngines[AppId.KIV] = engine as Partial<RhythmAudioEngine> as RhythmAudioEngine;
  onTestFinished(() => {
    delete audioEngines[AppId.KIV];
  });
  const { result } = renderHook(() => [useAppNavigate(), useLocation().pathname] as const, at("/about", "/zavelin"));

  act(() => result.current[0](target));
  expect(engine.stopAllAudioSessions).toHaveBeenCalledOnce();
  expect(result.current[1]).toBe("/zavelin");
  act(() => void vi.runAllTimers());
  expect(result.current[1]).toBe(target === -1 ? "/about" : target);

  engine.getNumberOfActiveAudioSessions.mockReturnValue(0);
  act(() => result.current[0]("/yoskel"));
  expect(result.current[1]).toBe("/yoskel");
});

test("choosing the place where one is leaves the way back as it was", () => {
  vi.spyOn(App, "getCurrentLocation").mockReturnValue({ pathname: "/zavelin", key: "a" });
  const { result } = renderHook(() => [useAppNavigate(), useLocation().pathname] as const, at("/about", "/zavelin"));
  act(() => result.current[0]("/zavelin"));
  act(() => result.current[0](-1));
  expect(result.current[1]).toBe("/about");
});

test.each([
  { path: "/Settings/", target: "/settings", active: true, exactly: true },
  { path: "/settings/zavelin", target: "/settings", active: true, exactly: false },
  { path: "/settingsx", target: "/settings", active: false, exactly: false },
  { path: "/about", target: "/", active: false, exactly: false },
])("on $path the entry for $target is active: $active", ({ path, target, active, exactly }) => {
  const { result } = renderHook(() => [useIsPathActive(target), useIsPathActive(target, true)], at(path));
  expect(result.current).toEqual([active, exactly]);
});
