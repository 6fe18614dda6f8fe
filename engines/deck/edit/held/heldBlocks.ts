import type { Held, Stretch } from '../../../changes/heldFile.ts';
import { isKind, MEMBERS } from '../../../lessons/kinds/blockKinds.ts';
import { listIn, recordIn, textIn } from '../../../lessons/kinds/members.ts';
import type { DeckFile } from '../../read/deckFile.ts';
import { learningInFile } from '../../read/learningLayer.ts';

// What a block says about itself is held member by member, and its lists item by item: two people who each add a question
// keep both.
//
//     block.q1              its members, each as JSON
//     block.q1.options      lists its options
//     block.q1.options.0    an option, as JSON in its property "item"

const BLOCK = 'block.';
/** Slides have those from 1 on. */
const STRETCH = 65_535;

export const isBlockNode = (node: string) => node.startsWith(BLOCK);
/** Ids come from files, and names hold no slash. */
export const blockNode = (id: string) => `${BLOCK}${encodeURIComponent(id)}`;
export const listNode = (id: string, member: string) => `${blockNode(id)}.${member}`;

/** The members whose items have places of their own. */
export const listsOf = (kind: unknown): string[] =>
  typeof kind === 'string' && isKind(kind)
    ? Object.entries(MEMBERS[kind]).flatMap(([name, { is }]) => (is === 'list' ? [name] : []))
    : [];

export interface HeldBlocks {
  read: (node: string) => Held | undefined;
  stretchOf: (node: string) => Stretch | undefined;
}

/** The lists of the file's blocks. */
export function heldBlocks(deck: DeckFile): HeldBlocks {
  let known: Map<string, Held> | undefined;
  const lists = () => (known ??= listsIn(deck));
  return {
    read: (node) => lists().get(node),
    stretchOf: (node) =>
      lists().has(node) ? { number: STRETCH, nodes: [...lists().keys()] } : undefined,
  };
}

function listsIn(deck: DeckFile): Map<string, Held> {
  const held = new Map<string, Held>();
  for (const [id, stored] of Object.entries(learningInFile(deck)['objects'] ?? {})) {
    const record = recordIn(stored);
    for (const member of listsOf(textIn(record['kind']))) {
      const node = listNode(id, member);
      const kids = listIn(record[member]).map((_, at) => `${node}.${at}`);
      held.set(node, { kids });
      for (const kid of kids) held.set(kid, {});
    }
  }
  return held;
}
