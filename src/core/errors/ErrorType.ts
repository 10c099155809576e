/** The kinds of reported failure. The error screen and the failure reports show the number. */
export enum ErrorType {
  General = 1,
  UnsupportedBrowser = 2,
  StoreHydrationError = 10,
  SoundBankManagerGeneralError = 20,
  CloudSyncDataReadError = 30,
  CloudSyncGetLocalDataError = 31,
  CloudSyncDataUploadError = 32,
  CloudSyncCRCError = 33,
  CloudSyncDecryptionError = 34,
  AudioEngineGeneralError = 40,
  AudioEngineDataError = 41,
  AudioDeviceError = 42,
  CustomDrillStorageError = 50,
  CustomProgramStorageError = 51,
  Error404 = 404,
}
