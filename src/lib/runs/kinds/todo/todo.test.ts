import { expect, it } from 'vitest';
import { opCardOf } from '../../opCards.ts';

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
