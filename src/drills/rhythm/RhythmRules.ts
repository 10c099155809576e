/** The rules by which generated rhythms place their elements. Drills store the numbers. */
export enum RhythmRules {
  /** The beats of the whole meter decide. */
  Simple = 1,
  /** Only the beats that an element covers decide, and it may run from the middle of one to the middle of the next. */
  Advanced = 5,
}
