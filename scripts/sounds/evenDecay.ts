const blockSeconds = 0.05;
const highestGain = 20;

/**
 * Lets a held note die away evenly. By itself a piano note is soon so soft that its length cannot be heard, and its
 * damping would sound like a note of its own.
 */
export function evenDecay(sides: readonly Float32Array[], rate: number, levelAfterSecond: number): Float32Array[] {
  const blockFrames = blockSeconds * rate;
  const levels = Array.from({ length: Math.ceil(sides[0]!.length / blockFrames) }, (_, block) =>
    measureLevel(sides, block * blockFrames, blockFrames),
  );
  const loudest = Math.max(...levels);
  const struckAt = levels.indexOf(loudest);
  const gains = levels.map((level, block) => {
    if (block <= struckAt) return 1;
    const wanted = loudest * levelAfterSecond ** ((block - struckAt) * blockSeconds);
    return Math.min(highestGain, Math.max(1, wanted / level));
  });
  return sides.map((samples) =>
    samples.map((sample, i) => {
      // Each gain holds for the middle of its block.
      const place = Math.max(0, i / blockFrames - 0.5);
      const block = Math.floor(place);
      const next = gains[block + 1] ?? gains[block]!;
      return sample * (gains[block]! + (next - gains[block]!) * (place - block));
    }),
  );
}

function measureLevel(sides: readonly Float32Array[], start: number, frames: number): number {
  let power = 0;
  for (const samples of sides) for (const sample of samples.subarray(start, start + frames)) power += sample ** 2;
  return Math.sqrt(power / frames);
}
