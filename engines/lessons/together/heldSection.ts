import type { LoroTreeNode } from '../../together/loro.ts';
import { listIn, recordIn, type Stored } from '../kinds/members.ts';
import { idOfBlock } from './flow.ts';
import { putAfter, writeRecord, type Spares } from './nodes.ts';

/** A new section with all its blocks, each of which `bring` makes. */
export function fillSection(
  spares: Spares,
  node: LoroTreeNode,
  section: Stored,
  bring: (block: Stored) => LoroTreeNode,
): void {
  const { blocks, ...fields } = section;
  writeRecord(spares, node, fields);
  let last: LoroTreeNode | undefined;
  for (const block of listIn(blocks).filter(isObject)) {
    const next = bring(block);
    putAfter(next, node, last);
    last = next;
  }
}

/** The record itself, since its id belongs to it. */
const isObject = (block: unknown): block is Stored => typeof block === 'object' && block !== null;

/** The same for each block of a lesson, in its order: nothing where none is known. */
export const blockIdsOf = (flow: Stored): (string | undefined)[] =>
  listIn(flow['sections']).flatMap((section) =>
    listIn(recordIn(section)['blocks']).filter(isObject).map(idOfBlock),
  );
