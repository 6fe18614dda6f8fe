import { listIn, recordIn, textIn, type Stored } from '../../../lessons/kinds/members.ts';
import type { LearningRecord } from '../../read/learningLayer.ts';
import { blockNode, listNode, listsOf } from '../held/heldBlocks.ts';
import { blocksNow } from '../now/learningNow.ts';
import { EDIT, newName, type DeckWriter } from '../writer.ts';
import { putRecord } from './records.ts';

/** What says where a block stands and what it is. */
const FIXED = ['id', 'link', 'kind', 'order'];

/** A block at the shape that its link names, as "<slide>/<shape id>". Answers its id. */
export function addBlock(
  writer: DeckWriter,
  link: string,
  kind: string,
  members: LearningRecord = {},
): string {
  return writer.changes.edit(EDIT, [], () => {
    const id = putRecord(writer, 'objects', { link, kind });
    updateBlock(writer, id, {}, members);
    return id;
  });
}

/** Writes what differs between a block as somebody has opened it and as they want it. What others did since then stays. */
export function updateBlock(
  writer: DeckWriter,
  id: string,
  opened: LearningRecord,
  saved: LearningRecord,
): boolean {
  const block = blocksNow(writer).find((one) => one['id'] === id);
  if (!block) return false;
  const { changes } = writer;
  const lists = listsOf(block['kind']);
  const nameless = (name: string) =>
    listIn(block[name]).flatMap((row) => {
      const { id: own, k } = recordIn(row);
      return own ? [] : [textIn(k)];
    });
  const names = new Set([...Object.keys(opened), ...Object.keys(saved)]).difference(new Set(FIXED));
  const changed = [...names].filter(
    (name) => /^\w+$/.test(name) && JSON.stringify(opened[name]) !== JSON.stringify(saved[name]),
  );
  changes.edit(
    EDIT,
    lists.map((name) => listNode(id, name)),
    () => {
      for (const name of changed) {
        if (lists.includes(name)) {
          writeList(
            writer,
            listNode(id, name),
            listIn(opened[name]),
            listIn(saved[name]),
            nameless(name),
          );
        } else changes.set(blockNode(id), name, JSON.stringify(saved[name] ?? null));
      }
    },
  );
  return changed.length > 0;
}

/** Writes members of a block whoever has changed the others. False when there is no such block of this kind. */
export function changeBlock(
  writer: DeckWriter,
  id: string,
  kind: string,
  change: LearningRecord,
): boolean {
  const block = blocksNow(writer).find((one) => one['id'] === id && one['kind'] === kind);
  if (!block) return false;
  updateBlock(writer, id, block, { ...block, ...change });
  return true;
}

interface Row {
  /** Its node; "" for a new one. */
  k: string;
  text: string;
}

function writeList(
  { changes }: DeckWriter,
  node: string,
  opened: readonly unknown[],
  saved: readonly unknown[],
  /** Rows that are stored without an id. */
  nameless: readonly string[],
): void {
  const before = opened.map(recordIn).map((row) => ({ ...rowOf(row), id: textIn(row['id']) }));
  // Those that are called after their place keep that name, wherever they stand from now on.
  const known = new Map(
    before.map(({ k, id, text }) => [k, id !== '' && nameless.includes(k) ? '' : text]),
  );
  const after = rowsOf(saved.map(recordIn), before);
  for (const k of new Set(known.keys()).difference(new Set(after.map((row) => row.k)))) {
    if (k) changes.remove(k);
  }
  // Those that nobody has moved stay where they are, whatever others put between them.
  let waiting = before.map(({ k }) => k).filter((k) => after.some((row) => row.k === k));
  let last: string | undefined;
  for (const { k, text } of after) {
    const row = k || newName(node);
    if (k === '') changes.placeNew([row], node, last);
    else if (waiting[0] !== k) {
      if (waiting[1] === k) waiting.shift();
      else changes.place(k, node, last);
    }
    if (text !== known.get(k)) changes.set(row, 'item', text);
    waiting = waiting.filter((one) => one !== k);
    last = row;
  }
}

const rowOf = (row: Stored): Row => ({
  k: textIn(row['k']),
  text: JSON.stringify({ ...row, k: undefined }),
});

/** Which rows are those of before. Whoever leaves out `k` means the one with the same id, or at the same place. */
function rowsOf(saved: readonly Stored[], before: readonly (Row & { id: string })[]): Row[] {
  const free = new Map(before.filter(({ k }) => k !== '').map((row) => [row.k, row]));
  const isNamed = saved.some((row) => row['k'] !== undefined);
  return saved.map((one, at) => {
    const { k: own, text } = rowOf(one);
    const id = textIn(one['id']);
    const same = id ? before.find((row) => row.id === id) : isNamed ? undefined : before[at];
    const k = own || (same?.k ?? '');
    return { k: free.delete(k) ? k : '', text };
  });
}

/** Without the names that only an open deck knows. */
export const withoutKeys = (block: LearningRecord): LearningRecord =>
  Object.fromEntries(
    Object.entries(block).map(([name, value]) => [
      name,
      listsOf(block['kind']).includes(name)
        ? listIn(value).map((item) => ({ ...recordIn(item), k: undefined }))
        : value,
    ]),
  );
