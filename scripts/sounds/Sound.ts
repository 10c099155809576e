/** One sound file, and how it is made. */
export interface Sound {
  /** Below the folder of all sounds. */
  path: string;
  /** At which the apps play it. */
  volume: number;
  /** Its length, where that is promised; else it lasts as long as there is something to hear. */
  frames?: number;
  /** Sounds with the same source are made by one process, which then has to unpack a recording only once. */
  source: string;
  /** The finished sound: one side, or the left and the right one. */
  record(): Promise<Float32Array[]>;
}
