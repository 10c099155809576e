import { AppHelper } from "../../app/AppHelper";
import { AppId } from "../../core/AppId";

/** Lets every engine fade out. Returns whether there was anything to hear. */
export function stopAllSound(): boolean {
  const sounding = [
    AppHelper.getCurrentClassicAudioEngine(AppId.ZAV),
    AppHelper.getCurrentClassicAudioEngine(AppId.YOSK),
    AppHelper.getCurrentRhythmAudioEngine(),
  ].filter((engine) => engine !== undefined && engine.getNumberOfActiveAudioSessions() > 0);
  for (const engine of sounding) engine?.stopAllAudioSessions();
  return sounding.length > 0;
}
