import { expect, it } from 'vitest';
import { opCardOf } from '../../opCards.ts';
import { todoLists } from './todoKind.ts';

it('lists what there is to do, without entries that say nothing', () => {
  const todos = [
    { content: 'Read', status: 'pending' },
    { content: '', status: 'pending' },
    { content: 'x', status: 'later' },
  ];
  expect(opCardOf('todo_write', JSON.stringify({ todos }), 's1', 5, 'r1')).toMatchObject({
    kind: 'todoop',
    runId: 'r1',
    items: [{ content: 'Read', status: 'pending' }],
  });
});

it('keeps the list of a run when a change of it was refused', () => {
  const row = (key: string, status: 'result' | 'error') => ({
    kind: 'todoop' as const,
    id: key,
    feedKey: key,
    timestamp: 5,
    runId: 'r1',
    status,
    items: [{ content: key, status: 'pending' as const }],
  });
  const rows = [row('a', 'result'), row('b', 'result'), row('c', 'error')];
  expect(todoLists(rows, false).newest.get('a')).toBe(rows[1]);
});
