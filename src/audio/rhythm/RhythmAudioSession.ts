import { AudioSession } from "../mixer/AudioSession";
import { AudioSessionTrack } from "../mixer/AudioSessionTrack";
import { AudioSource } from "../mixer/AudioSource";
import { AudioUtils, centrePan } from "../mixer/AudioUtils";
import { numberOfRhythmTracks, RhythmTrack } from "./RhythmTrack";

/** Nobody hears a rhythm that is late by less, and clocks are never read quite exactly. */
const toleranceMs = 10;

/** Too short for its sample rate to matter. */
const silence = AudioSource.getBlankAudioSource("_blank", 10, 48000);

/** Bars of rhythm, one after the other. More can be added while it plays. */
export class RhythmAudioSession extends AudioSession {
  /** In nanoseconds from the start: where the next bar goes. */
  private lastAddedBarEndTimecode = 0;
  private readonly audioSourceIDsToUse = new Map<RhythmTrack, readonly string[]>();
  /** Set once it has bars of a system of two staves. */
  isTwoVoice = false;

  constructor(sampleRate: number) {
    super(sampleRate);
    // All from the start: a voice that enters later then finds its volume already set.
    for (let track = 0; track < numberOfRhythmTracks; track++) this.tracks.push(new AudioSessionTrack(sampleRate));
  }

  /** All frames keep to the turn of the first one, so that whoever knows it knows when each is heard. */
  override getDueFrame(timeNanos: number): number {
    const dueFrame = AudioUtils.nanosecondsToFrames(timeNanos - this.getStartTime(), this.sampleRate);
    const lateMs = AudioUtils.framesToMilliseconds(dueFrame - this.numberOfFramesWritten, this.sampleRate);
    return lateMs > toleranceMs ? dueFrame : this.numberOfFramesWritten;
  }

  getLastAddedBarEndTimecode(): number {
    return this.lastAddedBarEndTimecode;
  }

  setLastAddedBarEndTimecode(timecode: number): void {
    this.lastAddedBarEndTimecode = timecode;
  }

  /** Without the silence a session whose bar ends with rests would be over with its last sound. */
  endBar(timecode: number): void {
    this.addItem(RhythmTrack.Metronome, silence, timecode, 0, centrePan);
    this.lastAddedBarEndTimecode = timecode;
  }

  /** Each voice together with the sounds with which its notes end. */
  setVoiceVolumes(first: number, second: number): void {
    this.setTrackVolume(RhythmTrack.Instrument, first);
    this.setTrackVolume(RhythmTrack.Releases, first);
    this.setTrackVolume(RhythmTrack.SecondaryInstrument, second);
    this.setTrackVolume(RhythmTrack.SecondaryReleases, second);
  }

  /** The samples for the notes of a voice, in their order. Without them each note draws its own. */
  setAudioSourceIDsToUse(track: RhythmTrack, IDs: readonly string[]): void {
    const isVoice = track === RhythmTrack.Instrument || track === RhythmTrack.SecondaryInstrument;
    if (isVoice) this.audioSourceIDsToUse.set(track, IDs);
  }

  getAudioSourceIDsToUse(track: RhythmTrack): readonly string[] | undefined {
    return this.audioSourceIDsToUse.get(track);
  }

  /** Fills the list with the samples of a track. Another session that uses them sounds the same. */
  getUsedAudioSourceIDs(track: RhythmTrack, list: string[]): void {
    const items = this.getTrack(track)?.getItems() ?? [];
    list.splice(0, list.length, ...items.map(({ audioSource }) => audioSource.getID()));
  }
}
