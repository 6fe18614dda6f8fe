import type { Correspondent } from './mailServer.ts';

/** As people write it: an address, or "Name <address>". */
export function readCorrespondent(text: string): Correspondent {
  const [, name = '', address] = /^(.*)<([^<>]*)>\s*$/s.exec(text) ?? [];
  if (address === undefined) return { name: null, address: text.trim() };
  const plain = name.trim().replace(/^"(.*)"$/s, '$1');
  return { name: plain.replace(/\\(.)/gs, '$1') || null, address: address.trim() };
}

export const writeCorrespondent = ({ name, address }: Correspondent) =>
  name && name !== address ? `${quote(name)} <${address}>` : address;

/** What stands between addresses in a list must not be taken for that. */
const quote = (name: string) =>
  /[",;:<>@()[\]\\]/.test(name) ? `"${name.replace(/["\\]/g, '\\$&')}"` : name;
