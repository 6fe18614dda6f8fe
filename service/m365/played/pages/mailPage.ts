import type { Hono } from 'hono';
import { html } from 'hono/html';
import * as v from 'valibot';
import { readForm, refuseLarge } from '../../../common/body.ts';
import { emailSchema } from '../../../common/emailSchema.ts';
import type { Env, Service } from '../../../common/service.ts';
import { personName } from '../accounts.ts';
import { MAIL_PAGE, PLAYED_PAGES } from '../addresses.ts';
import { deliverTo } from '../mail/deliver.ts';
import { findFolder, mailsOf, newMail } from '../mail/mails.ts';
import { htmlOf } from '../mail/mailText.ts';
import { openMailbox } from '../mail/openMailbox.ts';
import { PEOPLE } from '../mail/people.ts';
import { browserAccount } from './browserAccount.ts';
import { localeFor, playedPage, wordsFor } from './layout.ts';

const MOST_SHOWN = 50;

/** What went out of a played mailbox, and a form to write to it as somebody else. */
export function serveMailPage(app: Hono<Env>, service: Service): void {
  app.get(MAIL_PAGE, async (c) => {
    const words = wordsFor(c);
    const account = browserAccount(service, c);
    if (!account) return c.redirect(PLAYED_PAGES, 303);
    const { email } = account;
    await openMailbox(service, email, localeFor(c));
    const sent = mailsOf(service, email, findFolder(service, email, 'sentitems')?.id);
    const time = new Intl.DateTimeFormat(localeFor(c), { dateStyle: 'medium', timeStyle: 'short' });
    const lines = sent.slice(0, MOST_SHOWN).map(
      ({ mail }) =>
        html`<li>
          <details>
            <summary>
              ${mail.subject || '–'}
              <small>${[...mail.to, ...mail.cc, ...mail.bcc].join(', ')}</small>
            </summary>
            <p class="mail">${mail.text}</p>
            <small>
              ${[time.format(mail.at), ...mail.attachments.map(({ name }) => name)].join(' · ')}
            </small>
          </details>
        </li>`,
    );
    return playedPage(
      c,
      words.mails,
      html`<p>${email}</p>
        ${c.req.query('done') === undefined ? '' : html`<p role="status">${words.done}</p>`}
        <h2>${words.write}</h2>
        <form method="post">
          <label for="from">${words.from}</label>
          <input
            id="from"
            name="from"
            type="email"
            value="${PEOPLE.cleo.address}"
            maxlength="254"
            required
          />
          <label for="subject">${words.subject}</label>
          <input id="subject" name="subject" maxlength="200" required />
          <label for="text">${words.text}</label>
          <textarea id="text" name="text" rows="5" maxlength="20000" required></textarea>
          <button>${words.send}</button>
        </form>
        <h2>${words.sent}</h2>
        ${
          lines.length === 0
            ? html`<p>${words.sentNone}</p>`
            : html`<ul>
                ${lines}
              </ul>`
        }`,
    );
  });

  app.post(MAIL_PAGE, async (c) => {
    const form = await readForm(c.req.raw);
    if (!form) return refuseLarge(c);
    const account = browserAccount(service, c);
    const from = v.safeParse(emailSchema, form['from']);
    if (!account || !from.success) return c.redirect(MAIL_PAGE, 303);
    const { subject = '', text = '' } = form;
    const known = Object.values(PEOPLE).find(({ address }) => address === from.output);
    const mail = newMail({
      from: known ?? { name: personName(from.output), address: from.output },
      to: [account.email],
      subject,
      text: text.replaceAll('\r\n', '\n'),
      html: htmlOf(text.replaceAll('\r\n', '\n')),
      at: service.clock.now(),
    });
    await deliverTo(service, account.email, mail);
    return c.redirect(`${MAIL_PAGE}?done`, 303);
  });
}
