import { vi } from 'vitest';
import type { Service } from '../common/service.ts';
import { mailboxes } from './mailboxes.ts';
import type { Envelope, MailServer, OutgoingMail } from './mailServer.ts';
import { OpenMailboxes } from './openMailboxes.ts';
import { writeMail } from './writtenMail.ts';

/** A mailbox for tests that lives in this process: it outlasts every service that uses it. */
export class TestMailbox implements MailServer {
  /** What has left, as often as it did. */
  readonly sent: OutgoingMail[] = [];
  readonly mails: { at: Envelope; bytes: Uint8Array }[] = [];
  /** Called on the way of each mail; what it throws breaks off the sending there. */
  on: (step: 'connected' | 'leaving' | 'taken') => void | Promise<void> = () => undefined;
  refuses: string[] = [];
  isReachable = true;

  /** Every mailbox is this one from now on. */
  constructor() {
    vi.spyOn(OpenMailboxes.prototype, 'open').mockReturnValue(undefined);
    vi.spyOn(OpenMailboxes.prototype, 'serverOf').mockImplementation(() => this);
  }

  async send(mail: OutgoingMail, leaving: () => void): Promise<string[]> {
    this.#reach();
    await this.on('connected');
    leaving();
    await this.on('leaving');
    this.sent.push(mail);
    await this.on('taken');
    return this.refuses;
  }

  async keepCopy(mail: OutgoingMail): Promise<void> {
    this.#reach();
    if (await this.find(mail.messageId)) return;
    const { bytes } = await writeMail({ folder: '' }, { ...mail, attachments: [] });
    this.lay(mail.messageId, 'Sent', bytes);
  }

  lay(
    messageId: string,
    folder: string,
    bytes: Uint8Array | string,
    more: Partial<Envelope> = {},
  ): Envelope {
    const at: Envelope = {
      uid: String(this.mails.length + 1),
      folder,
      messageId,
      references: [],
      from: { name: 'Bo', address: 'bo@example.org' },
      to: [],
      cc: [],
      subject: 'Harbour',
      at: Date.now(),
      isAutomatic: false,
      ...more,
    };
    this.mails.push({ at, bytes: Buffer.from(bytes) });
    return at;
  }

  async find(messageId: string): Promise<Envelope | undefined> {
    this.#reach();
    return this.mails.find(({ at }) => at.messageId === messageId)?.at;
  }

  async fetch({ uid, folder }: Pick<Envelope, 'folder' | 'uid'>): Promise<Uint8Array> {
    this.#reach();
    const found = this.mails.find(({ at }) => at.uid === uid && at.folder === folder);
    if (!found) throw new Error('This mail lies there no more.');
    return found.bytes;
  }

  async move({ uid }: Pick<Envelope, 'folder' | 'uid'>, to: string): Promise<string> {
    const found = this.mails.find(({ at }) => at.uid === uid);
    if (found) found.at = { ...found.at, folder: to };
    return uid;
  }

  async folders() {
    return [{ path: 'INBOX', use: 'inbox' as const }, { path: 'Archive' }];
  }

  async news(folder: string) {
    const mails = this.mails.flatMap(({ at }) => (at.folder === folder ? at : []));
    return { mails, gone: [], place: '' };
  }

  changes(): never {
    throw new Error('Tests read its news themselves.');
  }

  close() {}

  #reach() {
    if (!this.isReachable)
      throw Object.assign(new Error('Nobody answers.'), { code: 'ECONNREFUSED' });
  }
}

/** Connects one, as if a person had; returns its id. */
export function connectTestMailbox(service: Service, accountId: string, more: object = {}): string {
  return mailboxes.create(service, accountId, {
    provider: 'imap',
    label: 'Work',
    email: 'ada@example.org',
    displayName: 'Ada',
    imapHost: 'localhost',
    imapPort: 143,
    imapSsl: false,
    imapUser: '',
    smtpHost: 'localhost',
    smtpPort: 25,
    smtpSsl: false,
    smtpUser: '',
    locked: '',
    delegated: false,
    ...more,
  }).id;
}
