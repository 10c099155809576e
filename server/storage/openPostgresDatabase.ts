import { Pool, types, type PoolClient } from "pg";
import type { Database, Queries } from "./Database";

const CONNECTION_TIMEOUT_MS = 10_000;

// Whole numbers of 64 bits arrive as text by default. None here leaves the range in which JavaScript counts exactly.
types.setTypeParser(types.builtins.INT8, Number);

/** A PostgreSQL server, or any cluster that speaks its language. */
export function openPostgresDatabase(url: string): Database {
  const pool = new Pool({ connectionString: url, connectionTimeoutMillis: CONNECTION_TIMEOUT_MS });
  // Unheard, the news of a broken connection would end the process. The pool passes on only that of idle ones.
  pool.on("connect", (connection) => {
    connection.on("error", (error) => console.error("A connection to the database was lost:", error.message));
  });
  pool.on("error", () => {});
  return {
    ...queriesOf(pool),
    async transaction(work) {
      const connection = await pool.connect();
      try {
        await connection.query("BEGIN");
        const result = await work(queriesOf(connection));
        // After a failed statement the server answers COMMIT with a rollback, and without an error.
        const { command } = await connection.query("COMMIT");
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

function queriesOf(connection: Pool | PoolClient): Queries {
  return { query: async (statement, values = []) => (await connection.query<never>(statement, [...values])).rows };
}
