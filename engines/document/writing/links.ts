import { XmlElement } from '../../office/xmlNodes.ts';
import { W } from '../file/names.ts';
import type { Piece } from '../text/pieces.ts';

const links = new Map<string, XmlElement>();
const addresses = new WeakMap<XmlElement, string>();

/** A link that a person made. Readers take it for a field, which needs no relationship in the opened file. */
function linkTo(address: string): XmlElement {
  let link = links.get(address);
  if (!link) {
    link = new XmlElement(W, 'fldSimple');
    link.set('instr', `HYPERLINK "${address.replaceAll('"', '%22')}"`, W);
    links.set(address, link);
    addresses.set(link, address);
  }
  return link;
}

/** Where a link leads that a person made; nothing for all else. */
export const addressOf = (span: XmlElement) => addresses.get(span);

/** The spans around letters whose link was changed; an empty one takes it away. */
export function withLink(within: Piece['within'], address: unknown): Piece['within'] {
  if (typeof address !== 'string') return within;
  const others = within.filter((span) => !span.is(W, 'hyperlink') && !span.is(W, 'fldSimple'));
  if (address === '') return others;
  // Links stand around tracked changes, never within.
  const tracked = others.findIndex(({ local }) => /^(?:ins|del|moveFrom|moveTo)$/.test(local));
  return others.toSpliced(tracked < 0 ? others.length : tracked, 0, linkTo(address));
}
