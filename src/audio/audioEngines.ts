import { AppId } from "../core/AppId";

/** What the window asks of an engine when the user leaves a screen. */
export interface AudioEngine {
  getNumberOfActiveAudioSessions(): number;
  stopAllAudioSessions(fadeMs?: number): void;
}

/** The engines that have been made so far: an app gets one with its first sound. */
const audioEngines: Partial<Record<AppId, AudioEngine>> = {};

/** Never makes one: leaving a silent app costs nothing. */
export function getCurrentAudioEngine(app: AppId): AudioEngine | undefined {
  return audioEngines[app];
}
