import type { XmlElement } from '../office/xmlNodes.ts';
import { ByteOffsets } from '../text/byteOffsets.ts';
import { attribute, childOf } from './file/names.ts';
import { placesIn, type Place } from './places.ts';
import type { ListedRevision } from './records.ts';
import type { Story } from './story.ts';
import type { Nodes } from './text/nodes.ts';
import { revisionKind } from './text/revisions.ts';

/** What one person proposes to add to a paragraph or to take out of it, in one piece. */
export interface FoundRevision {
  place: Place;
  kind: ListedRevision['kind'];
  author: string;
  date: string;
  from: number;
  to: number;
  /** Each with its order among the ranges that it has in the paragraph. */
  spans: { element: XmlElement; order: number }[];
  /** With the end of the paragraph. */
  isEnd: boolean;
}

/** All of a text, in its order. */
export function* revisionsInText(story: Story, nodes: Nodes): Iterable<FoundRevision> {
  for (const place of placesIn(story)) yield* revisionsAt(place, nodes);
}

function revisionsAt(place: Place, nodes: Nodes): FoundRevision[] {
  const { reading, node } = place.paragraph;
  const mark = childOf(nodes.properties(node), 'rPr');
  const ends = ['ins', 'del'].flatMap((name) => childOf(mark, name) ?? []);
  if (!reading.spans.length && !ends.length) return [];
  const found: FoundRevision[] = [];
  const counts = new Map<XmlElement, number>();
  function add(element: XmlElement, from: number, to: number): FoundRevision | undefined {
    const kind = revisionKind(element);
    if (!kind) return undefined;
    const author = attribute(element, 'author') ?? '';
    const last = found.findLast((one) => one.kind === kind);
    if (last?.author === author && last.to === from) return Object.assign(last, { to });
    const date = attribute(element, 'date') ?? '';
    const one = { place, kind, author, date, from, to, spans: [], isEnd: false };
    found.push(one);
    return one;
  }
  for (const { element, from, to } of reading.spans) {
    const order = counts.get(element) ?? 0;
    counts.set(element, order + 1);
    add(element, from, to)?.spans.push({ element, order });
  }
  const { length } = reading.text;
  for (const end of ends) Object.assign(add(end, length, length) ?? {}, { isEnd: true });
  return found.toSorted((one, other) => one.from - other.from || other.to - one.to);
}

export function listedRevision(found: FoundRevision): ListedRevision {
  const { place, kind, author, date, from, to } = found;
  const { paragraph, block, cell, start, own } = place;
  const { text } = paragraph.reading;
  const offsets = new ByteOffsets(text);
  return {
    id: JSON.stringify([block, cell?.row, cell?.column, own.block, from, to, kind, author, date]),
    kind,
    author,
    date,
    text: text.slice(from, to),
    block,
    lo: start + offsets.toBytes(from),
    hi: start + offsets.toBytes(to),
    ...(cell && { row: cell.row, col: cell.column }),
  };
}
