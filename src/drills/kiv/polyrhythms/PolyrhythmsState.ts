import { AppId } from "../../../core/AppId";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import type { PolyrhythmsConfig } from "../../../core/stores/PolyrhythmsConfig";
import { clamp } from "../../../core/utils/numbers";
import type { Bar } from "../../../music/rhythm/Bar";
import { getBarFromBase64EncodedJSON, getBase64EncodedBarJSON } from "../../../music/rhythm/barText";
import { valueOr } from "../../../music/rhythm/storedValues";
import { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { readInstrument, readMetronome, readVolume } from "../storedSounds";
import { isTooComplex } from "./decompose";

export enum PolyrhythmDisplay {
  /** Each voice on a staff of its own, a quarter note for each of its beats. */
  Plain = 0,
  /** Both voices in the meter of the second. */
  Decomposed = 1,
  /** Like the plain one, with the rhythms that the user wrote. Only here are they heard. */
  Custom = 2,
}

/** The first voice plays the first number. The second carries the beat. */
export type Voice = 0 | 1;

interface VoiceBar {
  readonly voice: Voice;
  readonly bar: Bar;
}

/** The user's choices on the screen for polyrhythms. */
export interface PolyrhythmsState extends Omit<
  PolyrhythmsConfig,
  "customBarFirstNumber" | "customBarSecondNumber" | "unfinished"
> {
  readonly display: PolyrhythmDisplay;
  /** By voice. */
  readonly customBars: readonly (Bar | undefined)[];
}

/** Either side of "4 : 3". */
export const polyrhythmNumbers = { min: 2, max: 11 };
/** In beats per minute. */
export const polyrhythmTempo = { min: 30, max: 300, usual: 66 };

/** From what is stored. A value that is missing or of no use gives way to its default, or to the nearest allowed. */
export function createPolyrhythmsState(): PolyrhythmsState {
  const stored = getAppDataStore(AppId.KIV).getState().polyrhythmsConfig;
  const firstNumber = readNumber(stored.firstNumber, 4);
  const secondNumber = readNumber(stored.secondNumber, 3);
  const tempo = valueOr(stored.tempo, polyrhythmTempo.usual);
  return withPossibleDisplay({
    firstNumber,
    secondNumber,
    display: clamp(Math.round(valueOr(stored.display, 0)), PolyrhythmDisplay.Plain, PolyrhythmDisplay.Custom),
    tempo: clamp(tempo, polyrhythmTempo.min, polyrhythmTempo.max),
    decomposition: valueOr(stored.decomposition, false),
    halfDecomposition: valueOr(stored.halfDecomposition, false),
    metronome: readMetronome(stored.metronome) ?? "classic",
    instrument1: readInstrument(stored.instrument1) ?? "kendang_high",
    instrument2: readInstrument(stored.instrument2) ?? "kendang_low",
    metronomeVolume: readVolume(stored.metronomeVolume),
    decompositionVolume: readVolume(stored.decompositionVolume, 0.344),
    instrument1Volume: readVolume(stored.instrument1Volume),
    instrument2Volume: readVolume(stored.instrument2Volume),
    customBars: [
      readBar(stored.customBarFirstNumber, firstNumber),
      readBar(stored.customBarSecondNumber, secondNumber),
    ],
  });
}

export function savePolyrhythmsConfig({ customBars, ...settings }: PolyrhythmsState, unfinished?: VoiceBar): void {
  const [first = null, second = null] = customBars.map((bar) => bar && getBase64EncodedBarJSON(bar));
  const config: PolyrhythmsConfig = {
    ...settings,
    customBarFirstNumber: first,
    customBarSecondNumber: second,
    unfinished: unfinished && { voice: unfinished.voice, bar: getBase64EncodedBarJSON(unfinished.bar) },
  };
  getAppDataStore(AppId.KIV).dispatch({ type: "SetPolyrhythmsConfig", payload: { config } });
}

/** The bar that was left before it was full, to be written on. */
export function restoreUnfinishedBar({ firstNumber, secondNumber }: PolyrhythmsState): VoiceBar | undefined {
  const { unfinished } = getAppDataStore(AppId.KIV).getState().polyrhythmsConfig;
  const voice = unfinished?.voice === 1 ? 1 : 0;
  const bar = readBar(unfinished?.bar, voice === 0 ? firstNumber : secondNumber);
  return bar && { voice, bar };
}

/** Falls back to the plain display when the chosen one has nothing to show. */
export function withPossibleDisplay(state: PolyrhythmsState): PolyrhythmsState {
  const { display, firstNumber, secondNumber, customBars } = state;
  const isImpossible =
    (display === PolyrhythmDisplay.Decomposed && isTooComplex(firstNumber, secondNumber)) ||
    (display === PolyrhythmDisplay.Custom && !customBars.some(Boolean));
  return isImpossible ? { ...state, display: PolyrhythmDisplay.Plain } : state;
}

/** So many quarter beats: unlike the shared 6/4 and 9/4, it does not group them in threes. */
export function getTimeSignature(beats: number): TimeSignature {
  return new TimeSignature(beats, 4, ...Array.from({ length: beats }, () => [1, 4]).flat());
}

function readNumber(stored: unknown, fallback: number): number {
  return clamp(Math.round(valueOr(stored, fallback)), polyrhythmNumbers.min, polyrhythmNumbers.max);
}

/** Absent when the text is damaged, or holds no bar of so many beats. */
function readBar(text: string | null | undefined, beats: number): Bar | undefined {
  if (!text) return undefined;
  try {
    const bar = getBarFromBase64EncodedJSON(text, getTimeSignature(beats));
    // Earlier versions stored one that nothing leads into.
    bar.removeStartingTie();
    return bar.isOnlyBlanksOrEmpty() ? undefined : bar;
  } catch {
    return undefined;
  }
}
