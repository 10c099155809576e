/** The value is the number of channels. */
export enum ChannelConfiguration {
  Mono = 1,
  /** The samples of both sides take turns, left first. */
  Stereo = 2,
}
