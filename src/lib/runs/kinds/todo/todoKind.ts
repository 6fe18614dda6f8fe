import { given, isRecord, type Payload, recordIn, textAt } from '#lib/bridge/runEvents/payload.ts';
import { callKind, type CallKind } from '../call.ts';
import type { FeedRow, RowOf } from '../../feedRow.ts';
import type { CardBase } from '../opCard.ts';

/** An agent's list of what it has to do. */
export interface TodoOpCard extends CardBase {
  kind: 'todoop';
  runId?: string | null;
  items: readonly TodoItem[];
}

export interface TodoItem {
  content: string;
  activeForm?: string;
  status: (typeof STATUSES)[number];
}

const STATUSES = ['pending', 'in_progress', 'completed'] as const;

export const todoKind: CallKind<RowOf<'todoop'>> = {
  ...callKind<RowOf<'todoop'>>({
    cardOf(toolName, argsJson, id, timestamp, runId) {
      const todos = toolName === 'todo_write' ? recordIn(argsJson)?.['todos'] : undefined;
      if (!Array.isArray(todos)) return null;
      const items = todoItemsOf(todos);
      return { kind: 'todoop', id, timestamp, status: 'action', ...given({ runId }), items };
    },
    answered: (_, { output, failed }) =>
      given({ errorMessage: failed ? output || undefined : undefined }),
    standing: () => 'apart',
  }),
  extras(row, { lists }) {
    const newest = lists.newest.get(keyOf(row));
    return newest ? { latestOfRun: true, newestList: newest } : {};
  },
};

export interface TodoLists {
  /** By the key of the row with which a run's list began, what it holds now. */
  newest: ReadonlyMap<string, RowOf<'todoop'>>;
  /** The keys of the rows that only bring a list up to date. */
  updates: ReadonlySet<string>;
}

/**
 * A run has one list, which stays where it began. That of a run whose beginning was not read yet stands
 * further up: none of its rows is shown.
 */
export function todoLists(rows: readonly FeedRow[], hasOlder: boolean): TodoLists {
  const begun = new Map<string, string>();
  const newest = new Map<string, RowOf<'todoop'>>();
  const updates = new Set<string>();
  let isCut = hasOlder;
  for (const row of rows) {
    if (row.kind === 'user') isCut = false;
    if (row.kind !== 'todoop' || !row.runId || row.items.length === 0) continue;
    const key = keyOf(row);
    const first = begun.get(row.runId);
    if (first === undefined) begun.set(row.runId, key);
    if (first !== undefined || isCut) updates.add(key);
    // What was refused was never stored.
    const holds = row.status !== 'error' && !row.notRun;
    if (holds || first === undefined) newest.set(first ?? key, row);
  }
  return { newest, updates };
}

function keyOf(row: RowOf<'todoop'>): string {
  return row.feedKey ?? todoKind.key(row);
}

/** What a list says that there is to do; models write entries that say nothing. */
export function todoItemsOf(todos: readonly unknown[]): TodoItem[] {
  return todos.filter(isRecord).flatMap((todo) => itemOf(todo) ?? []);
}

function itemOf(todo: Payload): TodoItem | undefined {
  const content = textAt(todo, 'content');
  const status = STATUSES.find((known) => known === todo['status']);
  if (content === undefined || !status) return undefined;
  return { content, status, ...given({ activeForm: textAt(todo, 'activeForm') }) };
}
