import { createAPIHelperStatus, type APIHelperStatus } from "./APIHelperStatus";
import { AppId } from "../AppId";
import { CloudSyncStatus } from "../CloudSyncStatus";
import type { CustomProgramsClipBoard } from "./CustomProgramsClipBoard";
import type { ErrorRecord } from "../errors/ErrorRecord";
import { ContextMenuConfiguration } from "../menuActions";
import { createSoundBankDownloadProgressMap, type SoundBankDownloadProgressMap } from "./SoundBankDownloadProgress";
import { SoundBankManagerStatus } from "../SoundBankManagerStatus";
import { SyncType } from "../SyncType";
import { ThemeMode } from "../theme/ThemeMode";
import { TranslationHelperStatus } from "../texts/TranslationHelperStatus";

/** The state that screens and managers share while the page is open. */
interface TransientState extends Readonly<Record<AppId, TransientAppState>> {
  readonly theme: ThemeMode;
  /** How far each path was scrolled, in pixels. */
  readonly scrollStatus: Readonly<Record<string, number>>;
  readonly translationHelperStatus: TranslationHelperStatus;
  /** From 0 to 1. */
  readonly translationHelperProgress: number;
  readonly soundBankManagerStatus: SoundBankManagerStatus;
  readonly soundBankManagerDownloadProgress: SoundBankDownloadProgressMap;
  /** Whether the last error of the sound banks was one of their database, as a full disk causes it. */
  readonly soundBanksLackRoom: boolean;
  readonly apiHelperStatus: APIHelperStatus;
  /** Once there is one, the error screen takes the place of every other. */
  readonly fatalError?: ErrorRecord;
  readonly contextMenuConfiguration: ContextMenuConfiguration;
  /** The menus that are open, each where the pointer asked for it. */
  readonly contextMenus: Readonly<Record<string, ContextMenuPosition>>;
  readonly currentOverlayKey?: string;
  /** The editor has gone on from its first step, and would lose something if it were left. */
  readonly customDrillIsBegun: boolean;
}

interface TransientAppState {
  readonly cloudSyncStatus: CloudSyncStatus;
  /** The user asked for the running sync and wants to hear how it ends. */
  readonly currentCloudSyncIsManual: boolean;
  readonly customProgramDataRead: boolean;
  /** Programs and their results change in place. Screens see by this count that they have. */
  readonly customProgramsChanges: number;
  readonly customProgramsAreInEditMode: boolean;
  readonly customProgramsClipBoard?: CustomProgramsClipBoard;
  /** Quick custom drills that are played before they are saved, as custom drill strings by temporary uid. */
  readonly unsavedQuickCustomDrills: Readonly<Record<string, string>>;
}

export interface ContextMenuPosition {
  readonly mouseX: number;
  readonly mouseY: number;
}

export type TransientAction =
  | { type: "SetScrollStatus"; payload: { path: string; position: number } }
  | { type: "ResetAPIHelper" }
  | { type: "SetAPIHelperStatus"; payload: { status: APIHelperStatus } }
  | { type: "SetTranslationHelperStatus"; payload: { status: TranslationHelperStatus; progress: number } }
  | {
      type: "SetSoundBankManagerStatus";
      payload: { status: SoundBankManagerStatus; progress: SoundBankDownloadProgressMap; lackRoom?: boolean };
    }
  | { type: "SetCloudSyncStatus"; payload: { app: AppId; status: CloudSyncStatus; isManualSync?: boolean } }
  | { type: "SetCloudSyncManualStatus"; payload: { app: AppId; isManualSync: boolean } }
  | { type: "SetCustomProgramDataReadStatus"; payload: { app: AppId; status: boolean } }
  | { type: "CountCustomProgramsChange"; payload: { app: AppId } }
  | { type: "SetCustomProgramsAreInEditMode"; payload: { app: AppId; isInEditMode: boolean } }
  | { type: "SetCustomProgramsClipBoard"; payload: { app: AppId; clipboard?: CustomProgramsClipBoard } }
  | { type: "SetUnsavedQuickCustomDrill"; payload: { app: AppId; uid: string; value?: string } }
  | { type: "SetTheme"; payload: { value: ThemeMode } }
  | { type: "SetFatalError"; payload: { error: ErrorRecord } }
  | { type: "SetContextMenuConfiguration"; payload: { configuration: ContextMenuConfiguration } }
  | { type: "SetContextMenu"; payload: { key: string; contextMenu?: ContextMenuPosition } }
  | { type: "SetCurrentOverlayKey"; payload: { key?: string } }
  | { type: "SetCustomDrillIsBegun"; payload: { value: boolean } };

const initialAppState: TransientAppState = {
  cloudSyncStatus: CloudSyncStatus.NoSyncInProgress,
  currentCloudSyncIsManual: false,
  customProgramDataRead: false,
  customProgramsChanges: 0,
  customProgramsAreInEditMode: false,
  unsavedQuickCustomDrills: {},
};

export const initialTransientState: TransientState = {
  theme: ThemeMode.Light,
  scrollStatus: {},
  translationHelperStatus: TranslationHelperStatus.Loading,
  translationHelperProgress: 0,
  soundBankManagerStatus: SoundBankManagerStatus.Initializing,
  soundBankManagerDownloadProgress: createSoundBankDownloadProgressMap(),
  soundBanksLackRoom: false,
  apiHelperStatus: createAPIHelperStatus([SyncType.AccountOnly]),
  [AppId.ZAV]: initialAppState,
  [AppId.YOSK]: initialAppState,
  [AppId.KIV]: initialAppState,
  contextMenuConfiguration: ContextMenuConfiguration.default(),
  contextMenus: {},
  customDrillIsBegun: false,
};

export function transientStoreReducer(state: TransientState, action: TransientAction): TransientState {
  switch (action.type) {
    case "SetScrollStatus": {
      const { path, position } = action.payload;
      return { ...state, scrollStatus: withEntry(state.scrollStatus, path, position) };
    }
    case "ResetAPIHelper":
      return { ...state, apiHelperStatus: createAPIHelperStatus([]) };
    case "SetAPIHelperStatus":
      return { ...state, apiHelperStatus: action.payload.status };
    case "SetTranslationHelperStatus": {
      const { status, progress } = action.payload;
      return { ...state, translationHelperStatus: status, translationHelperProgress: progress };
    }
    case "SetSoundBankManagerStatus": {
      const { status, progress, lackRoom = state.soundBanksLackRoom } = action.payload;
      return {
        ...state,
        soundBankManagerStatus: status,
        soundBankManagerDownloadProgress: progress,
        soundBanksLackRoom: lackRoom,
      };
    }
    case "SetCloudSyncStatus": {
      const { app, status, isManualSync = state[app].currentCloudSyncIsManual } = action.payload;
      return withAppState(state, app, { cloudSyncStatus: status, currentCloudSyncIsManual: isManualSync });
    }
    case "SetCloudSyncManualStatus":
      return withAppState(state, action.payload.app, { currentCloudSyncIsManual: action.payload.isManualSync });
    case "SetCustomProgramDataReadStatus":
      return withAppState(state, action.payload.app, { customProgramDataRead: action.payload.status });
    case "CountCustomProgramsChange": {
      const { app } = action.payload;
      return withAppState(state, app, { customProgramsChanges: state[app].customProgramsChanges + 1 });
    }
    case "SetCustomProgramsAreInEditMode":
      return withAppState(state, action.payload.app, { customProgramsAreInEditMode: action.payload.isInEditMode });
    case "SetCustomProgramsClipBoard":
      return withAppState(state, action.payload.app, { customProgramsClipBoard: action.payload.clipboard });
    case "SetUnsavedQuickCustomDrill": {
      const { app, uid, value } = action.payload;
      const unsavedQuickCustomDrills = withEntry(state[app].unsavedQuickCustomDrills, uid, value || undefined);
      return withAppState(state, app, { unsavedQuickCustomDrills });
    }
    case "SetTheme":
      return { ...state, theme: action.payload.value };
    case "SetFatalError":
      return { ...state, fatalError: action.payload.error };
    case "SetContextMenuConfiguration":
      return { ...state, contextMenuConfiguration: action.payload.configuration };
    case "SetContextMenu": {
      const { key, contextMenu } = action.payload;
      return { ...state, contextMenus: withEntry(state.contextMenus, key, contextMenu && { ...contextMenu }) };
    }
    case "SetCurrentOverlayKey":
      return { ...state, currentOverlayKey: action.payload.key };
    case "SetCustomDrillIsBegun":
      return { ...state, customDrillIsBegun: action.payload.value };
    default:
      return state;
  }
}

function withAppState(state: TransientState, app: AppId, changed: Partial<TransientAppState>): TransientState {
  return { ...state, [app]: { ...state[app], ...changed } };
}

/** The map with the entry, or without it when there is no value. */
function withEntry<Value>(map: Readonly<Record<string, Value>>, key: string, value: Value | undefined) {
  const { [key]: _replaced, ...others } = map;
  return value === undefined ? others : { ...others, [key]: value };
}
