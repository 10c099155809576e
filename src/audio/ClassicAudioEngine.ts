import { debugLogging } from "../core/build";
import { ClassicSoundBank } from "../core/ClassicSoundBank";
import type { ErrorRecord } from "../core/errors/ErrorRecord";
import { Log } from "../core/errors/Log";
import type { Note } from "../music/pitch/Note";
import { ClassicSoundBanks } from "./banks/ClassicSoundBanks";
import { SoundBankStorage } from "./banks/SoundBankStorage";
import { AudioEngine } from "./mixer/AudioEngine";
import { AudioFileLocation } from "./mixer/AudioFileLocation";
import { AudioFileType } from "./mixer/AudioFileType";
import type { AudioSession } from "./mixer/AudioSession";
import { AudioStatus } from "./mixer/AudioStatus";
import { centrePan } from "./mixer/AudioUtils";
import { LoadMode } from "./mixer/LoadMode";

const nanosPerMs = 1_000_000;

/** While a note sounds, its answer is judged and the next question drawn. A slow laptop is busy with that for so long. */
const reserveMs = 80;

const zavFadeOutMs = 150;
/** Strings need more time to sound natural. */
const zavStringsFadeOutMs = 250;

/** Plays notes, chords and melodies on the instrument of an app. What begins to sound silences what came before. */
export class ClassicAudioEngine extends AudioEngine {
  protected override readonly silencesOlderSessions = true;

  constructor(
    errorHandler: (error: ErrorRecord) => void,
    outputSampleRate: number,
    bufferSizeMultiplier: number,
    private soundBank = ClassicSoundBank.Piano,
  ) {
    super(errorHandler, outputSampleRate, { bufferSizeMultiplier, reserveMs });
  }

  /** For the notes that are added from now on. */
  setSoundBank(bank: ClassicSoundBank): void {
    this.soundBank = bank;
  }

  getCurrentSoundBank(): ClassicSoundBank {
    return this.soundBank;
  }

  /** How long a note fades in Zavelin when the next one takes its place. */
  getZAVCurrentSoundBankNotesFadeOutTime(): number {
    return this.soundBank === ClassicSoundBank.Strings ? zavStringsFadeOutMs : zavFadeOutMs;
  }

  /** Plays notes one by one or, with 0 ms between them, as a chord. A legato note ends when the next one begins. */
  playNotes(notes: readonly Note[], msBetweenNotes: number, legato = false, fadeOutMs = 0): AudioSession {
    const startTimesMs = notes.map((_, i) => i * msBetweenNotes);
    return this.playNotesAtTimecodes(notes, legato, fadeOutMs, ...startTimesMs);
  }

  /** Takes a start time for each note. */
  playNotesAtTimecodes(
    notes: readonly Note[],
    legato: boolean,
    fadeOutMs: number,
    ...startTimesMs: readonly number[]
  ): AudioSession {
    if (debugLogging) {
      Log.D(
        `ClassicAudioEngine: Playing ${notes.length} notes (${notes.join(", ")} - at ${startTimesMs.join(", ")} ms)`,
      );
    }
    const session = this.getNewAudioSession();
    for (const [i, note] of notes.entries()) {
      const startMs = startTimesMs[i]!;
      const nextStartMs = startTimesMs[i + 1];
      const durationMs = legato && nextStartMs !== undefined ? nextStartMs - startMs : -1;
      this.addNoteToAudioSession(session, note, startMs, durationMs, fadeOutMs);
    }
    return this.play(session);
  }

  playNote(note: Note, startMs = 0, durationMs = -1, fadeOutMs = 0): AudioSession {
    const session = this.getNewAudioSession();
    this.addNoteToAudioSession(session, note, startMs, durationMs, fadeOutMs);
    return this.play(session);
  }

  /** The session may already play, as long as the note begins later. Without a duration the note rings out. */
  addNoteToAudioSession(session: AudioSession, note: Note, startMs = 0, durationMs = -1, fadeOutMs = 0): void {
    const bank = this.soundBank;
    const octave = note.getSoundingOctave();
    const semitone = note.getNumber();
    const place = session.getTrack(0)?.getItems().length ?? 0;
    const source = this.addAudioSource(
      `${session.getID()}/${place}/${ClassicSoundBanks.getCodeName(bank)}/${octave}_${semitone}`,
      AudioFileType.WAV,
      AudioFileLocation.ClassicDatatable,
      SoundBankStorage.getClassicSoundBankId(bank, this.getOutputSampleRate(), octave, semitone),
      ClassicSoundBanks.getChannelConfiguration(bank),
      null,
      LoadMode.Stream,
    );
    session.addItemToDefaultTrack(
      source,
      startMs * nanosPerMs,
      ClassicSoundBanks.getVolumeModifier(bank),
      centrePan,
      durationMs < 0 ? -1 : (startMs + durationMs) * nanosPerMs,
      fadeOutMs,
    );
  }

  /** When the last note of a session is heard, in ms of the page's clock. For sessions that have started. */
  getLastNoteStartTime(session: AudioSession): number {
    const latencyNanos = Math.max(0, this.getEstimatedAudioLatency());
    const timecode = session.getTrack(0)?.getItems().at(-1)?.timecode ?? 0;
    return Math.round(session.getStartTime_uptimeMillis() + (timecode + latencyNanos) / nanosPerMs);
  }

  override startAudioSession(sessionOrID: AudioSession | string): void {
    super.startAudioSession(sessionOrID);
    const session = this.findAudioSession(sessionOrID)!;
    // All that is asked for while there is no sound device would begin together as soon as there is one.
    if (this.getAudioStatus() === AudioStatus.AudioStarting) this.stopOlderAudioSessions(session);
  }

  private play(session: AudioSession): AudioSession {
    try {
      this.startAudioSession(session);
    } catch (error) {
      // The drill goes on without the sound.
      this.onAudioError(error);
    }
    return session;
  }
}
