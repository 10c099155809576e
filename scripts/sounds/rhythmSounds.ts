import { InstrumentSoundBank } from "../../src/audio/banks/InstrumentSoundBank";
import { MetronomeSoundBank } from "../../src/audio/banks/MetronomeSoundBank";
import type { RhythmSoundBank } from "../../src/audio/banks/RhythmSoundBank";
import { sampleRates } from "../../src/audio/banks/sampleRates";
import { getReleaseAudioSourceVolumeModifier } from "../../src/audio/rhythm/RhythmVoice";
import { audioBase } from "../../src/core/build";
import type { Sound } from "./Sound";
import { drumKit, type Note } from "./synthesizer";

/** Plays one of the takes of a bank, counted from 0. */
type Player = (take: number) => Partial<Note> & Pick<Note, "program" | "key">;

/** Pentatonic: notes picked at random agree, also in two voices. */
const scale = [0, 2, 4, 7, 9, 12, 14, 16];
const melody =
  (program: number, firstKey: number, details: Partial<Note>): Player =>
  (take) => ({ program, key: firstKey + scale[take]!, ...details });

/** Each is a little lower and duller, like one struck less hard. All are equally loud, or some would sound accented. */
const strokes =
  (key: number, cents = 0): Player =>
  (take) => ({ program: drumKit, key, cents: cents - 40 * take, brightness: 64 - 6 * take });

const clicks =
  (program: Note["program"], keys: readonly number[], details: Partial<Note> = {}): Player =>
  (take) => ({ program, key: keys[take]!, ...details });

/** The app counts on it when it chooses how loud to damp a note. */
const levelAfterSecond = getReleaseAudioSourceVolumeModifier(1_000_000_000);

/** A whole note at the slowest tempo lasts as long. */
const wholeNote = { seconds: 8 };

const metronomes: Record<string, Player> = {
  // Well above the woodblocks among the instruments, which would otherwise be taken for it.
  classic: clicks(drumKit, [76, 77], { cents: 1000 }),
  digital: clicks(80, [93, 88], { heldSeconds: 0.04 }),
  drumsticks: clicks(drumKit, [37, 31]),
};

/** General MIDI lacks some hand drums: they are its congas, bongos and timbales at another pitch. */
const instruments: Record<string, Player> = {
  piano: melody(0, 60, wholeNote),
  guitar: melody(27, 48, wholeNote),
  pizzicato_violin: melody(32, 67, { heldSeconds: 0.2 }),
  staccato_piano: melody(0, 60, { heldSeconds: 0.12 }),
  chiptune: melody(80, 60, { heldSeconds: 0.12 }),
  conga_high: strokes(63, 200),
  conga_medium: strokes(64),
  conga_low: strokes(64, -400),
  kendang_high: strokes(62, 300),
  kendang_low: strokes(66, -300),
  bongo_high: strokes(60),
  bongo_low: strokes(61),
  djembe: strokes(65, -500),
  darabuka: strokes(65, 200),
  clave: strokes(75),
  woodblock_high: strokes(76),
  woodblock_low: strokes(77),
  cowbell_high: strokes(56, 200),
  cowbell_low: strokes(56, -300),
  tambourine: strokes(54),
  hihat: strokes(42),
  snare: strokes(38),
  kick: strokes(36),
};

/** Of the strong and the weak click. */
const clickAccentsDecibels = [3, -1];

const bassCutsHertz: Record<string, number> = { kick: 250, conga_low: 300 };

export function listRhythmSounds(): Sound[] {
  return [
    ...MetronomeSoundBank.getSoundBankList().flatMap((bank) =>
      listTakes(bank, metronomes).map((sound, click) => ({ ...sound, accentDecibels: clickAccentsDecibels[click] })),
    ),
    ...InstrumentSoundBank.getSoundBankList().flatMap((bank) => [
      ...listTakes(bank, instruments),
      ...(bank.hasReleaseAudioSources() ? listReleases(bank) : []),
    ]),
  ];
}

function listTakes(bank: RhythmSoundBank, players: Record<string, Player>): Sound[] {
  return Array.from({ length: bank.getNumberOfAudioSources() }, (_, take) => ({
    note: { seconds: 1, ...players[bank.getCodeName()]!(take) },
    channels: bank.getChannelConfiguration(),
    levelAfterSecond: bank.hasReleaseAudioSources() ? levelAfterSecond : undefined,
    bassCutHertz: bassCutsHertz[bank.getCodeName()],
    volume: bank.getVolumeModifier(),
    files: sampleRates.map((rate) => ({ path: bank.getFileURL(rate, take).replace(audioBase, ""), rate })),
  }));
}

function listReleases(bank: InstrumentSoundBank): Sound[] {
  return listTakes(bank, instruments).map((sound, take) => ({
    ...sound,
    isRelease: true,
    files: sampleRates.map((rate) => ({ path: bank.getReleaseFileURL(rate, take).replace(audioBase, ""), rate })),
  }));
}
