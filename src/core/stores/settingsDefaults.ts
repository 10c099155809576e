import { AppId } from "../AppId";
import { ClassicSoundBank, randomSoundBankOncePerDrill } from "../ClassicSoundBank";
import { DisplayStyle } from "../choices/DisplayStyle";
import { LanguageDetector } from "../texts/LanguageDetector";
import { MicrophoneDetectionSpeed } from "../choices/MicrophoneDetectionSpeed";
import { NoteInputStyle } from "../choices/NoteInputStyle";
import type { NoteNaming } from "../choices/NoteNaming";
import { NoteValuesOption } from "../choices/NoteValuesOption";
import { SustainMode } from "../choices/SustainMode";
import { ThemePreference } from "../theme/ThemePreference";
import { TwoVoiceLayout } from "../choices/TwoVoiceLayout";
import { getDefaultChordNamesFromLanguage, getDefaultNoteNamesFromLanguage } from "../texts/Language";

/** A MIDI input as the system names it. */
export interface MIDIInputName {
  readonly name: string;
  readonly manufacturer: string;
}

/** The browser's, not the one set in the suite: a new setting starts from what the user's system tells. */
const preferredLanguage = LanguageDetector.getPreferredLanguage();

export const generalSettingsDefaults = {
  language: preferredLanguage,
  theme: ThemePreference.Light,
  /** The names of notes and chords that stay when the language changes, by app and setting. */
  chosenNames: {} as Readonly<Record<string, NoteNaming>>,
};

/** The settings that all apps share, with their defaults. */
const appSettingsDefaults = {
  /** Members of a school see the home that it has arranged. */
  displaySchoolHomeCustomization: true,
  /** Members of a school see its leaderboards where it has some. */
  displaySchoolLeaderboards: true,
  /** The user takes part in the leaderboards. Kept equal to the flag in the account. */
  leaderboards: false,
};

/** The settings that the two apps with a classic sound bank share, with their defaults. */
const classicSoundDefaults = {
  /** 2 answers fastest, 6 suits the slowest computers. */
  audioBufferSizeMultiplier: 2,
  soundBank: ClassicSoundBank.Piano,
  randomExcludedSoundBanks: [] as readonly ClassicSoundBank[],
};

const midiDefaults = {
  isMIDIEnabled: false,
  excludedMIDIInputs: [] as readonly MIDIInputName[],
};

export const zavSettingsDefaults = {
  noteNames: getDefaultNoteNamesFromLanguage(AppId.ZAV, preferredLanguage),
  chordNoteNames: getDefaultChordNamesFromLanguage(preferredLanguage),
  autoGoToNextQuestion: false,
  /** Every drill is open, whatever came before it. */
  freeProgression: false,
  playNotesInSpellingDrills: true,
  intervalSustainMode: SustainMode.SustainNotes,
  chordSustainMode: SustainMode.SustainNotes,
  stopTheSoundWhenAQuestionEnds: false,
  ...appSettingsDefaults,
  ...classicSoundDefaults,
  /** Questions between two random instruments, or `randomSoundBankOncePerDrill`. */
  randomSoundBankFrequency: 1,
};

export const yoskSettingsDefaults = {
  noteNames: getDefaultNoteNamesFromLanguage(AppId.YOSK, preferredLanguage),
  isSoundEnabled: true,
  noteInputStyle: NoteInputStyle.Wheel,
  /** The keyboard chooses its range by drill, so that no answer needs an octave jump. */
  useSmartKeyboard: false,
  displayStyle: DisplayStyle.Modern,
  animatedSheetMusic: true,
  nameOfWrongNotes: true,
  nameOfCorrectNotes: false,
  noteValues: NoteValuesOption.QuarterNotes,
  ...midiDefaults,
  checkMIDIOctaves: false,
  /** In semitones. */
  controllerTransposition: 0,
  /** Nothing turns the microphone on yet. */
  isMicrophoneEnabled: false,
  checkMicrophoneOctaves: false,
  microphoneTransposition: 0,
  microphoneDetectionSpeed: MicrophoneDetectionSpeed.Fast,
  ...appSettingsDefaults,
  ...classicSoundDefaults,
  randomSoundBankFrequency: randomSoundBankOncePerDrill,
};

export const kivSettingsDefaults = {
  displayStyle: DisplayStyle.Modern,
  twoVoiceLayout: TwoVoiceLayout.topRight_bottomLeft,
  /** With an instrument that holds its notes, how long they are held counts too. */
  checkForDurationInDictations: true,
  countOffInDictations: false,
  /** Two beats in place of a whole bar. */
  abbreviatedCountOff: false,
  ...midiDefaults,
  /** Sound banks of rhythms go by their code names. */
  metronomeSoundBank: "classic",
  instrumentSoundBank: "piano",
  twoVoiceInstrument1SoundBank: "piano",
  twoVoiceInstrument2SoundBank: "guitar",
  stereoSound: true,
  metronomeVolumeModifier: 1,
  instrumentVolumeModifier: 1,
  instrument1VolumeModifier: 1,
  instrument2VolumeModifier: 1,
  ...appSettingsDefaults,
};
