import { EDIT, newName, type DeckWriter } from '../writer.ts';
import { learningInFile, type LayerInFile } from './learningPart.ts';

/** The nodes with what decks hold besides their slides, one entry a record: `false` for one of the file that is gone. */
const NODES = {
  objects: 'objects~',
  vars: 'vars~',
  events: 'events~',
  chapters: 'chapters~',
  chat: 'chat~',
} as const;

/** Whether somebody has changed such records. */
export const isChanged = (writer: DeckWriter, kind: RecordKind): boolean =>
  Object.keys(writer.changes.get(NODES[kind])).length > 0;

export type RecordKind = keyof typeof NODES;
/** Kept whole, with members that nobody here knows. */
export type LearningRecord = Readonly<Record<string, unknown>>;

const inFile = new WeakMap<DeckWriter['held'], LayerInFile>();
function layerOf({ held, deck }: DeckWriter): LayerInFile {
  const known = inFile.get(held) ?? learningInFile(deck);
  inFile.set(held, known);
  return known;
}

export function entriesOf(writer: DeckWriter, kind: RecordKind): Map<string, LearningRecord> {
  const entries = new Map(
    Object.entries(layerOf(writer)[kind] ?? {}).map(([id, record]) => [id, Object(record)]),
  );
  for (const [id, value] of Object.entries(writer.changes.get(NODES[kind]))) {
    if (value === false) entries.delete(id);
    else if (typeof value === 'string') entries.set(id, Object(JSON.parse(value)));
  }
  return entries;
}

/** In the order in which they were made. */
export const recordsOf = (writer: DeckWriter, kind: RecordKind): LearningRecord[] =>
  Array.from(entriesOf(writer, kind), ([id, record]) => ({ record, id }))
    .toSorted((one, other) => orderOf(one.record) - orderOf(other.record))
    .map(({ record, id }) => ({ ...record, id, order: undefined }));

const orderOf = ({ order }: LearningRecord) => Number(order ?? 0);

/** Answers its id. */
export function putRecord(
  writer: DeckWriter,
  kind: RecordKind,
  record: LearningRecord,
  id = newName().slice(1),
): string {
  const known = entriesOf(writer, kind);
  const order = known.get(id)?.['order'] ?? Math.max(0, ...[...known.values()].map(orderOf)) + 1;
  const { changes } = writer;
  // What somebody has said to others is no step to take back.
  changes.edit(kind === 'chat' ? kind : EDIT, [], () =>
    changes.set(NODES[kind], id, JSON.stringify({ ...record, id: undefined, order })),
  );
  return id;
}

/** Changes members of a record, and keeps all others. */
export function changeRecord(
  writer: DeckWriter,
  kind: RecordKind,
  id: string,
  change: LearningRecord,
): boolean {
  const record = entriesOf(writer, kind).get(id);
  if (record) putRecord(writer, kind, { ...record, ...change }, id);
  return record !== undefined;
}

export function removeRecord(writer: DeckWriter, kind: RecordKind, id: string): boolean {
  if (!entriesOf(writer, kind).has(id)) return false;
  const { changes } = writer;
  const value = layerOf(writer)[kind]?.[id] === undefined ? undefined : false;
  changes.edit(EDIT, [], () => changes.set(NODES[kind], id, value));
  return true;
}
