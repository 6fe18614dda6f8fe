import { setImmediate } from 'node:timers/promises';
import * as v from 'valibot';
import type { Service } from '../common/service.ts';
import type { Correspondent, Envelope, MailFolder, MailServer } from './mailServer.ts';
import { isOwnMail } from './notices/ownMails.ts';

/** So many change at once: others have a moment in between. */
const AT_ONCE = 50;

export interface OfMailbox {
  accountId: string;
  mailboxId: string;
}

/** Keeps the envelopes of the inbox and of the sent mails as they are there now, unless `stopped` fires. */
export async function readNews(
  service: Service,
  mailbox: OfMailbox,
  server: MailServer,
  stopped: AbortSignal,
): Promise<void> {
  const folders = (await server.folders()).filter(({ use }) => use !== undefined);
  stopped.throwIfAborted();
  const inSlices = async <Of>(all: readonly Of[], change: (one: Of) => void) => {
    for (let from = 0; from < all.length; from += AT_ONCE) {
      stopped.throwIfAborted();
      service.database.transaction(() => all.slice(from, from + AT_ONCE).forEach(change));
      await setImmediate();
    }
  };
  for (const folder of folders) {
    const { path } = folder;
    const news = await server.news(path, placeOf(service, mailbox, path));
    const { mails, place } = news;
    const gone = news.isWhole ? othersThan(service, mailbox, path, mails) : news.gone;
    await inSlices(gone, (uid) => forgetMail(service, mailbox, path, uid));
    // The newest first: somebody may look meanwhile.
    const inOrder = mails.toSorted((one, other) => other.at - one.at);
    await inSlices(inOrder, (mail) => storeMail(service, mailbox, folder, mail));
    stopped.throwIfAborted();
    notePlace(service, mailbox, path, place, mails.length + gone.length > 0);
  }
  forgetOtherFolders(service, mailbox, folders);
}

/** When the mailbox was read, in epoch milliseconds; undefined before the first time. */
export function lastReadOf({ database: { sql } }: Service, mailboxId: string): number | undefined {
  const row = sql.get`SELECT max(read_at) AS at FROM mail_folders WHERE mailbox_id = ${mailboxId}`;
  return row?.['at'] == null ? undefined : Number(row['at']);
}

export function forgetMailbox({ database: { sql } }: Service, mailboxId: string): void {
  sql.run`DELETE FROM mails WHERE mailbox_id = ${mailboxId}`;
  sql.run`DELETE FROM mail_folders WHERE mailbox_id = ${mailboxId}`;
}

const correspondent = v.object({ name: v.nullable(v.string()), address: v.string() });
export const keptMail = v.object({
  mailboxId: v.string(),
  envelope: v.pipe(
    v.string(),
    v.parseJson(),
    v.object({
      uid: v.string(),
      folder: v.string(),
      messageId: v.nullable(v.string()),
      references: v.array(v.string()),
      from: correspondent,
      to: v.array(correspondent),
      cc: v.array(correspondent),
      subject: v.string(),
      at: v.number(),
      isAutomatic: v.boolean(),
    }),
  ),
});
export interface KeptMail extends Envelope {
  mailboxId: string;
}

/** All mails that answer each other, around one of them, the oldest first. */
export function conversationOf(
  { database: { sql } }: Service,
  accountId: string,
  messageId: string,
): KeptMail[] {
  const ids = new Set([messageId]);
  const mails = new Map<number, KeptMail>();
  // What is added on the way is met as well.
  for (const id of ids) {
    const sharing = sql.all`SELECT mail_id AS id FROM mail_ids
      WHERE account_id = ${accountId} AND message_id = ${id}`;
    for (const mailId of sharing.map((row) => Number(row['id']))) {
      if (mails.has(mailId)) continue;
      const { mailboxId, envelope } = v.parse(
        keptMail,
        sql.get`SELECT mailbox_id AS mailboxId, envelope FROM mails WHERE id = ${mailId}`,
      );
      mails.set(mailId, { mailboxId, ...envelope });
      for (const further of idsOf(envelope)) ids.add(further);
    }
  }
  // A mail to oneself lies in both folders.
  const once = new Map([...mails].map(([id, mail]) => [mail.messageId ?? id, mail]));
  return [...once.values()].toSorted((one, other) => one.at - other.at);
}

const idsOf = ({ messageId, references }: Pick<Envelope, 'messageId' | 'references'>) =>
  new Set(messageId === null ? references : [messageId, ...references]);

function storeMail(
  service: Service,
  { accountId, mailboxId }: OfMailbox,
  { path, use }: MailFolder,
  mail: Envelope,
): void {
  const { sql } = service.database;
  // It is there already when the last reading broke off.
  forgetMail(service, { mailboxId }, path, mail.uid);
  if (isOwnMail(service, accountId, mail)) return;
  const row = sql.get`INSERT INTO mails (account_id, mailbox_id, folder, uid, at, envelope)
    VALUES (${accountId}, ${mailboxId}, ${path}, ${mail.uid}, ${mail.at}, ${JSON.stringify(mail)})
    RETURNING id`;
  const id = Number(row?.['id']);
  for (const messageId of idsOf(mail)) {
    sql.run`INSERT OR IGNORE INTO mail_ids VALUES (${accountId}, ${messageId}, ${id})`;
  }
  const isSent = use === 'sent';
  for (const [address, name] of peopleOf(mail, isSent)) {
    sql.run`INSERT OR IGNORE INTO mail_people
      VALUES (${accountId}, ${address}, ${id}, ${name}, ${Number(isSent)}, ${mail.at})`;
  }
}

/** With whom the mail connects the person: those who got it, or who wrote it by hand. */
function peopleOf({ from, to, cc, isAutomatic }: Envelope, isSent: boolean) {
  const people: readonly Correspondent[] = isSent ? [...to, ...cc] : isAutomatic ? [] : [from];
  return new Map(
    people.flatMap(({ name, address }) =>
      address.includes('@') ? [[address.toLowerCase(), name?.trim() ?? ''] as const] : [],
    ),
  );
}

function forgetMail(
  { database: { sql } }: Service,
  { mailboxId }: Pick<OfMailbox, 'mailboxId'>,
  folder: string,
  uid: string,
): void {
  sql.run`DELETE FROM mails WHERE mailbox_id = ${mailboxId} AND folder = ${folder} AND uid = ${uid}`;
}

function othersThan(
  { database: { sql } }: Service,
  { mailboxId }: OfMailbox,
  folder: string,
  mails: readonly Envelope[],
): string[] {
  const there = new Set(mails.map(({ uid }) => uid));
  const known = sql.all`SELECT uid FROM mails WHERE mailbox_id = ${mailboxId} AND folder = ${folder}`;
  return known.map((row) => String(row['uid'])).filter((uid) => !there.has(uid));
}

function placeOf(
  { database: { sql } }: Service,
  { mailboxId }: OfMailbox,
  folder: string,
): string | undefined {
  const row = sql.get`SELECT place FROM mail_folders
    WHERE mailbox_id = ${mailboxId} AND folder = ${folder}`;
  return row && String(row['place']);
}

function notePlace(
  { database, events, clock }: Service,
  { accountId, mailboxId }: OfMailbox,
  folder: string,
  place: string,
  hasNews: boolean,
): void {
  database.transaction(() => {
    database.sql.run`INSERT OR REPLACE INTO mail_folders
      VALUES (${mailboxId}, ${folder}, ${accountId}, ${place}, ${clock.now()})`;
    if (hasNews) events.note(accountId, 'mailbox.changed');
  });
}

/** People choose another folder for what they send, or rename it. */
function forgetOtherFolders(
  { database }: Service,
  { mailboxId }: OfMailbox,
  folders: readonly MailFolder[],
): void {
  const { sql, transaction } = database;
  const paths = JSON.stringify(folders.map(({ path }) => path));
  transaction(() => {
    sql.run`DELETE FROM mails WHERE mailbox_id = ${mailboxId}
      AND folder NOT IN (SELECT value FROM json_each(${paths}))`;
    sql.run`DELETE FROM mail_folders WHERE mailbox_id = ${mailboxId}
      AND folder NOT IN (SELECT value FROM json_each(${paths}))`;
  });
}
