import * as v from 'valibot';
import { readContent } from '../../common/contents.ts';
import type { Service } from '../../common/service.ts';
import { isAutomatic } from '../../mail/automaticMail.ts';
import { readCorrespondent } from '../../mail/correspondents.ts';
import type { Correspondent, Envelope, OutgoingMail } from '../../mail/mailServer.ts';
import { idOf, idsIn } from '../../mail/messageIds.ts';

/** Exchange gives a mail an id of its own when it leaves; by this entry we know the copy of it again. */
export const OWN_ID = 'String {4d1e6f0a-2b53-4f7c-9d8e-6a7b1c35e290} Name DovraneMailId';
/** By this header we know what has come back to the one who sent it. */
const OWN_ID_HEADER = 'x-dovrane-mail-id';
const REPLY_TO = 'String 0x1042';
const REFERENCES = 'String 0x1039';
/** Headers that are no "x-" ones can only be set as such an entry. */
const HEADER = 'String {00020386-0000-0000-C000-000000000046} Name';

/** What is asked of a mail to make an envelope. The headers of a sent mail stand in its entries alone. */
export const ENVELOPE_QUERY = {
  $select:
    'id,parentFolderId,isDraft,receivedDateTime,internetMessageId,subject,from,toRecipients,ccRecipients,internetMessageHeaders',
  $expand: `singleValueExtendedProperties($filter=${[OWN_ID, REPLY_TO, REFERENCES]
    .map((id) => `id eq '${id}'`)
    .join(' or ')})`,
};

const personSchema = v.object({
  emailAddress: v.object({
    name: v.fallback(v.string(), ''),
    address: v.fallback(v.string(), ''),
  }),
});
const people = v.fallback(v.array(personSchema), () => []);

export const graphMailSchema = v.object({
  id: v.string(),
  parentFolderId: v.fallback(v.string(), ''),
  isDraft: v.fallback(v.boolean(), false),
  receivedDateTime: v.fallback(v.string(), ''),
  internetMessageId: v.fallback(v.string(), ''),
  subject: v.fallback(v.string(), ''),
  from: v.fallback(v.optional(personSchema), undefined),
  toRecipients: people,
  ccRecipients: people,
  internetMessageHeaders: v.fallback(
    v.array(v.object({ name: v.string(), value: v.string() })),
    () => [],
  ),
  singleValueExtendedProperties: v.fallback(
    v.array(v.object({ id: v.string(), value: v.string() })),
    () => [],
  ),
});
export type GraphMail = v.InferOutput<typeof graphMailSchema>;

/** `email` is the address of the mailbox. */
export function envelopeOf(mail: GraphMail, folder: string, email: string): Envelope {
  const headers = new Map(
    mail.internetMessageHeaders.map(({ name, value }) => [name.toLowerCase(), value]),
  );
  const entry = (wanted: string) =>
    mail.singleValueExtendedProperties.find(
      // They come back in small letters.
      ({ id }) => id.toLowerCase() === wanted.toLowerCase(),
    )?.value;
  const from = mail.from ? correspondent(mail.from) : { name: null, address: '' };
  const at = Date.parse(mail.receivedDateTime);
  const messageId = idOf(mail.internetMessageId);
  // Anybody could write such a header.
  const isOwn = from.address.toLowerCase() === email.toLowerCase();
  const [ownId] = idsIn(entry(OWN_ID) ?? (isOwn ? headers.get(OWN_ID_HEADER) : undefined));
  return {
    uid: mail.id,
    folder,
    messageId: ownId ?? messageId,
    references: [
      ...new Set([
        ...idsIn(entry(REFERENCES) ?? headers.get('references')),
        ...idsIn(entry(REPLY_TO) ?? headers.get('in-reply-to')),
        // By this one others answer it.
        ...(ownId !== undefined && messageId !== null ? [messageId] : []),
      ]),
    ],
    from,
    to: mail.toRecipients.map(correspondent),
    cc: mail.ccRecipients.map(correspondent),
    subject: mail.subject,
    at: Number.isNaN(at) ? 0 : at,
    isAutomatic: isAutomatic(headers, from.address),
  };
}

const correspondent = ({
  emailAddress: { name, address },
}: v.InferOutput<typeof personSchema>): Correspondent => ({ name: name || null, address });

/** The mail as the other side takes it, without its files. */
export function graphMessage(mail: OutgoingMail) {
  const { messageId, subject, html, inReplyTo, references = [], headers = {} } = mail;
  const entries = {
    [OWN_ID]: messageId,
    ...(inReplyTo !== undefined && { [REPLY_TO]: inReplyTo }),
    ...(references.length > 0 && { [REFERENCES]: references.join(' ') }),
    ...Object.fromEntries(
      Object.entries(headers).map(([name, value]) => [`${HEADER} ${name}`, value]),
    ),
  };
  const recipients = (all: readonly string[]) =>
    all.map(readCorrespondent).map(({ name, address }) => ({
      emailAddress: { address, ...(name !== null && { name }) },
    }));
  return {
    subject,
    body: { contentType: 'html', content: html },
    from: { emailAddress: mail.from },
    toRecipients: recipients(mail.to),
    ccRecipients: recipients(mail.cc),
    bccRecipients: recipients(mail.bcc),
    internetMessageHeaders: [{ name: OWN_ID_HEADER, value: messageId }],
    singleValueExtendedProperties: Object.entries(entries).map(([id, value]) => ({ id, value })),
  };
}

type File = OutgoingMail['attachments'][number];

export function bytesOf(service: Pick<Service, 'folder'>, { sha256, name }: File) {
  const bytes = readContent(service, sha256);
  if (!bytes) throw new Error(`The attachment "${name}" is gone.`);
  return bytes;
}

export const graphAttachment = (service: Pick<Service, 'folder'>, file: File) => ({
  '@odata.type': '#microsoft.graph.fileAttachment',
  name: file.name,
  contentType: file.mimeType,
  contentBytes: bytesOf(service, file).toString('base64'),
});
