/**
 * The mode of a key; its number fills the thousands of a degree id.
 */
export enum KeyMode {
  Major = 0,
  Minor = 1,
}
