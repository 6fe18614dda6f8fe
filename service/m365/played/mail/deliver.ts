import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import type { Service } from '../../../common/service.ts';
import { readCorrespondent, writeCorrespondent } from '../../../mail/correspondents.ts';
import { openAccount } from '../sample/openAccount.ts';
import { findFolder, layMail, newMail, type PlayedMail } from './mails.ts';
import { htmlOf } from './mailText.ts';
import { answering, localeOfMailbox, openMailbox } from './openMailbox.ts';
import { PEOPLE, POSTMASTER } from './people.ts';
import { MAIL_WORDS } from './words/all.ts';

/** Nothing happens there at once. */
const FILED_MS = 3_000;
const BOUNCED_MS = 4_000;
const ANSWERED_MS = 20_000;

/** Sends a mail from somebody's mailbox: they find the copy in a moment, and hear from whom they have written to. */
export async function sendFrom(service: Service, email: string, mail: PlayedMail): Promise<void> {
  const sent = findFolder(service, email, 'sentitems');
  if (sent) layMail(service, sent.id, mail, { late: FILED_MS });
  const all = [...mail.to, ...mail.cc, ...mail.bcc].map((one) => readCorrespondent(one).address);
  for (const address of new Set(all.map((one) => one.toLowerCase()))) {
    if (!(await deliverTo(service, address, mail))) answerFrom(service, email, address, mail);
  }
}

/** False when nobody of this service has the address. */
export async function deliverTo(
  service: Service,
  email: string,
  mail: PlayedMail,
): Promise<boolean> {
  const account = service.accounts.all().find((one) => one.email.toLowerCase() === email);
  if (!localeOfMailbox(service, email) && account) {
    // They may not have looked into their mailbox yet.
    const locale = resolveLocale(account.locale);
    await openAccount(service, email, locale);
    await openMailbox(service, email, locale);
  }
  const inbox = findFolder(service, email, 'inbox');
  if (!inbox) return false;
  layMail(service, inbox.id, { ...mail, bcc: [], entries: {} });
  return true;
}

/** Invented people write back, and so does the mail server for all others. */
function answerFrom(service: Service, email: string, address: string, mail: PlayedMail): void {
  const inbox = findFolder(service, email, 'inbox');
  // Programs that answer each other would never end.
  if (!inbox || mail.headers['Auto-Submitted']) return;
  const words = MAIL_WORDS[localeOfMailbox(service, email) ?? 'en'];
  const person = Object.values(PEOPLE).find((one) => one.address === address);
  const { answers, bounced } = words;
  const text = person
    ? `${answers[address.length % answers.length]}\n\n${person.name.split(' ')[0]}`
    : `${bounced[1]} ${address}`;
  const late = person ? ANSWERED_MS : BOUNCED_MS;
  const answer = newMail({
    from: person ?? POSTMASTER,
    to: [writeCorrespondent(mail.from)],
    subject: person
      ? `Re: ${mail.subject.replace(/^re:\s*/i, '')}`
      : `${bounced[0]}: ${mail.subject}`,
    text,
    html: htmlOf(text),
    headers: person ? {} : { 'Auto-Submitted': 'auto-replied' },
    at: service.clock.now() + late,
    ...answering(mail),
  });
  layMail(service, inbox.id, answer, { late });
}
