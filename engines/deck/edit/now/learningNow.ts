import { listIn, recordIn } from '../../../lessons/kinds/members.ts';
import {
  inOrder,
  learningInFile,
  type LayerInFile,
  type LearningRecord,
} from '../../read/learningLayer.ts';
import { blockNode, listNode, listsOf } from '../held/heldBlocks.ts';
import type { DeckWriter } from '../writer.ts';

/** The nodes with what decks hold besides their slides, one entry a record: `false` for one of the file that is gone. */
export const NODES = {
  objects: 'objects~',
  vars: 'vars~',
  events: 'events~',
  chapters: 'chapters~',
  chat: 'chat~',
} as const;
export type RecordKind = keyof typeof NODES;

type Reader = Pick<DeckWriter, 'changes' | 'deck' | 'held'>;

const inFile = new WeakMap<DeckWriter['held'], LayerInFile>();
export function layerOf({ held, deck }: Reader): LayerInFile {
  const known = inFile.get(held) ?? learningInFile(deck);
  inFile.set(held, known);
  return known;
}

export function entriesOf(reader: Reader, kind: RecordKind): Map<string, LearningRecord> {
  const entries = new Map(
    Object.entries(layerOf(reader)[kind] ?? {}).map(([id, record]) => [id, Object(record)]),
  );
  for (const [id, value] of Object.entries(reader.changes.get(NODES[kind]))) {
    if (value === false) entries.delete(id);
    else if (typeof value === 'string') entries.set(id, Object(JSON.parse(value)));
  }
  return entries;
}

/** In the order in which they were made. */
export const recordsOf = (reader: Reader, kind: RecordKind): LearningRecord[] =>
  inOrder(entriesOf(reader, kind));

/** The id of the block that a shape carries. */
export const blockAt = (
  reader: Reader,
  slide: string | undefined,
  shape: number | undefined,
): string | undefined =>
  [...entriesOf(reader, 'objects')].find(([, { link }]) => link === `${slide}/${shape}`)?.[0];

/** Blocks with all that they say about themselves. The items of their lists are known by `k`, which no file holds. */
export const blocksNow = (reader: Reader): LearningRecord[] =>
  inOrder(
    Array.from(entriesOf(reader, 'objects'), ([id, record]) => [id, blockNow(reader, id, record)]),
  );

/** The items of a list, by their nodes. */
export function itemsNow(
  { changes }: Reader,
  node: string,
  inFile: unknown,
): { k: string; item: unknown }[] {
  const items = listIn(inFile);
  const kids = changes.kids(node) ?? items.map((_, at) => ({ id: `${node}.${at}`, gone: false }));
  return kids.flatMap(({ id, gone }) => {
    const { item } = changes.get(id);
    const read =
      typeof item === 'string' ? JSON.parse(item) : items[Number(id.slice(node.length + 1))];
    return gone ? [] : { k: id, item: read };
  });
}

function blockNow(reader: Reader, id: string, record: LearningRecord): LearningRecord {
  const own = Object.entries(reader.changes.get(blockNode(id))).map(([name, value]) => [
    name,
    JSON.parse(`${value}`),
  ]);
  const lists = listsOf(record['kind']).flatMap((name) => {
    const items = itemsNow(reader, listNode(id, name), record[name]);
    const isThere = items.length > 0 || record[name] !== undefined;
    return isThere ? [[name, items.map(({ k, item }) => ({ ...recordIn(item), k }))]] : [];
  });
  return { ...record, ...Object.fromEntries([...own, ...lists]) };
}
