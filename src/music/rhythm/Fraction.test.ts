import { expect, test } from "vitest";
import { Fraction } from "./Fraction";
import { MathUtils } from "./MathUtils";

test.each([
  { change: "1/4 + 1/8", result: "3/8" },
  { change: "0/1 + 2/8", result: "1/4" },
  { change: "2/8 + 0/1", result: "2/8" },
  { change: "3/8 - 3/8", result: "0/1" },
  { change: "1/8 - 1/4", result: "-1/8" },
  { change: "0/1 - 1/4", result: "-1/4" },
  { change: "1/4 * 3/2", result: "3/8" },
  { change: "2/8 * 1/1", result: "1/4" },
  { change: "1/2 : 3/2", result: "1/3" },
])("$change is $result", ({ change, result }) => {
  const [n, d, operation, otherN, otherD] = change.split(/[ /]/);
  const fraction = new Fraction(Number(n), Number(d));
  const other = new Fraction(Number(otherN), Number(otherD));
  if (operation === "+") fraction.addFraction(other);
  if (operation === "-") fraction.subtractFraction(other);
  if (operation === "*") fraction.multiplyByFraction(other);
  if (operation === ":") fraction.divideByFraction(other);
  expect(fraction.toString()).toBe(result);
});

test.each([
  { a: [2, 8], b: [1, 4], order: 0 },
  { a: [-1, 8], b: [0, 1], order: -1 },
  { a: [3, 8], b: [1, 4], order: 1 },
] as const)("$a compared with $b", ({ a, b, order }) => {
  const fraction = new Fraction(...a);
  const other = new Fraction(...b);
  expect({
    equal: fraction.isEqualToFraction(other),
    greater: fraction.isGreaterThanFraction(other),
    greaterOrEqual: fraction.isGreaterOrEqualThanFraction(other),
    less: fraction.isLessThanFraction(other),
    lessOrEqual: fraction.isLessOrEqualThanFraction(other),
  }).toEqual({
    equal: order === 0,
    greater: order > 0,
    greaterOrEqual: order >= 0,
    less: order < 0,
    lessOrEqual: order <= 0,
  });
});

test("three quarters hold quarters but no half notes, and nothing is a multiple of zero", () => {
  const fraction = new Fraction(3, 4);
  expect(fraction.isAMultipleOf(1, 4)).toBe(true);
  expect(fraction.isAMultipleOf(1, 2)).toBe(false);
  expect(fraction.isAMultipleOf(0, 1)).toBe(false);
});

test("common divisors and multiples ignore the sign", () => {
  expect([MathUtils.gcd(-12, 18), MathUtils.gcd(5, 0), MathUtils.gcd(0, 0)]).toEqual([6, 5, 0]);
  expect([MathUtils.lcm(4, 6), MathUtils.lcm(-4, 6), MathUtils.lcm(0, 5)]).toEqual([12, 12, 0]);
});
