import { expect, it } from 'vitest';
import type { ModelMessage } from '../../model/messages.ts';
import { fitWindow } from './fitWindow.ts';

it('leaves out no call without its result', () => {
  const call = {
    id: 'a',
    type: 'function' as const,
    function: { name: 'Write', arguments: 'x'.repeat(9_000) },
  };
  const earlier: ModelMessage[] = [
    { role: 'user', content: 'Write it.' },
    { role: 'assistant', content: '', tool_calls: [call] },
    { role: 'tool', tool_call_id: 'a', content: 'Done.' },
    { role: 'assistant', content: 'It is written.' },
  ];
  const own: ModelMessage[] = [{ role: 'user', content: 'Thanks. And now?' }];
  expect(fitWindow(earlier, own, 1_000).map(({ role }) => role)).toEqual(['assistant', 'user']);
});
