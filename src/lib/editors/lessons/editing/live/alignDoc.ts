import { stayingOf } from '@dovrane/engines/lessons/together/matchItems.ts';
import { Fragment, Slice, type Node } from '@tiptap/pm/model';
import {
  NodeSelection,
  TextSelection,
  type EditorState,
  type Selection,
  type Transaction,
} from '@tiptap/pm/state';
import { ReplaceStep } from '@tiptap/pm/transform';
import { blockOfNode, keepBlock } from '../document/lessonDocument.ts';
import { idOf } from '../document/nodeIds.ts';

/** Changes that come from the room, which has them already. */
export const FROM_ROOM = 'fromRoom';

/**
 * Makes a lesson in an editor what it is in its room, in small steps, so that whoever writes in it keeps the caret and what they
 * have selected, also in a block that moves. The block in which letters are composed stays as it is. Nothing when that block
 * itself moves or goes: then all waits.
 */
export function alignDoc(state: EditorState, target: Node, composed = ''): Transaction | undefined {
  const { tr, doc } = state;
  const held = composed && blockWith(doc, composed);
  const wanted = held ? withBlock(target, composed, held) : target;
  if (!wanted) return undefined;
  if (!alignChildren(tr, 0, doc, wanted, composed)) return undefined;
  if (tr.docChanged) holdCaret(tr, state.selection);
  return tr.setMeta('addToHistory', false).setMeta(FROM_ROOM, true);
}

function alignChildren(
  tr: Transaction,
  begin: number,
  now: Node,
  wanted: Node,
  composed: string,
): boolean {
  const before = now.children.map(idOf);
  const after = wanted.children.map(idOf);
  const isSameOrder = before.length === after.length && before.every((id, at) => id === after[at]);
  const staying = isSameOrder ? new Set(before) : stayingOf(before, after);
  if (composed && before.includes(composed) && !staying.has(composed)) return false;
  let place = begin;
  let [from, to] = [0, 0];
  while (from < before.length || to < after.length) {
    const [start, put] = [from, to];
    while (from < before.length && !staying.has(before[from] ?? '')) from++;
    while (to < after.length && !staying.has(after[to] ?? '')) to++;
    if (from > start || to > put) {
      const gone = now.children.slice(start, from);
      const come = Fragment.fromArray(wanted.children.slice(put, to));
      tr.step(new ReplaceStep(place, place + sizeOf(gone), new Slice(come, 0, 0)));
      place += come.size;
    }
    const [old, next] = [now.maybeChild(from++), wanted.maybeChild(to++)];
    if (!old || !next) continue;
    if (!alignNode(tr, place, old, next, composed)) return false;
    place += (tr.doc.nodeAt(place) ?? next).nodeSize;
  }
  return true;
}

const sizeOf = (nodes: readonly Node[]) => nodes.reduce((sum, { nodeSize }) => sum + nodeSize, 0);

function alignNode(
  tr: Transaction,
  place: number,
  now: Node,
  wanted: Node,
  composed: string,
): boolean {
  if (now === wanted) return true;
  const isSection = wanted.type.name === 'section';
  if (!isSection && now.eq(wanted)) {
    // Next time, nobody has to look into it.
    keepBlock(now, blockOfNode(wanted));
    return true;
  }
  if (now.type !== wanted.type) {
    if (now.inlineContent && wanted.type.validContent(now.content)) {
      tr.setNodeMarkup(place, wanted.type, wanted.attrs);
    } else {
      const slice = new Slice(Fragment.from(wanted), 0, 0);
      tr.step(new ReplaceStep(place, place + now.nodeSize, slice));
      return true;
    }
  } else {
    for (const [name, value] of Object.entries(wanted.attrs)) {
      const isSame = JSON.stringify(now.attrs[name]) === JSON.stringify(value);
      if (!isSame) tr.setNodeAttribute(place, name, value);
    }
  }
  if (isSection) return alignChildren(tr, place + 1, now, wanted, composed);
  replaceMiddle(tr, place + 1, now.content, wanted.content);
  return true;
}

/** Only what lies between the first and the last difference. */
function replaceMiddle(tr: Transaction, begin: number, now: Fragment, wanted: Fragment): void {
  const start = now.findDiffStart(wanted);
  const end = now.findDiffEnd(wanted);
  if (start === null || !end) return;
  const shared = Math.max(0, start - Math.min(end.a, end.b));
  tr.replace(
    begin + start,
    begin + end.a + shared,
    wanted.cut(start, end.b + shared).size
      ? new Slice(wanted.cut(start, end.b + shared), 0, 0)
      : Slice.empty,
  );
}

/** Where it begins. */
export function placeOfBlock(doc: Node, id: string): number | undefined {
  let begin = 1;
  for (const { children, nodeSize } of doc.children) {
    let place = begin;
    for (const block of children) {
      if (idOf(block) === id) return place;
      place += block.nodeSize;
    }
    begin += nodeSize;
  }
  return undefined;
}

export function blockWith(doc: Node, id: string): Node | undefined {
  for (const section of doc.children) {
    const found = section.children.find((block) => idOf(block) === id);
    if (found) return found;
  }
  return undefined;
}

/** The document with another block in the place of its own; nothing when it has none with this id. */
function withBlock(doc: Node, id: string, block: Node): Node | undefined {
  const at = doc.children.findIndex((section) => section.children.some((one) => idOf(one) === id));
  const section = doc.maybeChild(at);
  if (!section) return undefined;
  const blocks = section.children.map((one) => (idOf(one) === id ? block : one));
  return doc.copy(doc.content.replaceChild(at, section.copy(Fragment.fromArray(blocks))));
}

// The caret

interface Place {
  id: string;
  /** From where the block begins. */
  offset: number;
}

function placeAt(doc: Node, at: number): Place | undefined {
  const place = doc.resolve(at);
  const begin = place.depth >= 2 ? place.before(2) : place.depth === 1 ? at : undefined;
  const block = begin === undefined ? null : doc.nodeAt(begin);
  return begin === undefined || !block ? undefined : { id: idOf(block), offset: at - begin };
}

/** A block that moved takes the caret along. */
function holdCaret(tr: Transaction, before: Selection): void {
  const was = placeAt(tr.before, before.head);
  if (!was) return;
  // Into the section after, it comes to stand where it was: then the caret seems to be in it still, before all its letters.
  const hasStayed = !tr.mapping.mapResult(before.head - was.offset).deleted;
  if (hasStayed && was.id === placeAt(tr.doc, tr.selection.head)?.id) return;
  const begin = placeOfBlock(tr.doc, was.id);
  const block = begin === undefined ? null : tr.doc.nodeAt(begin);
  if (begin === undefined || !block) return;
  if (before instanceof NodeSelection) {
    tr.setSelection(NodeSelection.create(tr.doc, begin));
    return;
  }
  const inBlock = (at: number) => {
    const place = placeAt(tr.before, at);
    const offset = place?.id === was.id ? place.offset : was.offset;
    return tr.doc.resolve(begin + Math.min(offset, block.nodeSize - 1));
  };
  tr.setSelection(TextSelection.between(inBlock(before.anchor), inBlock(before.head)));
}
