/** A number from 0 to 1 that looks like chance, yet is the same for the same two numbers. */
export function scatter(a: number, b: number): number {
  const wide = Math.sin(a * 12.9898 + b * 78.233) * 43758.5453;
  return wide - Math.floor(wide);
}
