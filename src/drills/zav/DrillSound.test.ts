/*
 * Finds out which sustain setting each drill type follows. A stub engine records the notes that
 * `DrillSound` hands over, and `ringsOn` reads from their durations whether the first note was
 * cut.
 */
import { expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { SustainMode } from "../../core/choices/SustainMode";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { readNotes } from "../../music/pitch/notesForTests";
import { ZAVDrillType } from "../ZAVDrillType";
import { DrillSound } from "./DrillSound";

/**
 * Hoisted because `vi.mock` is moved above the imports, and its factory refers to this object.
 */
const engine = vi.hoisted(() => ({
  getZAVCurrentSoundBankNotesFadeOutTime() {},
  getNewAudioSession() {},
  startAudioSession() {},
  explainSilence() {},
  addNoteToAudioSession: vi.fn(),
}));
vi.mock("../../audio/audioEngines", () => ({ getStartedClassicAudioEngine: () => engine }));

const speed = 500;

/** Whether the first of two notes rings on under the second when only this setting asks for it. */
function ringsOn(drillType: ZAVDrillType, setting: "intervalSustainMode" | "chordSustainMode"): boolean {
  // Both settings are written each time, so the one from the previous call cannot decide the
  // result.
  for (const key of ["intervalSustainMode", "chordSustainMode"] as const) {
    const value = key === setting ? SustainMode.SustainNotes : SustainMode.OneNoteAtATime;
    SettingsStore.dispatch({ type: "SetValue", payload: { app: AppId.ZAV, key, value } });
  }
  new DrillSound(drillType).play({ notes: readNotes("C4 E4"), speed });
  // The mock keeps the calls of earlier phrases, so the last two belong to this one. The fourth
  // argument is the duration: 500 when the first note ends as the second begins, undefined when it
  // rings on.
  const [[, , , durationMs]] = engine.addNoteToAudioSession.mock.calls.slice(-2) as [unknown[]];
  return durationMs !== speed;
}

test.each([
  { drill: "heard intervals", type: ZAVDrillType.IntervalRecognition, setting: "intervalSustainMode" },
  { drill: "written intervals", type: ZAVDrillType.IntervalSpelling, setting: "intervalSustainMode" },
  { drill: "heard chords", type: ZAVDrillType.ChordRecognition, setting: "chordSustainMode" },
  { drill: "chord degrees", type: ZAVDrillType.ChordDegreeRecognition, setting: "chordSustainMode" },
  { drill: "written chords", type: ZAVDrillType.ChordSpelling, setting: "intervalSustainMode" },
  { drill: "scales", type: ZAVDrillType.ScaleRecognition, setting: undefined },
])("the notes of $drill ring on by $setting", ({ type, setting }) => {
  const settings = ["intervalSustainMode", "chordSustainMode"] as const;
  // Each setting is switched on alone, so a type that followed both or the wrong one would show
  // here.
  expect(settings.filter((each) => ringsOn(type, each))).toEqual(setting ? [setting] : []);
});
