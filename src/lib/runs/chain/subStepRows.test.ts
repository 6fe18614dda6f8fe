import { textIn } from '#lib/core/texts/lookup.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { expect, it } from 'vitest';
import { subStepRows } from './subStepRows.ts';

await speak('en');

it('tells the steps of another agent', () => {
  const step = { stepId: 'a', tool: 'web_search', status: 'running', startedAtMs: 1000 } as const;
  const rows = subStepRows(
    [
      { ...step, args: { queries: ['tides', 'moon'] }, reason: 'To be sure' },
      {
        ...step,
        tool: 'bash',
        status: 'failed',
        completedAtMs: 1200,
        args: { command: 'npm test' },
        error: 'exit 1',
      },
      { ...step, tool: 'read', status: 'done' },
    ],
    4000,
    (key, ...params) => textIn('en', key, ...params),
  );
  expect(rows).toEqual([
    {
      id: 'a',
      card: null,
      glyph: 'tool',
      family: 'autre',
      verb: 'Search the web',
      state: 'running',
      object: 'tides +1',
      meta: '3\u00A0s',
      note: 'To be sure',
    },
    {
      id: 'a',
      card: expect.objectContaining({ kind: 'shellop', status: 'error', output: 'exit 1' }),
      glyph: 'terminal',
      family: 'commande',
      verb: 'Run command',
      state: 'error',
      object: 'npm test',
      meta: '200\u00A0ms',
      note: 'exit 1',
    },
    {
      id: 'a',
      card: null,
      glyph: 'readFile',
      family: 'lecture',
      verb: 'Read file',
      state: 'done',
    },
  ]);
});
