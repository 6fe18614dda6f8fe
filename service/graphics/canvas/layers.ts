import { picturesIn } from '@dovrane/engines/graphics/scene/picturesIn.ts';
import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import * as v from 'valibot';
import { LAYER_PATH } from '#lib/editors/graphics/channels.ts';
import {
  filesOfArtifact,
  type Artifact,
  type ArtifactFile,
  type FileChange,
} from '../../artifacts/artifacts.ts';
import { releaseContents } from '../../common/contents.ts';
import type { Migrations } from '../../common/database.ts';
import type { Service } from '../../common/service.ts';

/** Pictures that were put into a drawing, and wait for it to be saved. From then on they are files of its versions. */
export const layerMigrations: Migrations = {
  area: 'graphics',
  steps: [
    `CREATE TABLE waiting_layers (
      artifact_id TEXT NOT NULL REFERENCES artifacts ON DELETE CASCADE,
      path TEXT NOT NULL,
      sha256 TEXT NOT NULL,
      size INTEGER NOT NULL,
      at INTEGER NOT NULL,
      PRIMARY KEY (artifact_id, path)
    ) STRICT, WITHOUT ROWID;`,
  ],
};

const WAITS_MS = 24 * 60 * 60_000;

const fileRow = v.object({ path: v.string(), sha256: v.string(), size: v.number() });

export function addLayer(
  { database: { sql }, clock }: Service,
  artifactId: string,
  { path, sha256, size }: ArtifactFile,
): void {
  sql.run`INSERT OR REPLACE INTO waiting_layers (artifact_id, path, sha256, size, at)
    VALUES (${artifactId}, ${path}, ${sha256}, ${size}, ${clock.now()})`;
}

/** What changes with a drawing among the pictures beside it: those that it names come, and others go. */
export function layerChanges(
  service: Service,
  { id, metadata }: Artifact,
  shapes: readonly DvgShape[],
): FileChange[] {
  const named = new Set(shapes.flatMap(picturesIn));
  const there = new Set(filesOfArtifact(service, id).map(({ path }) => path));
  const come = [...named].flatMap((path) =>
    LAYER_PATH.test(path) && !there.has(path) ? (findLayer(service, id, path) ?? []) : [],
  );
  const go = [...there].filter(
    (path) => LAYER_PATH.test(path) && !named.has(path) && path !== metadata['primaryFile'],
  );
  return [...come, ...go.map((path) => ({ path, sha256: null }))];
}

/** One that waits, or that an earlier version has: a person takes back that they deleted it. */
export function findLayer(
  { database: { sql } }: Service,
  artifactId: string,
  path: string,
): ArtifactFile | undefined {
  const row =
    sql.get`SELECT path, sha256, size FROM waiting_layers
      WHERE artifact_id = ${artifactId} AND path = ${path}` ??
    sql.get`SELECT path, sha256, size FROM artifact_files
      WHERE artifact_id = ${artifactId} AND path = ${path} LIMIT 1`;
  return row && v.parse(fileRow, row);
}

export const waitingLayers = ({ database: { sql } }: Service): string[] =>
  sql.all`SELECT DISTINCT sha256 FROM waiting_layers`.map((row) => String(row['sha256']));

/** Those that no drawing has named for a day are nobody's any more. */
export function forgetLayers(service: Service): void {
  const { database, clock } = service;
  const rows = database.sql.all`DELETE FROM waiting_layers
    WHERE at < ${clock.now() - WAITS_MS} RETURNING sha256`;
  const digests = rows.map((row) => String(row['sha256']));
  if (digests.length > 0) releaseContents(service, digests);
}
