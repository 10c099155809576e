/** What the generator of the sounds tells the page. Both files lie in the folder of all sounds. */
export const generatorFiles = {
  /** Another text whenever the sounds are others. */
  mark: "generator.txt",
  /** There until the last sound is made. Its text changes as the work goes on. */
  progress: "progress.txt",
};
