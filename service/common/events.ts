import * as v from 'valibot';
import type { Clock } from './clock.ts';
import type { Database, Migrations } from './database.ts';

/** One live event, as it is told to the devices of an account. */
export interface NotedEvent {
  /** Grows with every event of the service; the id of the frame on the live stream. */
  id: number;
  type: string;
  data: Record<string, unknown>;
  /** Epoch milliseconds. */
  at: number;
}

/**
 * Every write notes its event in the transaction that it belongs to, so that what was stored is
 * told, also after a restart, and what was not stored never is.
 */
export interface EventLog {
  note(accountId: string, type: string, data?: Record<string, unknown>): void;
  /** The id of the newest event of all: where a stream that starts now goes on from. */
  position(): number;
  /** The account's events after an id, oldest first; nothing when that id is no longer held. */
  after(accountId: string, id: number): NotedEvent[] | undefined;
  /** Calls after each commit that noted an event of the account; read on with `after`. */
  onNoted(accountId: string, listener: () => void): () => void;
}

export const eventMigrations: Migrations = {
  area: 'events',
  steps: [
    `CREATE TABLE events (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      account_id TEXT NOT NULL,
      type TEXT NOT NULL,
      data TEXT NOT NULL,
      at INTEGER NOT NULL
    ) STRICT;
    CREATE INDEX events_of_account ON events (account_id, id);`,
  ],
};

/** A device that was away for longer reads everything anew. */
const HELD_FOR = 7 * 24 * 60 * 60 * 1000;

const eventRow = v.object({
  id: v.number(),
  type: v.string(),
  data: v.pipe(v.string(), v.parseJson(), v.record(v.string(), v.unknown())),
  at: v.number(),
});

export function openEventLog(database: Database, clock: Clock): EventLog {
  const { sql } = database;
  const listeners = new Map<string, Set<() => void>>();
  sql.run`DELETE FROM events WHERE at < ${clock.now() - HELD_FOR}`;

  const position = () =>
    Number(sql.get`SELECT seq FROM sqlite_sequence WHERE name = 'events'`?.['seq'] ?? 0);

  return {
    position,
    note(accountId, type, data = {}) {
      sql.run`INSERT INTO events (account_id, type, data, at)
        VALUES (${accountId}, ${type}, ${JSON.stringify(data)}, ${clock.now()})`;
      database.afterCommit(() => {
        for (const tell of listeners.get(accountId) ?? []) tell();
      });
    },
    after(accountId, id) {
      const oldest = sql.get`SELECT min(id) AS id FROM events`?.['id'];
      const newest = position();
      const forgotten = typeof oldest === 'number' ? oldest - 1 : newest;
      if (id < forgotten || id > newest) return undefined;
      return v.parse(
        v.array(eventRow),
        sql.all`SELECT id, type, data, at FROM events
          WHERE account_id = ${accountId} AND id > ${id} ORDER BY id`,
      );
    },
    onNoted(accountId, listener) {
      const own = listeners.get(accountId) ?? new Set();
      listeners.set(accountId, own.add(listener));
      return () => {
        own.delete(listener);
        if (own.size === 0 && listeners.get(accountId) === own) listeners.delete(accountId);
      };
    },
  };
}
