/** The number of a level or chapter in a route. What does not exist leads to the first one. */
export function readPlace(parameter: string | undefined, last: number): number {
  const number = Number(parameter);
  return Number.isInteger(number) && number >= 1 && number <= last ? number : 1;
}
