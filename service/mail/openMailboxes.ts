import { setTimeout } from 'node:timers/promises';
import type { MailboxFault } from '#lib/mail/records.ts';
import type { Stored } from '../common/records.ts';
import type { Service } from '../common/service.ts';
import type { Seal } from '../settings/seal.ts';
import { faultOf } from './faults.ts';
import { ImapServer } from './imapServer.ts';
import { readNews } from './keptMails.ts';
import {
  accessOf,
  connectedMailboxOf,
  isConnected,
  mailboxes,
  noteFault,
  openPasswords,
  type ConnectedMailbox,
  type StoredMailbox,
} from './mailboxes.ts';
import type { MailServer } from './mailServer.ts';

/** Whoever cannot be reached is asked again after the first time, and ever more rarely until the last. */
const FIRST_RETRY = 1_000;
const LAST_RETRY = 5 * 60_000;
/** Servers lock out whoever comes with a wrong password too often. */
const RETRY_PASSWORD = 60 * 60_000;

interface Opened {
  server: MailServer;
  stop: AbortController;
  /** The reading that is under way, or was the last one. */
  reading: Promise<void>;
}

/** The mailboxes that people have connected. Each is followed while the service runs. */
export class OpenMailboxes {
  readonly #service: Service;
  readonly #seal: Seal;
  readonly #opened = new Map<string, Opened>();

  constructor(service: Service, seal: Seal) {
    this.#service = service;
    this.#seal = seal;
    for (const { id: accountId } of service.accounts.all()) {
      for (const mailbox of mailboxes.all(service, accountId)) this.open(accountId, mailbox);
    }
  }

  /** Also after its settings have changed. */
  open(accountId: string, { id, data }: Stored<StoredMailbox>): void {
    this.close(id);
    const opened = {
      server: this.#reach(accountId, data),
      stop: new AbortController(),
      reading: Promise.resolve(),
    };
    this.#opened.set(id, opened);
    void this.#follow(accountId, id, opened);
  }

  /** Keeps the mailbox of a connected account from the first time on, and reads it anew each time. */
  follow(accountId: string, mailbox: ConnectedMailbox): void {
    const known = connectedMailboxOf(this.#service, accountId, mailbox.email);
    this.open(accountId, known ?? mailboxes.create(this.#service, accountId, mailbox));
  }

  close(id: string): void {
    const opened = this.#opened.get(id);
    this.#opened.delete(id);
    opened?.stop.abort();
    opened?.server.close();
  }

  /** Undefined when the person has no such mailbox. */
  serverOf(accountId: string, id: string): MailServer | undefined {
    const isTheirs = mailboxes.find(this.#service, accountId, id) !== undefined;
    return isTheirs ? this.#opened.get(id)?.server : undefined;
  }

  /** Reads all mailboxes of a person now. What fails is noted there. */
  async refresh(accountId: string): Promise<void> {
    await Promise.all(
      mailboxes.all(this.#service, accountId).map(async (mailbox) => {
        // It may be a while until somebody tries again.
        if (mailbox.data.fault) this.open(accountId, mailbox);
        const opened = this.#opened.get(mailbox.id);
        if (!opened) return;
        await this.#read(accountId, mailbox.id, opened).catch((error: unknown) =>
          this.#note(accountId, mailbox.id, opened, error),
        );
      }),
    );
  }

  end(): void {
    for (const id of this.#opened.keys()) this.close(id);
  }

  #reach(accountId: string, mailbox: StoredMailbox): MailServer {
    if (!isConnected(mailbox)) {
      return new ImapServer(this.#service, accessOf(mailbox, openPasswords(this.#seal, mailbox)));
    }
    for (const area of this.#service.handedIn) {
      const server = area.reachesMailbox?.(accountId, mailbox.email);
      if (server) return server;
    }
    throw new Error('Nobody reaches the mailboxes of connected accounts.');
  }

  async #follow(accountId: string, id: string, opened: Opened): Promise<void> {
    const { signal } = opened.stop;
    let wait = FIRST_RETRY;
    while (!signal.aborted) {
      let rest = wait;
      let wasRead = false;
      try {
        for await (const _ of opened.server.changes(signal)) {
          await this.#read(accountId, id, opened);
          wasRead = true;
          wait = FIRST_RETRY;
        }
      } catch (error) {
        // Servers hang up now and then: only whoever cannot come back has something to say.
        const fault = wasRead ? undefined : this.#note(accountId, id, opened, error);
        if (fault === 'password') rest = RETRY_PASSWORD;
      }
      await setTimeout(rest, undefined, { signal, ref: false }).catch(() => undefined);
      wait = Math.min(2 * wait, LAST_RETRY);
    }
  }

  /** One after the other, so that none stores what another one has just removed. */
  #read(accountId: string, id: string, opened: Opened): Promise<void> {
    const { server, stop, reading } = opened;
    const read = async () => {
      await readNews(this.#service, { accountId, mailboxId: id }, server, stop.signal);
      stop.signal.throwIfAborted();
      noteFault(this.#service, accountId, id, null);
    };
    opened.reading = reading.then(read, read);
    return opened.reading;
  }

  #note(accountId: string, id: string, { stop }: Opened, error: unknown): MailboxFault | undefined {
    if (stop.signal.aborted) return undefined;
    const fault = faultOf(error);
    if (fault === 'other') console.error('A mailbox cannot be read:', error);
    noteFault(this.#service, accountId, id, fault);
    return fault;
  }
}
