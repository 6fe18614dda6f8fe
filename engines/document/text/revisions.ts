import { ByteOffsets } from '../../text/byteOffsets.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, W } from '../file/names.ts';
import type { RevisionRecord } from '../records.ts';
import type { Reading } from './readParagraph.ts';

const KINDS: Readonly<Record<string, RevisionRecord['kind']>> = {
  ins: 'ins',
  moveTo: 'ins',
  del: 'del',
  moveFrom: 'del',
};

export const revisionKind = ({ namespace, local }: XmlElement) =>
  namespace === W ? KINDS[local] : undefined;

export const isDeletion = (span: XmlElement) => revisionKind(span) === 'del';

/** What somebody proposes to add or to take out of a paragraph. */
export function revisionsIn({ spans, text }: Reading): RevisionRecord[] {
  const offsets = new ByteOffsets(text);
  return spans.flatMap(({ from, to, element }) => {
    const kind = revisionKind(element);
    if (!kind || from === to) return [];
    return [
      {
        lo: offsets.toBytes(from),
        hi: offsets.toBytes(to),
        kind,
        author: attribute(element, 'author') ?? '',
        date: attribute(element, 'date') ?? '',
        id: attribute(element, 'id') ?? '',
      },
    ];
  });
}
