import { debugLogging } from "../../core/build";
import type { ErrorRecord } from "../../core/errors/ErrorRecord";
import { ErrorReporter } from "../../core/errors/ErrorReporter";
import { ErrorType } from "../../core/errors/ErrorType";
import { Log } from "../../core/errors/Log";
import type { AudioEngineListener } from "./AudioEngineListener";
import type { AudioFileLocation } from "./AudioFileLocation";
import type { AudioFileType } from "./AudioFileType";
import type { AudioOutput, RenderableAudio } from "./AudioOutput";
import { AudioOutput_AudioContext } from "./AudioOutput_AudioContext";
import { AudioSession } from "./AudioSession";
import { AudioSessionStatus } from "./AudioSessionStatus";
import type { AudioSource, AudioSourceListener } from "./AudioSource";
import { AudioSourcePool } from "./AudioSourcePool";
import { AudioStatus } from "./AudioStatus";
import { AudioUtils } from "./AudioUtils";
import type { ChannelConfiguration } from "./ChannelConfiguration";
import { LoadMode } from "./LoadMode";
import { SessionMixer } from "./SessionMixer";

const MAXIMUM_NUMBER_OF_SESSIONS_TO_RENDER = 16;
const defaultStopFadeMs = 50;
/** A sound that breaks off faster clicks. */
const shortestFadeMs = 3;
/** The buffers of sound that every sample of a session must have loaded before it starts. */
const buffersNeededToStart = 4;
const buffersAheadWhileStreaming = 8;

interface AudioEngineOptions {
  /** In steps of 20 ms. */
  readonly bufferSizeMultiplier: number;
  /** Beyond it, samples make place for others even if they might be wanted again. Otherwise: as much as it takes. */
  readonly maximumMemoryToUseInKB?: number;
  /** How much longer than usual the page may be busy without a hole in the sound. */
  readonly reserveMs?: number;
  /** Ended sessions leave the engine while it has more sessions than this; negative: they all stay. */
  readonly numberOfAudioSessionsToKeep?: number;
}

function logDebug(message: string): void {
  if (debugLogging) Log.D(`AudioEngine: ${message}`);
}

/**
 * Plays sessions of samples, many at a time. It is asked for the sound buffer by buffer, and reads no clock: each buffer
 * comes with its time.
 */
export class AudioEngine implements RenderableAudio, AudioSourceListener {
  private listeners: readonly AudioEngineListener[] = [];
  private readonly audioSources: AudioSourcePool;
  /** Oldest first. */
  private audioSessions: AudioSession[] = [];
  private readonly mixer = new SessionMixer((source, session) => this.onAudioItemFinished(source, session));
  private readonly audioOutput: AudioOutput;
  private readonly numberOfAudioSessionsToKeep: number;
  private audioStatus = AudioStatus.AudioNotStarted;
  private mustStopAtTheEndOfAudioSessions = false;
  private mustClearResourcesAtTheEndOfAudioSessions = false;
  private isAudioMissing = false;

  constructor(
    private readonly errorHandler: (error: ErrorRecord) => void,
    private readonly outputSampleRate: number,
    {
      bufferSizeMultiplier,
      maximumMemoryToUseInKB = 0,
      reserveMs = 0,
      numberOfAudioSessionsToKeep = 0,
    }: AudioEngineOptions,
  ) {
    this.numberOfAudioSessionsToKeep = numberOfAudioSessionsToKeep;
    this.audioSources = new AudioSourcePool(
      maximumMemoryToUseInKB * 1024,
      (source) => this.isAudioSourceHeld(source) || this.isAudioSourceUsedByNonEndedAudioSession(source),
    );
    this.audioOutput = new AudioOutput_AudioContext(this, outputSampleRate, reserveMs);
    const frames = this.audioOutput.initAudio(bufferSizeMultiplier);
    logDebug(
      `Audio engine initialized with a sample rate of ${outputSampleRate} and a buffer size of ${frames} frames (${AudioUtils.framesToMilliseconds(frames, outputSampleRate)}ms)`,
    );
  }

  getOutputSampleRate(): number {
    return this.outputSampleRate;
  }

  getBufferSizeInFrames(): number {
    return this.audioOutput.getBufferSizeInFrames();
  }

  getAudioStatus(): AudioStatus {
    return this.audioStatus;
  }

  /** A session is heard so long after its start time. In nanoseconds, or `unknownAudioLatency`. */
  getEstimatedAudioLatency(): number {
    return this.audioOutput.getEstimatedAudioLatency();
  }

  addListener(listener: AudioEngineListener): void {
    if (!this.listeners.includes(listener)) this.listeners = [...this.listeners, listener];
  }

  removeListener(listener: AudioEngineListener): void {
    this.listeners = this.listeners.filter((other) => other !== listener);
  }

  // Sources

  /** The source begins to load at once. Without a rate of its own the file has that of the output. */
  addAudioSource(
    ID: string,
    fileType: AudioFileType,
    fileLocation: AudioFileLocation,
    filename: string,
    channelConfiguration: ChannelConfiguration,
    fileSampleRate: number | null,
    loadMode: LoadMode,
  ): AudioSource {
    const source = this.audioSources.add(
      ID,
      fileType,
      fileLocation,
      filename,
      channelConfiguration,
      fileSampleRate ?? this.outputSampleRate,
      this.outputSampleRate,
    );
    source.loadSamples(loadMode, this.getBufferSizeInFrames(), buffersAheadWhileStreaming, this);
    return source;
  }

  getAudioSource(ID: string): AudioSource | undefined {
    return this.audioSources.get(ID);
  }

  removeAudioSource(source: AudioSource): void {
    this.audioSources.remove(source);
  }

  removeAllAudioSources(): void {
    for (const source of [...this.audioSources.getAll()]) this.removeAudioSource(source);
  }

  // Sessions

  getNewAudioSession(): AudioSession {
    return this.addAudioSession(new AudioSession(this.outputSampleRate));
  }

  getAudioSession(ID: string): AudioSession | undefined {
    return this.audioSessions.find((session) => session.getID() === ID);
  }

  /** The session sounds as soon as its samples are there and the audio runs. */
  startAudioSession(sessionOrID: AudioSession | string): void {
    const session = this.findAudioSession(sessionOrID);
    if (!session) throw new Error("Can't start a null audio session");
    if (!this.audioSessions.includes(session)) {
      throw new Error("Can't start an audio session that is not in our pool of audio sessions");
    }
    if (session.status !== AudioSessionStatus.Inactive) {
      throw new Error(
        `Can't start an audio session with a status that is not STATUS_INACTIVE. Status is: ${session.status}`,
      );
    }
    session.status = AudioSessionStatus.Starting;
    this.audioOutput.wake();
  }

  stopAudioSession(sessionOrID: AudioSession | string, fadeMs = defaultStopFadeMs): void {
    const session = this.findAudioSession(sessionOrID);
    if (!session) throw new Error("Can't stop a null audio session");
    if (!isSounding(session)) {
      this.endAudioSession(session);
      this.autoRemoveEndedSessions();
      this.onAudioSessionEnded(session);
    } else {
      session.stop(AudioUtils.millisecondsToFrames(fadeMs, this.outputSampleRate));
    }
  }

  stopAllAudioSessions(fadeMs = defaultStopFadeMs): void {
    for (const session of [...this.audioSessions]) this.stopAudioSession(session, fadeMs);
  }

  stopAllAudioSessionsBut(session: AudioSession): void {
    for (const other of [...this.audioSessions]) if (other !== session) this.stopAudioSession(other);
  }

  areAllAudioSessionsEnded(): boolean {
    return this.audioSessions.every(({ status }) => status === AudioSessionStatus.Ended);
  }

  getNumberOfActiveAudioSessions(): number {
    const { Inactive, Ended } = AudioSessionStatus;
    return this.audioSessions.filter(({ status }) => status !== Inactive && status !== Ended).length;
  }

  isAudioSourceUsedByNonEndedAudioSession(source: AudioSource): boolean {
    return this.audioSessions.some((session) => needs(session, source));
  }

  isAudioSourceUsedByAnotherNonEndedAudioSession(source: AudioSource, session: AudioSession): boolean {
    return this.audioSessions.some((other) => other !== session && needs(other, source));
  }

  // Audio

  startAudio(): void {
    const { AudioStarting, AudioStarted, StoppingAudio, StoppingAudioAndClearingResources } = AudioStatus;
    if (this.audioStatus === StoppingAudio || this.audioStatus === StoppingAudioAndClearingResources) {
      throw new Error("Can't start audio while audio is stopping!");
    }
    // Whoever wanted the audio to stop with the last session did not know of the ones to come.
    this.forgetStopAtTheEndOfAudioSessions();
    if (this.audioStatus === AudioStarting || this.audioStatus === AudioStarted) return;
    this.audioStatus = AudioStarting;
    this.isAudioMissing = false;
    this.audioOutput.startAudio();
  }

  /** Tells the user once more why nothing is heard. Says nothing while the device may only be slow. */
  explainSilence(): void {
    if (this.isAudioMissing && this.audioStatus === AudioStatus.AudioStarting) this.tellThatAudioIsMissing();
  }

  stopAudio(): void {
    const { AudioStarting, AudioStarted } = AudioStatus;
    if (this.audioStatus !== AudioStarting && this.audioStatus !== AudioStarted) return;
    this.audioStatus = AudioStatus.StoppingAudio;
    this.audioOutput.stopAudio();
  }

  stopAudioAndClearResources(): void {
    const { AudioNotStarted, AudioStarting, AudioStarted, StoppingAudio, AudioStopped } = AudioStatus;
    if ([AudioStarting, AudioStarted, StoppingAudio].includes(this.audioStatus)) {
      this.audioStatus = AudioStatus.StoppingAudioAndClearingResources;
      this.audioOutput.stopAudio();
    } else if (this.audioStatus === AudioNotStarted || this.audioStatus === AudioStopped) {
      this.clearResources();
    }
  }

  stopAudioAtTheEndOfAudioSessions(): void {
    this.mustStopAtTheEndOfAudioSessions = true;
    this.stopAudioIfAllAudioSessionsEnded();
  }

  stopAudioAtTheEndOfAudioSessionsAndClearResources(): void {
    this.mustClearResourcesAtTheEndOfAudioSessions = true;
    this.stopAudioIfAllAudioSessionsEnded();
  }

  clearResources(): void {
    this.listeners = [];
    this.audioSessions = [];
    this.removeAllAudioSources();
  }

  // What the output asks for and tells

  renderAudio(left: Float32Array, right: Float32Array, timeNanos: number): void {
    const started = this.startReadyAudioSessions(timeNanos);
    this.mixAudioSessions(this.audioSessions.filter(isSounding), left, right, timeNanos);
    for (const session of started) defer(() => this.onAudioSessionStarted(session));
  }

  isResting(): boolean {
    const mustStop = this.mustStopAtTheEndOfAudioSessions || this.mustClearResourcesAtTheEndOfAudioSessions;
    return this.audioStatus === AudioStatus.AudioStarted && !mustStop && this.getNumberOfActiveAudioSessions() === 0;
  }

  hasAudioToStart(): boolean {
    return this.findReadyAudioSessions().length > 0;
  }

  renderStartingAudio(left: Float32Array, right: Float32Array, timeNanos: number): void {
    const started = this.startReadyAudioSessions(timeNanos);
    this.mixAudioSessions(started, left, right, timeNanos);
    for (const session of started) defer(() => this.onAudioSessionStarted(session));
  }

  giveUpQueue(queuedFrames: number): number | undefined {
    const next = this.findReadyAudioSessions().at(-1);
    if (next && this.silencesOlderSessions) this.stopOlderAudioSessions(next);
    const sounding = this.audioSessions.filter(isSounding);
    const shortestFade = AudioUtils.millisecondsToFrames(shortestFadeMs, this.outputSampleRate);
    // However little is queued, it fades with that: behind the queue, old notes would begin after the new ones.
    const canFade = ({ status, fadeOutLength }: AudioSession) =>
      status === AudioSessionStatus.Stopping && Math.min(fadeOutLength, shortestFade) <= queuedFrames;
    if (sounding.length === 0 || !sounding.every(canFade)) return undefined;
    // None of their notes begins while they fade: it would seem to belong to the new sound.
    const fades = sounding.map((session) =>
      Math.min(session.fadeOutLength, session.getFramesUntilNextItem(session.numberOfFramesWritten - queuedFrames)),
    );
    this.finishAudioSessions(sounding);
    return Math.max(shortestFade, Math.min(queuedFrames, ...fades));
  }

  onAudioStarted(): void {
    if (this.audioStatus !== AudioStatus.AudioStarting) return;
    this.audioStatus = AudioStatus.AudioStarted;
    for (const listener of this.listeners) listener.onAudioStarted?.();
  }

  onAudioStopped(): void {
    const mustClearResources = this.audioStatus === AudioStatus.StoppingAudioAndClearingResources;
    this.audioStatus = AudioStatus.AudioStopped;
    this.forgetStopAtTheEndOfAudioSessions();
    logDebug("Audio is stopped, marking all sessions as ended");
    for (const session of [...this.audioSessions]) {
      this.endAudioSession(session);
      this.onAudioSessionEnded(session);
    }
    this.autoRemoveEndedSessions();
    for (const listener of this.listeners) listener.onAudioStopped?.();
    if (mustClearResources) this.clearResources();
  }

  onAudioMissing(): void {
    if (this.isAudioMissing) return;
    this.isAudioMissing = true;
    this.tellThatAudioIsMissing();
  }

  onAudioLost(): void {
    this.audioStatus = AudioStatus.AudioStarting;
    this.isAudioMissing = false;
    for (const session of this.audioSessions.filter(isSounding)) {
      const wasWanted = session.status === AudioSessionStatus.Started;
      this.endAudioSession(session);
      if (wasWanted) for (const listener of this.listeners) listener.onAudioSessionLost?.(session);
      this.onAudioSessionEnded(session);
    }
    this.autoRemoveEndedSessions();
    this.stopAudioIfAllAudioSessionsEnded();
  }

  onAudioError(error: unknown): void {
    this.errorHandler({ type: ErrorType.AudioEngineGeneralError, fatal: false, thrownError: error });
  }

  // What sources tell

  onAudioSourceLoaded(source: AudioSource): void {
    logDebug(
      source.getLoadMode() === LoadMode.Stream
        ? `AudioSource ${source.getID()} has fully streamed`
        : `AudioSource ${source.getID()} is loaded: ${source.getNumberOfFramesLoaded()} frames, ${this.audioSources.getMemoryUsedByAudioSourceSampleData()} bytes in use`,
    );
    for (const listener of this.listeners) listener.onAudioSourceLoaded?.(source);
  }

  onAudioSourceLoadingError(source: AudioSource, error: unknown): void {
    for (const listener of this.listeners) listener.onAudioSourceLoadingError?.(source, error);
    ErrorReporter.setKey("audioSourceLoadedWithError", source.toString());
    this.errorHandler({ type: ErrorType.AudioEngineDataError, fatal: false, display: true, thrownError: error });
  }

  // For the engines built on this one

  /** Whether what begins to sound takes the place of what came before. */
  protected readonly silencesOlderSessions: boolean = false;

  protected addAudioSession<Session extends AudioSession>(session: Session): Session {
    this.audioSessions.push(session);
    return session;
  }

  /** Leaves alone those that were made after it: they are the ones that the user has asked for last. */
  protected stopOlderAudioSessions(session: AudioSession): void {
    const place = this.audioSessions.indexOf(session);
    for (const older of this.audioSessions.slice(0, Math.max(0, place))) this.stopAudioSession(older);
  }

  /** A source that is held is never given to another file, even while nobody plays it. */
  protected isAudioSourceHeld(_source: AudioSource): boolean {
    return false;
  }

  protected onAudioSessionStarted(session: AudioSession): void {
    logDebug(`AudioSession ${session.getID()} started at ${session.getStartTime()}`);
    for (const listener of this.listeners) listener.onAudioSessionStarted?.(session);
  }

  protected onAudioSessionEnded(session: AudioSession): void {
    logDebug(`AudioSession ${session.getID()} ended`);
    for (const listener of this.listeners) listener.onAudioSessionEnded?.(session);
  }

  protected findAudioSession(sessionOrID: AudioSession | string): AudioSession | undefined {
    return typeof sessionOrID === "string" ? this.getAudioSession(sessionOrID) : sessionOrID;
  }

  /** Finds the sessions that can begin now. The others wait for their samples, or for one of many to end. */
  private findReadyAudioSessions(): readonly AudioSession[] {
    const framesNeeded = buffersNeededToStart * this.getBufferSizeInFrames();
    const waiting = this.audioSessions.filter(({ status }) => status === AudioSessionStatus.Starting);
    const room = MAXIMUM_NUMBER_OF_SESSIONS_TO_RENDER - this.audioSessions.filter(isSounding).length;
    return waiting.filter((session) => session.isReady(framesNeeded)).slice(0, room);
  }

  private startReadyAudioSessions(timeNanos: number): readonly AudioSession[] {
    const ready = this.findReadyAudioSessions();
    for (const session of ready) session.start(timeNanos);
    return ready;
  }

  private mixAudioSessions(
    sessions: readonly AudioSession[],
    left: Float32Array,
    right: Float32Array,
    timeNanos: number,
  ): void {
    left.fill(0);
    right.fill(0);
    this.finishAudioSessions(sessions.filter((session) => !this.mixer.mix(session, left, right, timeNanos)));
  }

  private finishAudioSessions(ended: readonly AudioSession[]): void {
    // Whoever is told may change sessions and sources, and that has to wait until the buffer is full.
    for (const session of ended) {
      this.endAudioSession(session);
      defer(() => this.onAudioSessionEnded(session));
    }
    if (this.mustStopAtTheEndOfAudioSessions || this.mustClearResourcesAtTheEndOfAudioSessions) {
      defer(() => this.stopAudioIfAllAudioSessionsEnded());
    }
    if (ended.length > 0) defer(() => this.autoRemoveEndedSessions());
  }

  private endAudioSession(session: AudioSession): void {
    // Once only: its sources may have been given to other sessions since.
    if (session.status === AudioSessionStatus.Ended) return;
    session.status = AudioSessionStatus.Ended;
    session.clearAllLoadModeStreamAudioSources();
    for (const source of session.getAudioSources()) this.finishLoadingIfUnheard(source, session);
  }

  private onAudioItemFinished(source: AudioSource, session: AudioSession): void {
    if (source.getLoadMode() === LoadMode.Stream) source.stopLoadingAndMarkAsCleared();
    else this.finishLoadingIfUnheard(source, session);
  }

  /** A progressive source is read as it is heard. When no other session needs it, the rest is read all the same. */
  private finishLoadingIfUnheard(source: AudioSource, session: AudioSession): void {
    if (source.getLoadMode() !== LoadMode.Progressive) return;
    if (!this.isAudioSourceUsedByAnotherNonEndedAudioSession(source, session)) source.setLoadMode(LoadMode.Smooth);
  }

  /** The oldest go first. */
  private autoRemoveEndedSessions(): void {
    if (this.numberOfAudioSessionsToKeep < 0) return;
    let surplus = this.audioSessions.length - this.numberOfAudioSessionsToKeep;
    this.audioSessions = this.audioSessions.filter(({ status }) => {
      const isRemoved = status === AudioSessionStatus.Ended && surplus > 0;
      if (isRemoved) surplus--;
      return !isRemoved;
    });
  }

  private tellThatAudioIsMissing(): void {
    this.errorHandler({ type: ErrorType.AudioDeviceError, fatal: false, display: true, doNotReport: true });
  }

  private forgetStopAtTheEndOfAudioSessions(): void {
    this.mustStopAtTheEndOfAudioSessions = false;
    this.mustClearResourcesAtTheEndOfAudioSessions = false;
  }

  private stopAudioIfAllAudioSessionsEnded(): void {
    if (!this.areAllAudioSessionsEnded()) return;
    if (this.mustClearResourcesAtTheEndOfAudioSessions) this.stopAudioAndClearResources();
    else if (this.mustStopAtTheEndOfAudioSessions) this.stopAudio();
  }
}

function isSounding({ status }: AudioSession): boolean {
  return status === AudioSessionStatus.Started || status === AudioSessionStatus.Stopping;
}

function needs(session: AudioSession, source: AudioSource): boolean {
  return session.status !== AudioSessionStatus.Ended && session.contains(source);
}

/** For what must not happen while a buffer is being filled. */
function defer(callback: () => void): void {
  setTimeout(callback, 0);
}
