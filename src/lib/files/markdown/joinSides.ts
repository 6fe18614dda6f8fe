import { Slice, Fragment, type Attrs, type Node } from '@tiptap/pm/model';
import type { Transaction } from '@tiptap/pm/state';
import { isSameNode, pairNodes } from './pairNodes.ts';
import { isEmptyLine } from './writeBlock.ts';

/** Something that the others did, at its place in the person's document before any of it is done there. */
type Change = { from: number; to: number; put: Slice } | { from: number; attrs: Attrs };

export interface Joined {
  /** Does in the person's document what only the others did. */
  apply(transaction: Transaction): Transaction;
  /** How many blocks both sides changed: the person's stay. */
  conflicts: number;
}

/**
 * Finds what others changed since `base`, where the person changed it too. Lists, tables and quotes are joined within, so
 * that one side can tick a task while the other adds one.
 */
export function joinSides(base: readonly Node[], mine: Node, theirs: readonly Node[]): Joined {
  const changes: Change[] = [];
  let conflicts = 0;
  joinChildren(base, mine, 0, theirs);
  return { conflicts, apply };

  function joinChildren(
    base: readonly Node[],
    { children: mine }: Node,
    start: number,
    theirs: readonly Node[],
  ) {
    const own = new Map(pairNodes(base, mine));
    const their = new Map(pairNodes(base, theirs));
    const places = [start];
    for (const node of mine) places.push((places.at(-1) ?? start) + node.nodeSize);
    const placeOf = (index: number) => places[index] ?? start;

    for (const [index, node] of base.entries()) {
      const at = own.get(index) ?? -1;
      const [isOwn, isTheir] = [mine[at], theirs[their.get(index) ?? -1]];
      if (isOwn && isTheir) joinNode(node, isOwn, placeOf(at), isTheir);
      else if (isOwn && isSameNode(node, isOwn)) put(placeOf(at), placeOf(at + 1));
      else if (isOwn || (isTheir && !isSameNode(node, isTheir))) conflicts += 1;
    }

    // What is new stands before the same block as on the other side.
    const known = new Map([...their].map(([index, at]) => [at, index]));
    const kept = new Set(own.values());
    let next = mine.length;
    for (const [at, node] of [...theirs.entries()].toReversed()) {
      const index = known.get(at);
      if (index !== undefined) next = own.get(index) ?? next;
      else if (!mine.some((other, place) => !kept.has(place) && isSameNode(node, other))) {
        // An empty line is where the person is about to write.
        const isFree = (line?: Node, place = 0) => line && !kept.has(place) && isEmptyLine(line);
        let place = next;
        while (isFree(mine[place - 1], place - 1)) place -= 1;
        put(placeOf(place), placeOf(place), new Slice(Fragment.from(node), 0, 0));
      }
    }
  }

  function joinNode(base: Node, mine: Node, at: number, theirs: Node) {
    if (isSameNode(base, theirs) || isSameNode(mine, theirs)) return;
    if (mine.type !== theirs.type || mine.isLeaf || !isAsWide(base, mine, theirs)) {
      if (isSameNode(base, mine))
        put(at, at + mine.nodeSize, new Slice(Fragment.from(theirs), 0, 0));
      else conflicts += 1;
      return;
    }
    if (!base.hasMarkup(theirs.type, theirs.attrs) && base.hasMarkup(mine.type, mine.attrs)) {
      changes.push({ from: at, attrs: theirs.attrs });
    }
    if (!mine.isTextblock) joinChildren(base.children, mine, at + 1, theirs.children);
    else if (base.content.eq(mine.content)) exchangeWords(mine, at + 1, theirs);
    else if (!base.content.eq(theirs.content)) conflicts += 1;
  }

  /** Only the words that differ, so that a caret among the others stays there. */
  function exchangeWords(mine: Node, start: number, theirs: Node) {
    const from = mine.content.findDiffStart(theirs.content);
    const end = mine.content.findDiffEnd(theirs.content);
    if (from === null || !end) return;
    // Where a word is doubled, start and end overlap.
    const overlap = Math.max(0, from - Math.min(end.a, end.b));
    put(start + from, start + end.a + overlap, theirs.slice(from, end.b + overlap));
  }

  function put(from: number, to: number, put: Slice = Slice.empty) {
    changes.push({ from, to, put });
  }

  function apply(transaction: Transaction): Transaction {
    // From the end, so that the places before it stay.
    for (const change of changes.toSorted((one, other) => other.from - one.from)) {
      if ('attrs' in change) transaction.setNodeMarkup(change.from, null, change.attrs);
      else transaction.replace(change.from, change.to, change.put);
    }
    return transaction;
  }
}

/** Cells can only be joined where no side added or removed a column. */
function isAsWide(...nodes: readonly Node[]): boolean {
  const widths = nodes.map((node) =>
    node.type.name === 'table' ? node.firstChild?.childCount : 0,
  );
  return new Set(widths).size === 1;
}
