import type { XmlElement } from '../../../office/xmlNodes.ts';
import { slideOf } from '../held/heldDeck.ts';
import { treeOf } from '../held/slideTrees.ts';
import { removeRecord } from '../learning/records.ts';
import { blockAt } from '../now/learningNow.ts';
import { addNode, EDIT, keyAt, nodeAt, wholeOf, type DeckWriter } from '../writer.ts';

/** An id that no shape of the slide has. Random, or two that are added at the same time would share steps and links. */
export function freeId(root: XmlElement | undefined): number {
  const taken = new Set(
    Array.from(treeOf(root)?.all() ?? [], (one) => (one.local === 'cNvPr' ? one.get('id') : '')),
  );
  for (;;) {
    const id = 2 + Math.floor(Math.random() * 2_000_000_000);
    if (!taken.has(`${id}`)) return id;
  }
}

/** Puts a new shape above all others. Answers its number in the scene, which was read again. */
export function addShape(
  writer: DeckWriter,
  key: string | undefined,
  write: (id: number) => string,
  { behind, holder = key }: { behind?: string; holder?: string | undefined } = {},
): number {
  const { changes, now } = writer;
  const root = key === undefined ? undefined : now.root(key);
  if (key === undefined || holder === undefined || !root) return -1;
  const xml = write(freeId(root));
  const node = changes.edit(EDIT, [key, holder], () =>
    addNode(writer, holder, xml, behind ?? changes.kids(holder)?.at(-1)?.id),
  );
  return writer.refresh(key)?.shapes.findIndex((one) => wholeOf(one ?? '') === node) ?? -1;
}

/** With what it asks. */
export function deleteShape(writer: DeckWriter, slide: number, shape: number): boolean {
  const node = nodeAt(writer, slide, shape);
  if (node === undefined) return false;
  const whole = wholeOf(node);
  const holder = holderOf(writer, whole);
  const key = keyAt(writer, slide) ?? '';
  const block = blockAt(writer, key, writer.lastRead(key)?.scene.shapes[shape]?.id);
  writer.changes.edit(EDIT, [whole, holder], () => {
    writer.changes.remove(whole);
    if (block !== undefined) removeRecord(writer, 'objects', block);
  });
  return true;
}

/** The slide or group that lists a shape. */
export function holderOf({ now, changes, held }: DeckWriter, node: string): string {
  const key = slideOf(node);
  const search = (holder: string): string | undefined => {
    const listed =
      holder === key
        ? now.shapesOf(key)
        : (changes.kids(holder)?.flatMap(({ id, gone }) => (gone ? [] : [id])) ??
          held.tree(key)?.kids.get(holder) ??
          []);
    if (listed.includes(node)) return holder;
    for (const one of listed) {
      const found = now.firstOf(one)?.local === 'grpSp' ? search(one) : undefined;
      if (found !== undefined) return found;
    }
    return undefined;
  };
  return search(key) ?? key;
}

/** 0 to the back, 1 and 2 one step back or forward, 3 to the front: among those of its slide or group. */
export function reorderShape(
  writer: DeckWriter,
  slide: number,
  shape: number,
  position: number,
): boolean {
  const found = nodeAt(writer, slide, shape);
  if (found === undefined) return false;
  const node = wholeOf(found);
  const { changes } = writer;
  const holder = holderOf(writer, node);
  return changes.edit(EDIT, [node, holder], () => {
    const all = (changes.kids(holder) ?? []).flatMap(({ id, gone }) => (gone ? [] : [id]));
    const at = all.indexOf(node);
    const others = all.filter((one) => one !== node);
    const to = [0, Math.max(0, at - 1), Math.min(others.length, at + 1), others.length][position];
    if (to === undefined || to === at) return false;
    changes.place(node, holder, others[to - 1]);
    return true;
  });
}
