import { InstrumentSoundBank } from "../../../audio/banks/InstrumentSoundBank";
import { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { NoteValueType } from "../../../music/rhythm/NoteValueType";
import { Staff } from "../../../music/staff/Staff";

/** Any spelling is right that leaves nothing blank and sounds the same. Only a legato instrument lets one hear durations. */
export function isRightAnswer(answer: Staff, question: Staff, swingEighths: boolean): boolean {
  if (answer.getNumberOfTypedNoteValues(NoteValueType.Blank) > 0) return false;
  const settings = SettingsStore.getState()[AppId.KIV];
  const countsDurations = (soundBank: string) =>
    settings.checkForDurationInDictations && InstrumentSoundBank.getSoundBank(soundBank)?.isALegatoSoundBank() === true;
  const upper = question.isTwoStaffSystem() ? settings.twoVoiceInstrument1SoundBank : settings.instrumentSoundBank;
  const lower = settings.twoVoiceInstrument2SoundBank;
  return Staff.areSoundingTheSame(answer, question, countsDurations(upper), countsDurations(lower), swingEighths);
}
