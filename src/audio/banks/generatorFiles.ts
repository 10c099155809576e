/** The files in which the generator of the sounds tells others of its work. They lie in the folder of all sounds. */
export const generatorFiles = {
  /** Another text whenever the sounds are others. */
  mark: "generator.txt",
  /** There until the last sound is made. Its text changes as the work goes on. */
  progress: "progress.txt",
  /**
   * How many frames a sound has at the rate that it is not made at, by its path below the folder: for the program that
   * serves it converted. It names the sounds whose length is promised.
   */
  lengths: "lengths.json",
};
