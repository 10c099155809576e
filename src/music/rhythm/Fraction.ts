import { MathUtils } from "./MathUtils";

/**
 * An exact length in whole notes: 3/16 is a dotted eighth. Arithmetic changes the fraction itself and reduces it, so
 * that a walk through a bar gets by with a few fractions. Whoever works on a shared length copies it first.
 */
export class Fraction {
  numerator: number;
  denominator: number;

  /** Stored as given and not reduced: a 4/4 bar equals 1/1 but has to go on printing 4/4. */
  constructor(numerator = 1, denominator = 1) {
    this.numerator = numerator;
    this.denominator = denominator;
  }

  static clone(fraction: Fraction): Fraction {
    return new Fraction(fraction.numerator, fraction.denominator);
  }

  static cloneInto(source: Fraction, target: Fraction): void {
    target.setValue(source.numerator, source.denominator);
  }

  setValue(numerator: number, denominator: number): void {
    this.numerator = numerator;
    this.denominator = denominator;
  }

  // Compared crosswise, so that neither side has to be reduced.
  isEqualTo(numerator: number, denominator: number): boolean {
    return this.numerator * denominator === numerator * this.denominator;
  }

  isGreaterThan(numerator: number, denominator: number): boolean {
    return this.numerator * denominator > numerator * this.denominator;
  }

  isGreaterOrEqualThan(numerator: number, denominator: number): boolean {
    return this.numerator * denominator >= numerator * this.denominator;
  }

  isLessThan(numerator: number, denominator: number): boolean {
    return this.numerator * denominator < numerator * this.denominator;
  }

  isLessOrEqualThan(numerator: number, denominator: number): boolean {
    return this.numerator * denominator <= numerator * this.denominator;
  }

  /** Whether the other length fits into this one without remainder. Nothing is a multiple of zero. */
  isAMultipleOf(numerator: number, denominator: number): boolean {
    return numerator !== 0 && (this.numerator * denominator) % (this.denominator * numerator) === 0;
  }

  isEqualToFraction(other: Fraction): boolean {
    return this.isEqualTo(other.numerator, other.denominator);
  }

  isGreaterThanFraction(other: Fraction): boolean {
    return this.isGreaterThan(other.numerator, other.denominator);
  }

  isGreaterOrEqualThanFraction(other: Fraction): boolean {
    return this.isGreaterOrEqualThan(other.numerator, other.denominator);
  }

  isLessThanFraction(other: Fraction): boolean {
    return this.isLessThan(other.numerator, other.denominator);
  }

  isLessOrEqualThanFraction(other: Fraction): boolean {
    return this.isLessOrEqualThan(other.numerator, other.denominator);
  }

  isAMultipleOfFraction(other: Fraction): boolean {
    return this.isAMultipleOf(other.numerator, other.denominator);
  }

  add(numerator: number, denominator: number): void {
    // Adding nothing leaves even an unreduced fraction as it was written.
    if (numerator === 0) return;
    this.setValue(this.numerator * denominator + numerator * this.denominator, this.denominator * denominator);
    this.reduce();
  }

  subtract(numerator: number, denominator: number): void {
    this.add(-numerator, denominator);
  }

  multiply(numerator: number, denominator: number): void {
    this.setValue(this.numerator * numerator, this.denominator * denominator);
    this.reduce();
  }

  divide(numerator: number, denominator: number): void {
    this.multiply(denominator, numerator);
  }

  addFraction(other: Fraction): void {
    this.add(other.numerator, other.denominator);
  }

  subtractFraction(other: Fraction): void {
    this.subtract(other.numerator, other.denominator);
  }

  multiplyByFraction(other: Fraction): void {
    this.multiply(other.numerator, other.denominator);
  }

  divideByFraction(other: Fraction): void {
    this.divide(other.numerator, other.denominator);
  }

  reduce(): void {
    const divisor = MathUtils.gcd(this.numerator, this.denominator);
    this.setValue(this.numerator / divisor, this.denominator / divisor);
  }

  getReducedNumerator(): number {
    return this.numerator / MathUtils.gcd(this.numerator, this.denominator);
  }

  getReducedDenominator(): number {
    return this.denominator / MathUtils.gcd(this.numerator, this.denominator);
  }

  getFloatValue(): number {
    return this.numerator / this.denominator;
  }

  equals(other: unknown): boolean {
    return other instanceof Fraction && this.isEqualToFraction(other);
  }

  toString(): string {
    return `${this.numerator}/${this.denominator}`;
  }
}
