/** A limit is only there to end a hang, so it leaves room for a machine that is many times slower than usual. */
export const waitLimitMs = 120_000;

/** Longer than a wait, whose failure says what it waited for. */
export const testLimitMs = 3 * waitLimitMs;
