import { DEFAULT_LOCALE, normalizeLocale, type Locale } from '@dovrane/ui/languages/locale.ts';
import type { Context, Hono } from 'hono';
import { getCookie } from 'hono/cookie';
import * as v from 'valibot';
import { sameOriginPath } from '#lib/core/links.ts';
import { readText, refuseLarge } from '../common/body.ts';
import { emailSchema } from '../common/emailSchema.ts';
import type { Env, Service } from '../common/service.ts';
import { clearSession, localeOfPage, sessionToken, startSession } from '../common/session.ts';
import { signInPage } from './signInPage.ts';

const SIGN_IN = '/native/sign-in';

const formSchema = v.object({
  email: v.fallback(v.string(), ''),
  next: v.fallback(v.string(), '/'),
  lang: v.fallback(v.string(), ''),
});

/** Signing in and out happens on pages of the service, outside the client. */
export function serveSignIn(app: Hono<Env>, { accounts }: Service): void {
  app.get(SIGN_IN, async (c) => {
    const next = nextAddress(c.req.query('next'));
    const token = sessionToken(c);
    if (token !== undefined && accounts.ofToken(token)) {
      // The client sent a signed-in person here, so its marker was missing.
      startSession(c, token);
      return c.redirect(next, 303);
    }
    return c.html(await signInPage({ locale: localeOf(c), theme: themeOf(c), next }));
  });

  app.post(SIGN_IN, async (c) => {
    const form = await readForm(c);
    if (!form) return refuseLarge(c);
    const locale = normalizeLocale(form.lang) ?? localeOf(c);
    const next = nextAddress(form.next);
    const email = v.safeParse(emailSchema, form.email);
    if (!email.success) {
      const page = await signInPage({ locale, theme: themeOf(c), next, refused: form.email });
      return c.html(page, 400);
    }
    startSession(c, accounts.signIn(email.output, locale).token);
    return c.redirect(next, 303);
  });

  app.get('/auth/start', (c) => c.redirect(SIGN_IN + new URL(c.req.url).search, 302));

  // A person has one workspace here, so whoever chooses one works in it already.
  app.post('/auth/workspace', async (c) => {
    const form = await readForm(c);
    return form ? c.redirect(nextAddress(form.next), 303) : refuseLarge(c);
  });

  app.post('/auth/logout', (c) => {
    const token = sessionToken(c);
    if (token !== undefined) accounts.signOut(token);
    clearSession(c);
    const fromPage = c.req.header('Accept')?.includes('text/html');
    return fromPage ? c.redirect('/', 303) : c.body(null, 204);
  });
  // A link signs nobody out, wherever it stands: the client asks first.
  app.get('/auth/logout', (c) => c.redirect('/?signout', 303));
}

async function readForm(c: Context) {
  const text = await readText(c.req.raw);
  return text === undefined
    ? undefined
    : v.parse(formSchema, Object.fromEntries(new URLSearchParams(text)));
}

const SERVICE = 'http://service';

/** Where a person goes after signing in: an address of the client that does not lead back here. */
export function nextAddress(wanted: string | undefined): string {
  const path = wanted?.startsWith('/') ? sameOriginPath(wanted, SERVICE) : null;
  return path === null || /^\/login([/?#]|$)/.test(path) ? '/' : path;
}

/** The language that the address asks for, that the client was used in, or that the browser speaks. */
function localeOf(c: Context): Locale {
  const spoken = (c.req.header('Accept-Language') ?? '').split(/[,;]/);
  const wanted = [c.req.query('lang'), localeOfPage(c), ...spoken];
  return wanted.map(normalizeLocale).find((locale) => locale !== null) ?? DEFAULT_LOCALE;
}

function themeOf(c: Context): string | null {
  const theme = getCookie(c, 'dovrane_theme');
  return theme === 'dark' || theme === 'light' ? theme : null;
}
