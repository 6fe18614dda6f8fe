import { setTimeout as wait } from 'node:timers/promises';
import type { ImapFlow, SearchObject } from 'imapflow';
import type { Service } from '../common/service.ts';
import { newImapConnection, type Access } from './access.ts';
import { envelopeOf, ENVELOPE_PARTS } from './imapEnvelope.ts';
import type { Envelope, MailFolder, MailServer, News, OutgoingMail } from './mailServer.ts';
import { sendMail } from './sendMail.ts';
import { readUids, writeUids } from './uidRanges.ts';
import { writeMail } from './writtenMail.ts';

/** Of each folder, so many mails are known. */
const NEWEST = 5_000;

/** An answer about all of them would keep everybody else waiting while it is read. */
const AT_ONCE = 200;

/** In milliseconds; tests have less time. */
export const PATIENCE = {
  /** Many servers file the sent copy themselves, but not at once. */
  copy: 5_000,
  /** What happens in other folders than the inbox, nobody tells. */
  look: 5 * 60_000,
  /** A connection that nobody uses is given back: servers grant few. */
  rest: 30_000,
  /** A server that listens is spoken to so often, and one that then says nothing for the longer time is gone. */
  idle: 2 * 60_000,
  silence: 3 * 60_000,
  /** Somebody may be waiting for what was asked. */
  answer: 60_000,
};

/** A mailbox that is read by IMAP, and whose mails leave by SMTP. */
export class ImapServer implements MailServer {
  readonly #service: Pick<Service, 'folder'>;
  readonly #imap: Access;
  readonly #smtp: Access;
  readonly #patience: typeof PATIENCE;
  #connection: Promise<ImapFlow> | undefined;
  #tasks = 0;
  #rest: NodeJS.Timeout | undefined;

  constructor(
    service: Pick<Service, 'folder'>,
    { imap, smtp }: { imap: Access; smtp: Access },
    patience = PATIENCE,
  ) {
    this.#service = service;
    this.#imap = imap;
    this.#smtp = smtp;
    this.#patience = patience;
  }

  folders(): Promise<MailFolder[]> {
    return this.#ask(async (connection) => {
      const all = await connection.list();
      const readable = all.filter(
        ({ flags }) => !flags.has('\\Noselect') && !flags.has('\\NonExistent'),
      );
      return readable.map(({ path, specialUse }): MailFolder => {
        if (path.toUpperCase() === 'INBOX') return { path, use: 'inbox' };
        return specialUse === '\\Sent' ? { path, use: 'sent' } : { path };
      });
    });
  }

  news(folder: string, since?: string): Promise<News> {
    return this.#askIn(folder, async (connection) => {
      // The folder may have been open for a while.
      await connection.noop();
      if (!connection.mailbox) throw new Error('The mail server has closed the folder.');
      const { exists, uidValidity } = connection.mailbox;
      const newest = { seq: `${Math.max(1, exists - NEWEST + 1)}:*` };
      const uids = exists === 0 ? [] : await searchUids(connection, newest);
      const place = `${uidValidity} ${writeUids(uids)}`;

      // Uids of another validity say nothing about the mails that are there now.
      const [validity = '', ranges = ''] = since?.split(' ') ?? [];
      const before = readUids(ranges);
      const known = new Set(validity === String(uidValidity) ? before : []);
      const fresh = uids.filter((uid) => !known.has(uid));
      const there = new Set(known.size > 0 ? uids : []);
      const gone = before.filter((uid) => !there.has(uid)).map(String);
      return { mails: await envelopesOf(connection, folder, fresh), gone, place };
    });
  }

  fetch({ folder, uid }: Pick<Envelope, 'folder' | 'uid'>): Promise<Uint8Array> {
    return this.#askIn(folder, async (connection) => {
      const mail = await connection.fetchOne(uid, { source: true }, { uid: true });
      if (!mail || !mail.source) throw new Error('This mail lies there no more.');
      return mail.source;
    });
  }

  async find(messageId: string): Promise<Envelope | undefined> {
    const folders = await this.folders();
    const likely = folders.filter(({ use }) => use !== undefined);
    for (const { path } of new Set([...likely, ...folders])) {
      const found = await this.#findIn(path, messageId);
      if (found) return found;
    }
    return undefined;
  }

  move({ folder, uid }: Pick<Envelope, 'folder' | 'uid'>, to: string): Promise<string | undefined> {
    return this.#askIn(folder, async (connection) => {
      const moved = await connection.messageMove(uid, to, { uid: true });
      if (!moved) throw new Error('The mail server does not move this mail.');
      return moved.uidMap?.get(Number(uid))?.toString();
    });
  }

  send(mail: OutgoingMail, leaving: () => void): Promise<string[]> {
    return sendMail(this.#service, this.#smtp, mail, leaving);
  }

  async keepCopy(mail: OutgoingMail): Promise<void> {
    await wait(this.#patience.copy);
    const folders = await this.folders();
    const sent = folders.find(({ use }) => use === 'sent')?.path;
    if (sent !== undefined && (await this.#findIn(sent, mail.messageId))) return;
    const { bytes } = await writeMail(this.#service, mail, { isOwnCopy: true });
    await this.#ask(async (connection) => {
      const folder = sent ?? (await connection.mailboxCreate('Sent')).path;
      await connection.append(folder, bytes, ['\\Seen'], new Date(mail.at));
    });
  }

  async *changes(signal: AbortSignal): AsyncGenerator<void> {
    const { idle, silence, look } = this.#patience;
    const connection = newImapConnection(this.#imap, {
      autoIdleDelay: 50,
      maxIdleTime: idle,
      socketTimeout: silence,
    });
    let hasNews = true;
    let wake = () => {};
    const tell = () => {
      hasNews = true;
      wake();
    };
    let lost = new Error('The mail server has hung up.');
    connection.on('error', (error) => (lost = error));
    for (const event of ['exists', 'expunge', 'close']) connection.on(event, tell);
    const end = () => connection.close();
    signal.addEventListener('abort', end);
    const looks = setInterval(tell, look);
    try {
      await connection.connect();
      await connection.mailboxOpen('INBOX', { readOnly: true });
      while (connection.usable && !signal.aborted) {
        if (hasNews) {
          hasNews = false;
          yield;
        } else {
          await new Promise<void>((resolve) => (wake = resolve));
        }
      }
      if (!signal.aborted) throw lost;
    } finally {
      clearInterval(looks);
      signal.removeEventListener('abort', end);
      end();
    }
  }

  close(): void {
    clearTimeout(this.#rest);
    const connection = this.#connection;
    this.#connection = undefined;
    connection?.then(
      (open) => open.close(),
      () => undefined,
    );
  }

  #findIn(folder: string, messageId: string): Promise<Envelope | undefined> {
    return this.#askIn(folder, async (connection) => {
      const uids = await searchUids(connection, { header: { 'message-id': messageId } });
      // Servers also find ids that merely contain it.
      const mails = await envelopesOf(connection, folder, uids);
      return mails.find((mail) => mail.messageId === messageId);
    });
  }

  #askIn<Answer>(folder: string, ask: (connection: ImapFlow) => Promise<Answer>): Promise<Answer> {
    return this.#ask(async (connection) => {
      const lock = await connection.getMailboxLock(folder);
      try {
        return await ask(connection);
      } finally {
        lock.release();
      }
    });
  }

  async #ask<Answer>(ask: (connection: ImapFlow) => Promise<Answer>): Promise<Answer> {
    clearTimeout(this.#rest);
    this.#tasks += 1;
    try {
      return await ask(await (this.#connection ??= this.#connect()));
    } finally {
      this.#tasks -= 1;
      if (this.#tasks === 0) {
        this.#rest = setTimeout(() => this.close(), this.#patience.rest).unref();
      }
    }
  }

  #connect(): Promise<ImapFlow> {
    const connection = newImapConnection(this.#imap, {
      disableAutoIdle: true,
      socketTimeout: this.#patience.answer,
    });
    const opened = connection.connect().then(() => connection);
    const forget = () => {
      if (this.#connection === opened) this.#connection = undefined;
    };
    connection.once('close', forget);
    opened.catch(forget);
    return opened;
  }
}

async function searchUids(connection: ImapFlow, query: SearchObject): Promise<number[]> {
  const found = await connection.search(query, { uid: true });
  if (!found) throw new Error('The mail server refuses to search.');
  return found;
}

async function envelopesOf(
  connection: ImapFlow,
  folder: string,
  uids: readonly number[],
): Promise<Envelope[]> {
  const envelopes: Envelope[] = [];
  for (let from = 0; from < uids.length; from += AT_ONCE) {
    const asked = writeUids(uids.slice(from, from + AT_ONCE));
    const mails = await connection.fetchAll(asked, ENVELOPE_PARTS, { uid: true });
    for (const mail of mails) envelopes.push(envelopeOf(folder, mail));
  }
  return envelopes;
}
