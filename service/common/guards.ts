import { FILM_HOSTS } from '@dovrane/engines/lessons/filmHosts.ts';
import type { Context, MiddlewareHandler } from 'hono';
import { problem, refuse } from './refusal.ts';
import type { Env } from './service.ts';

const OWN_HOST = /^(localhost|127\.0\.0\.1)(:\d+)?$/;
const READS = new Set(['GET', 'HEAD']);

export function isSocketRequest(c: Context): boolean {
  return c.req.header('Upgrade')?.toLowerCase() === 'websocket';
}

/**
 * The service is for this computer's person alone. A foreign name that leads to it is refused, and
 * so are writes and sockets of other pages: one on another port of localhost would bring the
 * person's cookie along.
 */
export const ownPagesOnly: MiddlewareHandler<Env> = async (c, next) => {
  const host = c.req.header('Host') ?? '';
  if (!OWN_HOST.test(host)) {
    return problem(c, refuse(403, 'This service answers on localhost only.', { reason: 'host' }));
  }
  const mayChange = !READS.has(c.req.method) || isSocketRequest(c);
  if (mayChange && !isOwnPage(c, host)) {
    return problem(c, refuse(403, 'Another page may not do this.', { reason: 'origin' }));
  }
  return next();
};

/** Programs that are no browser send neither header. */
function isOwnPage(c: Context, host: string): boolean {
  const origin = c.req.header('Origin');
  if (origin !== undefined) return origin === `http://${host}`;
  const site = c.req.header('Sec-Fetch-Site');
  return site === undefined || site === 'same-origin' || site === 'none';
}

/** What pages may load; `scripts` allows inline ones by their hash, the others name hosts outside. */
export function contentSecurityPolicy(
  scripts: readonly string[] = [],
  pictures: readonly string[] = [],
  fonts: readonly string[] = [],
): string {
  return [
    "default-src 'self'",
    `script-src ${["'self'", "'wasm-unsafe-eval'", ...scripts].join(' ')}`,
    "worker-src 'self' blob:",
    ["style-src 'self' 'unsafe-inline'", ...fonts].join(' '),
    ["img-src 'self' data: blob:", ...pictures].join(' '),
    "media-src 'self' data: blob:",
    ["font-src 'self' data:", ...fonts].join(' '),
    ["connect-src 'self' data: blob:", ...pictures].join(' '),
    // Films of slides and lessons play there.
    ["frame-src 'self' blob:", ...Object.values(FILM_HOSTS).map((host) => `https://${host}`)].join(
      ' ',
    ),
    "object-src 'none'",
    "base-uri 'self'",
    "form-action 'self'",
    "frame-ancestors 'self'",
  ].join('; ');
}

/** Lets pages of others use an answer, which is the same for everybody. */
export function lend(c: Context): void {
  c.header('Cross-Origin-Resource-Policy', 'cross-origin');
  c.header('Access-Control-Allow-Origin', '*');
}

export const securityHeaders: MiddlewareHandler<Env> = async (c, next) => {
  await next();
  const { headers } = c.res;
  if (!headers.has('Content-Security-Policy')) {
    headers.set('Content-Security-Policy', contentSecurityPolicy());
  }
  headers.set('X-Content-Type-Options', 'nosniff');
  headers.set('Referrer-Policy', 'same-origin');
  // Web pages in their frames are strangers, also to what belongs to them.
  if (!headers.has('Cross-Origin-Resource-Policy')) {
    headers.set('Cross-Origin-Resource-Policy', 'same-origin');
  }
};
