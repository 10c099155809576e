// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import type { ReactNode } from "react";
import { MemoryRouter } from "react-router";
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { App } from "../../app/App";
import { startAppForTests } from "../../app/startAppForTests";
import type { SoundBankManager } from "../../audio/banks/SoundBankManager";
import { MIDIHelper } from "../../audio/midi/MIDIHelper";
import { RhythmSoundBankPreview } from "../../audio/RhythmSoundBankPreview";
import { AppId } from "../../core/AppId";
import { ClassicSoundBank } from "../../core/ClassicSoundBank";
import { SoundBankManagerStatus } from "../../core/SoundBankManagerStatus";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { DataStore } from "../../core/stores/DataStore";
import { createChapterState } from "../../core/stores/modeStates";
import { createSoundBankDownloadProgressMap } from "../../core/stores/SoundBankDownloadProgress";
import { SettingsStore, type SettingValue } from "../../core/stores/SettingsStore";
import { TransientStore } from "../../core/stores/TransientStore";
import { User } from "../../core/stores/User";
import { Language, languages } from "../../core/texts/Language";
import { DialogProvider } from "../../frame/dialogs/DialogProvider";
import { KivSettings } from "./KivSettings";
import { AccountSections } from "./rows/AccountSections";
import { ExcludedMidiInputsSetting } from "./rows/ExcludedMidiInputsSetting";
import { FreeProgressionSetting } from "./rows/FreeProgressionSetting";
import { LanguageSetting } from "./rows/LanguageSetting";
import { ResetProgressionOption, ResetScoresAndStarsOption } from "./rows/resetOptions";
import { selectRow } from "./rows/settingRows";
import { VolumeModifiersSetting } from "./rows/VolumeModifiersSetting";
import { SoundBanksSpinner } from "./soundBanks/SoundBanksSpinner";
import { YoskSettings } from "./YoskSettings";
import { ZavSettings } from "./ZavSettings";

// No texts are loaded here: each shows as its key.

const { ZAV, KIV, YOSK } = AppId;
/**
 * A function, so that each assertion reads the state of that moment and not one captured earlier.
 */
const getSettings = () => SettingsStore.getState();
/**
 * Wrapped in act, so mounted rows have rendered the new value by the time it returns.
 */
const set = (payload: SettingValue) => act(() => SettingsStore.dispatch({ type: "SetValue", payload }));
/**
 * The provider is the wrapper because the rows open dialogs, and it stays mounted when a test
 * rerenders its content.
 */
const show = (row: ReactNode) => render(row, { wrapper: DialogProvider });
/**
 * Advances the fake clock and lets promises settle in between. The half second has to outlast the
 * pause between two questions, or the next press would not find its button.
 */
const wait = () => act(() => vi.advanceTimersByTimeAsync(500));
/**
 * A dialog marked inert does not count as a question that is still open.
 */
const isAsking = () => document.querySelector("[role=dialog]:not([inert])") !== null;

/** Clicks on the last thing that shows each text, and lets dialogs come and go in between. */
async function press(...texts: string[]): Promise<void> {
  for (const text of texts) {
    // "Escape" stands for the key and not for a text, and is sent to the dialog itself.
    if (text === "Escape") fireEvent.keyDown(screen.getByRole("dialog"), { key: "Escape" });
    else fireEvent.click(screen.getAllByText(text).at(-1)!);
    await wait();
  }
}

/**
 * Selects open on mousedown; a click event alone would not do. The query throws unless there is
 * exactly one combobox.
 */
const openSelect = () => fireEvent.mouseDown(screen.getByRole("combobox"));

// Installed before anything renders, so that timers started by the components are under the
// control of wait.
beforeEach(() => void vi.useFakeTimers());

// Unmounts while the clock is still fake, so effects clean up with the same timers that they
// started.
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

// Uses a boolean setting in a select, since the place of an option could be stored by mistake:
// true is at place 1, and the last assertion would fail on a 1.
test("a select stores the value of its option as it is, and only while it is enabled", async () => {
  const Row = selectRow({
    key: "checkMIDIOctaves",
    title: "pref_title_midi_enabled",
    options: [
      [false, "pref_disabled"],
      [true, "pref_enabled"],
    ],
    isEnabled: (settings) => settings[YOSK].isMIDIEnabled,
  });
  show(<Row app={YOSK} />);
  // MIDI is still off, so this attempt must show no options. After the switch the same gesture
  // opens the list.
  openSelect();
  expect(screen.queryByText("pref_enabled")).toBeNull();
  set({ app: YOSK, key: "isMIDIEnabled", value: true });
  openSelect();
  await press("pref_enabled");
  expect(getSettings()[YOSK].checkMIDIOctaves).toBe(true);
});

// Guards against a key that was copied from one row to the next: both rows would work, but change
// the same setting.
test.each([
  { app: ZAV, Screen: ZavSettings },
  { app: KIV, Screen: KivSettings },
  { app: YOSK, Screen: YoskSettings },
])("no two rows of the settings of $app change the same one", async ({ app, Screen }) => {
  startAppForTests();
  const payload = { status: SoundBankManagerStatus.Ready, progress: createSoundBankDownloadProgressMap() };
  TransientStore.dispatch({ type: "SetSoundBankManagerStatus", payload });
  const sounds = ["initResources", "previewMetronomeSoundBank", "previewInstrumentSoundBank"] as const;
  // Choosing a sound plays it, so the previews are replaced for the length of the walk through the
  // rows.
  for (const sound of sounds) vi.spyOn(RhythmSoundBankPreview, sound).mockReturnValue();
  // Without this the rows that depend on MIDI would be disabled and drop out of the comparison
  // unnoticed.
  if (app !== ZAV) set({ app, key: "isMIDIEnabled", value: true });
  show(
    <MemoryRouter>
      <Screen />
    </MemoryRouter>,
  );
  const changed: string[] = [];
  // Collected once before anything is changed, which fixes the order of the walk.
  const rows = [...document.querySelectorAll<HTMLElement>("[role=switch]:not([inert] *), [role=combobox]")];
  // From the last to the first: without MIDI, the rows after its own are disabled.
  for (const row of rows.toReversed()) {
    // A copy of the values before the step, against which the settings are compared afterwards.
    const before: Record<string, unknown> = { ...getSettings()[app] };
    if (row.role === "switch") fireEvent.click(row);
    else {
      // Picks the first option that is not selected, as choosing the current one would change
      // nothing and hide the key.
      fireEvent.mouseDown(row);
      fireEvent.click(document.querySelector("[role=option]:not([aria-selected=true])")!);
    }
    await wait();
    // Compares by identity and notes every key that differs, so a row that changed two settings
    // would add both.
    for (const [key, value] of Object.entries(getSettings()[app])) if (value !== before[key]) changed.push(key);
  }
  // An empty list has no duplicates either, so this makes sure that the walk really changed
  // settings.
  expect(changed.length).toBeGreaterThan(7);
  // A set keeps the first of each key in order. Two rows on one key would give, say, a, b, a
  // against a, b, and fail.
  expect(changed).toEqual([...new Set(changed)]);
});

// The two rows are rendered separately and both stay on the page. The first does not render again
// after the table changes, so the credit appears exactly once, as getByText demands.
test("a language names its translators, once there are any", () => {
  set({ key: "language", value: Language.German });
  show(<LanguageSetting key="without" />);
  expect(screen.queryByText("pref_language_translated_by")).toBeNull();
  const german = languages[Language.German];
  Object.assign(german, { translators: "Clara Wieck" });
  // The table of languages is shared by the module, so the change is undone even when an assertion
  // fails.
  onTestFinished(() => void Object.assign(german, { translators: undefined }));
  show(<LanguageSetting key="with" />);
  screen.getByText("pref_language_translated_by");
});

// The last case has no answers because turning the setting off asks nothing; the check for an open
// dialog would catch a warning there.
test.each([
  { was: false, answers: ["dialog_enable"], is: true },
  { was: false, answers: ["dialog_cancel"], is: false },
  { was: false, answers: ["Escape"], is: false },
  { was: true, answers: [], is: false },
])("free progression goes from $was to $is by $answers", async ({ was, answers, is }) => {
  set({ app: ZAV, key: "freeProgression", value: was });
  show(<FreeProgressionSetting app={ZAV} />);
  await press("pref_title_free_progression", ...answers);
  // Compared as a pair, so a failure shows the stored value and a leftover dialog together.
  expect([getSettings()[ZAV].freeProgression, isAsking()]).toEqual([is, false]);
});

// Covers a refusal at the first question, two ways of refusing the second, and full consent.
test.each([
  { answers: ["dialog_cancel"], isReset: false },
  { answers: ["dialog_delete", "dialog_cancel"], isReset: false },
  { answers: ["dialog_delete", "Escape"], isReset: false },
  { answers: ["dialog_delete", "dialog_delete"], isReset: true },
])("scores are reset after $answers: $isReset", async ({ answers, isReset }) => {
  const stores = [KIV, ZAV].map(getAppDataStore);
  // A value other than 0, so that a reset can be told from a store that was never touched.
  for (const store of stores) store.dispatch({ type: "SetLastDrill", payload: { value: 7 } });
  show(<ResetScoresAndStarsOption app={KIV} />);
  await press("pref_reset_scores_and_stars", ...answers);
  // The row is shown for KIV alone, so the 7 in the store of ZAV must survive even a confirmed
  // reset.
  expect(stores.map((store) => store.getState().lastDrill)).toEqual([isReset ? 0 : 7, 7]);
  expect(isAsking()).toBe(false);
});

// Tells apart two resets that look alike: erasing scores must leave chapters unlocked, while
// resetting progression must lock them.
test.each([
  { Option: ResetScoresAndStarsOption, name: "scores_and_stars", button: "dialog_delete", isOpen: true },
  { Option: ResetProgressionOption, name: "progression", button: "dialog_reset", isOpen: false },
])(
  "after a reset of the $name, the open chapters are still open: $isOpen",
  async ({ Option, name, button, isOpen }) => {
    const store = getAppDataStore(ZAV);
    // Puts one unlocked chapter into the state directly, so that no drills have to be played for
    // it.
    store.dispatch({
      type: "OnCloudUpdatedWith",
      change: ({ classicModeState }) =>
        void (classicModeState.chapters[12] = { ...createChapterState(), unlocked: true }),
    });
    show(<Option app={ZAV} />);
    // The button is pressed twice, as both rows have two warnings.
    await press(`pref_reset_${name}`, button, button);
    // A chapter that is gone altogether counts as locked, just like one whose flag is false.
    expect(store.getState().classicModeState.chapters[12]?.unlocked ?? false).toBe(isOpen);
  },
);

// The row sleeps between its questions, and the user may leave in that time.
test("the second question of a reset does not follow the user to another screen", async () => {
  const { rerender } = show(<ResetScoresAndStarsOption app={KIV} />);
  await press("pref_reset_scores_and_stars");
  // Clicked directly and not through press, which would wait and let the second question open
  // before the screen is left.
  fireEvent.click(screen.getByText("dialog_delete"));
  // Removes the row but keeps the provider, so a question that still came would have a place to
  // appear.
  rerender(null);
  // Lets the interrupted pause run out; without it the test would pass before the question was
  // due.
  await wait();
  expect(isAsking()).toBe(false);
});

// Both cases start from the stored volume of 1, move the slider to 0.25 and differ in the answer
// alone.
test.each([
  { answer: "dialog_cancel", stored: 1 },
  { answer: "dialog_ok", stored: 0.25 },
])("a volume that was tried is $stored after $answer", async ({ answer, stored }) => {
  const preview = vi.spyOn(RhythmSoundBankPreview, "previewTwoVoiceInstrumentSoundBanks").mockReturnValue();
  // Looked up anew on every call, since the dialog is opened a second time and has a new slider
  // then.
  const getSlider = () => screen.getByLabelText<HTMLInputElement>("pref_title_two_voice_instrument1_sound_bank");
  show(<VolumeModifiersSetting app={KIV} />);
  await press("pref_title_volume_modifiers");
  fireEvent.change(getSlider(), { target: { value: 0.25 } });
  // The preview is given the volume that was just tried together with the untouched one of the
  // other voice.
  expect(preview.mock.lastCall?.[0]).toMatchObject({ instrument1VolumeModifier: 0.25, instrument2VolumeModifier: 1 });
  // Opens the dialog again after the answer, to see where the slider starts.
  await press(answer, "pref_title_volume_modifiers");
  // Checks the store and the reopened slider at once. An input holds its value as text, hence the
  // conversion.
  expect([getSettings()[KIV].instrument1VolumeModifier, Number(getSlider().value)]).toEqual([stored, stored]);
});

test("a MIDI input that is unplugged stays excluded", async () => {
  const input = (name: string) => ({ manufacturer: "Acme", name });
  vi.spyOn(MIDIHelper, "getAvailableInputs").mockResolvedValue(["Keys", "Pads", "Horn"].map(input));
  set({ app: KIV, key: "isMIDIEnabled", value: true });
  // Pedals is excluded but missing from the connected inputs above, so the dialog cannot list it.
  set({ app: KIV, key: "excludedMIDIInputs", value: ["Horn", "Pads", "Pedals"].map(input) });
  show(<ExcludedMidiInputsSetting app={KIV} />);
  // Each click flips one input: Keys becomes excluded and Pads is let in again, while Horn is left
  // as it was.
  await press("pref_excluded_midi_inputs", "Acme Keys", "Acme Pads", "dialog_ok");
  // The absent input comes first, followed by the unwanted ones in the order in which they are
  // connected.
  expect(getSettings()[KIV].excludedMIDIInputs).toEqual(["Pedals", "Keys", "Horn"].map(input));
});

// The row is not rendered again by the test, so the section can appear only through the
// subscription to the store.
test("the rows of a school come as soon as the user belongs to one", () => {
  show(<AccountSections app={YOSK} />);
  expect(screen.queryByText("pref_header_school")).toBeNull();
  act(() => DataStore.dispatch({ type: "SetUser", payload: { user: { ...User.nobody, schoolUid: "7" } } }));
  expect(screen.queryByText("pref_header_school")).not.toBeNull();
});

test("a bank that is chosen is fetched", async () => {
  // Holds just the one method that the choice is expected to call; the cast below lets it pass for
  // a whole manager.
  const manager: Partial<SoundBankManager> = { enableClassicSoundBank: vi.fn() };
  vi.spyOn(App, "getSoundBankManager").mockReturnValue(manager as SoundBankManager);
  show(<SoundBanksSpinner app={YOSK} />);
  openSelect();
  await press(`sound_bank_${ClassicSoundBank.Harp}`);
  expect(getSettings()[YOSK].soundBank).toBe(ClassicSoundBank.Harp);
  // Storing the choice is not enough: the bank must be requested too, and no more than once.
  expect(manager.enableClassicSoundBank).toHaveBeenCalledExactlyOnceWith(ClassicSoundBank.Harp);
});

// Walks through the same choice twice, first cancelled and then confirmed, with Random already
// selected the second time.
test("Random asks for its rules whenever it is chosen, and keeps the old ones when that is cancelled", async () => {
  const { Piano, Harp, Rhodes, Random } = ClassicSoundBank;
  DataStore.dispatch({ type: "EnableAdditionalClassicSoundBank", payload: { soundBank: Harp } });
  // A rule from before, so that the cancelled round has something to keep.
  set({ app: ZAV, key: "randomExcludedSoundBanks", value: [Rhodes] });
  show(<SoundBanksSpinner app={ZAV} />);
  openSelect();
  await press("sound_bank_random", `sound_bank_${Harp}`, "dialog_cancel");
  // Cancelling drops the edited rules but not the choice of Random itself.
  expect(getSettings()[ZAV]).toMatchObject({ soundBank: Random, randomExcludedSoundBanks: [Rhodes] });
  expect(isAsking()).toBe(false);
  openSelect();
  await press(
    "sound_bank_random",
    `sound_bank_${Piano}`,
    "dialog_ok",
    "sound_bank_random_frequency_question_X",
    "dialog_ok",
  );
  // The confirmed round replaces the old exclusions, so Rhodes is no longer listed, and stores the
  // frequency from the second question.
  expect(getSettings()[ZAV]).toMatchObject({ randomExcludedSoundBanks: [Piano], randomSoundBankFrequency: 8 });
});
