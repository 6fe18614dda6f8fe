import type { Hono } from 'hono';
import { html } from 'hono/html';
import { readForm, refuseLarge } from '../../../common/body.ts';
import type { Env, Service } from '../../../common/service.ts';
import { setDoor, setFull, signOutEverywhere, type PlayedAccount } from '../accounts.ts';
import { binAddress, libraryAddress, MAIL_PAGE, PLAYED_PAGES } from '../addresses.ts';
import type { Limits } from '../limits.ts';
import { browserAccount, signInBrowser } from './browserAccount.ts';
import { actButton, playedPage, wordsFor } from './layout.ts';

const MINUTE = 60_000;

/** What can happen to an account on the other side. */
export function serveAccount(app: Hono<Env>, service: Service, limits: Limits): void {
  const acts = new Map<string, (account: PlayedAccount) => void>([
    ['signOut', ({ email }) => signOutEverywhere(service, email)],
    ['factor', ({ email }) => setDoor(service, email, 'factor')],
    ['blocked', ({ email }) => setDoor(service, email, 'blocked')],
    ['tenant', ({ email }) => setDoor(service, email, 'tenant')],
    ['open', ({ email }) => setDoor(service, email, 'open')],
    ['useUp', ({ email }) => limits.useUp(email)],
    ['useUpLong', ({ email }) => limits.useUp(email, MINUTE)],
    ['fill', ({ email }) => setFull(service, email, true)],
    ['empty', ({ email }) => setFull(service, email, false)],
  ]);

  app.get(PLAYED_PAGES, (c) => {
    const words = wordsFor(c);
    const account = browserAccount(service, c);
    if (!account) {
      return playedPage(
        c,
        words.title,
        html`<p>${words.explanation}</p>
          <form method="post">
            <label for="email">${words.email}</label>
            <input
              id="email"
              name="email"
              type="email"
              value="${c.req.query('login_hint') ?? ''}"
              maxlength="254"
              required
            />
            <button name="act" value="signIn">${words.signIn}</button>
          </form>`,
      );
    }
    const { email, door, isFull, driveId } = account;
    return playedPage(
      c,
      words.title,
      html`<p>${words.explanation}</p>
        <p>${email}</p>
        ${c.req.query('done') === undefined ? '' : html`<p role="status">${words.done}</p>`}
        <h2>${words.access}</h2>
        <div class="acts">
          ${actButton('signOut', words.signOut)}
          ${
            door === 'open'
              ? (['factor', 'blocked', 'tenant'] as const).map((act) => actButton(act, words[act]))
              : actButton('open', words.open)
          }
        </div>
        <h2>${words.limits}</h2>
        <div class="acts">
          ${actButton('useUp', words.useUp)} ${actButton('useUpLong', words.useUpLong)}
          ${isFull ? actButton('empty', words.empty) : actButton('fill', words.fill)}
        </div>
        <h2>${words.files}</h2>
        <ul>
          <li><a href="${libraryAddress(driveId)}">OneDrive</a></li>
          <li><a href="${binAddress(driveId)}">${words.bin}</a></li>
          <li><a href="${MAIL_PAGE}">${words.mails}</a></li>
        </ul>`,
    );
  });

  app.post(PLAYED_PAGES, async (c) => {
    const form = await readForm(c.req.raw);
    if (!form) return refuseLarge(c);
    const account = browserAccount(service, c);
    if (form['act'] === 'signIn') await signInBrowser(service, c, form['email']);
    const act = acts.get(form['act'] ?? '');
    if (account && act) act(account);
    return c.redirect(account && act ? `${PLAYED_PAGES}?done` : PLAYED_PAGES, 303);
  });
}
