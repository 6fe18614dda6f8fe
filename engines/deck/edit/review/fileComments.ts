import type { XmlElement } from '../../../office/xmlNodes.ts';
import { readable, type DeckFile } from '../../read/deckFile.ts';
import { isOn, numberOf, P, partOf } from '../../read/names.ts';
import { textOfParagraph } from '../../read/plainText.ts';
import type { CommentRecord } from './comments.ts';

// What files say about their slides: in an older form, where replies are comments that name another one, and in a newer.

/** Says of our own comments in a file what the older form has no place for. */
export const OWN = 'urn:dovrane:comment';

type Written = Omit<CommentRecord, 'slide'>;

/** The comments of a slide, each with its replies. Their ids are the same whoever reads the file. */
export function commentsInFile(deck: DeckFile, key: string, part: string): Written[] {
  const roots = deck.package.relationships(part).flatMap(({ type, target, external }) => {
    const root = type === 'comments' && !external ? readable(deck.package, target) : undefined;
    return root ? [root] : [];
  });
  return roots.flatMap((root) =>
    root.is(P, 'cmLst') ? olderComments(deck, key, root) : newerComments(deck, root),
  );
}

function authorsOf(deck: DeckFile, type: string): ReadonlyMap<string, string> {
  const root = readable(deck.package, deck.related(type, deck.presentationPart));
  return new Map(root?.elements().map((one) => [one.get('id') ?? '', one.get('name') ?? '']) ?? []);
}

function olderComments(deck: DeckFile, key: string, root: XmlElement): Written[] {
  const authors = authorsOf(deck, 'commentAuthors');
  const all = new Map<string, Written & { parent?: string }>();
  for (const comment of root.elements()) {
    const [author = '', index = ''] = [comment.get('authorId'), comment.get('idx')];
    const inside = Array.from(comment.all());
    const own = inside.find((one) => one.is(OWN, 'comment'));
    const parent = inside.find(({ local }) => local === 'parentCm');
    const bias = inside.find(({ local }) => local === 'threadingInfo')?.get('timeZoneBias');
    const place = partOf(comment, 'pos');
    all.set(`${author} ${index}`, {
      id: own?.get('id') ?? `${key}-${author}-${index}`,
      x: (numberOf(place?.get('x')) ?? 0) * PIXEL,
      y: (numberOf(place?.get('y')) ?? 0) * PIXEL,
      author: authors.get(author) ?? '',
      authorId: '',
      authorKind: '',
      date: instantOf(comment.get('dt') ?? '', numberOf(bias)),
      text: partOf(comment, 'text')?.text ?? '',
      mentions: [],
      resolved: isOn(own?.get('resolved')),
      replies: [],
      ...(parent && { parent: `${parent.get('authorId')} ${parent.get('idx')}` }),
    });
  }
  return [...all.values()].flatMap(({ parent, ...comment }) => {
    const above = parent === undefined ? undefined : all.get(parent);
    if (above) above.replies.push(comment);
    return above ? [] : [comment];
  });
}

/** These files write the local time of whoever wrote, and beside it how many minutes that is behind. */
function instantOf(date: string, bias: number | undefined): string {
  const time = bias === undefined ? NaN : Date.parse(`${date}Z`);
  return Number.isNaN(time) ? date : new Date(time + (bias ?? 0) * 60_000).toISOString();
}

/** The older form counts places in eighths of a point. */
export const PIXEL = 1587.5;

function newerComments(deck: DeckFile, root: XmlElement): Written[] {
  const authors = authorsOf(deck, 'authors');
  const read = (comment: XmlElement): Written => ({
    id: (comment.get('id') ?? '').replaceAll(/[{}]/g, ''),
    x: 0,
    y: 0,
    author: authors.get(comment.get('authorId') ?? '') ?? '',
    authorId: '',
    authorKind: '',
    date: comment.get('created') ?? '',
    text: (partOf(comment, 'txBody')?.elements() ?? [])
      .filter(({ local }) => local === 'p')
      .map(textOfParagraph)
      .join('\n'),
    mentions: [],
    resolved: ['resolved', 'closed'].includes(comment.get('status') ?? ''),
    replies: [],
  });
  return root.elements().flatMap((comment) => {
    if (comment.local !== 'cm') return [];
    const replies = partOf(comment, 'replyLst')?.elements() ?? [];
    return [{ ...read(comment), replies: replies.map(read) }];
  });
}
