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
  /** What each second leaves of a note that is held; as the instrument has it, when left out. */
  levelAfterSecond?: number;
  /** By how much it is louder than all other sounds. */
  accentDecibels?: number;
  /** What lies below is thinned out, in favour of the overtones. */
  bassCutHertz?: number;
  /** Only what is heard after the key has been let go. */
  isRelease?: boolean;
  files: SoundFile[];
}
