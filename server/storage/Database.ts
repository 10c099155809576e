export interface Queries {
  /** Values stand in the statement as $1, $2 and so on, never as text. */
  query<Row>(statement: string, values?: readonly unknown[]): Promise<Row[]>;
}

/** Why nothing could be asked. The database itself has told the log, once for all who find it away. */
export class DatabaseAway extends Error {}

/** PostgreSQL, wherever it runs. What a call has written is safe by the time it returns. */
export interface Database extends Queries {
  /** Keeps everything that `work` writes, or nothing when it fails. */
  transaction<Result>(work: (queries: Queries) => Promise<Result>): Promise<Result>;
  close(): Promise<void>;
}
