import { getCurrentClassicAudioEngine } from "../../audio/audioEngines";
import { getCurrentRhythmAudioEngine } from "../../audio/getRhythmAudioEngine";
import { AppId } from "../../core/AppId";

/** Lets every engine fade out. Returns whether there was anything to hear. */
export function stopAllSound(): boolean {
  const sounding = [
    getCurrentClassicAudioEngine(AppId.ZAV),
    getCurrentClassicAudioEngine(AppId.YOSK),
    getCurrentRhythmAudioEngine(),
  ].filter((engine) => engine !== undefined && engine.getNumberOfActiveAudioSessions() > 0);
  for (const engine of sounding) engine?.stopAllAudioSessions();
  return sounding.length > 0;
}
