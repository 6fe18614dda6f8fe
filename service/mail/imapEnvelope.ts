import type { FetchMessageObject, FetchQueryObject, MessageAddressObject } from 'imapflow';
import { isAutomatic } from './automaticMail.ts';
import { idOf, idsIn } from './messageIds.ts';
import type { Correspondent, Envelope } from './mailServer.ts';

/** What is asked of a mail to make an envelope. */
export const ENVELOPE_PARTS: FetchQueryObject = {
  envelope: true,
  internalDate: true,
  headers: ['references', 'auto-submitted', 'precedence', 'list-unsubscribe', 'list-post'],
};

export function envelopeOf(folder: string, mail: FetchMessageObject): Envelope {
  const { from, to, cc, subject = '', messageId, inReplyTo = '', date } = mail.envelope ?? {};
  const headers = readHeaders(mail.headers?.toString() ?? '');
  const [sender = { name: null, address: '' }] = correspondents(from);
  const at = new Date(mail.internalDate ?? date ?? 0).getTime();
  return {
    uid: String(mail.uid),
    folder,
    messageId: idOf(messageId),
    references: [...new Set([...idsIn(headers.get('references')), ...idsIn(inReplyTo)])],
    from: sender,
    to: correspondents(to),
    cc: correspondents(cc),
    subject,
    at: Number.isNaN(at) ? 0 : at,
    isAutomatic: isAutomatic(headers, sender.address),
  };
}

/** What a server writes where it could not read an address. */
const UNREAD = /@MISSING_DOMAIN$/;

const correspondents = (people: readonly MessageAddressObject[] = []): Correspondent[] =>
  people.flatMap(({ name, address }) =>
    address && !UNREAD.test(address) ? [{ name: name || null, address }] : [],
  );

function readHeaders(text: string): ReadonlyMap<string, string> {
  const lines = text.replace(/\r?\n[ \t]+/g, ' ').split(/\r?\n/);
  return new Map(
    lines.flatMap((line) => {
      const [, name, value] = /^([^:\s]+)\s*:\s*(.*)$/.exec(line) ?? [];
      return name === undefined || value === undefined ? [] : [[name.toLowerCase(), value]];
    }),
  );
}
