import type { Node } from '@tiptap/pm/model';
import { Plugin, type Transaction } from '@tiptap/pm/state';
import { lessonSchema } from './schema.ts';

export interface IdFix {
  place: number;
  id: string;
}

const nameOf = (node: Node): 'id' | 'nodeId' | undefined => {
  if (node.type === lessonSchema.nodes.section) return 'id';
  return 'nodeId' in node.attrs ? 'nodeId' : undefined;
};
export const idOf = (node: Node): string => {
  const name = nameOf(node);
  return name ? String(node.attrs[name]) : '';
};

/**
 * Splitting and pasting double an id, and some commands lose one. Whoever stands where the first one stood keeps it; all others
 * get new ones.
 */
export function repairNodeIds(doc: Node, last?: Transaction): IdFix[] {
  const present = new Set<string>();
  doc.descendants((node) => void present.add(idOf(node)));
  /** Where the rightful owner of an id stands now. */
  const owners = new Map<string, number>();
  last?.before.descendants((node, place) => {
    const id = idOf(node);
    if (!id) return;
    const { pos, deleted } = last.mapping.mapResult(place, 1);
    const now = deleted ? null : doc.nodeAt(pos);
    if (!now || !nameOf(now)) return;
    const isOwner = idOf(now) === id || (!idOf(now) && !present.has(id));
    if (isOwner && !owners.has(id)) owners.set(id, pos);
  });

  const fixes: IdFix[] = [];
  const taken = new Set<string>();
  const restored = new Map([...owners].map(([id, place]) => [place, id]));
  doc.descendants((node, place) => {
    if (!nameOf(node)) return;
    const own = idOf(node);
    const owner = owners.get(own);
    const isRight = own && !taken.has(own) && (owner === undefined || owner === place);
    const lost = own ? undefined : restored.get(place);
    const id = isRight ? own : lost && !taken.has(lost) ? lost : crypto.randomUUID();
    taken.add(id);
    if (id !== own) fixes.push({ place, id });
  });
  return fixes;
}

export const keepNodeIds = new Plugin({
  appendTransaction(transactions, _before, { doc, tr }) {
    const last = transactions.findLast(({ docChanged }) => docChanged);
    if (!last) return null;
    const fixes = repairNodeIds(doc, transactions.length === 1 ? last : undefined);
    for (const { place, id } of fixes) {
      const name = nameOf(tr.doc.nodeAt(place) ?? doc);
      if (name) tr.setNodeAttribute(place, name, id);
    }
    // What nobody did is nothing to take back.
    return fixes.length > 0 ? tr.setMeta('addToHistory', false) : null;
  },
});
