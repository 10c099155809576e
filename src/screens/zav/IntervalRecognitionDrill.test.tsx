// @vitest-environment jsdom
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import i18next from "i18next";
import { MemoryRouter } from "react-router";
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import drillTexts from "../../../assets/texts/en/drill.json";
import musicTexts from "../../../assets/texts/en/music_items.json";
import resultTexts from "../../../assets/texts/en/drill_results.json";
import { App } from "../../app/App";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { createSoundBankDownloadProgressMap } from "../../core/stores/SoundBankDownloadProgress";
import { SoundBankManagerStatus } from "../../core/SoundBankManagerStatus";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { TransientStore } from "../../core/stores/TransientStore";
import type { TranslationHelper } from "../../core/texts/TranslationHelper";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { DrillSound } from "../../drills/zav/DrillSound";
import type { Phrase } from "../../drills/zav/Phrase";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { Interval } from "../../music/pitch/Interval";
import { ZAVDrill } from "./ZAVDrill";

const texts = {
  "zav-strings_drill": { ...drillTexts.all, ...drillTexts.zav },
  "zav-strings_drill_results": resultTexts.all,
  "zav-strings_music_items": musicTexts.zav,
};

let heard: Phrase | undefined;

beforeAll(async () => {
  await i18next.init({ lng: "en", resources: { en: texts } });
  const payload = { status: SoundBankManagerStatus.Ready, progress: createSoundBankDownloadProgressMap() };
  TransientStore.dispatch({ type: "SetSoundBankManagerStatus", payload });
});

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("fetch", async () => new Response(""));
  vi.spyOn(App, "getTranslationHelper").mockReturnValue({ getLocale: () => "en" } as TranslationHelper);
  for (const silent of ["open", "stop", "close"] as const) {
    vi.spyOn(DrillSound.prototype, silent).mockImplementation(() => {});
  }
  vi.spyOn(DrillSound.prototype, "play").mockImplementation((phrase) => {
    heard = phrase;
  });
});

afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

const firstDrill = { app: AppId.ZAV, type: DrillMode.Classic, level: 1, chapter: 1, drill: 3 } as const;

const open = () =>
  render(
    <MemoryRouter>
      <ZAVDrill drillProps={{ ...firstDrill, drillType: ZAVDrillType.IntervalRecognition }} />
    </MemoryRouter>,
  );

const press = (key: string) => fireEvent.keyDown(document.body, { key });
// Searching by role works out the style of every element, which takes seconds over a whole drill.
const click = (text: string) => fireEvent.click(screen.getByText(text));
const getVerdict = () => document.querySelector("[role=status]")!.textContent;

function getHeardInterval(): string {
  const interval = new Interval();
  Interval.getInterval(heard!.notes[0]!, heard!.notes[1]!, interval);
  return interval.toString();
}

test("a whole drill, played with mouse and keys, ends with its results and is kept", () => {
  open();
  expect(screen.getByText("Ready?")).toBeTruthy();
  click("Start");
  for (let question = 1; question <= 32; question++) {
    expect(screen.getByText("What interval is this?")).toBeTruthy();
    const right = getHeardInterval();
    if (question === 1) {
      const wrong = right === "P8" ? "P4" : "P8";
      click(wrong);
      expect(getVerdict()).toMatch(new RegExp(`^Wrong. The answer was perfect .*${right}`));
      // Touched again it is only heard.
      click(wrong);
      expect(getHeardInterval()).toBe(wrong);
    } else {
      if (question % 2) click(right);
      else press(right.charAt(1));
      expect(getVerdict()).toBe("Correct!");
    }
    if (question < 32) press(question % 3 ? " " : "Enter");
  }
  expect(screen.getByRole("button", { name: "Finish (3)" })).toBeTruthy();
  act(() => void vi.advanceTimersByTime(3000));
  expect(screen.getByText("31/32")).toBeTruthy();
  // From there the Tab key leads to its buttons.
  expect(document.activeElement?.className).toBe("DrillResults");
  expect(getAppDataStore(AppId.ZAV).getState().classicModeState.drills[113]?.stars).toBe(4);
});

test("whoever leaves in the middle of a drill ends its sound", () => {
  const closeSound = vi.spyOn(DrillSound.prototype, "close").mockClear();
  const { unmount } = open();
  click("Start");
  expect(closeSound).not.toHaveBeenCalled();
  unmount();
  expect(closeSound).toHaveBeenCalledOnce();
});

test("a run goes on in another theme", () => {
  open();
  click("Start");
  press("4");
  act(() => TransientStore.dispatch({ type: "SetTheme", payload: { value: ThemeMode.Dark } }));
  expect(screen.getByText(/^Question: 1\/32/)).toBeTruthy();
});

test("a menu that is open when a run ends keeps the focus", () => {
  render(<button role="menu" />);
  const menu = screen.getByRole("menu");
  open();
  menu.focus();
  for (const key of ` ${"4 ".repeat(32)}`) press(key);
  expect(document.querySelector(".DrillResults")).toBeTruthy();
  expect(document.activeElement).toBe(menu);
});

test("the results stop asking to save a drill once it is saved", () => {
  const app = AppId.ZAV;
  const quickCustomDrill = new CustomDrill(app, "2|numbers=3,4|qualities=0,0|questions=4");
  const quick = { app, type: DrillMode.QuickCustomDrill, quickCustomDrill, quickCustomDrillUid: "1" } as const;
  const page = (isUnsavedQuickCustomDrill: boolean) => (
    <MemoryRouter>
      <ZAVDrill drillProps={{ ...quick, isUnsavedQuickCustomDrill, drillType: ZAVDrillType.IntervalRecognition }} />
    </MemoryRouter>
  );
  const { rerender } = render(page(true));
  for (const key of " 4 4 4 4 ") press(key);
  expect(screen.getByText(/^Save the drill/)).toBeTruthy();
  rerender(page(false));
  expect(screen.queryByText(/^Save the drill/)).toBeNull();
});
