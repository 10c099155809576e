export const MathUtils = {
  /** The greatest common divisor of the absolute values. */
  gcd(a: number, b: number): number {
    while (b !== 0) [a, b] = [b, a % b];
    return Math.abs(a);
  },

  lcm(a: number, b: number): number {
    if (a === 0 || b === 0) return 0;
    return Math.abs((a / MathUtils.gcd(a, b)) * b);
  },
};
