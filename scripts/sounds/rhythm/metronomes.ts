import { drumKit, playNote, squareWave, type Note } from "../synthesizer";

type Click = Omit<Note, "seconds">;

/** The strong and the weak click. */
const metronomes: Record<string, readonly [Click, Click]> = {
  // Woodblocks, well above those among the instruments, which would otherwise be taken for them.
  classic: [
    { program: drumKit, key: 76, cents: 1000 },
    { program: drumKit, key: 77, cents: 1000 },
  ],
  digital: [
    { program: squareWave, key: 93, heldSeconds: 0.04 },
    { program: squareWave, key: 88, heldSeconds: 0.04 },
  ],
  drumsticks: [
    { program: drumKit, key: 37 },
    { program: drumKit, key: 31 },
  ],
};

export async function playClick(code: string, click: number): Promise<Float32Array> {
  const [samples] = await playNote({ ...metronomes[code]![click]!, seconds: 1 });
  return samples;
}
