import type { Context } from 'hono';
import { readContent } from './contents.ts';
import { matchesEtag } from './etag.ts';
import { mimeTypeOf } from './mimeTypes.ts';
import { problem, refuse } from './refusal.ts';
import type { Env, Service } from './service.ts';

/** A file of any area, whose content lies under its digest. */
export interface SentFile {
  /** Its name says what it is. */
  path: string;
  sha256: string;
}

/**
 * Answers a file as it is: `?encode=dataurl` as JSON, `?download=1` for the browser to save. A page
 * among them runs as a stranger.
 */
export function sendContent(
  c: Context<Env>,
  service: Service,
  { path, sha256 }: SentFile,
): Response {
  c.header('ETag', `"${sha256}"`);
  const known = c.req.header('If-None-Match');
  if (known !== undefined && matchesEtag(known, sha256)) return c.body(null, 304);
  const bytes = readContent(service, sha256);
  if (!bytes) {
    const reason = 'storage-unreachable';
    return problem(c, refuse(502, 'The file’s content cannot be read.', { reason }));
  }
  const type = mimeTypeOf(path);
  if (c.req.query('encode') === 'dataurl') {
    return c.json({ ok: true, dataUrl: `data:${type};base64,${bytes.toString('base64')}` });
  }
  c.header('Content-Type', type.startsWith('text/') ? `${type}; charset=utf-8` : type);
  if (/html|xml/.test(type)) c.header('Content-Security-Policy', STRANGER);
  if (c.req.query('download') !== undefined) {
    const name = encodeURIComponent(path.split('/').at(-1) ?? '').replace(/['()*]/g, hexOf);
    c.header('Content-Disposition', `attachment; filename*=UTF-8''${name}`);
  }
  return c.body(new Uint8Array(bytes));
}

/** A page that an agent wrote may run, but not as the person: it gets an origin of its own. */
const STRANGER = [
  'sandbox allow-scripts allow-forms allow-modals allow-popups',
  "default-src 'none'",
  "script-src 'unsafe-inline'",
  "style-src 'unsafe-inline'",
  'img-src data: blob:',
  'media-src data: blob:',
  'font-src data:',
  "frame-ancestors 'self'",
].join('; ');

function hexOf(character: string): string {
  return `%${character.charCodeAt(0).toString(16).toUpperCase()}`;
}
