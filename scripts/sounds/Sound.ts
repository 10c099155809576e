import type { Note } from "./synthesizer";

export interface SoundFile {
  /** Below the folder of all sounds. */
  path: string;
  rate: number;
  /** Its length; as long as there is something to hear, when left out. */
  frames?: number;
}

/** One sound of a bank, and the files that hold it. */
export interface Sound {
  note: Note;
  channels: number;
  /** At which the apps play it. */
  volume: number;
  /** Dies away evenly, so that its length can be heard. */
  isHeld?: boolean;
  /** Only what is heard after the key has been let go. */
  isRelease?: boolean;
  files: SoundFile[];
}
