/** The polyrhythm on the desk as it is stored. Volumes are from 0 to 1. */
export interface PolyrhythmsConfig {
  readonly firstNumber: number;
  readonly secondNumber: number;
  readonly display: number;
  readonly tempo: number;
  readonly decomposition: boolean;
  readonly halfDecomposition: boolean;
  /** Sound banks by their code names. */
  readonly metronome: string;
  readonly instrument1: string;
  readonly instrument2: string;
  readonly metronomeVolume: number;
  readonly decompositionVolume: number;
  readonly instrument1Volume: number;
  readonly instrument2Volume: number;
  /** Bars that the user wrote for each voice, as Base64 of their JSON. */
  readonly customBarFirstNumber: string | null;
  readonly customBarSecondNumber: string | null;
  /** The bar that the user left before it was full, and its voice, counted from 0. */
  readonly unfinished?: { readonly voice: number; readonly bar: string };
}
