import { PARENT } from '../../changes/containers.ts';
import { BEFORE } from './heldDocument.ts';
import type { Writer } from './writer.ts';

/** Where something new stands that is no part of a text, in the order of what stands there already. */
export interface SpotBehind {
  /** The node with the last letters before it. */
  node: string;
  parent: string;
  /** Nothing when it is the first one there. */
  behind?: string;
  before: string;
}

/** Right behind a paragraph. */
export function spotBehind({ changes, now, held }: Writer, id: string): SpotBehind | undefined {
  const shown = now
    .flows()
    .get(now.holderOf(id) ?? '')
    ?.find((one) => one.id === id);
  const last = (shown?.parts ?? held.partsAsRead(id)).findLast(({ gone }) => !gone);
  if (!last) return undefined;
  const { node } = last.end;
  const parts = changes.made(node) ?? held.partsAsRead(node);
  const next = parts[parts.findIndex((part) => part.id === last.id) + 1];
  const { [BEFORE]: before, [PARENT]: parent } = changes.get(node);
  // Beside its like, so that a thousand of them do not stand in each other.
  const isBeside = !next && last.behind.length === 0 && before !== undefined;
  return isBeside
    ? { node, parent: String(parent), behind: node, before: String(before) }
    : { node, parent: node, before: next?.id ?? '' };
}

/** For within an edit. */
export function placeThere(
  { changes }: Writer,
  ids: readonly string[],
  { parent, behind, before }: SpotBehind,
): void {
  changes.placeNew(ids, parent, behind);
  for (const id of ids) changes.set(id, BEFORE, before);
}
