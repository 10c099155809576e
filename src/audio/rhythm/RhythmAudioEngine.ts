import type { ErrorRecord } from "../../core/errors/ErrorRecord";
import type { Bar } from "../../music/rhythm/Bar";
import type { InstrumentSoundBank } from "../banks/InstrumentSoundBank";
import type { MetronomeSoundBank } from "../banks/MetronomeSoundBank";
import type { RhythmSoundBank } from "../banks/RhythmSoundBank";
import type { AudioSession } from "../mixer/AudioSession";
import { RhythmAudioSession } from "./RhythmAudioSession";
import { type LoadedSoundBank, RhythmSampler } from "./RhythmSampler";
import {
  addBeats,
  addClick,
  addSystemBars,
  addSystemFalloutNote,
  type BarOptions,
  Click,
  type RhythmSystem,
} from "./RhythmSystem";
import { RhythmTrack } from "./RhythmTrack";

const engineOptions = {
  maximumMemoryToUseInKB: 20480,
  bufferSizeMultiplier: 2,
  /** A swallowed click spoils an attempt. */
  reserveMs: 80,
};

const firstVoice = { track: RhythmTrack.Instrument, releaseTrack: RhythmTrack.Releases };
const secondVoice = { track: RhythmTrack.SecondaryInstrument, releaseTrack: RhythmTrack.SecondaryReleases };

interface ChosenSound<Bank extends RhythmSoundBank> {
  readonly soundBank: Bank | null;
  /** From 0 (left) to 100. */
  readonly pan: number;
  /** From 0 to 1. */
  readonly volume: number;
}

/** The sounds with which rhythms are played: one instrument, or one for each of two voices. */
export interface RhythmSounds {
  readonly metronome: ChosenSound<MetronomeSoundBank> & { readonly twoVoicePan: number };
  readonly instrument: ChosenSound<InstrumentSoundBank>;
  readonly instrument1?: ChosenSound<InstrumentSoundBank>;
  readonly instrument2?: ChosenSound<InstrumentSoundBank>;
}

/**
 * Plays bars of rhythm on a metronome and one or two instruments. Bars are written into a session one after the other,
 * also while it plays. All times are in nanoseconds from the start of the session.
 */
export class RhythmAudioEngine extends RhythmSampler {
  private userMetronomeVolumeModifier = 1;
  private userInstrumentVolumeModifier = 1;
  private userInstrument1VolumeModifier = 1;
  private userInstrument2VolumeModifier = 1;

  constructor(errorHandler: (error: ErrorRecord) => void, outputSampleRate: number) {
    super(errorHandler, outputSampleRate, engineOptions);
  }

  /**
   * Sets the sounds. Music that plays was written for the former ones, and fades out if one of them changes. Another
   * volume holds for the sessions that start from now on. Instruments that are not given stay as they are.
   */
  setSounds({ metronome, instrument, instrument1, instrument2 }: RhythmSounds): void {
    const isSame =
      isPlayedBy(this.metronome, metronome) &&
      metronome.twoVoicePan === this.getTwoVoiceMetronomePan() &&
      isPlayedBy(this.instrument, instrument) &&
      (!instrument1 || isPlayedBy(this.twoVoiceInstrument1, instrument1)) &&
      (!instrument2 || isPlayedBy(this.twoVoiceInstrument2, instrument2));
    if (!isSame) this.stopAllAudioSessions();
    this.setMetronomeSoundBank(metronome.soundBank, metronome.pan, metronome.twoVoicePan);
    this.setInstrumentSoundBank(instrument.soundBank, instrument.pan);
    if (instrument1) this.setTwoVoiceInstrument1SoundBank(instrument1.soundBank, instrument1.pan);
    if (instrument2) this.setTwoVoiceInstrument2SoundBank(instrument2.soundBank, instrument2.pan);
    this.setUserVolumeModifiers(
      metronome.volume,
      instrument.volume,
      instrument1?.volume ?? this.userInstrument1VolumeModifier,
      instrument2?.volume ?? this.userInstrument2VolumeModifier,
    );
  }

  // Sessions

  /** Sets the volumes that the user has chosen, for the sessions that start from now on. */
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
    const session = this.findAudioSession(sessionOrID);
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
    session.setVoiceVolumes(first, second);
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

  addBar(session: RhythmAudioSession, bar: Bar, options?: BarOptions): void {
    this.addBars(session, [bar], options);
  }

  addBars(session: RhythmAudioSession, bars: readonly Bar[], options: BarOptions = {}): void {
    addSystemBars(session, this.getStaff(), bars, options);
  }

  /** The note on the downbeat behind the last bar, on which a rhythm comes to rest. */
  addFalloutNote(session: RhythmAudioSession, bar: Bar, options: BarOptions = {}): void {
    addSystemFalloutNote(session, this.getStaff(), [bar], options);
  }

  // Two staves

  addTwoStaffSystemBar(session: RhythmAudioSession, bar1: Bar, bar2: Bar, options?: BarOptions): void {
    this.addTwoStaffSystemBars(session, [bar1, bar2], options);
  }

  /** The bars of the two voices take turns. */
  addTwoStaffSystemBars(session: RhythmAudioSession, bars: readonly Bar[], options: BarOptions = {}): void {
    session.isTwoVoice = true;
    addSystemBars(session, this.getTwoStaffSystem(), bars, options);
  }

  /** Like `addFalloutNote`, with a note for each voice that is not tied into it. */
  addTwoStaffSystemFalloutNote(session: RhythmAudioSession, bar1: Bar, bar2: Bar, options: BarOptions = {}): void {
    session.isTwoVoice = true;
    addSystemFalloutNote(session, this.getTwoStaffSystem(), [bar1, bar2], options);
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

const isPlayedBy = <Bank extends RhythmSoundBank>(loaded: LoadedSoundBank<Bank>, sound: ChosenSound<Bank>) =>
  loaded.soundBank === sound.soundBank && loaded.pan === sound.pan;
