import type { XmlElement } from '../../office/xmlNodes.ts';

/** A field that has begun and not ended yet: its end can stand paragraphs later. */
export interface OpenField {
  begin: XmlElement;
  code: string;
  /** What comes now is its result; before, it was part of the code. */
  inResult: boolean;
  outer: OpenField | undefined;
}

/** "PAGE", "HYPERLINK", … and what follows it, without the quotes. */
export function readCode(code: string): { kind: string; words: string[] } {
  const words = Array.from(code.matchAll(/"([^"]*)"|\S+/g), ([word, quoted]) => quoted ?? word);
  return { kind: (words.shift() ?? '').toUpperCase(), words };
}

/** Where a field leads: an address, or "#" and a bookmark. */
export function linkOf(code: string): string {
  const { kind, words } = readCode(code);
  const option = words.findIndex((word) => word.startsWith('\\'));
  const [target = ''] = option === 0 ? [] : words;
  if (kind === 'HYPERLINK') {
    const anchor = words[words.indexOf('\\l') + 1];
    return words.includes('\\l') && anchor ? `${target}#${anchor}` : target;
  }
  return (kind === 'REF' || kind === 'PAGEREF') && words.includes('\\h') ? `#${target}` : '';
}
