import { placeOf, type LearningRecord } from '../../read/learningLayer.ts';
import { entriesOf, layerOf, NODES, type RecordKind } from '../now/learningNow.ts';
import { EDIT, newName, type DeckWriter } from '../writer.ts';

/** Answers its id. */
export function putRecord(
  writer: DeckWriter,
  kind: RecordKind,
  record: LearningRecord,
  id = newName().slice(1),
): string {
  const known = entriesOf(writer, kind);
  const order = known.get(id)?.['order'] ?? Math.max(0, ...[...known.values()].map(placeOf)) + 1;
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

/** Puts back what was removed, as `entriesOf` had it. */
export function restoreRecord(
  { changes }: DeckWriter,
  kind: RecordKind,
  id: string,
  record: LearningRecord,
): void {
  changes.edit(EDIT, [], () => changes.set(NODES[kind], id, JSON.stringify(record)));
}
