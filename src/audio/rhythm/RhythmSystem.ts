import { debugLogging } from "../../core/build";
import { Log } from "../../core/errors/Log";
import { Bar } from "../../music/rhythm/Bar";
import type { MetronomeSoundBank } from "../banks/MetronomeSoundBank";
import type { RhythmAudioSession } from "./RhythmAudioSession";
import type { LoadedSoundBank } from "./RhythmSampler";
import { RhythmTrack } from "./RhythmTrack";
import { addNote, addNotes, type RhythmVoice } from "./RhythmVoice";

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

/** The way in which bars are played: unless something else is said, with their notes and the metronome. */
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

/** The first of the clicks is the strong one. */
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

/** The staves take turns in the list. */
export function addSystemBars(
  session: RhythmAudioSession,
  system: RhythmSystem,
  bars: readonly Bar[],
  options: BarOptions,
): void {
  const { falloutNote, metronomeOnly, swingEighths, tieExtensions = [] } = options;
  const staves = system.voices.length;
  const barsOfStaff = (staff: number) => bars.filter((_, index) => index % staves === staff);
  if (debugLogging) {
    const describe = (bar: Bar) =>
      metronomeOnly ? `${bar.timeSignature.toString()} metronome only bar` : bar.toString();
    for (const bar of bars) Log.D(`RhythmAudioEngine: Adding ${describe(bar)}`);
  }
  if (!metronomeOnly) {
    const startNanos = session.getLastAddedBarEndTimecode();
    for (const [staff, voice] of system.voices.entries()) {
      const ownBars = barsOfStaff(staff);
      const tieExtensionNanos = falloutNote ? ownBars.at(-1)?.getFalloutNoteDuration() : tieExtensions[staff];
      addNotes(session, voice, Bar.listNotes(ownBars, { startNanos, swing: swingEighths, tieExtensionNanos }));
    }
  }
  for (const bar of barsOfStaff(0)) addMetronomeBar(session, system.metronome, bar, options);
  if (falloutNote) addSystemFalloutNote(session, system, bars.slice(-staves), options);
}

/** Moves the end of the session on by the bar. */
function addMetronomeBar(
  session: RhythmAudioSession,
  metronome: LoadedSoundBank<MetronomeSoundBank>,
  bar: Bar,
  { withoutMetronome, metronomeTrack = RhythmTrack.Metronome }: BarOptions,
): void {
  const start = session.getLastAddedBarEndTimecode();
  if (!withoutMetronome) addBeats(session, metronome, bar.getBeatTimecodes(start), metronomeTrack);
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
