import { normalizeLocale, type Locale } from '@dovrane/ui/languages/locale.ts';
import { upgradeWebSocket } from '@hono/node-server';
import type { Context, MiddlewareHandler } from 'hono';
import { deleteCookie, getCookie, setCookie } from 'hono/cookie';
import { SIGNED_IN_MARKER } from '#lib/bridge/api/tokenStore.ts';
import { REFUSED_SOCKET } from '#lib/bridge/live/connector.ts';
import { hashToken, type Accounts } from './accounts.ts';
import { isSocketRequest } from './guards.ts';
import { problem, refuse } from './refusal.ts';
import type { Env } from './service.ts';

const SESSION = 'dovrane_session';
/** Browsers keep no cookie for longer. The service itself decides when a session ends. */
const COOKIE_SECONDS = 400 * 24 * 60 * 60;

export function startSession(c: Context, token: string): void {
  const options = { path: '/', sameSite: 'Lax', maxAge: COOKIE_SECONDS } as const;
  setCookie(c, SESSION, token, { ...options, httpOnly: true });
  // Its name asks for `Secure`, which browsers also grant to http on localhost.
  setCookie(c, SIGNED_IN_MARKER, '1', { ...options, secure: true });
}

/** Clears what the request carried, so that an old request cannot undo a newer sign-in. */
export function clearSession(c: Context): void {
  if (getCookie(c, SESSION) !== undefined) deleteCookie(c, SESSION, { path: '/' });
  if (getCookie(c, SIGNED_IN_MARKER) !== undefined) {
    deleteCookie(c, SIGNED_IN_MARKER, { path: '/', secure: true });
  }
}

export function sessionToken(c: Context): string | undefined {
  return getCookie(c, SESSION);
}

/** The language in which this browser shows the client. */
export function localeOfPage(c: Context): Locale | null {
  return normalizeLocale(getCookie(c, 'dovrane.locale'));
}

/** Lets only the signed-in through, and tells the handlers whose request it is. */
export function signedInOnly(accounts: Accounts): MiddlewareHandler<Env> {
  return async (c, next) => {
    const token = sessionToken(c);
    const account = token === undefined ? undefined : accounts.ofToken(token);
    if (token === undefined || !account) {
      clearSession(c);
      return problem(c, refuse(401, 'Sign in first.', { reason: 'signed_out' }));
    }
    const locale = localeOfPage(c) ?? account.locale;
    if (locale !== account.locale) accounts.speak(account.id, locale);
    c.set('account', { ...account, locale });
    c.set('session', hashToken(token));
    return next();
  };
}

/**
 * Browsers hide why an upgrade was refused. A refused socket is therefore accepted and closed with
 * the status in its code, and with the seconds to wait as the reason.
 */
export const tellRefusedSockets: MiddlewareHandler<Env> = async (c, next) => {
  await next();
  const { status, headers } = c.res;
  if (!isSocketRequest(c) || status < 400) return;
  const wait = headers.get('Retry-After') ?? '';
  const cookies = headers.getSetCookie();
  const accepted = await upgradeWebSocket(c, {
    onOpen: (_, socket) => socket.close(REFUSED_SOCKET + status, wait),
  });
  for (const cookie of cookies) accepted.headers.append('Set-Cookie', cookie);
  c.res = undefined;
  c.res = accepted;
};
