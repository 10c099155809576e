/** The three apps. The values key records, settings and text files. */
export enum AppId {
  ZAV = "zav",
  KIV = "kiv",
  YOSK = "yosk",
}

/** The order of menus, home screens, syncs and uploads. */
export const allApps: readonly AppId[] = [AppId.ZAV, AppId.KIV, AppId.YOSK];
