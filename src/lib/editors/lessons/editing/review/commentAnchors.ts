import type { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import type { Node } from '@tiptap/pm/model';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import { placeOfBlock } from '../live/alignDoc.ts';
import { idOf } from '../document/nodeIds.ts';

export type NodeAnchor = Extract<CommentAnchor, { type: 'node' }>;

/** A passage of a block, in letters: 😀 is one. */
export interface Passage {
  section: number;
  block: number;
  char: number;
  len: number;
}

export interface EditorRange {
  from: number;
  to: number;
}

const MOST_QUOTED = 2000;

const unitsOf = (letters: readonly string[], from: number, to: number) =>
  letters.slice(from, to).join('').length;

/** What a comment on that passage points to: letters keep it, and the quote finds it again where they are gone. */
export function anchorOfRange(
  doc: Node,
  { section, block, char, len }: Passage,
  crdt?: FlowCrdt,
): NodeAnchor | null {
  const node = doc.maybeChild(section)?.maybeChild(block);
  const nodeId = node && idOf(node);
  if (!node || !nodeId) return null;
  const text = node.textContent;
  const letters = [...text];
  const quote = letters
    .slice(char, char + len)
    .join('')
    .slice(0, MOST_QUOTED);
  const cursors = [
    crdt?.cursorAnchorAt(section, block, char, false),
    crdt?.cursorAnchorAt(section, block, char + len, true),
  ].flatMap((bytes) => (bytes ? [new TextDecoder().decode(bytes)] : []));
  const [start, end] = cursors;
  const before = text.slice(0, unitsOf(letters, 0, char));
  const occurrence = quote ? before.split(quote).length - 1 : 0;
  return {
    type: 'node',
    nodeId,
    ...(start && end && { range: { start, end, occurrence } }),
    ...(quote && { quote }),
  };
}

/** Where it stands now; null when it is gone. */
export function rangeOfAnchor(
  doc: Node,
  anchor: CommentAnchor,
  crdt?: FlowCrdt,
): EditorRange | null {
  if (anchor.type !== 'node') return null;
  const { nodeId, range, quote } = anchor;
  const begin = placeOfBlock(doc, nodeId);
  const block = begin === undefined ? null : doc.nodeAt(begin);
  if (begin === undefined || !block) return null;
  const [start, end] = [range?.start, range?.end].map(
    (cursor) => (cursor && crdt?.placeOfCaret(cursor)) || undefined,
  );
  const isHere = start?.block === nodeId && end?.block === nodeId;
  if (isHere && end.at > start.at) return { from: begin + 1 + start.at, to: begin + 1 + end.at };
  if (!quote) return null;
  const text = block.textContent;
  let at = text.indexOf(quote);
  for (let count = range?.occurrence ?? 0; count > 0 && at >= 0; count--) {
    at = text.indexOf(quote, at + 1);
  }
  return at < 0 ? null : { from: begin + 1 + at, to: begin + 1 + at + quote.length };
}

/** What somebody has chosen, when it lies in one block. */
export function passageOf(doc: Node, { from, to }: EditorRange): Passage | null {
  const [start, end] = [doc.resolve(from), doc.resolve(to)];
  const isWhole =
    start.depth === 1 &&
    end.depth === 1 &&
    end.pos === start.pos + (start.nodeAfter?.nodeSize ?? 0);
  const [section, block] = [start.index(0), start.index(1)];
  if (isWhole) return { section, block, char: 0, len: 0 };
  if (start.depth < 2 || end.depth < 2 || start.node(2) !== end.node(2)) return null;
  const text = start.node(2).textContent;
  const char = lettersOf(text.slice(0, start.parentOffset));
  return {
    section,
    block,
    char,
    len: lettersOf(text.slice(start.parentOffset, end.parentOffset)),
  };
}

const lettersOf = (text: string): number => [...text].length;
