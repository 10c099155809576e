import { afterEach, expect, test, vi } from "vitest";
import { AppId } from "../core/AppId";
import { ClassicSoundBank } from "../core/ClassicSoundBank";
import { DataStore } from "../core/stores/DataStore";
import { SettingsStore } from "../core/stores/SettingsStore";
import { clearClassicAudioEngine, getClassicAudioEngine } from "./audioEngines";
import type { ClassicApp } from "./currentSoundBank";
import { RandomSoundBankHelper } from "./RandomSoundBankHelper";

const { Piano, Harp, Strings, Random } = ClassicSoundBank;
const { ZAV, YOSK } = AppId;

function choose(app: ClassicApp, soundBank: ClassicSoundBank, excluded: readonly ClassicSoundBank[] = []) {
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "soundBank", value: soundBank } });
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "randomExcludedSoundBanks", value: excluded } });
}

afterEach(() => clearClassicAudioEngine(ZAV));

test("a bank that the user has chosen stays", () => {
  choose(ZAV, Harp);
  RandomSoundBankHelper.setNextRandomSoundBank(ZAV);
  expect(RandomSoundBankHelper.getCurrentSoundBank(ZAV)).toBe(Harp);
});

test.each([
  { what: "only the piano", app: ZAV, enabled: [], excluded: [], drawn: [Piano] },
  { what: "nothing at all", app: ZAV, enabled: [], excluded: [Piano], drawn: [Piano] },
  { what: "two banks", app: ZAV, enabled: [Strings], excluded: [], drawn: [Piano, Strings] },
  {
    what: "three banks of which one is excluded",
    app: ZAV,
    enabled: [Strings, Harp],
    excluded: [Piano],
    drawn: [Harp, Strings],
  },
  { what: "strings, which Yoskel has not", app: YOSK, enabled: [Strings, Harp], excluded: [], drawn: [Piano, Harp] },
] as const)("with $what, each draw brings another bank where there is one", ({ app, enabled, excluded, drawn }) => {
  for (const soundBank of [Strings, Harp]) {
    DataStore.dispatch({ type: "DisableAdditionalClassicSoundBank", payload: { soundBank } });
  }
  for (const soundBank of enabled) {
    DataStore.dispatch({ type: "EnableAdditionalClassicSoundBank", payload: { soundBank } });
  }
  choose(app, Random, excluded);
  vi.spyOn(console, "warn").mockImplementation(() => {});
  const engine = getClassicAudioEngine(app);
  const banks = Array.from({ length: 40 }, () => {
    RandomSoundBankHelper.setNextRandomSoundBank(app);
    return engine.getCurrentSoundBank();
  });
  expect(new Set(banks)).toEqual(new Set(drawn));
  if (drawn.length > 1) expect(banks.every((bank, i) => bank !== banks[i - 1])).toBe(true);
});
