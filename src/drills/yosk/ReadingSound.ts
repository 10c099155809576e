/*
 * Passes right answers on to the audio engine of the app. Opening starts or clears that engine
 * according to the sound setting, playing changes the sound bank and then sounds the note, and
 * closing lets the engine wind down.
 */
import {
  clearClassicAudioEngine,
  getCurrentClassicAudioEngine,
  getStartedClassicAudioEngine,
} from "../../audio/audioEngines";
import { AudioStatus } from "../../audio/mixer/AudioStatus";
import { SoundBankRotation } from "../../audio/SoundBankRotation";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import type { Clef } from "../../music/pitch/Clef";
import type { Note } from "../../music/pitch/Note";
import type { LowNotesAndAudio } from "../custom/LowNotesAndAudio";
import { getHeardNote } from "./getHeardNote";

const app = AppId.YOSK;
/**
 * Asked anew at each call, so that a change of the setting counts from the next answer on.
 */
const isSoundEnabled = () => SettingsStore.getState()[app].isSoundEnabled;

/** Lets one run of a reading drill hear its right answers, unless the user wants silence. */
export class ReadingSound {
  private readonly soundBanks = new SoundBankRotation(app);

  constructor(private readonly lowNotes: LowNotesAndAudio) {}

  /** Makes the first answer sound without delay. */
  open(): void {
    if (isSoundEnabled()) getStartedClassicAudioEngine(app);
    else clearClassicAudioEngine(app);
  }

  play(note: Note, clef: Clef): void {
    if (!isSoundEnabled()) return;
    // Comes before the current bank is read, because the heard note is chosen for that bank.
    this.soundBanks.changeSoundBank();
    const engine = getStartedClassicAudioEngine(app);
    const heard = getHeardNote(note, clef, this.lowNotes, engine.getCurrentSoundBank());
    const canPlay = [AudioStatus.AudioStarted, AudioStatus.AudioStarting].includes(engine.getAudioStatus());
    if (heard && canPlay) engine.playNote(heard);
  }

  /** Lets the engine rest once all is silent. */
  close(): void {
    // Takes the engine only if there is one, so a silent run starts none just to stop it.
    const engine = getCurrentClassicAudioEngine(app);
    engine?.stopAllAudioSessions();
    engine?.stopAudioAtTheEndOfAudioSessions();
  }
}
