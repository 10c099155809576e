/** The free practice on the desk as it is stored. Volumes are from 0 to 1. */
export interface FreePracticeConfig {
  readonly tempo: number;
  readonly twoVoices: boolean;
  readonly loop: boolean;
  readonly swingEighths: boolean;
  readonly multipleTimeSignatures: boolean;
  readonly countOff: boolean;
  readonly abbreviatedCountOff: boolean;
  /** Sound banks by their code names. */
  readonly metronome: string;
  readonly instrument: string;
  readonly instrument1: string;
  readonly instrument2: string;
  readonly metronomeVolume: number;
  readonly instrumentVolume: number;
  readonly instrument1Volume: number;
  readonly instrument2Volume: number;
  /** The bars of each staff, as Base64 of their JSON. */
  readonly staves: readonly (readonly string[])[];
}
