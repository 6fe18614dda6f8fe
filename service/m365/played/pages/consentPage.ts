import type { Hono } from 'hono';
import { html } from 'hono/html';
import * as v from 'valibot';
import { readForm, refuseLarge } from '../../../common/body.ts';
import type { Env, Service } from '../../../common/service.ts';
import { setDoor, type Door } from '../accounts.ts';
import { PLAYED_PAGES } from '../addresses.ts';
import type { CodeGrant } from '../graph/tokenRoute.ts';
import { giveToken } from '../tokens.ts';
import { browserAccount, signInBrowser } from './browserAccount.ts';
import { playedPage, wordsFor } from './layout.ts';

/** Where another program sends a person who is to let it in. */
export const CONSENT_PAGE = `${PLAYED_PAGES}/authorize`;

const askSchema = v.object({
  redirect_uri: v.string(),
  scope: v.string(),
  state: v.string(),
  code_challenge: v.string(),
  login_hint: v.optional(v.string()),
});

/** What it says of each scope. */
const ASKS = [
  [/files\./i, 'asks'],
  [/mail\.send/i, 'asksMail'],
  [/mail\.readwrite/i, 'asksMailWrite'],
] as const;

const SHUT: Readonly<Partial<Record<Door, number>>> = { blocked: 53003, tenant: 50020 };

export function serveConsent(app: Hono<Env>, service: Service): void {
  app.get(CONSENT_PAGE, (c) => {
    const words = wordsFor(c);
    const account = browserAccount(service, c);
    const email = c.req.query('login_hint') ?? account?.email ?? '';
    const asksFactor = account?.door === 'factor';
    return playedPage(
      c,
      words.title,
      html`${ASKS.filter(([scope]) => scope.test(c.req.query('scope') ?? '')).map(
          ([, asks]) => html`<p>${words[asks]}</p>`,
        )}
        ${asksFactor ? html`<p>${words.factorAsked}</p>` : ''}
        <form method="post">
          <label for="email">${words.email}</label>
          <input id="email" name="email" type="email" value="${email}" maxlength="254" required />
          <button name="answer" value="allow">${words.allow}</button>
          <button class="quiet" name="answer" value="refuse" formnovalidate>${words.refuse}</button>
        </form>
        <p>${words.explanation}</p>`,
    );
  });

  app.post(CONSENT_PAGE, async (c) => {
    const ask = v.safeParse(askSchema, c.req.query());
    const form = await readForm(c.req.raw);
    if (!form) return refuseLarge(c);
    // Only pages of this service are known to the played sign-in: a code goes nowhere else.
    const back = ask.success ? new URL(ask.output.redirect_uri, c.req.url) : undefined;
    if (!ask.success || back?.origin !== new URL(c.req.url).origin) return c.text('', 400);
    const { state, scope, code_challenge: challenge, redirect_uri: redirectUri } = ask.output;
    const answer = (members: Record<string, string>) =>
      c.redirect(`${back.pathname}?${new URLSearchParams({ ...members, state })}`, 303);

    if (form['answer'] !== 'allow') return answer({ error: 'access_denied' });
    const account = await signInBrowser(service, c, form['email']);
    if (!account) return c.redirect(c.req.url, 303);
    const shut = SHUT[account.door];
    if (shut) return answer({ error: 'access_denied', error_description: `AADSTS${shut}` });
    if (account.door === 'factor') setDoor(service, account.email, 'open');
    const grant: CodeGrant = { scope, challenge, redirectUri };
    const code = giveToken(service, 'code', account.email, JSON.stringify(grant));
    return answer({ code });
  });
}
