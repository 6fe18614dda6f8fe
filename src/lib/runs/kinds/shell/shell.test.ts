import { expect, it } from 'vitest';
import { opCardOf, settleOpCard } from '../../opCards.ts';
import { commandDisplay } from './shellWords.ts';

const cardOf = (tool: string, args: object) => opCardOf(tool, JSON.stringify(args), 's1', 5);

it.each([
  ['bash', {}, { kind: 'shellop', status: 'action', action: 'exec', session: 'default' }],
  ['shell', { command: 'ls' }, { action: 'exec', command: 'ls' }],
  [
    'shell',
    { action: 'send', session: 'dev', input: 'q' },
    { action: 'send', session: 'dev', input: 'q' },
  ],
])('reads a call: %s with %o', (tool, args, card) => {
  expect(cardOf(tool, args)).toMatchObject({ id: 's1', timestamp: 5, ...card });
});

it('has no card for a call that says nothing of what to do', () => {
  expect(cardOf('shell', {})).toBeNull();
});

it.each([
  [{ facts: { exitCode: 0 } }, { status: 'result', failed: false, facts: { exitCode: 0 } }],
  [{ status: 'failed' }, { status: 'error', failed: true }],
])('keeps what came back, however it ended: %o', (result, card) => {
  const call = cardOf('bash', { command: 'npm test' });
  expect(call && settleOpCard(call, '1 failed', result)).toMatchObject({
    command: 'npm test',
    output: '1 failed',
    ...card,
  });
});

it('says why a command was not run', () => {
  const call = cardOf('bash', { command: 'rm -r .' });
  expect(call && settleOpCard(call, '', { notRun: 'You said no.' })).toMatchObject({
    status: 'trace',
    notRun: true,
    errorMessage: 'You said no.',
  });
});

it.each([
  ['npm test', 'npm test', false],
  ['cd site\nnpm test\n', 'cd site\nnpm test', false],
  ['cd site\nnpm ci\nnpm test', 'cd site\nnpm ci…', true],
  ['x'.repeat(300), `${'x'.repeat(200)}…`, true],
])('shows the beginning of a command: %j', (command, text, cut) => {
  expect(commandDisplay(command)).toEqual({ text, cut });
});
