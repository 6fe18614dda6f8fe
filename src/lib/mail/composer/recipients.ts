import { mailAddressOf } from '#lib/bridge/wire/mailReplies.ts';
import { isAddress } from '../mailDraft.ts';
import type { Contact } from '../records.ts';

/** What a field offers while somebody types. */
export interface Suggestion {
  /** What the list of recipients takes. */
  recipient: string;
  label: string;
  aside: string;
}

/** A recipient as chips show it. */
export function recipientName(recipient: string): string {
  const start = recipient.indexOf('<');
  const name = (start < 0 ? recipient : recipient.slice(0, start)).trim();
  return name || mailAddressOf(recipient);
}

export const hasAddress = (recipient: string) => isAddress(mailAddressOf(recipient));

/** Nobody gets a mail twice. */
export function withRecipients(list: readonly string[], added: readonly string[]): string[] {
  const listed = new Set(['', ...list.map(mailAddressOf)]);
  const others = added.filter((recipient) => {
    const address = mailAddressOf(recipient);
    const isNew = !listed.has(address);
    listed.add(address);
    return isNew;
  });
  return [...list, ...others];
}

/** The typed address comes first; `useAddress` says what it is. */
export function suggestionsFor(
  query: string,
  contacts: readonly Pick<Contact, 'address' | 'displayName'>[],
  list: readonly string[],
  useAddress: string,
): Suggestion[] {
  const listed = new Set(list.map(mailAddressOf));
  const typed = query.trim();
  const isNew = isAddress(typed) && !listed.has(typed.toLowerCase());
  return [
    ...(isNew ? [{ recipient: typed, label: typed, aside: useAddress }] : []),
    ...contacts
      .filter(({ address }) => !listed.has(mailAddressOf(address)))
      .filter(({ address }) => mailAddressOf(address) !== typed.toLowerCase())
      .map(({ address, displayName }) => {
        // Whoever calls himself "Boss <boss@firm.ch>" still gets only what is sent to his own address.
        const name = displayName.replaceAll(/[<>]/g, '').trim();
        return name
          ? { recipient: `${name} <${address}>`, label: name, aside: address }
          : { recipient: address, label: address, aside: '' };
      }),
  ];
}

/** Those in a list that somebody pastes. A name may have a comma itself: "Doe, Jane <jane@firm.ch>". */
export function recipientsIn(text: string): string[] {
  const found: string[] = [];
  let name = '';
  for (const part of text.split(/[,;\r\n]+/)) {
    const words = part.trim();
    if (words === '') continue;
    name = name ? `${name}, ${words}` : words;
    if (!words.includes('@')) continue;
    found.push(name);
    name = '';
  }
  return name ? [...found, name] : found;
}
