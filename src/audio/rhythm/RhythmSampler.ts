/*
 * Loads the samples of the metronome and instrument sound banks and decides when each can be
 * dropped. Four slots hold the chosen banks; a setter replaces its slot with the result of `load`,
 * then sweeps out the samples that no slot holds and no unfinished session plays. The sweep runs
 * again whenever a session ends, since that may free samples of a replaced bank. Readiness is
 * judged by the samples in the slots, so those left over from former banks don't delay it.
 */
import type { InstrumentSoundBank } from "../banks/InstrumentSoundBank";
import type { MetronomeSoundBank } from "../banks/MetronomeSoundBank";
import type { RhythmSoundBank } from "../banks/RhythmSoundBank";
import { SoundBankStorage } from "../banks/SoundBankStorage";
import { AudioEngine } from "../mixer/AudioEngine";
import type { AudioEngineListener } from "../mixer/AudioEngineListener";
import { AudioFileLocation } from "../mixer/AudioFileLocation";
import type { AudioSession } from "../mixer/AudioSession";
import type { AudioSource } from "../mixer/AudioSource";
import { AudioSourceStatus } from "../mixer/AudioSourceStatus";
import { centrePan } from "../mixer/AudioUtils";
import { LoadMode } from "../mixer/LoadMode";

/** A sound bank with its samples at hand. */
export interface LoadedSoundBank<Bank extends RhythmSoundBank> {
  readonly soundBank: Bank | null;
  /** From 0 (left) to 100. */
  readonly pan: number;
  /**
   * The index is the take: `addClick` reads 0 as the strong click and 1 as the weak one, so the
   * order must be kept.
   */
  readonly audioSources: readonly AudioSource[];
  /** One for each of the others, or none at all. */
  readonly releaseAudioSources: readonly AudioSource[];
}

const noSoundBank = { soundBank: null, pan: centrePan, audioSources: [], releaseAudioSources: [] };

/** Keeps every sample of its sound banks in memory, so that no rhythm has to wait for one. */
export abstract class RhythmSampler extends AudioEngine {
  /**
   * Slots are replaced whole and never changed in place, which lets all four start from the same
   * `noSoundBank` object.
   */
  protected metronome: LoadedSoundBank<MetronomeSoundBank> = noSoundBank;
  protected instrument: LoadedSoundBank<InstrumentSoundBank> = noSoundBank;
  protected twoVoiceInstrument1: LoadedSoundBank<InstrumentSoundBank> = noSoundBank;
  protected twoVoiceInstrument2: LoadedSoundBank<InstrumentSoundBank> = noSoundBank;
  private twoVoiceMetronomePan = centrePan;
  /** The loaded samples, also those of former sound banks for as long as somebody plays them. */
  private readonly loadedAudioSources = new Set<AudioSource>();

  setMetronomeSoundBank(soundBank: MetronomeSoundBank | null, pan: number, twoVoicePan: number): void {
    // The slot has to change before the sweep, which asks the slots what is held. The other way
    // round, the former samples would still count as held and stay in memory.
    this.metronome = this.load(soundBank, pan, this.metronome);
    this.twoVoiceMetronomePan = twoVoicePan;
    this.removeUnusedAudioSources();
  }

  getMetronomeSoundBank(): MetronomeSoundBank | null {
    return this.metronome.soundBank;
  }

  getMetronomePan(): number {
    return this.metronome.pan;
  }

  getTwoVoiceMetronomePan(): number {
    return this.twoVoiceMetronomePan;
  }

  setInstrumentSoundBank(soundBank: InstrumentSoundBank | null, pan: number): void {
    this.instrument = this.load(soundBank, pan, this.instrument);
    this.removeUnusedAudioSources();
  }

  getInstrumentSoundBank(): InstrumentSoundBank | null {
    return this.instrument.soundBank;
  }

  getInstrumentPan(): number {
    return this.instrument.pan;
  }

  setTwoVoiceInstrument1SoundBank(soundBank: InstrumentSoundBank | null, pan: number): void {
    this.twoVoiceInstrument1 = this.load(soundBank, pan, this.twoVoiceInstrument1);
    this.removeUnusedAudioSources();
  }

  getTwoVoiceInstrument1SoundBank(): InstrumentSoundBank | null {
    return this.twoVoiceInstrument1.soundBank;
  }

  getTwoVoiceInstrument1Pan(): number {
    return this.twoVoiceInstrument1.pan;
  }

  setTwoVoiceInstrument2SoundBank(soundBank: InstrumentSoundBank | null, pan: number): void {
    // If the first voice has the bank that is replaced here, its samples stay, because that slot
    // still holds them.
    this.twoVoiceInstrument2 = this.load(soundBank, pan, this.twoVoiceInstrument2);
    this.removeUnusedAudioSources();
  }

  getTwoVoiceInstrument2SoundBank(): InstrumentSoundBank | null {
    return this.twoVoiceInstrument2.soundBank;
  }

  getTwoVoiceInstrument2Pan(): number {
    return this.twoVoiceInstrument2.pan;
  }

  /** Whether every sample of the present sound banks is there. */
  isReady(): boolean {
    // Without any bank the list is empty and the answer is true.
    return this.getHeldAudioSources().every((source) => source.isLoaded());
  }

  /** Never calls back when a sample cannot be had. */
  executeWhenReady(callback: () => void): void {
    // The callback may run before this method returns.
    if (this.isReady()) {
      callback();
      return;
    }
    const listener: AudioEngineListener = {
      onAudioSourceLoaded: () => {
        // Each loaded sample leads here, but the banks are checked as they are now, not as they
        // were when the wait began.
        if (!this.isReady()) return;
        // Removed first, so that loading started by the callback cannot call it a second time.
        this.removeListener(listener);
        callback();
      },
    };
    this.addListener(listener);
  }

  protected override isAudioSourceHeld(source: AudioSource): boolean {
    return this.getHeldAudioSources().includes(source);
  }

  protected override onAudioSessionEnded(session: AudioSession): void {
    super.onAudioSessionEnded(session);
    this.removeUnusedAudioSources();
  }

  private getHeldAudioSources(): AudioSource[] {
    const banks = [this.metronome, this.instrument, this.twoVoiceInstrument1, this.twoVoiceInstrument2];
    return banks.flatMap(({ audioSources, releaseAudioSources }) => [...audioSources, ...releaseAudioSources]);
  }

  private load<Bank extends RhythmSoundBank>(
    soundBank: Bank | null,
    pan: number,
    current: LoadedSoundBank<Bank>,
  ): LoadedSoundBank<Bank> {
    // The same bank keeps its sample lists and takes only the new pan, which notes added from now
    // on will use.
    if (soundBank === current.soundBank) return { ...current, pan };
    if (!soundBank) return { ...noSoundBank, pan };
    // A bank with three samples gives takes 0, 1 and 2.
    const takes = Array.from({ length: soundBank.getNumberOfAudioSources() }, (_, take) => take);
    const folder = `${soundBank.kind}/${soundBank.getCodeName()}`;
    const rate = this.getOutputSampleRate();
    // Both functions are called detached from their class, so they must not rely on `this`.
    const { getRhythmSoundBankId, getRhythmSoundBankReleaseId } = SoundBankStorage;
    const audioSources = takes.map((take) =>
      this.loadAudioSource(`${folder}/${take}`, getRhythmSoundBankId(soundBank, rate, take), soundBank),
    );
    // Built from the same takes, so that `addNote` finds the release of a sample at the same
    // index. An empty list makes it use the longer fade-out instead.
    const releaseAudioSources = (soundBank.hasReleaseAudioSources() ? takes : []).map((take) =>
      this.loadAudioSource(`${folder}/release/${take}`, getRhythmSoundBankReleaseId(soundBank, rate, take), soundBank),
    );
    return { soundBank, pan, audioSources, releaseAudioSources };
  }

  /** A sound bank that is chosen twice is loaded once. */
  private loadAudioSource(ID: string, filename: string, soundBank: RhythmSoundBank): AudioSource {
    const present = this.getAudioSource(ID);
    // A sample that failed to load is not reused but requested anew.
    if (present && present.getStatus() !== AudioSourceStatus.Error) return present;
    const source = this.addAudioSource(
      ID,
      soundBank.fileType,
      AudioFileLocation.RhythmDatatable,
      filename,
      soundBank.getChannelConfiguration(),
      null,
      LoadMode.Full,
    );
    this.loadedAudioSources.add(source);
    return source;
  }

  private removeUnusedAudioSources(): void {
    // Deleting from a Set during its iteration skips none of the remaining entries.
    for (const source of this.loadedAudioSources) {
      if (this.isAudioSourceHeld(source) || this.isAudioSourceUsedByNonEndedAudioSession(source)) continue;
      this.removeAudioSource(source);
      this.loadedAudioSources.delete(source);
    }
  }
}
