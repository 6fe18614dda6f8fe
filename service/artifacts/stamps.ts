import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';

/** Each change of place or state in any library gets the next number. */
export const stampMigrations: Migrations = {
  area: 'libraryStamps',
  steps: [
    'CREATE TABLE library_stamps (last INTEGER NOT NULL) STRICT; INSERT INTO library_stamps VALUES (0);',
  ],
};

/** For whatever one act changes; everything that it touches gets the same. */
export function nextStamp({ database: { sql } }: Service): number {
  return Number(sql.get`UPDATE library_stamps SET last = last + 1 RETURNING last`?.['last']);
}

/** That of the newest change: what is read now has none later. */
export function lastStamp({ database: { sql } }: Service): number {
  return Number(sql.get`SELECT last FROM library_stamps`?.['last']);
}
