import { expect, it } from 'vitest';
import { opCardOf, settleOpCard } from '../../opCards.ts';
import { hitsOf } from './matchKind.ts';

const cardOf = (tool: string, args: object) => opCardOf(tool, JSON.stringify(args), 's1', 5);

it.each([
  [
    'Grep',
    { scope: 'src', regex: 'tide', case_sensitive: false },
    { kind: 'matchop', action: 'grep', caseSensitive: false },
  ],
  ['Glob', { path: '.', recursive: true, file_types: ['md'] }, { fileTypes: 'recursive' }],
  ['LS', {}, { action: 'ls', scope: '/' }],
])('reads a call: %s with %o', (tool, args, card) => {
  expect(cardOf(tool, args)).toMatchObject(card);
});

it('has no card for a search that says not where', () => {
  expect(cardOf('Grep', { regex: 'tide' })).toBeNull();
});

it('counts what the tool counted, and says why it found nothing', () => {
  const call = cardOf('Grep', { scope: '.' });
  const output = 'Found 70 matches\na.md:2: tide';
  expect(call && settleOpCard(call, output, { facts: { matches: 71 } })).toMatchObject({
    status: 'result',
    hits: [{ path: 'a.md' }],
    totalHits: 71,
  });
  expect(call && settleOpCard(call, 'ENOENT', { status: 'failed' })).toMatchObject({
    status: 'error',
    hits: [],
    errorMessage: 'ENOENT',
  });
});

it('reads hits in blocks and in lines', () => {
  const output = `Found 3 matches in 2 files
── notes/tides.md (line ~12) ──
    11:  The moon pulls.
notes/moon.md:4:   High tide at noon
>>>   12:  The tide rises.
    13:  It falls.
>>> 14: no block is open any more
  indented.md:3: not a path`;
  expect(hitsOf('grep', output)).toEqual({
    total: 3,
    hits: [
      { path: 'notes/moon.md', line: 4, snippet: 'High tide at noon' },
      { path: 'notes/tides.md', line: 12, snippet: 'The tide rises.' },
    ],
  });
});

it('stops at what a card shows', () => {
  const lines = Array.from({ length: 70 }, (_, n) => `src/a.ts:${n + 1}:${'x'.repeat(300)}`);
  const { hits, total } = hitsOf('grep', `${lines.join('\r\n')}\nFound 70 matches`);
  expect(hits).toHaveLength(50);
  expect(hits[49]).toEqual({ path: 'src/a.ts', line: 50, snippet: 'x'.repeat(200) });
  expect(total).toBe(70);
});

it.each([
  [
    'ls',
    '[dir]  notes\n[file] a b.md\ntotal 2',
    [{ path: 'notes', snippet: '[dir]' }, { path: 'a b.md' }],
  ],
  ['glob', 'Found 2 files\n\n notes/a.md\nb.md\n', [{ path: 'notes/a.md' }, { path: 'b.md' }]],
  ['glob', '', []],
] as const)('reads what %s lists in %o', (action, output, hits) => {
  expect(hitsOf(action, output).hits).toEqual(hits);
});
