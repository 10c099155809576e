import { getCloudSyncManager } from "../account/cloud/CloudSyncManager";
import { LeaderboardsManager } from "../account/scores/LeaderboardsManager";
import { UserScoreEventsManager } from "../account/scores/UserScoreEventsManager";
import { APIHelper } from "../account/sync/APIHelper";
import { declineSignInAnswer } from "../account/signIn/declineSignInAnswer";
import { SoundBankManager } from "../audio/banks/SoundBankManager";
import { AppId } from "../core/AppId";
import { getCurrentAppFromPathname, getPath } from "../core/appPaths";
import { debugLogging } from "../core/build";
import { setCloudSyncStarter } from "../core/stores/cloudMarks";
import { DataStore } from "../core/stores/DataStore";
import { setProgramSender } from "../core/stores/syncMarks";
import { ErrorReporter } from "../core/errors/ErrorReporter";
import { Log } from "../core/errors/Log";
import { PageAnalytics } from "../core/PageAnalytics";
import { SettingsStore } from "../core/stores/SettingsStore";
import { User } from "../core/stores/User";
import { displaySimpleSnack } from "../core/snacks";
import { SoundBankManagerStatus } from "../core/SoundBankManagerStatus";
import { getFullSyncTypeForApp, SyncType } from "../core/SyncType";
import { ThemeHelper } from "../core/theme/ThemeHelper";
import { TransientStore } from "../core/stores/TransientStore";
import { formatString } from "../core/texts/getString";
import { TranslationHelper } from "../core/texts/TranslationHelper";
import { isInEditMode, setEditMode } from "../training/programs/editMode";
import { isSameEntry, LocationStack, type NavigationKind, type Place } from "./LocationStack";

/** A place as the router reports it. */
interface Location extends Place {
  /** The query with its question mark, or nothing. */
  readonly search: string;
}

/** Lets the next screen open first. */
const syncAfterEditingDelayMs = 1000;

/** Owns what works in the background, and sets it to work whenever the user moves. */
class Application {
  private soundBankManager?: SoundBankManager;
  private translationHelper?: TranslationHelper;
  private apiHelper?: APIHelper;

  private readonly locations = new LocationStack();
  /** Where the user came from, wherever that stands in the history. */
  private lastPlace?: Place;
  private lastSelectedApp?: AppId;

  constructor() {
    ErrorReporter.enable();
  }

  /** Called once, before the first screen is drawn: the managers go to work as soon as they are made. */
  init(): void {
    const { user } = DataStore.getState();
    // Two sign-in pages may have been open, and each says that its visitor is signed in.
    const isOtherUserDeclined = user.uid > 0 && declineSignInAnswer(user);
    this.translationHelper = new TranslationHelper(SettingsStore.getState().general.language);
    if (isOtherUserDeclined) {
      void this.translationHelper.loaded.then(() =>
        displaySimpleSnack(formatString("signed_in_already", "account", { name: User.getNameOrDefaultName(user) })),
      );
    }
    // Its check opens the sound device, which holds the page up. By the last of the texts the first screen is drawn.
    this.soundBankManager = new SoundBankManager(this.translationHelper.loaded);
    // Not kept: its listeners keep it alive.
    new ThemeHelper();
    const apiHelper = (this.apiHelper = new APIHelper());
    void this.translationHelper.loaded.then(() => apiHelper.sendUnsentPrograms());
    setProgramSender(() => apiHelper.sendSoon());
    // What was changed without a network has waited for this.
    globalThis.addEventListener?.("online", () => apiHelper.sendSoon());
    // The host asks by this event until nobody cancels it, and only then closes the window.
    globalThis.addEventListener?.("hostclosing", (event) => {
      if (!apiHelper.finishSending()) event.preventDefault();
    });
    setCloudSyncStarter((app) => getCloudSyncManager(app).cloudSync(false, false));
  }

  getSoundBankManager(): SoundBankManager {
    return made(this.soundBankManager, "soundBankManager");
  }

  getTranslationHelper(): TranslationHelper {
    return made(this.translationHelper, "translationHelper");
  }

  getAPIHelper(): APIHelper {
    return made(this.apiHelper, "apiHelper");
  }

  /** Every screen that a route shows reports it here, and may do so at every draw. */
  onNewRoute({ pathname, key, search }: Location, kind: NavigationKind): void {
    const previous = this.locations.getCurrent();
    // Kept without its query, which may hold a sign-in answer.
    if (!this.locations.report({ pathname, key }, kind)) return;
    if (debugLogging) Log.D(`onNewRoute called, new location: ${pathname}`);
    this.lastPlace = previous;
    PageAnalytics.setCurrentPath(pathname + search);

    const app = getCurrentAppFromPathname(pathname, undefined);
    if (app) {
      this.lastSelectedApp = app;
      getCloudSyncManager(app).cloudSync(false, false);
    }

    if (previous) this.endEditModeOnLeaving(previous.pathname, pathname);

    // A school's programs are on its members' homes, so they are fetched unasked.
    const syncType = DataStore.getState().user.schoolUid ? getFullSyncTypeForApp(app) : SyncType.AccountOnly;
    this.getAPIHelper().launchBackgroundSyncIfNeeded(syncType);
    void LeaderboardsManager.uploadLeaderboardScoresIfNeededAndPossible();
    void UserScoreEventsManager.uploadEventsIfNeededAndPossible();

    // Never tries again by itself.
    const { soundBankManagerStatus } = TransientStore.getState();
    if (soundBankManagerStatus === SoundBankManagerStatus.Error) this.soundBankManager = new SoundBankManager();
  }

  /** Edit mode ends with the custom training of its app. */
  private endEditModeOnLeaving(from: string, to: string): void {
    const app = getCurrentAppFromPathname(from, undefined);
    if (!app || !isInEditMode(app) || to.startsWith(getPath(app, "customtraining"))) return;
    this.endEditMode(app, syncAfterEditingDelayMs);
  }

  /** Ends edit mode, and sends what was changed in it. */
  endEditMode(app: AppId, syncDelayMs: number): void {
    setEditMode(app, false);
    this.getAPIHelper().launchBackgroundSyncIfNeeded(getFullSyncTypeForApp(app), syncDelayMs);
  }

  getCurrentLocation(): Place | undefined {
    return this.locations.getCurrent();
  }

  /** The place shown before this one, which may not have been reported yet. */
  getPreviousLocation(location: Place): Place | undefined {
    const current = this.locations.getCurrent();
    return isSameEntry(current, location) ? this.lastPlace : current;
  }

  /** Goes back to the nearest entry whose path matches `pattern` or, when it is given, does not match `notPattern`. */
  navigateBackUntilMatchingOrNotMatching(
    navigate: (steps: number) => void,
    pattern: RegExp,
    notPattern?: RegExp,
  ): void {
    const behind = this.locations.getEntriesBehind();
    const found = behind.findIndex(({ pathname }) => pattern.test(pathname) || notPattern?.test(pathname) === false);
    const steps = found >= 0 ? found + 1 : behind.length;
    if (steps > 0) navigate(-steps);
  }

  getLastSelectedApp(defaultApp = AppId.ZAV): AppId {
    return this.lastSelectedApp ?? defaultApp;
  }
}

function made<Manager>(manager: Manager | undefined, name: string): Manager {
  if (!manager) throw new Error(`App.init() must be called before accessing ${name}`);
  return manager;
}

export const App = new Application();
