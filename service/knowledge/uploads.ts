import { randomUUID } from 'node:crypto';
import type { Hono } from 'hono';
import * as v from 'valibot';
import type { UploadTicket } from '#lib/knowledge/channels.ts';
import { hasContent, keepContent, receiveContent, releaseContents } from '../common/contents.ts';
import { notFound, problem, refuse, type Refusal } from '../common/refusal.ts';
import type { Env, Service } from '../common/service.ts';
import { tellBase } from './bases.ts';

export interface NewFile {
  name: string;
  mimeType: string;
  sizeBytes: number;
}

const TICKETS = '/v1/knowledge-uploads/';

/** Where the bytes of a file go. What stands under the id of the source stays until they are complete. */
export function announce(
  { database: { sql }, clock }: Service,
  origin: string,
  baseId: string,
  { name, mimeType, sizeBytes }: NewFile,
  sourceId: string = randomUUID(),
): UploadTicket {
  const ticket = randomUUID();
  sql.run`INSERT OR REPLACE INTO knowledge_uploads
    (source_id, base_id, ticket, name, mime_type, size, since) VALUES
    (${sourceId}, ${baseId}, ${ticket}, ${name}, ${mimeType}, ${sizeBytes}, ${clock.now()})`;
  return { uploadUrl: `${origin}${TICKETS}${ticket}`, headers: {}, sourceId };
}

/** The addresses to which the bytes go. */
export function serveUploads(app: Hono<Env>, service: Service): void {
  const { sql } = service.database;
  app.put(`${TICKETS}:ticket`, async (c) => {
    const ticket = c.req.param('ticket');
    const announced = sql.get`SELECT size FROM knowledge_uploads
      JOIN knowledge_bases ON knowledge_bases.id = base_id
      WHERE ticket = ${ticket} AND account_id = ${c.get('account').id}`;
    if (!announced) return problem(c, refuse(403, 'Nobody gave out this address.'));
    const size = Number(announced['size']);
    const isOther = () => problem(c, refuse(400, 'Another size was announced.'));
    if (Number(c.req.header('Content-Length')) !== size) return isOther();
    const { incoming } = c.env;
    try {
      const sha256 = await receiveContent(service, incoming, { size });
      if (sha256 === undefined) return isOther();
      const { changes } = sql.run`UPDATE knowledge_uploads SET sha256 = ${sha256}
        WHERE ticket = ${ticket}`;
      if (changes > 0) return c.body(null, 204);
      releaseContents(service, [sha256]);
      return problem(c, refuse(409, 'The file was taken back meanwhile.'));
    } catch (error) {
      if (!incoming.destroyed) throw error;
      // The line broke, so nobody hears this. The sender begins again.
      return problem(c, refuse(400, 'The upload broke off.'));
    }
  });
}

const uploadRow = v.object({
  name: v.string(),
  mimeType: v.string(),
  size: v.number(),
  sha256: v.nullable(v.string()),
});

/** From now on it is a file of the base, and waits to be read. */
export function complete(
  service: Service,
  baseId: string,
  sourceId: string,
): { ok: true } | Refusal {
  const { sql, transaction } = service.database;
  const of = sql.get`SELECT sha256 FROM knowledge_sources
    WHERE id = ${sourceId} AND base_id = ${baseId}`;
  const row = sql.get`SELECT name, mime_type AS mimeType, size, sha256 FROM knowledge_uploads
    WHERE source_id = ${sourceId} AND base_id = ${baseId}`;
  // Whoever did not hear the answer asks again.
  if (!row) return of ? { ok: true } : notFound('upload');
  const { name, mimeType, size, sha256 } = v.parse(uploadRow, row);
  if (sha256 === null || !hasContent(service, sha256)) {
    return refuse(409, 'The file has not come in yet.', { reason: 'upload_incomplete' });
  }
  transaction(() => {
    sql.run`DELETE FROM knowledge_uploads WHERE source_id = ${sourceId}`;
    sql.run`INSERT INTO knowledge_sources (id, base_id, name, mime_type, size, sha256, created_at)
      VALUES (${sourceId}, ${baseId}, ${name}, ${mimeType}, ${size}, ${sha256},
        ${service.clock.next()})
      ON CONFLICT DO UPDATE SET version = version + 1, name = excluded.name,
        mime_type = excluded.mime_type, size = excluded.size, sha256 = excluded.sha256,
        created_at = excluded.created_at, status = 'queued', error = NULL`;
    tellBase(service, baseId);
  });
  if (of) releaseContents(service, [String(of['sha256'])]);
  return { ok: true };
}

/** For the service itself, which has the bytes at hand. */
export function addSource(
  service: Service,
  baseId: string,
  { name, mimeType, bytes }: { name: string; mimeType: string; bytes: Uint8Array },
): void {
  const sizeBytes = bytes.length;
  const { sourceId } = announce(service, '', baseId, { name, mimeType, sizeBytes });
  service.database.sql.run`UPDATE knowledge_uploads SET sha256 = ${keepContent(service, bytes)}
    WHERE source_id = ${sourceId}`;
  complete(service, baseId, sourceId);
}

const LONGEST_MS = 60 * 60 * 1000;
const LOOK_AGAIN_MS = 60 * 1000;

/** Drops what was never completed: after an hour, and what an earlier service left. */
export function dropLeftUploads(service: Service): { stop(): void } {
  const dropBefore = (time: number) => {
    const dropped = service.database.sql.all`DELETE FROM knowledge_uploads
      WHERE since < ${time} RETURNING sha256`;
    const contents = dropped.flatMap(({ sha256 }) => (typeof sha256 === 'string' ? sha256 : []));
    if (contents.length > 0) releaseContents(service, contents);
  };
  service.database.sql.run`DELETE FROM knowledge_uploads`;
  const timer = setInterval(() => dropBefore(service.clock.now() - LONGEST_MS), LOOK_AGAIN_MS);
  timer.unref();
  return { stop: () => clearInterval(timer) };
}
