import { PGlite, protocol } from "@electric-sql/pglite";

/**
 * PostgreSQL answers a grave failure, such as a log that cannot be written, by ending its process. The embedded engine
 * has none to end: it goes on in a broken state, in which a later statement can loop for ever and stop this whole
 * program. This one takes no more statements after such a failure.
 */
export class Engine extends PGlite {
  /** Told once. The files are whole, and an engine that opens them anew finds everything that was committed. */
  onBreakdown = (_failure: Error) => {};
  private failure?: Error;

  get isBroken(): boolean {
    return this.failure !== undefined;
  }

  /** Every step of a statement comes through here, and so does the rollback after a failed one. */
  override async execProtocolStream(...step: Parameters<PGlite["execProtocolStream"]>) {
    if (this.failure) throw this.failure;
    try {
      return await super.execProtocolStream(...step);
    } catch (error) {
      const isOrdinary = error instanceof protocol.messages.DatabaseError && error.severity === "ERROR";
      if (!isOrdinary) {
        this.failure = error as Error;
        this.onBreakdown(this.failure);
      }
      throw error;
    }
  }
}
