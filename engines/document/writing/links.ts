import { XmlElement } from '../../office/xmlNodes.ts';
import { R } from '../../office/names.ts';
import { W } from '../file/names.ts';
import type { Piece } from '../text/pieces.ts';

const links = new Map<string, XmlElement>();

/** A link that a person made. Until it is saved, its address stands in the place of a relationship. */
function linkTo(address: string): XmlElement {
  let link = links.get(address);
  if (!link) {
    link = new XmlElement(W, 'hyperlink');
    if (address.startsWith('#')) link.set('anchor', address.slice(1), W);
    else link.set('id', address, R);
    links.set(address, link);
  }
  return link;
}

/** The spans around letters whose link was changed; an empty one takes it away. */
export function withLink(within: Piece['within'], address: unknown): Piece['within'] {
  if (typeof address !== 'string') return within;
  const others = within.filter((span) => !span.is(W, 'hyperlink') && !span.is(W, 'fldSimple'));
  if (address === '') return others;
  // Links stand around tracked changes, never within.
  const tracked = others.findIndex(({ local }) => /^(?:ins|del|moveFrom|moveTo)$/.test(local));
  return others.toSpliced(tracked < 0 ? others.length : tracked, 0, linkTo(address));
}
