// @vitest-environment jsdom
import { act, fireEvent, render, screen } from "@testing-library/react";
import i18next from "i18next";
import type { ReactNode } from "react";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { zav } from "../../../assets/texts/en/wizards.zav.json";
import { AppId } from "../../core/AppId";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { TransientStore } from "../../core/stores/TransientStore";
import { WizardIds } from "../../core/stores/WizardIds";
import { TranslationHelperStatus } from "../../core/texts/TranslationHelperStatus";
import { setWizardsAsDisplayed, WizardDefinition } from "./WizardDefinition";
import { WizardGate } from "./WizardGate";

vi.mock("../../frame/SoundBankLoadingGate", () => ({
  SoundBankLoadingGate: ({ children }: { children: ReactNode }) => children,
}));
vi.mock("./Wizard", () => ({
  Wizard: ({ wizard, onEnd }: { wizard: WizardDefinition; onEnd: () => void }) => (
    <button onClick={onEnd}>{wizard.wizardIDs.join()}</button>
  ),
}));

const app = AppId.ZAV;
const { SPELLING_DRILL, SOUND_DRILL } = WizardIds;
const mark = (id: string, displayed: boolean) => act(() => setWizardsAsDisplayed(app, [id], displayed));
const endTutorial = () => fireEvent.click(screen.getByRole("button"));

beforeAll(() => i18next.init({ lng: "en", resources: { en: { "zav-strings_wizards": zav } } }));
beforeEach(() => {
  const status = TranslationHelperStatus.Ready;
  TransientStore.dispatch({ type: "SetTranslationHelperStatus", payload: { status, progress: 1 } });
  getAppDataStore(app).dispatch({ type: "ClearAllData" });
});

/** Before a drill with these tutorials, one after the other. Gives the way to see what is shown. */
function renderGate(...ids: string[]) {
  const { container } = render(
    <WizardGate
      app={app}
      getDueWizard={(seen) => ids.map((id) => WizardDefinition.getDue(seen, app, [id])).find(Boolean)}
    >
      drill
    </WizardGate>,
  );
  return () => container.textContent;
}

test("the drill follows the last tutorial that is due", () => {
  const getShown = renderGate(SPELLING_DRILL, SOUND_DRILL);
  expect(getShown()).toBe(SPELLING_DRILL);
  endTutorial();
  expect(getShown()).toBe(SOUND_DRILL);
  endTutorial();
  expect(getShown()).toBe("drill");
});

test("a tutorial that was called up again stays open when a sync marks it as seen", () => {
  const getShown = renderGate(SOUND_DRILL);
  endTutorial();
  mark(SOUND_DRILL, false);
  mark(SOUND_DRILL, true);
  expect(getShown()).toBe(SOUND_DRILL);
  endTutorial();
  expect(getShown()).toBe("drill");
});
