import { DEFAULT_LOCALE, normalizeLocale, type Locale } from '@dovrane/ui/languages/locale.ts';
import type { Context } from 'hono';
import { getCookie } from 'hono/cookie';
import { html, raw } from 'hono/html';
import { signInStyles } from '../../../session/signInStyles.ts';
import { PLAYED_PAGES } from '../addresses.ts';
import { PLAYED_WORDS, type PlayedWords } from './words.ts';

export type Html = ReturnType<typeof html>;

const STYLES = `${signInStyles}
main { width: min(100%, 34rem); overflow-wrap: anywhere; }
main p a { color: inherit; }
h2 { margin: 1.75rem 0 0; font-size: 1rem; }
form { margin-top: 1.25rem; }
form label:not(:first-child) { margin-top: 1rem; }
textarea {
  padding: 0.625rem 0.875rem; border: 1px solid var(--field-line); border-radius: 8px;
  background: var(--field); color: inherit; font: inherit;
}
summary { padding: 0.625rem 0; cursor: pointer; }
small { color: var(--soft); }
summary small { display: block; }
.mail { margin: 0.25rem 0 0.5rem; white-space: pre-wrap; }
.acts form { margin: 0; }
.acts button, .quiet { border-color: var(--field-line); background: none; color: inherit; }
.acts button { width: 100%; margin-top: 0.5rem; text-align: start; font-weight: 400; }
ul { margin: 0.75rem 0 0; padding: 0; list-style: none; }
li { border-top: 1px solid var(--line); }
li a { display: block; padding: 0.625rem 0; color: inherit; }
li form { display: flex; align-items: center; justify-content: space-between; gap: 1rem; margin: 0; }
li button { margin: 0.375rem 0; }
img, iframe, audio { width: 100%; margin-top: 1.25rem; border: 1px solid var(--line); border-radius: 8px; }
iframe { height: 20rem; }
`;

export function wordsFor(c: Context): PlayedWords {
  return PLAYED_WORDS[localeFor(c)];
}

/** The language that the other program names, that the client was used in, or that the browser speaks. */
export function localeFor(c: Context): Locale {
  const spoken = (c.req.header('Accept-Language') ?? '').split(/[,;]/);
  const wanted = [c.req.query('ui_locales'), getCookie(c, 'dovrane.locale'), ...spoken];
  return wanted.map(normalizeLocale).find((locale) => locale !== null) ?? DEFAULT_LOCALE;
}

/** A page of the other side: it works without scripts. */
export function playedPage(c: Context, title: string, content: Html, status: 200 | 404 = 200) {
  const theme = getCookie(c, 'dovrane_theme');
  const chosen = theme === 'dark' || theme === 'light' ? html`data-theme="${theme}"` : '';
  return c.html(
    html`<!doctype html>
      <html lang="${localeFor(c)}" ${chosen}>
        <head>
          <meta charset="utf-8" />
          <meta name="viewport" content="width=device-width, initial-scale=1" />
          <title>${title}</title>
          <link rel="icon" href="/favicon.svg" />
          <style>
            ${raw(STYLES)}
          </style>
        </head>
        <body>
          <header>Microsoft</header>
          <main>
            <h1>${title}</h1>
            ${content}
          </main>
          <nav>
            <a href="${PLAYED_PAGES}">${wordsFor(c).title}</a>
            <a href="/library/onedrive">${wordsFor(c).back}</a>
          </nav>
        </body>
      </html>`,
    status,
  );
}

/** One thing that can be done, as a form that names it. */
export const actButton = (name: string, label: string) =>
  html`<form method="post"><button name="act" value="${name}">${label}</button></form>`;
