import { createCloudSyncState, type CloudSyncState } from "./CloudSyncState";
import type { CustomProgramFormValues } from "./CustomProgramFormValues";
import type { FreePracticeConfig } from "./FreePracticeConfig";
import type { ListChanges } from "./ListChanges";
import {
  createArcadeModeState,
  createClassicModeState,
  createEasyModeState,
  type ArcadeModeState,
  type ClassicModeState,
  type EasyModeState,
} from "./modeStates";
import type { PolyrhythmsConfig } from "./PolyrhythmsConfig";
import type { UserScoreEvent } from "./UserScoreEvent";

export interface AchievementState {
  /** The steps reached; 1 for an unlocked achievement without steps. */
  status: number;
  /** In whole seconds since 1970. */
  lastUpdated: number;
}

/** One app's memory of its user's practice. Times are milliseconds since 1970 unless their record says otherwise. */
export interface AppDataState {
  /** The unique number of the last classic or easy drill opened; 0: none. */
  lastDrill: number;
  /** The last program drill opened, "program uid/drill uid"; empty: none. */
  lastCustomProgramDrill: string;
  classicModeState: ClassicModeState;
  easyModeState: EasyModeState;
  arcadeModeState: ArcadeModeState;
  achievementsState: Record<string, AchievementState>;
  cloudSyncState: CloudSyncState;
  /** How many steps of each tutorial or hint have been shown. */
  displayOnceItems: Record<string, number>;
  questionsAnsweredCorrectly: number;
  /** The same count as the cloud last got it. */
  questionsAnsweredCorrectly_synced: number;
  questionsAnsweredCorrectlyInARow: number;
  /** A flag "0" or "1" for each type of Zavelin drill, joined by "|". */
  drillTypesUsed: string;
  /** The uids of the quick custom drills, joined by "|". */
  customDrills: string;
  customDrills_lastSave: number;
  /** Missing until the first change. */
  customDrills_changes: ListChanges | undefined;
  lastCustomDrillType: number;
  /** By drill type. */
  lastCustomDrillStrings: Record<number, string>;
  /** The JSON list of the custom programs' uids, in the user's order. */
  customPrograms: string;
  /** `customPrograms` as the backend last got it. */
  apiHelper_lastSync_customPrograms: string;
  customProgramFormValues: Partial<CustomProgramFormValues>;
  userScoreEventsToUpload: readonly UserScoreEvent[] | undefined;
  /** The user's own tempo for a rhythm drill, by the key that `DrillTempo` gives it. */
  overriddenTempos: Record<string, number>;
  readingDrillsSilentMode: boolean;
  polyrhythmsConfig: Partial<PolyrhythmsConfig>;
  freePracticeConfig: Partial<FreePracticeConfig>;
  /** The uids of the saved free-practice configurations, joined by ",". */
  savedFreePracticeUids: string;
  savedFreePracticeNames: Record<string, string>;
  lastSavedOrLoadedFreePractice: string | undefined;
  /** Another device has saved something else under that uid since. */
  isLastFreePracticeOutdated: boolean;
  freePracticeConfigurationsLastSave: number;
  /** Missing until the first change. */
  freePracticeConfigurationsChanges: ListChanges | undefined;
}

export function createInitialAppData(): AppDataState {
  return {
    lastDrill: 0,
    lastCustomProgramDrill: "",
    classicModeState: createClassicModeState(),
    easyModeState: createEasyModeState(),
    arcadeModeState: createArcadeModeState(),
    achievementsState: {},
    cloudSyncState: createCloudSyncState(),
    displayOnceItems: {},
    questionsAnsweredCorrectly: 0,
    questionsAnsweredCorrectly_synced: 0,
    questionsAnsweredCorrectlyInARow: 0,
    drillTypesUsed: "0|0|0|0|0|0|0|0|0|0|0",
    customDrills: "",
    customDrills_lastSave: 0,
    customDrills_changes: undefined,
    lastCustomDrillType: 0,
    lastCustomDrillStrings: {},
    customPrograms: "",
    apiHelper_lastSync_customPrograms: "",
    customProgramFormValues: {},
    userScoreEventsToUpload: undefined,
    overriddenTempos: {},
    readingDrillsSilentMode: false,
    polyrhythmsConfig: {},
    freePracticeConfig: {},
    savedFreePracticeUids: "",
    savedFreePracticeNames: {},
    lastSavedOrLoadedFreePractice: undefined,
    isLastFreePracticeOutdated: false,
    freePracticeConfigurationsLastSave: 0,
    freePracticeConfigurationsChanges: undefined,
  };
}
