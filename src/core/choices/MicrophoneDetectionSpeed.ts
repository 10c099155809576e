/** Settings store the numbers. */
export enum MicrophoneDetectionSpeed {
  Fast = 100,
  Medium = 170,
  Slow = 230,
}
