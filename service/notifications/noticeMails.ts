import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import type { TestOutcome } from '#lib/agenda/channels.ts';
import { EMAIL_DIGEST_HOUR } from '#lib/bridge/notices/notificationsContract.ts';
import { nextCronRun } from '#lib/core/cron/cronRules.ts';
import { escapeHtml } from '#lib/core/safeHtml.ts';
import type { NoticeMail, NoticeWords } from '../area/noticeMail.ts';
import { words } from '../area/words.ts';
import type { Service } from '../common/service.ts';
import { nextTime, setTime, type OnTime } from '../common/timetable.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { isQuiet, prefs } from './prefs.ts';
import { notices, tellStatus, type StoredNotice } from './storedNotices.ts';

const KIND = 'notices.mail';
/** A mailbox that cannot be reached is asked again after so long, until a notice is that old. */
const RETRY_MS = 10 * 60_000;
const OLDEST_MS = 48 * 60 * 60_000;

const mailer = ({ handedIn }: Service): NoticeMail | undefined =>
  handedIn.find(({ noticeMail }) => noticeMail)?.noticeMail;

export const canMail = (service: Service, accountId: string): boolean =>
  mailer(service)?.canSend(accountId) === true;

/** Writes down when the notices leave that wait: at once, after the quiet hours, or together in the morning. */
export function planMails(service: Service, accountId: string): void {
  if (waitingFor(service, accountId).length === 0) return;
  const { data } = prefs.read(service, accountId);
  const isHeld = isQuiet(service, accountId, data);
  const hour = data.emailDigest ? EMAIL_DIGEST_HOUR : isHeld ? data.quietHours?.end : undefined;
  const now = service.clock.now();
  const zone = zoneOfAccount(service, accountId);
  const at = hour === undefined ? now : nextCronRun(`0 ${hour} * * *`, zone, now);
  setTime(service, { kind: KIND, id: accountId, accountId }, { at });
}

const sendDue: OnTime = (service, { accountId }) =>
  service.database.afterCommit(() => {
    sendWaiting(service, accountId).catch((error: unknown) => {
      if (!service.stopping.aborted) console.error('Notices could not be mailed:', error);
    });
  });

export const noticeMailTimes = { [KIND]: sendDue };

/** Whatever the person chose. */
export async function mailTest(
  service: Service,
  accountId: string,
  { title, body }: { title: string; body: string },
): Promise<TestOutcome> {
  if (!canMail(service, accountId)) return 'unavailable';
  try {
    await mailer(service)?.send(accountId, wordsOf(title, [{ title, body, url: null }]));
    return 'sent';
  } catch (error) {
    console.warn('The test of notices by mail failed:', error);
    return 'failed';
  }
}

/** What may have left is never sent again, also not after a restart. */
async function sendWaiting(service: Service, accountId: string): Promise<void> {
  const { emailDigest, origin } = prefs.read(service, accountId).data;
  const waiting = waitingFor(service, accountId);
  const mails = emailDigest && waiting.length > 0 ? [waiting] : waiting.map((notice) => [notice]);
  for (const mail of mails) {
    const told = mail.map(({ data }) => data);
    let isLeaving = false;
    let isTaken = false;
    try {
      const subject = subjectOf(service, accountId, told);
      await mailer(service)?.send(accountId, wordsOf(subject, told, origin), () => {
        service.stopping.throwIfAborted();
        isLeaving = mark(service, accountId, mail, 'waiting', 'pending');
        isTaken = !isLeaving;
        if (isTaken) throw new Error('These notices are on their way already.');
      });
      if (service.stopping.aborted) return;
      mark(service, accountId, mail, 'pending', 'sent');
    } catch (error) {
      if (service.stopping.aborted) return;
      // A newer notice began to send what was being sent: the others still wait.
      if (isTaken) return planMails(service, accountId);
      if (!isLeaving) return tryLater(service, accountId);
      console.error('A notice could not be mailed:', error);
      mark(service, accountId, mail, 'pending', 'failed');
    }
  }
}

function tryLater(service: Service, accountId: string): void {
  const now = service.clock.now();
  const waiting = waitingFor(service, accountId);
  const old = waiting.filter(({ createdAt }) => createdAt < now - OLDEST_MS);
  if (old.length > 0) mark(service, accountId, old, 'waiting', 'failed');
  if (old.length === waiting.length) return;
  // A new notice may have set an earlier time meanwhile.
  const at = Math.min(nextTime(service, KIND, accountId) ?? Infinity, now + RETRY_MS);
  setTime(service, { kind: KIND, id: accountId, accountId }, { at });
}

/** The oldest first. */
const waitingFor = (service: Service, accountId: string): StoredNotice[] =>
  notices
    .all(service, accountId)
    .filter(({ data }) => data.mail === 'waiting')
    .toSorted((one, other) => one.createdAt - other.createdAt);

type MailState = StoredNotice['data']['mail'];

/** Answers whether all of them were as they had to be; otherwise none is changed. */
function mark(
  service: Service,
  accountId: string,
  some: readonly StoredNotice[],
  from: MailState,
  mail: MailState,
): boolean {
  const isAsSaid = ({ id }: StoredNotice) =>
    notices.find(service, accountId, id)?.data.mail === from;
  return service.database.transaction(() => {
    if (!some.every(isAsSaid)) return false;
    for (const { id } of some) {
      notices.change(service, accountId, id, (notice) => ({ ...notice, mail }));
    }
    tellStatus(service, accountId);
    return true;
  });
}

type Told = Pick<StoredNotice['data'], 'title' | 'body' | 'url'>;

function subjectOf(service: Service, accountId: string, told: readonly Told[]): string {
  const [first, ...others] = told;
  if (first && others.length === 0) return first.title;
  const locale = resolveLocale(service.accounts.find(accountId)?.locale);
  return SEVERAL[locale].replace('{{count}}', String(told.length));
}

/** `origin` is what the person's pages call this service. */
function wordsOf(subject: string, told: readonly Told[], origin?: string): NoticeWords {
  const parts = told.map(({ title, body, url }) => ({
    title,
    body,
    href: url !== null && origin !== undefined ? origin + url : '',
  }));
  const lines = parts.map(({ title, body, href }) =>
    [title, body, href].filter(Boolean).join('\n'),
  );
  const paragraphs = parts.map(({ title, body, href }) => {
    const name = `<strong>${escapeHtml(title)}</strong>`;
    const linked = href ? `<a href="${escapeHtml(href)}">${name}</a>` : name;
    return `<p>${[linked, escapeHtml(body)].filter(Boolean).join('<br>')}</p>`;
  });
  return { subject, text: lines.join('\n\n'), html: paragraphs.join('\n') };
}

const SEVERAL = words(
  'Dovrane\u00a0: {{count}} notifications',
  'Dovrane: {{count}} notifications',
  'Dovrane: {{count}} Mitteilungen',
  'Dovrane: {{count}} notifiche',
  'Dovrane: {{count}} notificaciones',
  'Dovrane: {{count}} notificações',
);
