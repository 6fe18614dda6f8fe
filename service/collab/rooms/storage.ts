import type { NumberedPiece } from '@dovrane/engines/together/relayDocument.ts';
import * as v from 'valibot';
import type { Migrations } from '../../common/database.ts';
import type { Service } from '../../common/service.ts';

export const roomMigrations: Migrations = {
  area: 'rooms',
  steps: [
    `CREATE TABLE rooms (
      doc TEXT PRIMARY KEY,
      artifact_id TEXT NOT NULL REFERENCES artifacts ON DELETE CASCADE,
      number INTEGER NOT NULL,
      copy BLOB NOT NULL
    ) STRICT;
    CREATE INDEX rooms_of_artifact ON rooms (artifact_id);
    CREATE TABLE room_pieces (
      doc TEXT NOT NULL REFERENCES rooms ON DELETE CASCADE,
      number INTEGER NOT NULL,
      bytes BLOB NOT NULL,
      UNIQUE (doc, number)
    ) STRICT;`,
  ],
};

/** A copy of the document with the number of the last piece in it, and all pieces since. */
interface StoredRoom {
  copy: Uint8Array;
  number: number;
  pieces: NumberedPiece[];
}

const bytes = v.instance(Uint8Array);
const roomRow = v.object({ copy: bytes, number: v.number() });
const pieceRows = v.array(v.object({ number: v.number(), bytes }));

export function readRoom({ database: { sql } }: Service, doc: string): StoredRoom | undefined {
  const row = sql.get`SELECT copy, number FROM rooms WHERE doc = ${doc}`;
  if (!row) return undefined;
  const pieces = sql.all`SELECT number, bytes FROM room_pieces WHERE doc = ${doc} ORDER BY number`;
  return { ...v.parse(roomRow, row), pieces: v.parse(pieceRows, pieces) };
}

export function keepPiece(
  { database: { sql } }: Service,
  doc: string,
  { number, bytes }: NumberedPiece,
): void {
  sql.run`INSERT INTO room_pieces (doc, number, bytes) VALUES (${doc}, ${number}, ${bytes})`;
}

/** The copy takes the place of all pieces that are in it. */
export function keepCopy(
  { database }: Service,
  artifactId: string,
  doc: string,
  { copy, number }: Omit<StoredRoom, 'pieces'>,
): void {
  const { sql } = database;
  database.transaction(() => {
    sql.run`INSERT INTO rooms (doc, artifact_id, number, copy)
      VALUES (${doc}, ${artifactId}, ${number}, ${copy})
      ON CONFLICT DO UPDATE SET number = excluded.number, copy = excluded.copy`;
    sql.run`DELETE FROM room_pieces WHERE doc = ${doc} AND number <= ${number}`;
  });
}

export function removeRoom({ database: { sql } }: Service, doc: string): void {
  sql.run`DELETE FROM rooms WHERE doc = ${doc}`;
}
