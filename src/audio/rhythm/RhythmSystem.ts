import { debugLogging } from "../../core/build";
import { Log } from "../../core/errors/Log";
import type { Bar } from "../../music/rhythm/Bar";
import { getTieExtension } from "../../music/rhythm/getTieExtension";
import type { MetronomeSoundBank } from "../banks/MetronomeSoundBank";
import type { RhythmAudioSession } from "./RhythmAudioSession";
import type { LoadedSoundBank } from "./RhythmSampler";
import { RhythmTrack } from "./RhythmTrack";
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

/** How bars are played: unless something else is said, with their notes and the metronome. */
export interface BarOptions {
  /** A note on the downbeat behind the last bar, on which the rhythm comes to rest. */
  readonly falloutNote?: boolean;
  readonly metronomeOnly?: boolean;
  readonly withoutMetronome?: boolean;
  /** Those who play without a metronome still hear what is on the track for count-offs. */
  readonly metronomeTrack?: RhythmTrack;
  readonly swingEighths?: boolean;
  /** For how long a tie at the end of the last bar lets its note sound on, for each staff. */
  readonly tieExtensions?: readonly number[];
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
function addBeats(
  session: RhythmAudioSession,
  metronome: LoadedSoundBank<MetronomeSoundBank>,
  timecodes: readonly number[],
  track: RhythmTrack,
): void {
  for (const [beat, timecode] of timecodes.entries()) {
    addClick(session, metronome, beat === 0 ? Click.Strong : Click.Weak, timecode, track);
  }
}

/** The staves take turns in the list. */
export function addSystemBars(
  session: RhythmAudioSession,
  system: RhythmSystem,
  bars: readonly Bar[],
  options: BarOptions,
): void {
  const staves = system.voices.length;
  const { falloutNote = false, swingEighths = false, tieExtensions = [] } = options;
  for (let first = 0; first + staves <= bars.length; first += staves) {
    const simultaneousBars = bars.slice(first, first + staves);
    const extensions = simultaneousBars.map((_, staff) =>
      getTieExtension(bars, first + staff, staves, falloutNote, swingEighths, tieExtensions[staff]),
    );
    addSystemBar(session, system, simultaneousBars, extensions, options);
    const isLast = first + 2 * staves > bars.length;
    if (falloutNote && isLast) addSystemFalloutNote(session, system, simultaneousBars, options);
  }
}

function addSystemBar(
  session: RhythmAudioSession,
  system: RhythmSystem,
  simultaneousBars: readonly Bar[],
  tieExtensions: readonly number[],
  { metronomeOnly, withoutMetronome, metronomeTrack = RhythmTrack.Metronome, swingEighths = false }: BarOptions,
): void {
  const bar = simultaneousBars[0]!;
  if (debugLogging) {
    const what = metronomeOnly
      ? `${bar.getTimeSignature().toString()} metronome only bar`
      : simultaneousBars.join(" and ");
    Log.D(`RhythmAudioEngine: Adding ${what}`);
  }
  const start = session.getLastAddedBarEndTimecode();
  if (!withoutMetronome) addBeats(session, system.metronome, bar.getBeatTimecodes(start), metronomeTrack);
  if (!metronomeOnly) {
    for (const [staff, voice] of system.voices.entries()) {
      addBarNotes(session, voice, simultaneousBars[staff]!, start, tieExtensions[staff]!, swingEighths);
    }
  }
  session.endBar(start + bar.getDuration());
}

/** `simultaneousBars` are those that it follows, one of each staff. */
export function addSystemFalloutNote(
  session: RhythmAudioSession,
  { metronome, voices }: RhythmSystem,
  simultaneousBars: readonly Bar[],
  { metronomeOnly, metronomeTrack = RhythmTrack.Metronome }: BarOptions,
): void {
  const start = session.getLastAddedBarEndTimecode();
  const duration = simultaneousBars[0]!.getFalloutNoteDuration();
  addClick(session, metronome, Click.Strong, start, metronomeTrack);
  for (const [staff, voice] of voices.entries()) {
    // A tied note lasts into it already.
    if (!metronomeOnly && !simultaneousBars[staff]!.isEndingWithATie()) addNote(session, voice, start, duration);
  }
  session.endBar(start + duration);
}
