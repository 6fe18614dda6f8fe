import type { Context } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';
import * as v from 'valibot';
import { emailSchema } from '../../../common/emailSchema.ts';
import type { Service } from '../../../common/service.ts';
import { findAccount, type PlayedAccount } from '../accounts.ts';
import { PLAYED_PAGES } from '../addresses.ts';
import { openMailbox } from '../mail/openMailbox.ts';
import { openAccount } from '../sample/openAccount.ts';
import { localeFor } from './layout.ts';

const COOKIE = 'played_microsoft';

/** Who is signed in at the other side, in this browser. */
export function browserAccount(service: Service, c: Context): PlayedAccount | undefined {
  return findAccount(service, getCookie(c, COOKIE) ?? '');
}

/** Undefined for what is no address. */
export async function signInBrowser(
  service: Service,
  c: Context,
  address: string | undefined,
): Promise<PlayedAccount | undefined> {
  const read = v.safeParse(emailSchema, address);
  if (!read.success) return undefined;
  const email = read.output.toLowerCase();
  await openAccount(service, email, localeFor(c));
  await openMailbox(service, email, localeFor(c));
  setCookie(c, COOKIE, email, { path: PLAYED_PAGES, httpOnly: true, sameSite: 'Lax' });
  return findAccount(service, email);
}
