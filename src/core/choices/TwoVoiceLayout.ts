/** Which hand taps the upper voice of a two-voice rhythm. Settings store the numbers. */
export enum TwoVoiceLayout {
  topRight_bottomLeft = 0,
  topLeft_bottomRight = 1,
}
