/** The files in which the generator of the sounds tells others of its work. They lie in the folder of all sounds. */
export const generatorFiles = {
  /** Another text whenever the sounds are others. */
  mark: "generator.txt",
  /** There until the last sound is made. Its text changes as the work goes on. */
  progress: "progress.txt",
};
