import { Fraction } from "./Fraction";

/** The members of a stored object, read one by one: laid over a live object, they could replace its methods. */
export function membersOf(stored: unknown): Readonly<Record<string, unknown>> {
  return Object(stored) as Readonly<Record<string, unknown>>;
}

/** A stored value, or the standard one where it is missing or of another type. */
export function valueOr<Value>(stored: unknown, standard: Value): Value {
  return typeof stored === typeof standard ? (stored as Value) : standard;
}

/** Reads a length. A value without whole numbers becomes a length of nothing, which no note and no beat has. */
export function readFraction(stored: unknown): Fraction {
  const { numerator, denominator } = membersOf(stored);
  if (!Number.isSafeInteger(numerator) || !Number.isSafeInteger(denominator)) return new Fraction(0, 1);
  return new Fraction(numerator as number, denominator as number);
}
