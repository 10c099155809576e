export enum SoundBankManagerStatus {
  Initializing = "Initializing",
  DownloadingCoreSoundBank = "DownloadingCoreSoundBank",
  DownloadingAdditionalSoundBank = "DownloadingAdditionalSoundBank",
  Ready = "Ready",
  Error = "Error",
}
