import type { XmlElement } from '../office/xmlNodes.ts';
import { attribute, isOn, OWN, W14, W15, wholeNumber } from './file/names.ts';
import { plainText } from './notes.ts';
import { bytesIn, marksIn, spanBetween, type TextPlace } from './places.ts';
import type { CommentAnchorRecord, CommentRecord } from './records.ts';
import { Story, type Opened } from './story.ts';

/** The comments that a file carries. Newer files say in a part of its own which of them are answers, and which are done. */
export function commentRecords(opened: Opened): CommentRecord[] {
  const { file } = opened;
  const part = file.parts.related('comments', file.main) ?? '';
  const more = new Map(
    (file.related('commentsExtended')?.elements() ?? []).map((one) => [
      one.get('paraId', W15),
      one,
    ]),
  );
  const records = new Map<string, CommentRecord>();
  const answers: { to: string; record: CommentRecord }[] = [];
  for (const element of file.parts.xml(part)?.elements() ?? []) {
    const story = new Story(opened, part, element);
    const last = [...story.paragraphs()].at(-1)?.node.get('paraId', W14) ?? '';
    const said = more.get(last);
    const record: CommentRecord = {
      id: idOf(element),
      author: attribute(element, 'author') ?? '',
      date: attribute(element, 'date') ?? '',
      text: plainText(story),
      resolved: isOn(said?.get('done', W15)),
      replies: [],
    };
    const storedId = element.get('id', OWN);
    if (storedId) record.storedId = storedId;
    const to = said?.get('paraIdParent', W15);
    if (to === undefined) records.set(last || `comment ${record.id}`, record);
    else answers.push({ to, record });
  }
  for (const { to, record } of answers) {
    const { author, date, text, storedId } = record;
    const parent = records.get(to);
    if (parent) parent.replies.push({ author, date, text, ...(storedId && { storedId }) });
    else records.set(`comment ${record.id}`, record);
  }
  return [...records.values()];
}

/** The comment that an element belongs to. */
export const idOf = (element: XmlElement) => wholeNumber(attribute(element, 'id')) ?? -1;

const RANGE = new Set(['commentRangeStart', 'commentRangeEnd']);
export const MARKS = new Set([...RANGE, 'commentReference']);

/** What the comments are about. */
export function commentAnchors(story: Story): CommentAnchorRecord[] {
  const starts = new Map<number, TextPlace>();
  const ends = new Map<number, TextPlace>();
  const add = (mark: XmlElement, place: TextPlace) => {
    if (mark.local === 'commentRangeStart') starts.set(idOf(mark), place);
    else if (mark.local === 'commentRangeEnd') ends.set(idOf(mark), place);
  };
  for (const place of marksIn(story, RANGE)) add(place.thing, place);
  const { blocks, marks } = story.blocks();
  for (const { before, mark } of marks) {
    const last = story.paragraph(blocks[before - 1]?.node)?.reading.text ?? '';
    const isStart = mark.local === 'commentRangeStart';
    const place = isStart ? { block: before, off: 0 } : { block: before - 1, off: bytesIn(last) };
    add(mark, { ...place, cell: undefined, isInner: false });
  }
  return [...starts].flatMap(([id, start]) => {
    const end = ends.get(id);
    const span = end && spanBetween(start, end);
    return span ? [{ id, ...span }] : [];
  });
}

/** The ids of the comments in each block. */
export function commentsByBlock(story: Story): Map<number, Set<number>> {
  const found = new Map<number, Set<number>>();
  for (const { thing, block } of marksIn(story, MARKS)) {
    const ids = found.get(block) ?? new Set();
    found.set(block, ids.add(idOf(thing)));
  }
  return found;
}
