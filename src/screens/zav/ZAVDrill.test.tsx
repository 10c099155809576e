// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { fireEvent, render, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { beforeAll, expect, test, vi } from "vitest";
import { App } from "../../app/App";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { SoundBankManagerStatus } from "../../core/SoundBankManagerStatus";
import { createSoundBankDownloadProgressMap } from "../../core/stores/SoundBankDownloadProgress";
import { TransientStore } from "../../core/stores/TransientStore";
import { getString } from "../../core/texts/getString";
import type { TranslationHelper } from "../../core/texts/TranslationHelper";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { ZAVDrillType, zavDrillTypes } from "../../drills/ZAVDrillType";
import { loadEnglishTexts } from "../../training/editor/editorForTests";
import { getChooserStep } from "../../training/editor/zav/zavStepOrder";
import { zavSteps } from "../custom/editor/zav/zavSteps";
import { ZAVDrill } from "./ZAVDrill";

const app = AppId.ZAV;

beforeAll(async () => {
  await loadEnglishTexts();
  const payload = { status: SoundBankManagerStatus.Ready, progress: createSoundBankDownloadProgressMap() };
  TransientStore.dispatch({ type: "SetSoundBankManagerStatus", payload });
  vi.spyOn(App, "getTranslationHelper").mockReturnValue({ getLocale: () => "en" } as TranslationHelper);
});

test.each(zavDrillTypes.map((type) => ({ type, code: ZAVDrillType[type] })))(
  "$code has its name, its first step in the editor and its screen",
  ({ type }) => {
    const nameKey = `drill_type_${type}` as const;
    expect(getString(nameKey, "drill_types", app)).not.toBe(nameKey);
    expect(zavSteps.screens).toHaveProperty(getChooserStep(type));

    const quickCustomDrill = new CustomDrill(app, type);
    const quick = { app, type: DrillMode.QuickCustomDrill, quickCustomDrill, quickCustomDrillUid: "1" } as const;
    const { unmount } = render(
      <MemoryRouter>
        <ZAVDrill drillProps={{ ...quick, isUnsavedQuickCustomDrill: true, drillType: type }} />
      </MemoryRouter>,
    );
    expect(screen.getByText("Ready?")).toBeTruthy();
    unmount();
  },
);

test("nobody talks over the cadence: only the name of its key is said", () => {
  const quickCustomDrill = new CustomDrill(app, ZAVDrillType.ChordDegreeRecognition);
  const quick = { app, type: DrillMode.QuickCustomDrill, quickCustomDrill, quickCustomDrillUid: "1" } as const;
  render(
    <MemoryRouter>
      <ZAVDrill drillProps={{ ...quick, isUnsavedQuickCustomDrill: true, drillType: quickCustomDrill.type }} />
    </MemoryRouter>,
  );
  fireEvent.click(screen.getByText("Start"));
  expect(screen.getByText(/^Playing/)).toBeTruthy();
  expect(screen.getByRole("status").textContent).toMatch(/^The key is /);
  expect(document.activeElement).toBe(screen.getByRole("application"));
});
