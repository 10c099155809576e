/**
 * `npm test` leaves room for a machine that is many times slower than usual. Whoever runs a few tests by themselves wants to
 * hear soon which of them fail.
 */
export const waitLimitMs = process.env["LORVAN_PATIENT_TESTS"] ? 120_000 : 10_000;

/** Only there to end a hang, and longer than a wait, whose failure says what it waited for. */
export const testLimitMs = 360_000;
