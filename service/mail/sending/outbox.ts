import { setTimeout } from 'node:timers/promises';
import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { activityHref } from '#lib/core/routes/activity.ts';
import { fileItem } from '../../activity/items.ts';
import { words } from '../../area/words.ts';
import { lookAgain } from '../../common/lookAgain.ts';
import type { Service } from '../../common/service.ts';
import { faultOf } from '../faults.ts';
import type { OutgoingMail } from '../mailServer.ts';
import type { OpenMailboxes } from '../openMailboxes.ts';
import {
  beginLeaving,
  dueItems,
  noteFailure,
  noteKept,
  noteLeft,
  postpone,
  sendOf,
  type Send,
} from './sends.ts';

const SECOND = 1_000;
const MINUTE = 60 * SECOND;
/** How long a mailbox that cannot be reached is to take a mail. Pages wait for this long. */
const LONGEST_TRY = 20 * SECOND;
/** By then a server has filed what it has sent. */
const FILED_AFTER = 10 * SECOND;
/** How long a mailbox that cannot be reached is asked whether a mail has left. */
const LONGEST_LOOK = MINUTE;
/** The same for the copy among the sent mails. */
const LONGEST_KEEPING = 24 * 60 * MINUTE;
/** What is leaving when the service stops has so long to end well. */
const GRACE = 2 * SECOND;

/**
 * Sends mails when their time has come. What is stored says how far each is, so a restarted service goes on from there: what may have
 * left is looked for and never sent again.
 */
export class Outbox {
  readonly #service: Service;
  readonly #mailboxes: Pick<OpenMailboxes, 'serverOf'>;
  /** By the item. */
  readonly #busy = new Map<string, Promise<void>>();
  /** Since when it is tried to reach the mailbox of an attempt. */
  readonly #trying = new Map<string, number>();
  readonly #timer: { stop(): void };
  #isStopped = false;

  constructor(service: Service, mailboxes: Pick<OpenMailboxes, 'serverOf'>) {
    this.#service = service;
    this.#mailboxes = mailboxes;
    this.#timer = lookAgain(async () => {
      for (const itemId of dueItems(service)) void this.goOn(itemId);
    }, 'Mails that are due could not be read:');
  }

  /** Takes it one step further. What came of it stands in its item. */
  goOn(itemId: string): Promise<void> {
    const known = this.#busy.get(itemId);
    if (known) return known;
    const done = this.#step(itemId)
      .catch((error: unknown) => {
        if (!this.#isStopped) console.error('A mail could not be sent:', error);
      })
      .finally(() => this.#busy.delete(itemId));
    this.#busy.set(itemId, done);
    return done;
  }

  /** Waits until it is known what has come of it, for as long as somebody waits for the answer. */
  async settle(itemId: string, left: AbortSignal): Promise<void> {
    const isUnderWay = () =>
      ['held', 'leaving'].includes(sendOf(this.#service, itemId)?.state ?? '');
    while (isUnderWay() && !left.aborted && !this.#service.stopping.aborted) {
      await this.goOn(itemId);
      if (isUnderWay()) await setTimeout(SECOND / 2);
    }
  }

  async stop(): Promise<void> {
    this.#timer.stop();
    const ends = [...this.#busy].flatMap(([itemId, end]) =>
      sendOf(this.#service, itemId)?.state === 'leaving' ? end : [],
    );
    await Promise.race([Promise.all(ends), setTimeout(GRACE, undefined, { ref: false })]);
    this.#isStopped = true;
  }

  async #step(itemId: string): Promise<void> {
    const send = sendOf(this.#service, itemId);
    if (send?.state === 'held') await this.#send(send);
    else if (send?.state === 'leaving') await this.#lookFor(send);
    else if (send?.state === 'left') await this.#keepCopy(send);
  }

  async #send(send: Send): Promise<void> {
    const service = this.#service;
    const server = this.#mailboxes.serverOf(send.accountId, send.mailboxId);
    if (!server) return noteFailure(service, send, 'unavailable');
    const mail = { ...send.mail, at: service.clock.now() };
    let state: 'held' | 'leaving' | 'cancelled' = 'held';
    let refused: string[];
    try {
      refused = await server.send(mail, () => {
        state =
          !service.stopping.aborted && beginLeaving(service, send, mail) ? 'leaving' : 'cancelled';
        if (state === 'cancelled') throw new Error('The mail is not to leave any more.');
      });
    } catch (error) {
      return this.#afterFailure({ ...send, mail }, state, error);
    }
    if (this.#isStopped) return;
    noteLeft(service, send, mail);
    if (refused.length > 0) this.#tellRefused(send, mail, refused);
  }

  async #afterFailure(
    send: Send,
    state: 'held' | 'leaving' | 'cancelled',
    error: unknown,
  ): Promise<void> {
    if (this.#isStopped || state === 'cancelled') return;
    if (state === 'held') return this.#tryAgain(send, error);
    if (isRefusal(error)) return noteFailure(this.#service, send, 'refused');
    await this.#lookFor(send);
  }

  /** Nothing has left yet, and a connection that was lost may be back in a moment. */
  #tryAgain(send: Send, error: unknown): void {
    const now = this.#service.clock.now();
    const since = this.#trying.get(send.id) ?? now;
    this.#trying.set(send.id, since);
    const fault = faultOf(error);
    const isLasting = fault === 'password' || fault === 'certificate' || fault === 'encryption';
    if (!isLasting && now < since + LONGEST_TRY) return postpone(this.#service, send, now + SECOND);
    if (fault === 'other') console.error('A mail could not leave:', error);
    this.#trying.delete(send.id);
    noteFailure(this.#service, send, 'unavailable');
  }

  /** The mail may have left, or not: its id tells, as soon as a copy lies in the mailbox. */
  async #lookFor(send: Send): Promise<void> {
    const service = this.#service;
    const since = this.#trying.get(send.id) ?? service.clock.now();
    this.#trying.set(send.id, since);
    const server = this.#mailboxes.serverOf(send.accountId, send.mailboxId);
    const isThere = await server?.find(send.mail.messageId).then(
      (found) => found !== undefined,
      // Somebody will ask again.
      () => undefined,
    );
    if (this.#isStopped) return;
    const now = service.clock.now();
    const isMissing = isThere === false && now >= send.mail.at + FILED_AFTER;
    if (isThere) noteLeft(service, send, send.mail);
    else if (isMissing || now >= since + LONGEST_LOOK) noteFailure(service, send, 'interrupted');
    else return postpone(service, send, now + 2 * SECOND);
    this.#trying.delete(send.id);
  }

  async #keepCopy(send: Send): Promise<void> {
    const { accountId, mailboxId, mail } = send;
    try {
      await this.#mailboxes.serverOf(accountId, mailboxId)?.keepCopy(mail);
      if (!this.#isStopped) noteKept(this.#service, send);
    } catch (error) {
      if (this.#isStopped) return;
      const now = this.#service.clock.now();
      if (now < mail.at + LONGEST_KEEPING) return postpone(this.#service, send, now + 5 * MINUTE);
      console.error('The copy of a sent mail could not be kept:', error);
      noteKept(this.#service, send);
    }
  }

  /** It has left, but not for everybody: only the mail server knows for whom. */
  #tellRefused({ accountId, itemId }: Send, { subject }: OutgoingMail, refused: string[]): void {
    const locale = resolveLocale(this.#service.accounts.find(accountId)?.locale);
    fileItem(this.#service, accountId, {
      kind: 'platform',
      title: NOT_FOR_ALL[locale],
      summary: [subject, refused.join(', ')].filter(Boolean).join(' · '),
      payload: { href: `${activityHref()}?open=${itemId}` },
    });
  }
}

/** The mail server has answered, and said no. */
const isRefusal = (error: unknown): boolean => Number(Object(error).responseCode) >= 400;

const NOT_FOR_ALL = words(
  'Un e-mail n’est pas parti pour tous ses destinataires.',
  'A mail did not leave for everybody.',
  'Eine E-Mail ging nicht an alle Empfänger ab.',
  'Un’e-mail non è partita per tutti i destinatari.',
  'Un correo no ha salido para todos sus destinatarios.',
  'Um e-mail não seguiu para todos os destinatários.',
);
