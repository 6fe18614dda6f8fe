import { Readable } from 'node:stream';
import type { Context } from 'hono';
import { html } from 'hono/html';
import { fileCategory } from '#lib/core/files/fileCategory.ts';
import { mimeOfPath, sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import { sizeOfContent, streamContent } from './contents.ts';
import { matchesEtag } from './etag.ts';
import { problem, refuse } from './refusal.ts';
import { scaledPicture, type Scaled } from './scaledPicture.ts';
import type { Env, Service } from './service.ts';
import { MOST_TEXT, textBeginning } from './textBeginning.ts';

/** A file of any area, whose content lies under its digest. */
export interface SentFile {
  /** Its name says what it is. */
  path: string;
  sha256: string;
  /** What it is called once it is saved; the last name of its path when nobody says it. */
  name?: string;
  /** A program reads it: its beginning alone would be of no use. */
  isWhole?: boolean;
}

/**
 * Answers a file as it is, or the part that a player asks for: `?encode=dataurl` as JSON, which holds
 * the beginning of a long text, `?download=1` for the browser to save, `?width=320` as a picture of so
 * many pixels at most. A page among them runs as a stranger.
 */
export async function sendContent(
  c: Context<Env>,
  service: Service,
  { path, sha256, name = path.split('/').at(-1) ?? '', isWhole = false }: SentFile,
): Promise<Response> {
  const type = sentTypeOf(path);
  const isPage = /html|xml/.test(type);
  if (isPage && c.req.query('download') === undefined) {
    c.header('Vary', 'Sec-Fetch-Dest');
    if (c.req.header('Sec-Fetch-Dest') === 'document') return sendAround(c, name);
  }
  const width = Number(c.req.query('width'));
  const scaled = width > 0 ? await scaledPicture(service, { sha256, type, width }) : undefined;
  if (scaled) return sendPicture(c, scaled);
  if (isKnown(c, sha256)) return c.body(null, 304);

  const size = await sizeOfContent(service, sha256);
  if (size === undefined) {
    const reason = 'storage-unreachable';
    return problem(c, refuse(502, 'The file’s content cannot be read.', { reason }));
  }
  if (c.req.query('encode') === 'dataurl') {
    const truncated = size > MOST_TEXT && !isWhole && mayBeText(path);
    const content = truncated
      ? Readable.from([await textBeginning(service, sha256)])
      : streamContent(service, sha256);
    const told = { ok: true, etag: sha256, ...(truncated && { truncated }) };
    c.header('Content-Type', 'application/json');
    return sendStream(c, () => Readable.from(dataUrlAnswer(told, type, content)));
  }
  c.header('Content-Type', type.startsWith('text/') ? `${type}; charset=utf-8` : type);
  if (isPage) c.header('Content-Security-Policy', STRANGER);
  if (c.req.query('download') !== undefined) {
    c.header('Content-Disposition', savedAs(name));
  }
  return sendPart(c, service, sha256, size);
}

export function sendPicture(c: Context, { etag, type, bytes }: Scaled): Response {
  if (isKnown(c, etag)) return c.body(null, 304);
  c.header('Content-Type', type);
  return c.body(bytes);
}

/** Whether whoever asks has it already. */
function isKnown(c: Context, etag: string): boolean {
  c.header('ETag', `"${etag}"`);
  const known = c.req.header('If-None-Match');
  return known !== undefined && matchesEtag(known, etag);
}

/** The header `Content-Disposition` of an answer that browsers save under a name. */
export function savedAs(name: string): string {
  return `attachment; filename*=UTF-8''${encodeURIComponent(name).replace(/['()*]/g, hexOf)}`;
}

function sendPart(c: Context, service: Service, sha256: string, size: number): Response {
  c.header('Accept-Ranges', 'bytes');
  const part = partOf(c, size, sha256);
  if (part === 'outside') {
    c.header('Content-Range', `bytes */${size}`);
    return problem(c, refuse(416, 'The file ends before that.'));
  }
  if (part) {
    c.status(206);
    c.header('Content-Range', `bytes ${part.start}-${part.end}/${size}`);
  }
  c.header('Content-Length', String(part ? part.end - part.start + 1 : size));
  return sendStream(c, () => streamContent(service, sha256, part));
}

/** Nothing is opened for a request that wants to know the headers alone. */
export function sendStream(c: Context, open: () => Readable): Response {
  if (c.req.method === 'HEAD') return c.body(null);
  const content = open();
  const chunks = content.iterator();
  const body = new ReadableStream<Uint8Array>({
    async pull(controller) {
      const { done, value } = await chunks.next();
      if (done) controller.close();
      else controller.enqueue(value);
    },
    cancel() {
      content.destroy();
    },
  });
  return c.body(body);
}

/**
 * The part that a request asks for, with its first and last byte; undefined for the whole file, which
 * also answers a part of another version, or several parts at once.
 */
function partOf(
  c: Context,
  size: number,
  etag: string,
): { start: number; end: number } | 'outside' | undefined {
  const version = c.req.header('If-Range');
  if (version !== undefined && version !== `"${etag}"`) return undefined;
  const [, first = '', last = ''] = /^bytes=(\d*)-(\d*)$/.exec(c.req.header('Range') ?? '') ?? [];
  if (first === '' && last === '') return undefined;
  // Without a first byte, the number says how many are wanted of the end.
  const start = first === '' ? Math.max(0, size - Number(last)) : Number(first);
  const end = first === '' || last === '' ? size - 1 : Math.min(Number(last), size - 1);
  if (first !== '' && last !== '' && Number(last) < start) return undefined;
  return start < size ? { start, end } : 'outside';
}

/** Whoever reads a file of an unknown type this way takes it for a text. */
function mayBeText(path: string): boolean {
  return mimeOfPath(path) === null || fileCategory({ path }) === 'text';
}

/** The answer of `?encode=dataurl`, piece by piece: three bytes make four letters. */
async function* dataUrlAnswer(
  told: object,
  type: string,
  content: Readable,
): AsyncGenerator<Buffer> {
  yield Buffer.from(`${JSON.stringify(told).slice(0, -1)},"dataUrl":"data:${type};base64,`);
  let rest = Buffer.alloc(0);
  for await (const chunk of content) {
    const bytes = Buffer.concat([rest, chunk]);
    const whole = bytes.length - (bytes.length % 3);
    yield Buffer.from(bytes.toString('base64', 0, whole));
    rest = bytes.subarray(whole);
  }
  yield Buffer.from(`${rest.toString('base64')}"}`);
}

/** A page that an agent wrote may run, but not as the person: it gets an origin of its own. It opens no windows. */
const SANDBOX = 'allow-scripts allow-modals';
const STRANGER = [
  `sandbox ${SANDBOX}`,
  "default-src 'none'",
  "script-src 'unsafe-inline'",
  "style-src 'unsafe-inline'",
  'img-src data: blob:',
  'media-src data: blob:',
  'font-src data:',
  "frame-ancestors 'self'",
].join('; ');

/**
 * Opened in a tab of its own, a page could lead to any host, and take along what it says. In a frame of ours it can't:
 * this policy binds where the frame goes.
 */
function sendAround(c: Context, name: string): Response | Promise<Response> {
  const address = new URL(c.req.url);
  // No page is shown in a frame within itself.
  address.searchParams.set('framed', '');
  c.header('Cache-Control', 'no-store');
  c.header('Content-Security-Policy', AROUND);
  return c.html(
    html`<!doctype html>
      <title>${name}</title>
      <style>
        html,
        body,
        iframe {
          border: 0;
          display: block;
          height: 100%;
          margin: 0;
          width: 100%;
        }
      </style>
      <iframe src="${address.search}" title="${name}" sandbox="${SANDBOX}"></iframe>`,
  );
}

const AROUND = [
  "default-src 'none'",
  "style-src 'unsafe-inline'",
  "frame-src 'self'",
  "base-uri 'none'",
  "form-action 'none'",
  "frame-ancestors 'self'",
].join('; ');

function hexOf(character: string): string {
  return `%${character.charCodeAt(0).toString(16).toUpperCase()}`;
}
