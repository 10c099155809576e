import type { ErrorRecord } from "../../core/ErrorRecord";
import type { Bar } from "../../music/rhythm/Bar";
import type { InstrumentSoundBank } from "../banks/InstrumentSoundBank";
import type { MetronomeSoundBank } from "../banks/MetronomeSoundBank";
import type { AudioSession } from "../mixer/AudioSession";
import { RhythmAudioSession } from "./RhythmAudioSession";
import { RhythmSampler } from "./RhythmSampler";
import {
  addBeats,
  addClick,
  addSystemBar,
  addSystemBars,
  addSystemFalloutNote,
  Click,
  type RhythmSystem,
} from "./RhythmSystem";
import { RhythmTrack } from "./RhythmTrack";
import { getReleaseAudioSourceVolumeModifier } from "./RhythmVoice";

const MAXIMUM_MEMORY_TO_USE = 20480;
const bufferSizeMultiplier = 2;
const centrePan = 50;

const firstVoice = { track: RhythmTrack.Instrument, releaseTrack: RhythmTrack.Releases };
const secondVoice = { track: RhythmTrack.SecondaryInstrument, releaseTrack: RhythmTrack.SecondaryReleases };

/**
 * Plays bars of rhythm on a metronome and one or two instruments. Bars are written into a session one after the other,
 * also while it plays. All times are in nanoseconds from the start of the session.
 */
export class RhythmAudioEngine extends RhythmSampler {
  /** By how much a release is softer than its note, which has lasted so long. */
  static readonly getReleaseAudioSourceVolumeModifier = getReleaseAudioSourceVolumeModifier;

  private userMetronomeVolumeModifier = 1;
  private userInstrumentVolumeModifier = 1;
  private userInstrument1VolumeModifier = 1;
  private userInstrument2VolumeModifier = 1;

  constructor(
    errorHandler: (error: ErrorRecord) => void,
    outputSampleRate: number,
    metronomeSoundBank: MetronomeSoundBank | null,
    metronomePan: number,
    twoVoiceMetronomePan: number,
    instrumentSoundBank: InstrumentSoundBank | null,
    instrumentPan: number,
    twoVoiceInstrument1SoundBank: InstrumentSoundBank | null = null,
    twoVoiceInstrument1Pan = centrePan,
    twoVoiceInstrument2SoundBank: InstrumentSoundBank | null = null,
    twoVoiceInstrument2Pan = centrePan,
  ) {
    super(errorHandler, outputSampleRate, MAXIMUM_MEMORY_TO_USE, bufferSizeMultiplier);
    this.setMetronomeSoundBank(metronomeSoundBank, metronomePan, twoVoiceMetronomePan);
    this.setInstrumentSoundBank(instrumentSoundBank, instrumentPan);
    this.setTwoVoiceInstrument1SoundBank(twoVoiceInstrument1SoundBank, twoVoiceInstrument1Pan);
    this.setTwoVoiceInstrument2SoundBank(twoVoiceInstrument2SoundBank, twoVoiceInstrument2Pan);
  }

  // Sessions

  /** What the user has chosen, for the sessions that start from now on. */
  setUserVolumeModifiers(metronome: number, instrument: number, instrument1: number, instrument2: number): void {
    this.userMetronomeVolumeModifier = metronome;
    this.userInstrumentVolumeModifier = instrument;
    this.userInstrument1VolumeModifier = instrument1;
    this.userInstrument2VolumeModifier = instrument2;
  }

  override getNewAudioSession(): RhythmAudioSession {
    return this.addAudioSession(new RhythmAudioSession(this.getOutputSampleRate()));
  }

  override startAudioSession(sessionOrID: AudioSession | string): void {
    const session = typeof sessionOrID === "string" ? this.getAudioSession(sessionOrID) : sessionOrID;
    if (session instanceof RhythmAudioSession) this.startRhythmAudioSession(session, session.isTwoVoice);
    else super.startAudioSession(sessionOrID);
  }

  startRhythmAudioSession(session: RhythmAudioSession, twoVoice: boolean): void {
    const metronome = this.userMetronomeVolumeModifier;
    const first = twoVoice ? this.userInstrument1VolumeModifier : this.userInstrumentVolumeModifier;
    const second = this.userInstrument2VolumeModifier;
    session.setTrackVolume(RhythmTrack.Metronome, metronome);
    // Whoever plays without a metronome still wants to know when to begin.
    session.setTrackVolume(RhythmTrack.CountOff, metronome > 0 ? metronome : 1);
    session.setTrackVolume(RhythmTrack.Instrument, first);
    session.setTrackVolume(RhythmTrack.Releases, first);
    session.setTrackVolume(RhythmTrack.SecondaryInstrument, second);
    session.setTrackVolume(RhythmTrack.SecondaryReleases, second);
    super.startAudioSession(session);
  }

  // Metronome

  addMetronomeStrongBeat(session: RhythmAudioSession, timecode: number, pan: number, track: RhythmTrack): void {
    addClick(session, { ...this.metronome, pan }, Click.Strong, timecode, track);
  }

  addMetronomeWeakBeat(session: RhythmAudioSession, timecode: number, pan: number, track: RhythmTrack): void {
    addClick(session, { ...this.metronome, pan }, Click.Weak, timecode, track);
  }

  /** The first one is strong. */
  addMetronomeBeats(session: RhythmAudioSession, timecodes: readonly number[], pan: number, track: RhythmTrack): void {
    addBeats(session, { ...this.metronome, pan }, timecodes, track);
  }

  addMetronomeDecomposition(session: RhythmAudioSession, timecode: number, pan: number): void {
    this.addMetronomeWeakBeat(session, timecode, pan, RhythmTrack.Decomposition);
  }

  /** The rhythm of the last two beats of a bar, in place of a whole bar. */
  addAbbreviatedCountOff(session: RhythmAudioSession, bar: Bar): void {
    const start = session.getLastAddedBarEndTimecode();
    const beats = bar.getTimeSignature().getNumberOfBeats();
    const lengthOfFirst = bar.getBeatDuration(beats - 1);
    this.addMetronomeWeakBeat(session, start, this.getMetronomePan(), RhythmTrack.CountOff);
    this.addMetronomeWeakBeat(session, start + lengthOfFirst, this.getMetronomePan(), RhythmTrack.CountOff);
    session.setLastAddedBarEndTimecode(start + lengthOfFirst + bar.getBeatDuration(beats));
  }

  // One staff

  /** A tie at the end of the bar lengthens its last note by `tieExtension`. */
  addBar(
    session: RhythmAudioSession,
    falloutNote: boolean,
    metronomeOnly: boolean,
    withoutMetronome: boolean,
    metronomeTrack: RhythmTrack,
    swingEighths: boolean,
    tieExtension: number,
    bar: Bar,
  ): void {
    const options = { falloutNote, metronomeOnly, withoutMetronome, metronomeTrack, swingEighths };
    addSystemBar(session, this.getStaff(), options, [tieExtension], [bar]);
  }

  addBars(
    session: RhythmAudioSession,
    falloutNote: boolean,
    metronomeOnly: boolean,
    metronomeTrack: RhythmTrack,
    swingEighths: boolean,
    tieExtensionAtTheEnd: number,
    bars: readonly Bar[],
  ): void {
    const options = { falloutNote, metronomeOnly, metronomeTrack, swingEighths };
    addSystemBars(session, this.getStaff(), options, [tieExtensionAtTheEnd], bars);
  }

  /** The note on the downbeat behind the last bar, on which a rhythm comes to rest. */
  addFalloutNote(session: RhythmAudioSession, metronomeOnly: boolean, metronomeTrack: RhythmTrack, bar: Bar): void {
    addSystemFalloutNote(session, this.getStaff(), metronomeOnly, metronomeTrack, [bar]);
  }

  // Two staves

  addTwoStaffSystemBar(
    session: RhythmAudioSession,
    falloutNote: boolean,
    metronomeOnly: boolean,
    withoutMetronome: boolean,
    metronomeTrack: RhythmTrack,
    swingEighths: boolean,
    tieExtension1: number,
    tieExtension2: number,
    bar1: Bar,
    bar2: Bar,
  ): void {
    session.isTwoVoice = true;
    const options = { falloutNote, metronomeOnly, withoutMetronome, metronomeTrack, swingEighths };
    addSystemBar(session, this.getTwoStaffSystem(), options, [tieExtension1, tieExtension2], [bar1, bar2]);
  }

  /** The bars of the two voices take turns. */
  addTwoStaffSystemBars(
    session: RhythmAudioSession,
    falloutNote: boolean,
    metronomeOnly: boolean,
    metronomeTrack: RhythmTrack,
    swingEighths: boolean,
    tieExtensionAtTheEnd1: number,
    tieExtensionAtTheEnd2: number,
    bars: readonly Bar[],
  ): void {
    session.isTwoVoice = true;
    const options = { falloutNote, metronomeOnly, metronomeTrack, swingEighths };
    const tieExtensionsAtTheEnd = [tieExtensionAtTheEnd1, tieExtensionAtTheEnd2];
    addSystemBars(session, this.getTwoStaffSystem(), options, tieExtensionsAtTheEnd, bars);
  }

  addTwoStaffSystemFalloutNote(
    session: RhythmAudioSession,
    metronomeOnly: boolean,
    metronomeTrack: RhythmTrack,
    bar1: Bar,
    bar2: Bar,
  ): void {
    addSystemFalloutNote(session, this.getTwoStaffSystem(), metronomeOnly, metronomeTrack, [bar1, bar2]);
  }

  private getStaff(): RhythmSystem {
    const { metronome, instrument } = this;
    const volume = instrument.soundBank?.getVolumeModifier() ?? 0;
    return { metronome, voices: [{ ...instrument, ...firstVoice, volume }] };
  }

  private getTwoStaffSystem(): RhythmSystem {
    const metronome = { ...this.metronome, pan: this.getTwoVoiceMetronomePan() };
    const { twoVoiceInstrument1, twoVoiceInstrument2 } = this;
    const volume1 = twoVoiceInstrument1.soundBank?.getTwoVoiceVolumeModifier() ?? 0;
    const volume2 = twoVoiceInstrument2.soundBank?.getTwoVoiceVolumeModifier() ?? 0;
    const voices = [
      { ...twoVoiceInstrument1, ...firstVoice, volume: volume1 },
      { ...twoVoiceInstrument2, ...secondVoice, volume: volume2 },
    ];
    return { metronome, voices };
  }
}
