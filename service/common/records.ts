import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { Migrations } from './database.ts';
import { refuseStale, type WriteConditions } from './etag.ts';
import { notFound, type Refusal } from './refusal.ts';
import type { Service } from './service.ts';

/**
 * Records of an account: whatever an area keeps that needs no table of its own. Another account's
 * record is not there. Every write notes its live event in the same transaction.
 */
export const recordMigrations: Migrations = {
  area: 'records',
  steps: [
    `CREATE TABLE records (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      kind TEXT NOT NULL,
      id TEXT NOT NULL,
      version INTEGER NOT NULL,
      data TEXT NOT NULL,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      PRIMARY KEY (account_id, kind, id)
    ) STRICT, WITHOUT ROWID;`,
  ],
};

export interface Stored<Data> {
  ok: true;
  id: string;
  /** 1 when it was made, and one more with every change. */
  version: number;
  etag: string;
  /** Epoch milliseconds, as `updatedAt`. */
  createdAt: number;
  updatedAt: number;
  data: Data;
}

export interface LiveNote {
  type: string;
  data?: Record<string, unknown>;
}

export interface RecordKind<Data> {
  all(service: Service, accountId: string): Stored<Data>[];
  find(service: Service, accountId: string, id: string): Stored<Data> | undefined;
  create(service: Service, accountId: string, data: Data, id?: string): Stored<Data>;
  /** Refuses when there is none, or when it was changed since the client read it. */
  change(
    service: Service,
    accountId: string,
    id: string,
    change: (data: Data) => Data,
    conditions?: WriteConditions,
  ): Stored<Data> | Refusal;
  /** Makes or replaces the record of an id that the client knows before it exists. */
  put(
    service: Service,
    accountId: string,
    id: string,
    data: Data,
    conditions?: WriteConditions,
  ): Stored<Data> | Refusal;
  /** Hands back what was removed. */
  remove(
    service: Service,
    accountId: string,
    id: string,
    conditions?: WriteConditions,
  ): Stored<Data> | Refusal;
}

/**
 * Declares a kind of record. Members that a later version adds to the schema get their default
 * there. `tells` gives the live events of a write; after a removal it gets `removed` true, and after a
 * change the record as it was.
 */
export function recordKind<Data>(
  kind: string,
  schema: v.GenericSchema<unknown, Data>,
  tells: (record: Stored<Data>, removed: boolean, before?: Stored<Data>) => readonly LiveNote[],
): RecordKind<Data> {
  const rowSchema = v.pipe(
    v.object({
      id: v.string(),
      version: v.number(),
      createdAt: v.number(),
      updatedAt: v.number(),
      data: v.pipe(v.string(), v.parseJson(), schema),
    }),
    v.transform((row): Stored<Data> => ({ ok: true, etag: etagOf(row), ...row })),
  );

  const find = ({ database: { sql } }: Service, accountId: string, id: string) => {
    const row = sql.get`SELECT id, version, created_at AS createdAt, updated_at AS updatedAt, data
      FROM records WHERE account_id = ${accountId} AND kind = ${kind} AND id = ${id}`;
    return row && v.parse(rowSchema, row);
  };

  const store = (
    service: Service,
    accountId: string,
    record: Stored<Data>,
    before?: Stored<Data>,
  ) => {
    const { id, version, createdAt, updatedAt, data } = record;
    service.database.sql.run`INSERT OR REPLACE INTO records
      (account_id, kind, id, version, data, created_at, updated_at) VALUES (${accountId}, ${kind},
        ${id}, ${version}, ${JSON.stringify(data)}, ${createdAt}, ${updatedAt})`;
    tell(service, accountId, tells(record, false, before));
    return record;
  };

  const create = (service: Service, accountId: string, data: Data, id: string = randomUUID()) => {
    const at = service.clock.next();
    const dated = { id, version: 1, createdAt: at, updatedAt: at, data };
    return service.database.transaction(() =>
      store(service, accountId, { ok: true, etag: etagOf(dated), ...dated }),
    );
  };

  const change: RecordKind<Data>['change'] = (service, accountId, id, change, conditions = {}) =>
    service.database.transaction(() => {
      const current = find(service, accountId, id);
      if (!current) return notFound(kind);
      const stale = refuseStale(conditions, current.etag);
      if (stale) return stale;
      const changed = {
        ...current,
        version: current.version + 1,
        updatedAt: service.clock.now(),
        data: change(current.data),
      };
      return store(service, accountId, { ...changed, etag: etagOf(changed) }, current);
    });

  return {
    find,
    create,
    change,
    all: ({ database: { sql } }, accountId) =>
      v.parse(
        v.array(rowSchema),
        sql.all`SELECT id, version, created_at AS createdAt, updated_at AS updatedAt, data
          FROM records WHERE account_id = ${accountId} AND kind = ${kind}`,
      ),
    put: (service, accountId, id, data, conditions = {}) =>
      service.database.transaction(() => {
        if (find(service, accountId, id)) {
          return change(service, accountId, id, () => data, conditions);
        }
        return refuseStale(conditions, undefined) ?? create(service, accountId, data, id);
      }),
    remove: (service, accountId, id, conditions = {}) =>
      service.database.transaction(() => {
        const current = find(service, accountId, id);
        if (!current) return notFound(kind);
        const stale = refuseStale(conditions, current.etag);
        if (stale) return stale;
        service.database.sql.run`DELETE FROM records
          WHERE account_id = ${accountId} AND kind = ${kind} AND id = ${id}`;
        tell(service, accountId, tells(current, true));
        return current;
      }),
  };
}

function tell({ events }: Service, accountId: string, notes: readonly LiveNote[]): void {
  for (const { type, data } of notes) events.note(accountId, type, data);
}

/** The creation time keeps a record that was removed and made again from matching its old ETags. */
function etagOf({ version, createdAt }: { version: number; createdAt: number }): string {
  return `${version}-${createdAt.toString(36)}`;
}
