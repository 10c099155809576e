import { DatabaseError, Pool, types, type PoolClient } from "pg";
import { DatabaseAway, type Database, type Queries } from "./Database";

const CONNECTION_TIMEOUT_MS = 10_000;

// Whole numbers of 64 bits arrive as text by default. None here leaves the range in which JavaScript counts exactly.
types.setTypeParser(types.builtins.INT8, Number);

/** A PostgreSQL server, or any cluster that speaks its language. */
export function openPostgresDatabase(url: string, connectionTimeoutMillis = CONNECTION_TIMEOUT_MS): Database {
  const pool = new Pool({ connectionString: url, connectionTimeoutMillis });
  // Whoever starts the program hears of a database that was never there from the first statement.
  let state: "not reached yet" | "reached" | "lost" = "not reached yet";

  function noteLoss(error: NodeJS.ErrnoException): DatabaseAway {
    // Several refused connections come as one error without a message.
    const reason = error.message || error.code;
    if (state === "reached") {
      console.error(`The connection to the database was lost: ${reason}`);
      state = "lost";
    }
    return new DatabaseAway(reason, { cause: error });
  }

  // Unheard, the news of a broken connection would end the process. The pool passes on only that of idle ones.
  pool.on("connect", (connection) => connection.on("error", noteLoss));
  pool.on("error", () => {});

  /** Waits for work with the server, and tells a statement that has failed from a server that is away. */
  async function reach<Result>(work: Promise<Result>): Promise<Result> {
    try {
      const result = await work;
      if (state === "lost") console.error("The database is connected again.");
      state = "reached";
      return result;
    } catch (error) {
      throw isOfStatement(error) ? error : noteLoss(error as Error);
    }
  }

  const queriesOf = (connection: Pool | PoolClient): Queries => ({
    query: async (statement, values = []) => (await reach(connection.query<never>(statement, [...values]))).rows,
  });

  return {
    ...queriesOf(pool),
    async transaction(work) {
      const connection = await reach(pool.connect());
      try {
        await reach(connection.query("BEGIN"));
        const result = await work(queriesOf(connection));
        // After a failed statement the server answers COMMIT with a rollback, and without an error.
        const { command } = await reach(connection.query("COMMIT"));
        if (command !== "COMMIT") throw new Error("The transaction was rolled back, because a statement had failed.");
        connection.release();
        return result;
      } catch (error) {
        // A closed connection is rolled back by the server, even when it was the connection that failed.
        connection.release(true);
        throw error;
      }
    },
    close: () => pool.end(),
  };
}

/** Other errors than the server's own are the network's. With the codes 57P… it says that it is ending or starting. */
function isOfStatement(error: unknown): boolean {
  return error instanceof DatabaseError && !error.code?.startsWith("57P");
}
