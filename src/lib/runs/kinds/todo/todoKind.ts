import { given, isRecord, type Payload, recordIn, textAt } from '#lib/bridge/runEvents/payload.ts';
import { callKind } from '../call.ts';
import type { RowOf } from '../../feedRow.ts';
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

export const todoKind = callKind<RowOf<'todoop'>>({
  cardOf(toolName, argsJson, id, timestamp, runId) {
    const todos = toolName === 'todo_write' ? recordIn(argsJson)?.['todos'] : undefined;
    if (!Array.isArray(todos)) return null;
    const items = todoItemsOf(todos);
    return { kind: 'todoop', id, timestamp, status: 'action', ...given({ runId }), items };
  },
  answered: (_, { output, failed }) =>
    given({ errorMessage: failed ? output || undefined : undefined }),
  standing: () => 'apart',
});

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
