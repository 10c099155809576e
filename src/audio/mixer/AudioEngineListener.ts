import type { AudioSession } from "./AudioSession";
import type { AudioSource } from "./AudioSource";

/** Follows an engine. A listener has only the callbacks that it needs. */
export interface AudioEngineListener {
  onAudioSourceLoaded?(source: AudioSource): void;
  onAudioSourceLoadingError?(source: AudioSource, error: unknown): void;
  onAudioSessionStarted?(session: AudioSession): void;
  onAudioSessionEnded?(session: AudioSession): void;
  /** The sound device has failed while the session played. It has ended, and its rest will not be heard. */
  onAudioSessionLost?(session: AudioSession): void;
  onAudioStarted?(): void;
  onAudioStopped?(): void;
}
