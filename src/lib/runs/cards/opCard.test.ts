/*
 * Checks cards in both stages: opCardOf makes one from a tool's name and JSON arguments, and
 * settleOpCard adds what the call answered. The tables compare with toMatchObject, so a row names
 * just the fields that matter to it, and a card may hold more. The second group makes its cards
 * with the same helper as the first, so a change in making them can show up there too.
 */
import { describe, expect, it } from 'vitest';
import type { OpCard } from '../rules/opCard.ts';
import { opCardOf } from './opCard.ts';
import { settleOpCard } from './settleOpCard.ts';

/**
 * Step id, time and run id are the same for each card, so the rows can leave them out.
 */
const cardOf = (tool: string, args: unknown) => opCardOf(tool, JSON.stringify(args), 's1', 5, 'r1');

describe('the card of a call', () => {
  it.each<[string, unknown, Partial<OpCard> | null]>([
    [
      'read_file',
      { path: 'notes.md', range: [3, 9] },
      { kind: 'fileop', action: 'read', path: 'notes.md' },
    ],
    ['move', { src: 'a.md', dest: 'b.md' }, { action: 'move', path: 'b.md', srcPath: 'a.md' }],
    ['stat', { paths: ' a.md\nb.md' }, { action: 'stat', path: 'a.md' }],
    [
      'append',
      { path: 'a.md', text: 'one\ntwo\n' },
      { lines: 2, preview: 'one\ntwo', additionalLines: 0 },
    ],
    ['write', { text: 'no path' }, null],
    [
      'Grep',
      { scope: 'src', regex: 'tide', case_sensitive: false },
      { kind: 'matchop', action: 'grep', caseSensitive: false },
    ],
    ['Glob', { path: '.', recursive: true, file_types: ['md'] }, { fileTypes: 'recursive' }],
    ['Grep', { regex: 'tide' }, null],
    ['LS', {}, { action: 'ls', scope: '/' }],
    ['bash', {}, { kind: 'shellop', action: 'exec', session: 'default' }],
    [
      'shell',
      { action: 'send', session: 'dev', input: 'q' },
      { action: 'send', session: 'dev', input: 'q' },
    ],
    ['shell', {}, null],
    [
      'todo_write',
      {
        todos: [
          { content: 'Read', status: 'pending' },
          { content: '', status: 'pending' },
          { content: 'x', status: 'later' },
        ],
      },
      { kind: 'todoop', runId: 'r1', items: [{ content: 'Read', status: 'pending' }] },
    ],
    ['image_generate', { prompt: `${'a'.repeat(59)} b` }, { subject: `${'a'.repeat(59)}…` }],
    [
      'transit_stops',
      { query: 'Bern' },
      { kind: 'transport', subKind: 'stop-search', query: 'Bern' },
    ],
    ['ask_user_question', { questions: [{ question: 'When?' }] }, { questions: ['When?'] }],
    ['site_build', {}, { kind: 'site', siteId: null }],
    ['web_search', { query: 'tides' }, null],
  ])('%s with %o', (tool, args, card) => {
    if (card === null) expect(cardOf(tool, args)).toBeNull();
    else
      expect(cardOf(tool, args)).toMatchObject({
        id: 's1',
        timestamp: 5,
        status: 'action',
        ...card,
      });
  });

  it('is missing when a model writes no JSON', () => {
    expect(opCardOf('bash', '{"command": "ls', 's1', 5)).toBeNull();
    // An array is valid JSON but holds no named arguments, so it makes no card either.
    expect(opCardOf('write', '[]', 's1', 5)).toBeNull();
  });
});

describe('the card of a finished call', () => {
  // The hint stands in for the check of the output: whatever the tool said, this text or undefined
  // comes back.
  const settled = (tool: string, args: unknown, output: string, result = {}, hint?: string) => {
    const card = cardOf(tool, args);
    return card && settleOpCard(card, output, result, () => hint);
  };
  // The replacement is empty here while the diff puts in 'two', so the result shows which of the
  // two sources was used.
  const edit = { path: 'notes.md', edits: [{ find: 'one', replace: '' }] };
  const gitDiff = '@@ -7 +7 @@\n-one\n+two';

  it('shows what the diff says was changed, else what was asked for', () => {
    const place = { editHunks: [{ startLine: 4, endLine: 0 }], toolPath: '/workspace/notes.md' };
    expect(settled('edit', edit, '', { gitDiff, facts: { added: 1, removed: 1 } })).toMatchObject({
      status: 'result',
      edits: [{ findFull: 'one', replaceFull: 'two', startLine: 7, endLine: 7 }],
      facts: { added: 1 },
    });
    expect(settled('edit', edit, '', place)).toMatchObject({
      path: '/workspace/notes.md',
      edits: [{ findFull: 'one', deletion: true, mode: 'find', startLine: 4 }],
    });
  });

  it('says which lines were read, by the facts before the range', () => {
    const read = (result: object) => settled('read', { path: 'a.md' }, '', result);
    expect(read({ range: [2, 8] })).toMatchObject({ targetLine: 2, targetLineEnd: 8 });
    const facts = { range: [3, 9], lines: 7 };
    expect(read({ range: [2, 8], facts })).toMatchObject({ targetLine: 3, lines: 7 });
  });

  it('keeps a failure open while the agent tries again', () => {
    // The diff must have no effect: a failed call returns before hunks are read.
    const failed = { status: 'failed', gitDiff };
    const output = 'Text not found in file';
    const retried = settled('edit', edit, output, failed, 'Reads it again');
    expect(retried).toMatchObject({ status: 'trace', pendingHint: 'Reads it again' });
    expect(retried).not.toHaveProperty('errorMessage');
    expect(settled('edit', edit, output, failed)).toMatchObject({
      status: 'error',
      errorMessage: output,
    });
  });

  // Where two sources disagree, the row shows which one wins: 71 matches from the facts over 70 in
  // the output, the size 'large' from the arguments over 'small' in the answer. The text 'queued'
  // is no JSON, so a new site gets no id and its card ends as an error.
  it.each<[string, unknown, string, object, Partial<OpCard>]>([
    [
      'bash',
      { command: 'npm test' },
      '1 failed',
      { status: 'failed' },
      { status: 'error', failed: true, output: '1 failed' },
    ],
    [
      'Grep',
      { scope: '.' },
      'Found 70 matches\na.md:2: tide',
      { facts: { matches: 71 } },
      { totalHits: 71 },
    ],
    [
      'Glob',
      { scope: '.' },
      'ENOENT',
      { status: 'failed' },
      { status: 'error', hits: [], errorMessage: 'ENOENT' },
    ],
    [
      'image_generate',
      { prompt: 'hut', size: 'large' },
      '{"path":"hut.png","size":"small"}',
      {},
      { path: 'hut.png', size: 'large' },
    ],
    ['transit_departures', { stop: 'Bern' }, '[1]', {}, { verbState: 'done', data: [1] }],
    [
      'browser',
      { action: 'reload' },
      '{"url":"https://a.org","title":""}',
      {},
      { verbState: 'done', page: { url: 'https://a.org' } },
    ],
    ['ask_user_question', { question: 'When?' }, '', { answers: ['now'] }, { answers: ['now'] }],
    ['site_build', {}, '{"siteId":"s"}', {}, { siteId: 's', status: 'result' }],
    ['site_build', {}, 'queued', {}, { siteId: null, status: 'error' }],
    [
      'site_build',
      { siteId: 's' },
      '{"status":"ready","slug":"tides"}',
      {},
      { built: { status: 'ready', slug: 'tides' } },
    ],
    [
      'delete',
      { path: 'a.md' },
      '',
      { notRun: 'You said no.' },
      { status: 'trace', notRun: true, pendingHint: 'You said no.' },
    ],
  ])('%s with %o answers %o', (tool, args, output, result, card) => {
    expect(settled(tool, args, output, result)).toMatchObject(card);
  });
});
