import type { XmlElement } from '../../office/xmlNodes.ts';
import { ByteOffsets } from '../../text/byteOffsets.ts';
import { idOf, MARKS } from '../comments.ts';
import { paragraphsOf } from '../fields.ts';
import type { OpenDocument } from '../openDocument.ts';
import { marksIn, placeInCell, placesIn, spanBetween } from '../places.ts';
import type {
  CellName,
  CommentAnchorRecord,
  CommentRecord,
  CommentReply,
  SpanRecord,
} from '../records.ts';
import { onceEdited } from '../story.ts';

/** A place in a paragraph. */
export interface Spot {
  node: XmlElement;
  byte: number;
}

interface Where {
  /** The paragraph that names it, when it has no range. */
  at: XmlElement | undefined;
  range: { start: Spot; end: Spot } | undefined;
}

export interface CommentNow extends CommentReply, Where {
  id: number;
  /** The one that it answers. */
  parent: number | undefined;
  resolved: boolean;
  /** The comment of the file that it was: without a range of its own, it stays in that place. */
  inFile: number | undefined;
}

type Said = Pick<CommentNow, 'id'> & CommentReply;

/** Once somebody changes the comments of a file, these take the place of all that it holds. No history knows them. */
export type CommentsNow = ReturnType<typeof commentsNow>;

export function commentsNow(document: OpenDocument) {
  const { body, comments: first } = document;
  let all: Map<number, CommentNow> | undefined;

  function take(): Map<number, CommentNow> {
    if (all) return all;
    all = new Map();
    let last = Math.max(0, ...first.map(({ id }) => id));
    for (const { replies, ...comment } of first) {
      const place = { at: undefined, range: undefined, inFile: comment.id };
      all.set(comment.id, { ...comment, ...place, parent: undefined });
      for (const reply of replies) {
        last += 1;
        all.set(last, { ...reply, ...place, id: last, parent: comment.id, resolved: false });
      }
    }
    return all;
  }

  /** In a table, its first paragraph or its last one. */
  function spotAt(block: number, byte: number, isEnd = false): Spot | undefined {
    const found = body.blocks().blocks[block];
    const paragraphs = found ? paragraphsOf(body, found.node) : [];
    const node = paragraphs.at(isEnd ? -1 : 0)?.node;
    if (!node) return undefined;
    return { node, byte: node === found?.node ? byte : isEnd ? Infinity : 0 };
  }
  function spotInCell(block: number, cell: CellName, byte: number): Spot | undefined {
    const { paragraph, start } = placeInCell(body, block, cell, byte) ?? {};
    return paragraph && start !== undefined
      ? { node: paragraph.node, byte: byte - start }
      : undefined;
  }
  function rangeOf({ startBlock, lo, endBlock, hi, cell }: SpanRecord): Where['range'] {
    const [start, end] = cell
      ? [spotInCell(startBlock, cell, lo), spotInCell(startBlock, cell, hi)]
      : [spotAt(startBlock, lo), spotAt(endBlock, hi, true)];
    return start && end && { start, end };
  }

  /** Where the comments of the file stand by now, also within tables. */
  const placesInFile = onceEdited(body, () => {
    const places = new Map<number, Partial<Record<string, Spot>>>();
    for (const { thing, paragraph, off, start } of marksIn(body, MARKS)) {
      const spot = { node: paragraph.node, byte: off - start };
      places.set(idOf(thing), { ...places.get(idOf(thing)), [thing.local]: spot });
    }
    const between = new Map(document.commentAnchors().map((one) => [one.id, one]));
    return new Map(
      Array.from(new Set([...places.keys(), ...between.keys()]), (id): [number, Where] => {
        const { commentRangeStart: start, commentRangeEnd: end, ...own } = places.get(id) ?? {};
        const anchor = between.get(id);
        const range = start && end ? { start, end } : anchor && rangeOf(anchor);
        return [id, { range, at: own['commentReference']?.node }];
      }),
    );
  });

  const placesNow = onceEdited(
    body,
    () => new Map(Array.from(placesIn(body), (place) => [place.paragraph.node, place])),
  );
  const blockOf = (node: XmlElement | undefined) => (node && placesNow().get(node)?.block) ?? -1;

  /** What stood in a paragraph that is gone comes to the first one. */
  function placed(comment: CommentNow): CommentNow {
    const known = placesInFile().get(comment.inFile ?? -1);
    const range = comment.range ?? known?.range;
    const at = known?.at ?? comment.at;
    const isThere = blockOf(range?.start.node) >= 0 && blockOf(range?.end.node) >= 0;
    return {
      ...comment,
      range: isThere ? range : undefined,
      at: blockOf(at) < 0 ? spotAt(0, 0)?.node : at,
    };
  }
  const now = () => all && Array.from(all.values(), placed);

  return {
    /** Nothing while they are as the file has them. */
    changed: (): readonly CommentNow[] | undefined => now(),
    remove(id: number): void {
      const comments = take();
      const gone = [...comments.values()].filter((one) => one.id === id || one.parent === id);
      for (const one of gone) comments.delete(one.id);
    },
    add(block: number, comment: Said): boolean {
      const at = spotAt(block, 0)?.node;
      if (!at || take().has(comment.id)) return false;
      const inFile = first.find((one) => isSame(one, comment))?.id;
      const place = { at, range: undefined, inFile };
      take().set(comment.id, { ...comment, ...place, parent: undefined, resolved: false });
      return true;
    },
    answer(to: number, reply: Said): boolean {
      const parent = take().get(to);
      if (!parent || parent.parent !== undefined || take().has(reply.id)) return false;
      const { at, range, inFile } = parent;
      take().set(reply.id, { ...reply, at, range, inFile, parent: to, resolved: false });
      return true;
    },
    anchor(id: number, span: SpanRecord): void {
      for (const comment of take().values()) {
        if (comment.id === id || comment.parent === id) comment.range = rangeOf(span);
      }
    },
    resolve(id: number, resolved: boolean): void {
      const comment = take().get(id);
      if (comment) comment.resolved = resolved;
    },
    records(): readonly CommentRecord[] {
      if (!all) return first;
      const comments = [...all.values()];
      return comments
        .filter(({ parent }) => parent === undefined)
        .map((comment) => ({
          ...said(comment),
          id: comment.id,
          resolved: comment.resolved,
          replies: comments.filter(({ parent }) => parent === comment.id).map(said),
        }));
    },
    anchors(): readonly CommentAnchorRecord[] {
      const placeOf = ({ node, byte }: Spot) => {
        const place = placesNow().get(node);
        if (!place) return undefined;
        const offsets = new ByteOffsets(place.paragraph.reading.text);
        return { ...place, off: place.start + offsets.toBytes(offsets.toPlace(byte)) };
      };
      const found = now()?.flatMap(({ id, range }): CommentAnchorRecord[] => {
        const [start, end] = [range && placeOf(range.start), range && placeOf(range.end)];
        const span = start && end && spanBetween(start, end);
        return span ? [{ id, ...span }] : [];
      });
      return found ?? document.commentAnchors();
    },
    idsIn(block: number): number[] {
      const isHere = ({ at, range }: CommentNow) => blockOf(range?.start.node ?? at) === block;
      const found = now()?.flatMap((one) => (isHere(one) ? [one.id] : []));
      return found ?? [...(document.commentsByBlock().get(block) ?? [])];
    },
  };
}

/** Whether a comment of the file comes back: by its name, or by who said what and when. */
function isSame(one: CommentReply, other: CommentReply): boolean {
  if (one.storedId) return one.storedId === other.storedId;
  const second = ({ date }: CommentReply) => Math.floor(Date.parse(date) / 1000);
  return (
    one.author.trim() === other.author.trim() &&
    one.text.trim() === other.text.trim() &&
    second(one) === second(other)
  );
}

const said = ({ author, date, text, storedId }: CommentReply): CommentReply => ({
  author,
  date,
  text,
  ...(storedId && { storedId }),
});
