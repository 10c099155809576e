/** Refuses an argument that is out of range. Called before anything is changed, so that a refusal leaves no trace. */
export function checkArgument(isValid: boolean): asserts isValid {
  if (!isValid) throw new Error("Illegal argument exception");
}
