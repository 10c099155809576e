export enum AudioFileType {
  WAV = 0,
}
