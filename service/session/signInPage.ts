import { uiLanguages, type Locale } from '@dovrane/ui/languages/locale.ts';
import { html, raw } from 'hono/html';
import { signInStyles } from './signInStyles.ts';
import { SIGN_IN_WORDS } from './signInWords.ts';

export interface SignInForm {
  locale: Locale;
  /** The theme that the person chose; null follows the system. */
  theme: string | null;
  /** Where to go on to: an address of the client. */
  next: string;
  /** What was typed and refused. */
  refused?: string;
}

/** The page works without scripts: it is a form, and links to itself in the other languages. */
export function signInPage({ locale, theme, next, refused }: SignInForm) {
  const words = SIGN_IN_WORDS[locale];
  const languages = uiLanguages.map(({ code, nativeName }) => {
    const address = `?${new URLSearchParams({ lang: code, next })}`;
    const current = code === locale ? raw(' aria-current="true"') : '';
    return html`<a href="${address}" lang="${code}" hreflang="${code}" ${current}
      >${nativeName}</a
    >`;
  });
  return html`<!doctype html>
    <html lang="${locale}" ${theme ? html`data-theme="${theme}"` : ''}>
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover" />
        <title>${words.title}</title>
        <link rel="icon" href="/favicon.svg" />
        <style>
          ${raw(signInStyles)}
        </style>
      </head>
      <body>
        <header>
          <svg viewBox="0 0 48 48" aria-hidden="true">
            <path d="M9 43V6H22A17 17 0 0 1 22 40H17Z" />
            <circle cx="22.5" cy="23" r="5" />
          </svg>
          Dovrane
        </header>
        <main>
          <h1>${words.title}</h1>
          <p>${words.explanation}</p>
          <form method="post" action="/native/sign-in">
            <input type="hidden" name="next" value="${next}" />
            <input type="hidden" name="lang" value="${locale}" />
            <label for="email">${words.email}</label>
            <input
              id="email"
              name="email"
              type="email"
              value="${refused ?? ''}"
              autocomplete="email"
              maxlength="254"
              required
              autofocus
              ${refused === undefined ? '' : raw('aria-invalid="true" aria-describedby="refusal"')}
            />
            ${
              refused === undefined
                ? ''
                : html`<p id="refusal" role="alert">${words.invalidEmail}</p>`
            }
            <button>${words.submit}</button>
          </form>
        </main>
        <nav>${languages}</nav>
      </body>
    </html>`;
}
