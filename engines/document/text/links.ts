import type { XmlElement } from '../../office/xmlNodes.ts';
import { R } from '../../office/names.ts';
import { attribute, W } from '../file/names.ts';
import { linkOf } from './fieldCodes.ts';
import type { Stretch } from './readParagraph.ts';

/** Where a stretch of text leads; "" for nowhere. `address` knows where an id of the part leads. */
export function linkAt(
  { piece, field }: Stretch,
  address: (id: string | undefined) => string | undefined,
): string {
  for (const span of piece.within.toReversed()) {
    const link = linkOfSpan(span, address);
    if (link) return link;
  }
  for (let one = field; one; one = one.outer) {
    const link = linkOf(one.code);
    if (link) return link;
  }
  return '';
}

function linkOfSpan(
  span: XmlElement,
  address: (id: string | undefined) => string | undefined,
): string {
  if (span.is(W, 'fldSimple')) return linkOf(attribute(span, 'instr') ?? '');
  if (!span.is(W, 'hyperlink')) return '';
  const anchor = attribute(span, 'anchor');
  return (address(span.get('id', R)) ?? '') + (anchor ? `#${anchor}` : '');
}
