import type { RhythmAudioSession } from "../../../../audio/rhythm/RhythmAudioSession";
import { AppId } from "../../../../core/AppId";
import { getAppDataStore } from "../../../../core/stores/AppDataStore";
import { SettingsStore } from "../../../../core/stores/SettingsStore";

// In silent mode only the metronome is heard, and the rhythm has to come from the page alone. It lasts beyond the drill.

const app = AppId.KIV;

export const isSilentMode = () => getAppDataStore(app).getState().readingDrillsSilentMode;

export function setSilentMode(value: boolean): void {
  getAppDataStore(app).dispatch({ type: "SetReadingDrillsSilentMode", payload: { value } });
}

/** For a session that has been started, which sets the volumes anew. */
export function applySilentMode(session: RhythmAudioSession): void {
  const settings = SettingsStore.getState()[app];
  const first = session.isTwoVoice ? settings.instrument1VolumeModifier : settings.instrumentVolumeModifier;
  if (isSilentMode()) session.setVoiceVolumes(0, 0);
  else session.setVoiceVolumes(first, settings.instrument2VolumeModifier);
}
