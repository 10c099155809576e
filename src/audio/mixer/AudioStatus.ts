/** The state of an engine's output. */
export enum AudioStatus {
  AudioNotStarted = 0,
  AudioStarting = 1,
  AudioStarted = 2,
  StoppingAudio = 3,
  StoppingAudioAndClearingResources = 4,
  AudioStopped = 5,
}
