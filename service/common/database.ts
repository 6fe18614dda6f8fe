import { chmodSync, existsSync } from 'node:fs';
import { dirname } from 'node:path';
import { DatabaseSync, type SQLTagStore } from 'node:sqlite';
import { dataFaultOf, sqliteCodeOf } from './dataFaults.ts';

/**
 * The one SQLite file in which everything stands. All calls are synchronous, so a transaction is
 * never interleaved with another request.
 */
export interface Database {
  /** Queries as tagged templates: sql.get`SELECT … WHERE id = ${id}`; values are always bound. */
  readonly sql: SQLTagStore;
  /** All of the work or none of it; inside another transaction it becomes a part of that one. */
  transaction<Result>(work: () => Result): Result;
  /** Runs once the current transaction is stored; dropped when it fails. */
  afterCommit(act: () => void): void;
  /** Leaves nothing of deleted words on the disk: they stand in the log until it is emptied. */
  clearLog(this: void): void;
  close(): void;
}

/** What an area adds to the database, in order. A step that was released never changes. */
export interface Migrations {
  area: string;
  steps: readonly string[];
}

/** A data file that cannot be used; the message is one sentence for the person. */
export class DatabaseRefused extends Error {
  override name = 'DatabaseRefused';
}

export function openDatabase(file: string, migrations: readonly Migrations[]): Database {
  let connection: DatabaseSync | undefined;
  try {
    connection = new DatabaseSync(file, { timeout: 2000 });
    claim(connection, file);
    migrate(connection, file, migrations);
    return wrap(connection, file);
  } catch (error) {
    connection?.close();
    throw error instanceof DatabaseRefused ? error : new DatabaseRefused(whyUnusable(error, file));
  }
}

function wrap(connection: DatabaseSync, file: string): Database {
  let waiting: (() => void)[] | undefined;
  return {
    sql: connection.createTagStore(),
    transaction(work) {
      if (waiting) return work();
      const acts: (() => void)[] = [];
      waiting = acts;
      let result;
      try {
        connection.exec('BEGIN IMMEDIATE');
        result = work();
        connection.exec('COMMIT');
      } catch (error) {
        if (connection.isTransaction) connection.exec('ROLLBACK');
        throw error;
      } finally {
        waiting = undefined;
      }
      for (const act of acts) {
        try {
          act();
        } catch (error) {
          // The work is stored: whoever asked for it must not hear that it failed.
          console.error('A listener failed:', error);
        }
      }
      return result;
    },
    afterCommit(act) {
      if (waiting) waiting.push(act);
      else act();
    },
    clearLog() {
      connection.exec('PRAGMA wal_checkpoint(TRUNCATE)');
    },
    close() {
      try {
        if (existsSync(file)) unlock(connection);
        else console.error(`The data file ${file} was removed meanwhile: nothing of it is kept.`);
      } catch (error) {
        // What was stored stays in the log beside the file, where the next start finds it.
        console.error(whyUnusable(error, file));
      }
      connection.close();
    },
  };
}

/**
 * The tag store's statements keep the connection open until they are collected, and with it the lock
 * on the file: it is given back by hand.
 */
function unlock(connection: DatabaseSync): void {
  connection.exec('PRAGMA journal_mode = DELETE');
  connection.exec('PRAGMA locking_mode = NORMAL');
  connection.exec('SELECT count(*) FROM sqlite_schema');
}

/** Marks the file as ours ("DVRN"), so that no other program's database is written into. */
const APPLICATION_ID = 0x4456524e;

function claim(connection: DatabaseSync, file: string): void {
  const mark = connection.prepare('PRAGMA application_id').get()?.['application_id'];
  const tables = connection.prepare('SELECT count(*) AS count FROM sqlite_schema').get()?.['count'];
  if (mark !== APPLICATION_ID && tables !== 0) {
    throw new DatabaseRefused(`The data file ${file} belongs to another program.`);
  }
  keepPrivate(file);
  // One service a data folder: a second one would miss the first one's live events.
  connection.exec('PRAGMA locking_mode = EXCLUSIVE');
  connection.exec('PRAGMA journal_mode = WAL');
  // With a write-ahead log this loses nothing when the process is killed.
  connection.exec('PRAGMA synchronous = NORMAL');
  // What is deleted is overwritten.
  connection.exec('PRAGMA secure_delete = ON');
}

/** Other people of this computer must not read along. SQLite gives a new log the rights of the file. */
function keepPrivate(file: string): void {
  for (const part of [file, `${file}-wal`]) if (existsSync(part)) chmodSync(part, 0o600);
}

function migrate(connection: DatabaseSync, file: string, migrations: readonly Migrations[]): void {
  connection.exec('BEGIN IMMEDIATE');
  connection.exec(`PRAGMA application_id = ${APPLICATION_ID}`);
  connection.exec('CREATE TABLE IF NOT EXISTS migrations (area TEXT PRIMARY KEY, done INTEGER)');
  const read = connection.prepare('SELECT done FROM migrations WHERE area = ?');
  const write = connection.prepare('INSERT OR REPLACE INTO migrations VALUES (?, ?)');
  for (const { area, steps } of migrations) {
    const done = Number(read.get(area)?.['done'] ?? 0);
    if (done > steps.length) {
      throw new DatabaseRefused(`The data file ${file} was written by a newer version of Dovrane.`);
    }
    for (const step of steps.slice(done)) connection.exec(step);
    write.run(area, steps.length);
  }
  connection.exec('COMMIT');
}

/** SQLite's result codes that a person can do something about, beside those of `dataFaultOf`. */
const BUSY = 5;
const NO_DATABASE = 26;

function whyUnusable(error: unknown, file: string): string {
  const code = sqliteCodeOf(error);
  if (code === BUSY) return `Another Dovrane is already using the data file ${file}.`;
  if (code === NO_DATABASE) return `The data file ${file} is not a database.`;
  const why = error instanceof Error ? error.message : String(error);
  return dataFaultOf(error, dirname(file)) ?? `The data file ${file} cannot be written (${why}).`;
}
