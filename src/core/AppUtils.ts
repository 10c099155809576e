import { AppButtonType } from "./theme/AppButtonType";
import { AppConfig } from "./AppConfig";
import { allApps, AppId } from "./AppId";
import { imagesBase, localStoreKey, routeRoot, staticBase } from "./build";
import { decrypt, encrypt } from "./utils/cipher";
import { Colors, type ColorName } from "./theme/Colors";
import { buildStringForDisplay } from "./texts/displayMarkup";
import { languages, type Language } from "./texts/Language";
import { NoteNaming } from "./choices/NoteNaming";
import { escapeMarkup } from "./utils/texts";
import type { ThemeMode } from "./theme/ThemeMode";
import { getShortUID, getUID } from "./utils/uids";

const { Common } = Colors;

const avatarColors: Readonly<Record<AppId, string>> = {
  [AppId.ZAV]: "#d45d62",
  [AppId.YOSK]: "#5e92a5",
  [AppId.KIV]: "#77bd98",
};

const buttonTypes = new Map([
  [Common.SuiteRed, AppButtonType.Red],
  [Common.SuiteOrange, AppButtonType.Orange],
  [Common.SuiteGreen, AppButtonType.Green],
  [Common.SuiteBlue, AppButtonType.Blue],
  [Common.SuiteArcadeBlue, AppButtonType.Arcade],
]);

/** What the three apps share and the small tools in `Utils` know nothing of. */
export const AppUtils = {
  buildStringForDisplay,
  getShortUID,
  getUID,

  encrypt(text: string): string {
    return encrypt(text, localStoreKey);
  },

  decrypt(cipherText: string): string {
    return decrypt(cipherText, localStoreKey);
  },

  getAppThemedColor(app: AppId, theme: ThemeMode, name: ColorName): string {
    const palettes = Colors[app];
    if (!palettes) throw new Error(`Invalid app ${app}`);
    const palette: Readonly<Record<string, string>> | undefined = palettes[theme];
    if (!palette) throw new Error(`Invalid theme ${theme}`);
    const color = palette[name];
    if (!color) throw new Error(`Color '${name}' is not valid for app '${app}'`);
    return color;
  },

  getAvatarColor(app: AppId): string {
    return avatarColors[app];
  },

  getAppButtonTypeFromColor(color: string): AppButtonType {
    return buttonTypes.get(color.toLowerCase()) ?? AppButtonType.Standard;
  },

  /** The route of an app, or of the suite, and of what lies below it. */
  getPath(app: AppId | undefined, sub = ""): string {
    return routeRoot + [app && AppConfig[app].urlId, sub].filter(Boolean).join("/");
  },

  getResourceUrl(path: string): string {
    return staticBase + path;
  },

  /** Pictures of one app lie in the folder that its `AppId` names. */
  getImageUrl(path: string, folder?: string): string {
    return imagesBase + (folder ? `${folder}/${path}` : path);
  },

  /** Markup of a link. `RichText` gives it its colour and opens it outside the window. */
  getLink(href: string, label = href): string {
    return `<a href="${escapeMarkup(href)}">${escapeMarkup(label)}</a>`;
  },

  /** The app that a route lies in. Its settings do too, although their path only ends with its name. */
  getCurrentAppFromPathname<Default extends AppId | undefined>(pathname: string, otherwise: Default): AppId | Default {
    const isInside = (app: AppId) =>
      pathname.startsWith(AppUtils.getPath(app)) || pathname.endsWith(AppConfig[app].urlId);
    return allApps.find(isInside) ?? otherwise;
  },

  /** How somebody who reads the interface in a language is likely to call the notes. */
  getDefaultNoteNamesFromLanguage(app: AppId, language: Language): NoteNaming {
    const { noteNames, noteNamesInFull = noteNames } = languages[language];
    return app === AppId.YOSK ? noteNamesInFull : noteNames;
  },

  /** Like the notes of the ear-training app: whoever writes the note H must not be asked for its chord as "B". */
  getDefaultChordNamesFromLanguage(language: Language): NoteNaming {
    const noteNames = AppUtils.getDefaultNoteNamesFromLanguage(AppId.ZAV, language);
    // These languages sing the notes by syllables, and write their chords with letters all the same.
    const isForNotesOnly = [NoteNaming.Portuguese, NoteNaming.Ukrainian, NoteNaming.Russian].includes(noteNames);
    return isForNotesOnly ? NoteNaming.English : noteNames;
  },

  /** Whether a touch that starts here answers or picks something, and so must not turn the page as well. */
  isAWheelButtonOrListItemElement(element: Element): boolean {
    const tag = element.tagName.toLowerCase();
    if (tag === "circle") return false;
    if (["canvas", "path", "svg", "sup"].includes(tag)) return true;
    return /button|scalelistitem/i.test(element.getAttribute("class") ?? "");
  },
};
