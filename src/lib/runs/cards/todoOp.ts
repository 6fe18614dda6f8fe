import { given, isRecord, textAt, type Payload } from '../events/payload.ts';
import type { TodoItem, TodoOpCard } from '../rules/opCard.ts';

const STATUSES = ['pending', 'in_progress', 'completed'] as const;

/** The card of an agent's list of what it has to do. */
export function todoOpOf(
  toolName: string,
  args: Payload | undefined,
  id: string,
  timestamp: number,
  runId?: string,
): TodoOpCard | null {
  const todos = args?.['todos'];
  if (toolName !== 'todo_write' || !Array.isArray(todos)) return null;
  return {
    kind: 'todoop',
    id,
    timestamp,
    status: 'action',
    ...given({ runId }),
    items: todos.filter(isRecord).flatMap((todo) => itemOf(todo) ?? []),
  };
}

function itemOf(todo: Payload): TodoItem | undefined {
  const content = textAt(todo, 'content');
  // Looking the status up among the known ones also gives it its narrow type; 'later' finds
  // nothing, so the item is dropped.
  const status = STATUSES.find((known) => known === todo['status']);
  if (content === undefined || !status) return undefined;
  return { content, status, ...given({ activeForm: textAt(todo, 'activeForm') }) };
}
