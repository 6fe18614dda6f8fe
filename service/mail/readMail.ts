import PostalMime, { type Address, type Attachment } from 'postal-mime';
import type { MailAttachment, MailMessage } from '#lib/mail/records.ts';
import { extensionOfMime } from '#lib/core/files/mediaTypes.ts';
import { MEGABYTE } from '../common/body.ts';
import { keepContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
import { writeCorrespondent } from './correspondents.ts';
import { textOfHtml } from './htmlText.ts';
import { idOf, idsIn } from './messageIds.ts';

/** All pictures that stand in the text of a mail; larger ones lie beside it. */
const MOST_WITHIN = 5 * MEGABYTE;

/**
 * What a mail says. Its files become contents of the service, and stay for as long as a record names them in `keeps`: the next start
 * removes the others. Nothing of the HTML is made harmless here.
 */
export async function readMail(
  service: Pick<Service, 'folder'>,
  bytes: Uint8Array,
): Promise<MailMessage> {
  const mail = await PostalMime.parse(bytes);
  const { html, beside } = placePictures(mail.html, mail.attachments);
  const [from = { name: null, address: '' }] = people(mail.from ? [mail.from] : []);
  const headerOf = (name: string) => mail.headers.find(({ key }) => key === name)?.value;
  return {
    messageId: idOf(mail.messageId),
    references: [...new Set([...idsIn(mail.references), ...idsIn(mail.inReplyTo)])],
    from,
    to: people(mail.to).map(writeCorrespondent),
    cc: people(mail.cc).map(writeCorrespondent),
    date: headerOf('date') ?? null,
    subject: mail.subject ?? '',
    text: mail.text || textOfHtml(mail.html ?? ''),
    html,
    attachments: beside.map((file) => keepAttachment(service, file)),
  };
}

/** Those of a group one by one. */
const people = (addresses: readonly Address[] = []) =>
  addresses
    .flatMap((one) => one.group ?? [one])
    .flatMap(({ name, address }) => (address ? [{ name: name || null, address }] : []));

/** A picture that the text names by its id is written into it, for where it is shown nothing else can be fetched. */
function placePictures(html: string | undefined, files: readonly Attachment[]) {
  if (html === undefined) return { html: null, beside: files };
  const within = new Map<string, string>();
  let room = MOST_WITHIN;
  const beside = files.filter((file) => {
    const id = file.contentId?.replace(/^<|>$/g, '');
    const bytes = bytesOf(file);
    const isPicture = file.related === true && /^image\/[\w.+-]+$/.test(file.mimeType);
    if (!id || !isPicture || bytes.length > room) return true;
    room -= bytes.length;
    within.set(id, `data:${file.mimeType};base64,${bytes.toString('base64')}`);
    return false;
  });
  const placed = html.replace(
    /\bcid:([^"'\s)>]+)/gi,
    (link, id: string) => within.get(id) ?? within.get(decoded(id)) ?? link,
  );
  return { html: placed, beside };
}

function decoded(id: string): string {
  try {
    return decodeURIComponent(id);
  } catch {
    return id;
  }
}

function keepAttachment(service: Pick<Service, 'folder'>, file: Attachment): MailAttachment {
  const bytes = bytesOf(file);
  const { filename, mimeType } = file;
  const ending = extensionOfMime(mimeType);
  return {
    sha256: keepContent(service, bytes),
    name: filename || (ending === null ? 'attachment' : `attachment.${ending}`),
    mimeType,
    size: bytes.length,
  };
}

const bytesOf = ({ content }: Attachment) =>
  typeof content === 'string' ? Buffer.from(content) : Buffer.from(new Uint8Array(content));
