/** What a data sync exchanges with the backend: the account alone, or also the custom programs of one or all apps. */
export enum SyncType {
  AccountOnly = 1,
  Full_ZAV = 5,
  Full_YOSK = 6,
  Full_KIV = 7,
  Full = 9,
}
