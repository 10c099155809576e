import type { RhythmAudioSession } from "../../../../audio/rhythm/RhythmAudioSession";
import { RhythmTrack } from "../../../../audio/rhythm/RhythmTrack";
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
  const second = settings.instrument2VolumeModifier;
  const set = (track: RhythmTrack, volume: number) => session.setTrackVolume(track, isSilentMode() ? 0 : volume);
  set(RhythmTrack.Instrument, first);
  set(RhythmTrack.Releases, first);
  set(RhythmTrack.SecondaryInstrument, second);
  set(RhythmTrack.SecondaryReleases, second);
}
