import { randomInt } from "../../core/utils/chance";
import type { TimedNote } from "../../music/rhythm/TimedSequence";
import type { InstrumentSoundBank } from "../banks/InstrumentSoundBank";
import type { RhythmAudioSession } from "./RhythmAudioSession";
import type { LoadedSoundBank } from "./RhythmSampler";
import type { RhythmTrack } from "./RhythmTrack";

const LEGATO_FADE_OUT_LENGTH_MS = 60;
/** As long as a release takes to come in. */
const LEGATO_WITH_RELEASE_FADE_OUT_LENGTH_MS = 16;
const releaseDecibelsPerSecond = -8;

/** An instrument and its tracks in a session. */
export interface RhythmVoice extends LoadedSoundBank<InstrumentSoundBank> {
  readonly volume: number;
  readonly track: RhythmTrack;
  readonly releaseTrack: RhythmTrack;
}

/** The longer a string has sounded, the less of it there is to be damped. */
export function getReleaseAudioSourceVolumeModifier(durationNanos: number): number {
  return 10 ** ((releaseDecibelsPerSecond * (durationNanos / 1_000_000_000)) / 20);
}

/** Adds the notes that are struck. Only those of a legato instrument are held for as long as they are written. */
export function addNotes(session: RhythmAudioSession, voice: RhythmVoice, notes: readonly TimedNote[]): void {
  const isLegato = voice.soundBank?.isALegatoSoundBank();
  for (const { onsetNanos, durationNanos, isStruck } of notes) {
    if (isStruck) addNote(session, voice, onsetNanos, isLegato ? durationNanos : undefined);
  }
}

/** Without a duration the sample is played to its end. */
export function addNote(session: RhythmAudioSession, voice: RhythmVoice, timecode: number, duration = 0): void {
  const { track, releaseTrack, volume, pan, audioSources, releaseAudioSources } = voice;
  if (audioSources.length === 0) return;
  const take = chooseTake(session, voice);
  const source = audioSources[take]!;
  const release = releaseAudioSources[take];
  const end = timecode + duration;
  if (duration <= 0) {
    session.addItem(track, source, timecode, volume, pan);
  } else if (release) {
    session.addItem(track, source, timecode, volume, pan, end, LEGATO_WITH_RELEASE_FADE_OUT_LENGTH_MS);
    session.addItem(releaseTrack, release, end, volume * getReleaseAudioSourceVolumeModifier(duration), pan);
  } else {
    session.addItem(track, source, timecode, volume, pan, end, LEGATO_FADE_OUT_LENGTH_MS);
  }
}

/** The one that the session wants for this note, or any. */
function chooseTake(session: RhythmAudioSession, { track, audioSources }: RhythmVoice): number {
  const place = session.getTrack(track)!.getItems().length;
  const wantedID = session.getAudioSourceIDsToUse(track)?.[place];
  const take = audioSources.findIndex((source) => source.getID() === wantedID);
  return take >= 0 ? take : randomInt(audioSources.length);
}
