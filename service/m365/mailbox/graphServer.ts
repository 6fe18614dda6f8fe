import { setTimeout as wait } from 'node:timers/promises';
import * as v from 'valibot';
import { LARGE_SEND_CONSENT_REQUIRED } from '#lib/bridge/wire/mailReplies.ts';
import type {
  Envelope,
  MailFolder,
  MailServer,
  News,
  OutgoingMail,
} from '../../mail/mailServer.ts';
import { pathPart } from '../connector/callGraph.ts';
import { hasResource } from '../connector/connections.ts';
import type { Connector } from '../connector/connector.ts';
import { addressOf, askerOf, mailboxFailure, type Asker } from './askMailbox.ts';
import { ENVELOPE_QUERY, envelopeOf, graphMailSchema, OWN_ID } from './graphMail.ts';
import { mailboxNews } from './mailboxNews.ts';
import { isLarge, mailToSend } from './mailToSend.ts';

/** In milliseconds; tests have less time. */
export const PATIENCE = {
  /** Nobody tells what happens there. */
  look: 10_000,
  /** A sent mail lies among the sent ones after so long at the latest, or nobody knows whether it has left. */
  copy: 20_000,
  copyLook: 1_000,
};

const idSchema = v.object({ id: v.string() });
const folderSchema = v.object({
  ...idSchema.entries,
  displayName: v.string(),
  childFolderCount: v.fallback(v.number(), 0),
});

/** The mailbox of a connected Microsoft account. */
export class GraphServer implements MailServer {
  readonly #asker: Asker;
  readonly #patience: typeof PATIENCE;
  /** By their ids, as they were read last. */
  #folders = new Map<string, MailFolder>();
  /** The ids of these two stay. */
  #uses: Promise<readonly [inbox: string, sent: string]> | undefined;

  constructor(connector: Connector, accountId: string, email: string, patience = PATIENCE) {
    this.#asker = askerOf(connector, accountId, email);
    this.#patience = patience;
  }

  async folders(): Promise<MailFolder[]> {
    const known = new Map<string, MailFolder>();
    const [inbox, sent] = await this.#idsOfUses();
    const list = async (at: string, above: string) => {
      const query = { $top: '100', $select: 'id,displayName,childFolderCount' };
      for await (const one of this.#asker.list(addressOf(at, query), folderSchema)) {
        const path = above + one.displayName;
        const use = one.id === inbox ? 'inbox' : one.id === sent ? 'sent' : undefined;
        known.set(one.id, use ? { path, use } : { path });
        if (one.childFolderCount > 0) {
          await list(`/me/mailFolders/${pathPart(one.id)}/childFolders`, `${path}/`);
        }
      }
    };
    await list('/me/mailFolders', '');
    this.#folders = known;
    return [...known.values()];
  }

  async news(folder: string, since?: string): Promise<News> {
    return mailboxNews(this.#asker, { id: await this.#idOf(folder), path: folder }, since);
  }

  async fetch({ uid }: Pick<Envelope, 'uid'>): Promise<Uint8Array> {
    const path = `/me/messages/${pathPart(uid)}/$value`;
    return this.#asker.read({ path, takes: 'bytes' }, v.instance(Uint8Array));
  }

  async find(messageId: string): Promise<Envelope | undefined> {
    const id = `'${messageId.replaceAll("'", "''")}'`;
    for (const $filter of [
      `singleValueExtendedProperties/Any(ep: ep/id eq '${OWN_ID}' and ep/value eq ${id})`,
      `internetMessageId eq ${id}`,
    ]) {
      const found = addressOf('/me/messages', { $filter, ...ENVELOPE_QUERY });
      for await (const mail of this.#asker.list(found, graphMailSchema)) {
        // What is still being written has not left.
        if (mail.isDraft) continue;
        if (!this.#folders.has(mail.parentFolderId)) await this.folders();
        const { path = '' } = this.#folders.get(mail.parentFolderId) ?? {};
        return envelopeOf(mail, path, this.#asker.email);
      }
    }
    return undefined;
  }

  async move({ uid }: Pick<Envelope, 'uid'>, to: string): Promise<string> {
    const json = { destinationId: await this.#idOf(to) };
    const path = `/me/messages/${pathPart(uid)}/move`;
    const moved = { method: 'POST', path, json, needs: 'mail_write' } as const;
    return (await this.#asker.read(moved, idSchema)).id;
  }

  forbids(mail: Pick<OutgoingMail, 'html' | 'attachments'>): string | undefined {
    const { connector, accountId } = this.#asker;
    const isAllowed = !isLarge(mail) || hasResource(connector, accountId, 'mail_write');
    return isAllowed ? undefined : LARGE_SEND_CONSENT_REQUIRED;
  }

  async send(mail: OutgoingMail, leaving: () => void): Promise<string[]> {
    const forbidden = this.forbids(mail);
    if (forbidden) throw new Error(`The mail cannot leave: ${forbidden}.`);
    // A lost access or a wait shows here, while nothing has left.
    await this.#idOfUse('sentitems');
    const { leave, throwAway } = await mailToSend(this.#asker, mail);
    try {
      leaving();
    } catch (error) {
      await throwAway();
      throw error;
    }
    const sent = await this.#asker.ask(leave);
    if (!sent.ok && sent.reason !== 'unavailable' && sent.reason !== 'throttled') {
      await throwAway();
      // As a mail server says that it does not take one.
      throw Object.assign(mailboxFailure(sent), { responseCode: 550 });
    }
    await this.#confirm(mail.messageId);
    return [];
  }

  /** The other side files it by itself, and `send` has seen it there. */
  async keepCopy(): Promise<void> {}

  async *changes(signal: AbortSignal): AsyncGenerator<void> {
    while (!signal.aborted) {
      yield;
      // It ends early when nobody follows the mailbox any more.
      await wait(this.#patience.look, undefined, { signal, ref: false }).catch(() => undefined);
    }
  }

  close(): void {}

  /** The other side takes a mail without a word on what becomes of it: the copy tells that it has left. */
  async #confirm(messageId: string): Promise<void> {
    const { copy, copyLook } = this.#patience;
    const { stopping: signal } = this.#asker.connector.service;
    for (let waited = 0; waited < copy; waited += copyLook) {
      await wait(copyLook, undefined, { signal });
      // Whoever does not answer now may do so in a moment.
      if (await this.find(messageId).catch(() => undefined)) return;
    }
    throw new Error('Microsoft does not confirm that the mail has left.');
  }

  async #idOf(path: string): Promise<string> {
    const known = () => [...this.#folders].find(([, folder]) => folder.path === path)?.[0];
    const id = known() ?? (await this.folders(), known());
    if (id === undefined) throw new Error(`There is no folder "${path}".`);
    return id;
  }

  #idsOfUses() {
    const uses = (this.#uses ??= (async () =>
      [await this.#idOfUse('inbox'), await this.#idOfUse('sentitems')] as const)());
    uses.catch(() => (this.#uses = undefined));
    return uses;
  }

  async #idOfUse(name: 'inbox' | 'sentitems'): Promise<string> {
    return (await this.#asker.read({ path: `/me/mailFolders/${name}?$select=id` }, idSchema)).id;
  }
}
