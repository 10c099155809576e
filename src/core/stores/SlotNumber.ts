/** The parts in which an app's data travels to the user's other devices, as the cloud numbers them. */
export enum SlotNumber {
  /** The last drill, and the tutorials and hints that were shown. */
  Whereabouts = 0,
  Progress = 1,
  QuickDrills = 2,
  FreePractice = 3,
}
