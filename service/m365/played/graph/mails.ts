import type { Hono, MiddlewareHandler } from 'hono';
import * as v from 'valibot';
import { MEGABYTE, readBody, readBytes, refuseLarge } from '../../../common/body.ts';
import { iso } from '../../../common/clock.ts';
import { keepContent } from '../../../common/contents.ts';
import type { Service } from '../../../common/service.ts';
import { readCorrespondent, writeCorrespondent } from '../../../mail/correspondents.ts';
import { writeMail } from '../../../mail/writtenMail.ts';
import { personName } from '../accounts.ts';
import { fault, type Fault } from '../fault.ts';
import { sendFrom } from '../mail/deliver.ts';
import {
  changeDraft,
  findFolder,
  findMail,
  foldersIn,
  layMail,
  mailsOf,
  moveMail,
  newMail,
  removeMail,
  type LyingMail,
  type PlayedFolder,
  type PlayedMail,
} from '../mail/mails.ts';
import { textOf } from '../mail/mailText.ts';
import { giveToken, readToken } from '../tokens.ts';
import { pageAnswer, refuse, type GraphContext, type GraphEnv } from './answers.ts';
import { serveMailChanges } from './mailChanges.ts';

const NOT_FOUND = fault(404, 'ErrorItemNotFound');
/** The most that one request may bring. */
const MOST = 4 * MEGABYTE;

/** The ids under which programs set the headers of a mail. */
const REPLY_TO = 'String 0x1042';
const REFERENCES = 'String 0x1039';
const HEADER = /^String \{00020386-0000-0000-C000-000000000046\} Name (.+)$/i;

const person = v.object({
  emailAddress: v.object({ address: v.string(), name: v.optional(v.string(), '') }),
});
const people = v.optional(v.array(person), []);
const file = v.object({ name: v.string(), contentType: v.string(), contentBytes: v.string() });
const message = v.object({
  subject: v.optional(v.string(), ''),
  body: v.optional(v.object({ content: v.string() }), { content: '' }),
  from: v.optional(person),
  toRecipients: people,
  ccRecipients: people,
  bccRecipients: people,
  attachments: v.optional(v.array(file), []),
  internetMessageHeaders: v.optional(
    // It sets no others, whoever asks for them.
    v.array(v.object({ name: v.pipe(v.string(), v.regex(/^x-/i)), value: v.string() })),
    [],
  ),
  singleValueExtendedProperties: v.optional(
    v.array(v.object({ id: v.string(), value: v.string() })),
    [],
  ),
});

/** Whether the person has let the program do this. */
const allows =
  (scope: RegExp): MiddlewareHandler<GraphEnv> =>
  async (c, next) =>
    scope.test(c.get('scope')) ? next() : refuse(c, fault(403, 'ErrorAccessDenied'));
const READS = allows(/mail\.read/i);
const WRITES = allows(/mail\.readwrite/i);
const SENDS = allows(/mail\.send/i);

/** Folders and mails, and what can be done with them. */
export function serveMails(app: Hono<GraphEnv>, service: Service): void {
  const folderAt = (c: GraphContext) =>
    findFolder(service, c.get('account').email, c.req.param('folder') ?? '');
  const mailAt = (c: GraphContext) =>
    findMail(service, c.get('account').email, c.req.param('mail') ?? '');

  const listFolders = (c: GraphContext, parentId: string | null) =>
    c.json({ value: foldersIn(service, c.get('account').email, parentId).map(wireFolder) });
  app.get('/me/mailFolders', READS, (c) => listFolders(c, null));
  app.get('/me/mailFolders/:folder', READS, (c) => {
    const folder = folderAt(c);
    return folder ? c.json(wireFolder(folder)) : refuse(c, NOT_FOUND);
  });
  app.get('/me/mailFolders/:folder/childFolders', READS, (c) => {
    const folder = folderAt(c);
    return folder ? listFolders(c, folder.id) : refuse(c, NOT_FOUND);
  });
  app.get('/me/mailFolders/:folder/messages', READS, (c) => {
    const folder = folderAt(c);
    if (!folder) return refuse(c, NOT_FOUND);
    return pageOfMails(c, mailsOf(service, c.get('account').email, folder.id));
  });
  serveMailChanges(app, service, READS, folderAt);

  app.get('/me/messages', READS, (c) => {
    const asked = c.req.query('$filter') ?? '';
    const wanted = /(?:internetMessageId|ep\/value) eq '((?:[^']|'')*)'/.exec(asked)?.[1];
    const value = wanted?.replaceAll("''", "'");
    const entry = /ep\/id eq '([^']+)'/.exec(asked)?.[1];
    const found = mailsOf(service, c.get('account').email).filter(({ mail }) =>
      entry === undefined ? mail.messageId === value : mail.entries[entry] === value,
    );
    return pageOfMails(c, found);
  });
  app.get('/me/messages/:mail', READS, (c) => {
    const mail = mailAt(c);
    return mail ? c.json(wireMail(c, mail)) : refuse(c, NOT_FOUND);
  });
  app.get('/me/messages/:mail/$value', READS, async (c) => {
    const found = mailAt(c);
    if (!found) return refuse(c, NOT_FOUND);
    const { bytes } = await writeMail(service, found.mail, { isOwnCopy: true });
    return c.body(new Uint8Array(bytes), 200, { 'Content-Type': 'text/plain' });
  });
  app.post('/me/messages/:mail/move', WRITES, async (c) => {
    const read = await readBody(c, v.object({ destinationId: v.string() }));
    if ('refused' in read) return read.refused;
    const { email } = c.get('account');
    const folder = findFolder(service, email, read.body.destinationId);
    const mail = mailAt(c);
    if (!mail || !folder) return refuse(c, NOT_FOUND);
    const moved = findMail(service, email, moveMail(service, mail, folder.id));
    return moved ? c.json(wireMail(c, moved), 201) : refuse(c, NOT_FOUND);
  });
  app.delete('/me/messages/:mail', WRITES, (c) => {
    const mail = mailAt(c);
    if (!mail) return refuse(c, NOT_FOUND);
    removeMail(service, mail.id);
    return c.body(null, 204);
  });

  app.post('/me/sendMail', SENDS, async (c) => {
    const read = await readBody(c, v.object({ message }), MOST);
    if ('refused' in read) return read.refused;
    const { email } = c.get('account');
    const mail = readMessage(service, email, read.body.message);
    const wrong = faultIn(mail, email);
    if (wrong) return refuse(c, wrong);
    await sendFrom(service, email, mail);
    return c.body(null, 202);
  });
  app.post('/me/messages', WRITES, async (c) => {
    const read = await readBody(c, message, MOST);
    if ('refused' in read) return read.refused;
    const { email } = c.get('account');
    const drafts = findFolder(service, email, 'drafts');
    if (!drafts) return refuse(c, NOT_FOUND);
    const mail = readMessage(service, email, read.body);
    return c.json({ id: layMail(service, drafts.id, mail, { isDraft: true }) }, 201);
  });
  app.post('/me/messages/:mail/send', SENDS, async (c) => {
    const draft = mailAt(c);
    if (!draft?.isDraft) return refuse(c, NOT_FOUND);
    const { email } = c.get('account');
    const wrong = faultIn(draft.mail, email);
    if (wrong) return refuse(c, wrong);
    removeMail(service, draft.id);
    await sendFrom(service, email, { ...draft.mail, at: service.clock.now() });
    return c.body(null, 202);
  });
  app.post('/me/messages/:mail/attachments', WRITES, async (c) => {
    const read = await readBody(c, file, MOST);
    if ('refused' in read) return read.refused;
    const draft = mailAt(c);
    if (!draft?.isDraft) return refuse(c, NOT_FOUND);
    attach(service, draft, readFile(service, read.body));
    return c.json({}, 201);
  });
  app.post('/me/messages/:mail/attachments/createUploadSession', WRITES, async (c) => {
    const item = v.object({ name: v.string(), size: v.number(), contentType: v.string() });
    const read = await readBody(c, v.object({ AttachmentItem: item }));
    if ('refused' in read) return read.refused;
    const draft = mailAt(c);
    if (!draft?.isDraft) return refuse(c, NOT_FOUND);
    const about = JSON.stringify({ ...read.body.AttachmentItem, mailId: draft.id });
    const token = giveToken(service, 'upload', c.get('account').email, about);
    return c.json({ uploadUrl: new URL(`/upload/${token}`, c.req.url).href }, 201);
  });
}

const uploadSchema = v.pipe(
  v.string(),
  v.parseJson(),
  v.object({ mailId: v.string(), name: v.string(), size: v.number(), contentType: v.string() }),
);

/** Takes a file in parts. The address is the key: whoever sends the person's token along has let it out. */
export function serveUploads(app: Hono<GraphEnv>, service: Service): void {
  const parts = new Map<string, Buffer[]>();
  app.put('/upload/:token', async (c) => {
    const token = c.req.param('token');
    const known = readToken(service, 'upload', token);
    if (!known || c.req.header('Authorization')) return refuse(c, fault(401, 'ErrorAccessDenied'));
    const bytes = await readBytes(c.req.raw, MOST);
    if (!bytes) return refuseLarge(c);
    const before = parts.get(token) ?? [];
    const received = before.reduce((sum, { length }) => sum + length, 0);
    const { mailId, name, size, contentType: mimeType } = v.parse(uploadSchema, known.about);
    const range = `bytes ${received}-${received + bytes.length - 1}/${size}`;
    if (c.req.header('Content-Range') !== range) return refuse(c, fault(400, 'ErrorInvalidRange'));
    const all = [...before, bytes];
    parts.set(token, all);
    const next = received + bytes.length;
    if (next < size) return c.json({ nextExpectedRanges: [String(next)] });
    parts.delete(token);
    const draft = findMail(service, known.email, mailId);
    if (!draft) return refuse(c, NOT_FOUND);
    attach(service, draft, {
      sha256: keepContent(service, Buffer.concat(all)),
      name,
      size,
      mimeType,
    });
    return c.body(null, 201);
  });
}

type Attachment = PlayedMail['attachments'][number];

function attach(service: Service, { id, mail }: LyingMail, attachment: Attachment): void {
  changeDraft(service, id, { ...mail, attachments: [...mail.attachments, attachment] });
}

function readFile(service: Service, given: v.InferOutput<typeof file>): Attachment {
  const bytes = Buffer.from(given.contentBytes, 'base64');
  const { name, contentType: mimeType } = given;
  return { sha256: keepContent(service, bytes), name, mimeType, size: bytes.length };
}

/** It gets an id of its own, whatever the program would like. */
function readMessage(
  service: Service,
  email: string,
  given: v.InferOutput<typeof message>,
): PlayedMail {
  const entries = Object.fromEntries(
    given.singleValueExtendedProperties.map(({ id, value }) => [id, value]),
  );
  const headers = Object.entries(entries).flatMap(([id, value]) => {
    const name = HEADER.exec(id)?.[1];
    return name === undefined ? [] : [[name, value] as const];
  });
  const addresses = (all: readonly v.InferOutput<typeof person>[]) =>
    all.map(({ emailAddress }) => writeCorrespondent(emailAddress));
  const { address = email, name = personName(email) } = given.from?.emailAddress ?? {};
  const inReplyTo = entries[REPLY_TO];
  return newMail({
    from: { address, name },
    to: addresses(given.toRecipients),
    cc: addresses(given.ccRecipients),
    bcc: addresses(given.bccRecipients),
    subject: given.subject,
    html: given.body.content,
    text: textOf(given.body.content),
    ...(inReplyTo !== undefined && { inReplyTo }),
    references: (entries[REFERENCES] ?? '').split(' ').filter(Boolean),
    attachments: given.attachments.map((one) => readFile(service, one)),
    headers: Object.fromEntries([
      ...headers,
      ...given.internetMessageHeaders.map(({ name, value }) => [name, value] as const),
    ]),
    at: service.clock.now(),
    entries,
  });
}

function faultIn({ from, to, cc, bcc }: PlayedMail, email: string): Fault | undefined {
  if (from.address.toLowerCase() !== email) return fault(403, 'ErrorSendAsDenied');
  const all = [...to, ...cc, ...bcc].map((one) => readCorrespondent(one).address);
  const isFine = all.length > 0 && all.every((one) => /^\S+@\S+$/.test(one));
  return isFine ? undefined : fault(400, 'ErrorInvalidRecipients');
}

function pageOfMails(c: GraphContext, mails: readonly LyingMail[]) {
  const from = Number(c.req.query('$skiptoken') ?? 0);
  const end = from + Math.min(Number(c.req.query('$top') ?? 10) || 10, 1000);
  const page = mails.slice(from, end).map((mail) => wireMail(c, mail));
  return pageAnswer(c, page, end < mails.length ? String(end) : undefined);
}

const wireFolder = ({ id, name, children }: PlayedFolder) => ({
  id,
  displayName: name,
  childFolderCount: children,
});

function wireMail(c: GraphContext, { id, folderId, isDraft, mail }: LyingMail) {
  const { from, to, cc, references, inReplyTo, headers } = mail;
  const wirePerson = (one: string) => {
    const { name, address } = readCorrespondent(one);
    return { emailAddress: { name: name ?? address, address } };
  };
  const thread = {
    ...(inReplyTo !== undefined && { 'In-Reply-To': inReplyTo }),
    ...(references.length > 0 && { References: references.join(' ') }),
  };
  const entries = {
    ...mail.entries,
    ...(inReplyTo !== undefined && { [REPLY_TO]: inReplyTo }),
    ...(references.length > 0 && { [REFERENCES]: references.join(' ') }),
  };
  const expanded = c.req.query('$expand') ?? '';
  // The copy of a sent mail has come through no server.
  const hasTravelled = Object.keys(mail.entries).length === 0;
  return {
    id,
    parentFolderId: folderId,
    isDraft,
    receivedDateTime: iso(mail.at),
    internetMessageId: mail.messageId,
    subject: mail.subject,
    from: { emailAddress: from },
    toRecipients: to.map(wirePerson),
    ccRecipients: cc.map(wirePerson),
    ...(hasTravelled && {
      internetMessageHeaders: Object.entries({ ...headers, ...thread }).map(([name, value]) => ({
        name,
        value,
      })),
    }),
    singleValueExtendedProperties: Object.entries(entries)
      .filter(([entry]) => expanded.includes(`'${entry}'`))
      .map(([entry, value]) => ({ id: entry, value })),
  };
}
