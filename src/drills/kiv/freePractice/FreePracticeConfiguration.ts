import { AppId } from "../../../core/AppId";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import type { FreePracticeConfig } from "../../../core/stores/FreePracticeConfig";
import { clamp } from "../../../core/utils/numbers";
import { membersOf, valueOr } from "../../../music/rhythm/storedValues";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { readInstrument, readMetronome, readVolume } from "../storedSounds";
import { decodeStaves, encodeStaves } from "./storedStaves";

/** In beats per minute. */
export const practiceTempo = { min: 30, max: 300, usual: 66 };

export type FreePracticeOptions = Omit<FreePracticeConfig, "staves">;

/** The staves that are practised, and how they are played. The tempo is that of the first bar. */
export interface FreePracticeConfiguration extends FreePracticeOptions {
  readonly staves: readonly PositionedStaff[];
}

/** The one that was worked on last. */
export function restoreFreePracticeConfig(): FreePracticeConfiguration {
  const config = completeConfig(getAppDataStore(AppId.KIV).getState().freePracticeConfig);
  return { ...config, staves: decodeStaves(config.staves, config.twoVoices) };
}

/** Keeps it for the next visit. */
export function saveFreePracticeConfig(configuration: FreePracticeConfiguration): void {
  getAppDataStore(AppId.KIV).dispatch({
    type: "SetFreePracticeConfig",
    payload: { config: toStoredForm(configuration) },
  });
}

export function toStoredForm(configuration: FreePracticeConfiguration): FreePracticeConfig {
  return { ...configuration, staves: encodeStaves(configuration.staves) };
}

/** Brings stored values into their ranges. What is missing or makes no sense gets its default. */
export function completeConfig(object: unknown): FreePracticeConfig {
  const stored = membersOf(object);
  const { min, max, usual } = practiceTempo;
  return {
    tempo: clamp(Math.round(valueOr(stored.tempo, usual)), min, max),
    twoVoices: stored.twoVoices === true,
    loop: stored.loop !== false,
    swingEighths: stored.swingEighths === true,
    multipleTimeSignatures: stored.multipleTimeSignatures === true,
    countOff: stored.countOff === true,
    abbreviatedCountOff: stored.abbreviatedCountOff === true,
    metronome: readMetronome(stored.metronome) ?? "classic",
    instrument: readInstrument(stored.instrument) ?? "pizzicato_violin",
    instrument1: readInstrument(stored.instrument1) ?? "kendang_high",
    instrument2: readInstrument(stored.instrument2) ?? "kendang_low",
    metronomeVolume: readVolume(stored.metronomeVolume),
    instrumentVolume: readVolume(stored.instrumentVolume),
    instrument1Volume: readVolume(stored.instrument1Volume),
    instrument2Volume: readVolume(stored.instrument2Volume),
    staves: readList(stored.staves).map((bars) => readList(bars).map((bar) => valueOr(bar, ""))),
  };
}

const readList = (stored: unknown): readonly unknown[] => (Array.isArray(stored) ? stored : []);
