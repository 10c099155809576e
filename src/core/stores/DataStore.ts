import { buildVersion, encryptStores } from "../build";
import type { ClassicSoundBank } from "../ClassicSoundBank";
import { createStore } from "./createStore";
import { StorePersistence } from "./StorePersistence";
import { User } from "./User";

/** The data of the device and the account, which belong to none of the apps. */
export interface DataState {
  /** The build that first kept this data. */
  readonly appVersion: typeof buildVersion;
  readonly deviceId: string;
  readonly user: User;
  /** In whole seconds since 1970; 0: none yet. */
  readonly lastSuccessfulAPIAccountSync: number;
  /** Beyond the piano, in the order in which they were enabled. */
  readonly additionalClassicSoundBanksEnabled: readonly ClassicSoundBank[];
  /** In nanoseconds; 0: not calibrated. */
  readonly audioLatency: number;
}

type DataAction =
  | { type: "SetUser"; payload: { user: User } }
  | { type: "ClearUserData" }
  | { type: "SetLastSuccessfulAPIAccountSync"; payload: { timestamp: number } }
  | { type: "EnableAdditionalClassicSoundBank"; payload: { soundBank: ClassicSoundBank } }
  | { type: "DisableAdditionalClassicSoundBank"; payload: { soundBank: ClassicSoundBank } }
  | { type: "SetAudioLatency"; payload: { latency: number } };

const initialState: DataState = {
  appVersion: buildVersion,
  deviceId: crypto.randomUUID(),
  user: User.nobody,
  lastSuccessfulAPIAccountSync: 0,
  additionalClassicSoundBanksEnabled: [],
  audioLatency: 0,
};

function dataStoreReducer(state: DataState, action: DataAction): DataState {
  const enabled = state.additionalClassicSoundBanksEnabled;
  switch (action.type) {
    case "SetUser":
      return { ...state, user: action.payload.user };
    case "ClearUserData":
      return { ...state, user: User.nobody };
    case "SetLastSuccessfulAPIAccountSync":
      return { ...state, lastSuccessfulAPIAccountSync: action.payload.timestamp };
    case "EnableAdditionalClassicSoundBank": {
      const { soundBank } = action.payload;
      if (enabled.includes(soundBank)) return state;
      return { ...state, additionalClassicSoundBanksEnabled: [...enabled, soundBank] };
    }
    case "DisableAdditionalClassicSoundBank": {
      const { soundBank } = action.payload;
      if (!enabled.includes(soundBank)) return state;
      return { ...state, additionalClassicSoundBanksEnabled: enabled.filter((bank) => bank !== soundBank) };
    }
    case "SetAudioLatency":
      return { ...state, audioLatency: action.payload.latency };
    default:
      return state;
  }
}

export const DataStore = createStore(
  "Data",
  dataStoreReducer,
  initialState,
  StorePersistence.keptAs("data", 1, encryptStores),
);
