import { debugLogging } from "../../core/build";
import { Log } from "../../core/Log";
import type { Bar } from "../../music/rhythm/Bar";
import type { MetronomeSoundBank } from "../banks/MetronomeSoundBank";
import { getTieExtension } from "./getTieExtension";
import type { RhythmAudioSession } from "./RhythmAudioSession";
import type { LoadedSoundBank } from "./RhythmSampler";
import type { RhythmTrack } from "./RhythmTrack";
import { addBarNotes, addNote, type RhythmVoice } from "./RhythmVoice";

/** The samples of a metronome. */
export enum Click {
  Strong = 0,
  Weak = 1,
}

/** One staff, or two that are played together. */
export interface RhythmSystem {
  readonly metronome: LoadedSoundBank<MetronomeSoundBank>;
  /** One for each staff. */
  readonly voices: readonly RhythmVoice[];
}

/** How bars are to be played. */
export interface BarOptions {
  /** A note on the downbeat behind the last bar, on which the rhythm comes to rest. */
  readonly falloutNote: boolean;
  readonly metronomeOnly: boolean;
  readonly withoutMetronome?: boolean;
  readonly metronomeTrack: RhythmTrack;
  readonly swingEighths: boolean;
}

export function addClick(
  session: RhythmAudioSession,
  { soundBank, audioSources, pan }: LoadedSoundBank<MetronomeSoundBank>,
  click: Click,
  timecode: number,
  track: RhythmTrack,
): void {
  if (soundBank) session.addItem(track, audioSources[click]!, timecode, soundBank.getVolumeModifier(), pan);
}

/** The first click is the strong one. */
export function addBeats(
  session: RhythmAudioSession,
  metronome: LoadedSoundBank<MetronomeSoundBank>,
  timecodes: readonly number[],
  track: RhythmTrack,
): void {
  for (const [beat, timecode] of timecodes.entries()) {
    addClick(session, metronome, beat === 0 ? Click.Strong : Click.Weak, timecode, track);
  }
}

/** The staves take turns in the list. A tie at the end of the last bar of a staff lasts as long as is given for it. */
export function addSystemBars(
  session: RhythmAudioSession,
  system: RhythmSystem,
  options: BarOptions,
  tieExtensionsAtTheEnd: readonly number[],
  bars: readonly Bar[],
): void {
  const staves = system.voices.length;
  const { falloutNote, swingEighths } = options;
  for (let first = 0; first + staves <= bars.length; first += staves) {
    const isLast = first + 2 * staves > bars.length;
    const tieExtensions = tieExtensionsAtTheEnd.map((atTheEnd, staff) =>
      getTieExtension(bars, first + staff, staves, falloutNote, swingEighths, atTheEnd),
    );
    const barOptions = { ...options, falloutNote: falloutNote && isLast };
    addSystemBar(session, system, barOptions, tieExtensions, bars.slice(first, first + staves));
  }
}

/** Adds one bar of each staff. */
export function addSystemBar(
  session: RhythmAudioSession,
  system: RhythmSystem,
  options: BarOptions,
  tieExtensions: readonly number[],
  bars: readonly Bar[],
): void {
  const { falloutNote, metronomeOnly, withoutMetronome, metronomeTrack, swingEighths } = options;
  const bar = bars[0]!;
  if (debugLogging) {
    const what = metronomeOnly ? `${bar.getTimeSignature().toString()} metronome only bar` : bars.join(" and ");
    Log.D(`RhythmAudioEngine: Adding ${what}`);
  }
  const start = session.getLastAddedBarEndTimecode();
  if (!withoutMetronome) addBeats(session, system.metronome, bar.getBeatTimecodes(start), metronomeTrack);
  if (!metronomeOnly) {
    for (const [staff, voice] of system.voices.entries()) {
      addBarNotes(session, voice, bars[staff]!, start, tieExtensions[staff]!, swingEighths);
    }
  }
  session.endBar(start + bar.getDuration());
  if (falloutNote) addSystemFalloutNote(session, system, metronomeOnly, metronomeTrack, bars);
}

/** `bars` are those that it follows. */
export function addSystemFalloutNote(
  session: RhythmAudioSession,
  { metronome, voices }: RhythmSystem,
  metronomeOnly: boolean,
  metronomeTrack: RhythmTrack,
  bars: readonly Bar[],
): void {
  const start = session.getLastAddedBarEndTimecode();
  const duration = bars[0]!.getFalloutNoteDuration();
  addClick(session, metronome, Click.Strong, start, metronomeTrack);
  for (const [staff, voice] of voices.entries()) {
    // A tied note lasts into it already.
    if (!metronomeOnly && !bars[staff]!.isEndingWithATie()) addNote(session, voice, start, duration);
  }
  session.setLastAddedBarEndTimecode(start + duration);
}
