import { ClassicSoundBank } from "../../../src/core/ClassicSoundBank";
import { playClassicNote } from "../classic/playClassicNote";
import { removeHiss } from "../classic/removeHiss";
import { playNote, squareWave } from "../synthesizer";
import { letGo } from "./damping";
import { evenDecay } from "./evenDecay";
import { pluckViolin } from "./pluckViolin";

/** Pentatonic: notes picked at random agree, also in two voices. */
const scale = [0, 2, 4, 7, 9, 12, 14, 16];

const staccatoSeconds = 0.12;

/** Above this, only hiss is left of a recorded note after a second or two. */
const hissFromHertz = 1500;

/** Plays one of the notes of a bank, counted from 0, for at most so long. */
export type Melody = (take: number, seconds: number) => Promise<Float32Array>;

export const melodies: Record<string, Melody> = {
  piano: hold(ClassicSoundBank.Piano, 60),
  guitar: hold(ClassicSoundBank.Guitar, 48),
  pizzicato_violin: async (take) => pluckViolin(67 + scale[take]!, 1),
  staccato_piano: async (take) => letGo(await play(ClassicSoundBank.Piano, 60 + scale[take]!, 1), staccatoSeconds),
  async chiptune(take) {
    const held = { heldSeconds: staccatoSeconds, seconds: 1 };
    // The soundfont's square wave is a little sharp.
    const [samples] = await playNote({ program: squareWave, key: 60 + scale[take]!, cents: -2, ...held });
    return samples;
  },
};

/** The instrument of a classic bank as it was recorded. Its right microphone is left out: it would blur the attack. */
async function play(bank: ClassicSoundBank, key: number, seconds: number): Promise<Float32Array> {
  const [samples] = await playClassicNote({ bank, key, seconds, isNatural: true });
  return samples!;
}

function hold(bank: ClassicSoundBank, firstKey: number): Melody {
  return async (take, seconds) => {
    const samples = await play(bank, firstKey + scale[take]!, seconds);
    return evenDecay(removeHiss([samples], hissFromHertz)[0]!);
  };
}
