import { createHash } from 'node:crypto';
import { readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';
import type { Context, Hono } from 'hono';
import { compress } from 'hono/compress';
import { contentSecurityPolicy, lend } from './guards.ts';
import type { Env } from './service.ts';

/** What stands there has its content's hash or its version in its address, so it never changes. */
const IMMUTABLE = ['/_app/immutable/', '/slides/fonts/', '/pdf/'];

/** What runs and is shown in pages that have no origin: web pages in their frames, and lessons. */
const FOR_STRANGERS =
  /^\/(page-frame\/(inner|picture)\.js|players\/(lesson|diagrams)\.js|slides\/fonts\/[^/]+)$/;

/**
 * Serves the built client. Every address that is no file and may be one of its pages gets the one
 * page that the client starts from.
 */
export function serveBuiltClient(app: Hono<Env>, folder: string): void {
  const page = pageReader(join(folder, 'index.html'));

  app.use(compress());
  app.get('/', page);
  app.use(
    serveStatic({
      root: folder,
      precompressed: true,
      onFound(_, c) {
        const immutable = IMMUTABLE.some((folder) => c.req.path.startsWith(folder));
        c.header('Cache-Control', immutable ? 'public, max-age=31536000, immutable' : 'no-cache');
        if (FOR_STRANGERS.test(c.req.path)) lend(c);
      },
    }),
  );
  app.get('*', (c, next) => {
    if (!asksForPage(c)) return next();
    const readable = readableAddress(c.req.url);
    return readable === c.req.url ? page(c) : c.redirect(readable);
  });
}

/** A missing picture or script must not be answered with a page. */
function asksForPage(c: Context): boolean {
  if (/^\/(_app|v1|native|auth)(\/|$)/.test(c.req.path)) return false;
  const named = /\.\w+$/.test(c.req.path);
  return !named || (c.req.header('Accept') ?? '').includes('text/html');
}

/** The client cannot start from an address in which a "%" stands for itself. */
function readableAddress(address: string): string {
  const { pathname, search } = new URL(address);
  try {
    decodeURI(pathname);
    return address;
  } catch {
    // Browsers read an address with two slashes in front as one of another host.
    return pathname.replace(/^\/+/, '/').replaceAll('%', '%25') + search;
  }
}

function pageReader(file: string) {
  let read: { at: number; html: string; policy: string } | undefined;
  return (c: Context) => {
    const at = statSync(file, { throwIfNoEntry: false })?.mtimeMs;
    if (at === undefined) {
      return c.text('The client is not built yet: "npm start" builds it.', 503);
    }
    if (read?.at !== at) {
      const html = readFileSync(file, 'utf8');
      const policy = contentSecurityPolicy(
        inlineScriptHashes(html),
        hostsFor('picture', html),
        hostsFor('font', html),
      );
      read = { at, html, policy };
    }
    return c.html(read.html, 200, {
      'Cache-Control': 'no-cache',
      'Content-Security-Policy': read.policy,
    });
  };
}

/** The built page starts the client with a script that stands in it. */
function inlineScriptHashes(html: string): string[] {
  return [...html.matchAll(/<script(?![^>]*\ssrc=)[^>]*>([^]*?)<\/script>/g)].map(([, script]) => {
    const hash = createHash('sha256')
      .update(script ?? '')
      .digest('base64');
    return `'sha256-${hash}'`;
  });
}

/** The build names the outside services that pages may reach for pictures and fonts. */
function hostsFor(what: string, html: string): string[] {
  const [, hosts] = new RegExp(`<meta name="${what}-hosts" content="([^";]*)"`).exec(html) ?? [];
  return hosts?.split(' ').filter(Boolean) ?? [];
}
