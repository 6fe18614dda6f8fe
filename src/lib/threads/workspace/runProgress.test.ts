import { expect, it } from 'vitest';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { runStatusLine } from '#lib/runs/runStatusLine.ts';
import { runStateOf, updateRunState } from '#lib/runs/runStates.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { noteHistory, noteProgress, phaseOfStatus } from './runProgress.ts';

await speak('en');

it('tells what an agent does from what its run tells', () => {
  const runId = 'run';
  const NOW = Date.parse('2030-01-01T10:00:10Z');
  updateRunState(runId, (state) => {
    state.phase = phaseOfStatus('queued');
    state.queuedSince = NOW - 5_000;
  });
  const lines = [
    ['run.started', {}],
    ['step.update', { stepId: 's1', titleKind: 'thinking', status: 'running' }],
    ['step.update', { stepId: 's1', titleKind: 'thinking', status: 'done' }],
    ['step.update', { stepId: 's2', toolName: 'research', status: 'running' }],
    ['skill.phase', { phase: 'reading', done: 2, total: 5, unit: 'pages' }],
    ['step.update', { stepId: 's2', toolName: 'research', status: 'done' }],
    [
      'step.update',
      { stepId: 's3', toolName: 'write', toolArgs: { path: 'notes/tides.md' }, status: 'running' },
    ],
    ['step.update', { stepId: 's3', toolName: 'write', status: 'done' }],
    ['channel.stream_delta', { stepId: 's4', kind: 'text' }],
    ['interrupt.requested', {}],
  ] as const;
  const line = () => {
    const state = runStateOf(runId);
    const t: Translate = (key, ...params) => textIn('en', key, ...params);
    const wording = { t, locale: 'en', agentName: 'Ada', now: NOW };
    return runStatusLine(state, state?.phase !== 'suspended', wording)?.label;
  };
  const told = [line()];
  for (const [eventType, payload] of lines) {
    noteProgress(runId, { eventType, payload, createdAt: '2030-01-01T10:00:00Z' }, NOW);
    told.push(line());
  }
  expect(told).toEqual([
    'Waiting its turn',
    'Ada is thinking',
    'Thinking',
    'Ada is thinking',
    'At work',
    'Reading the sources',
    'Ada is thinking',
    'Writing the file tides.md',
    'Ada is thinking',
    'Writing the answer',
    undefined,
  ]);
});

it('knows what went on before the page listened, and nothing older than what it heard', () => {
  const step = (stepId: string, runId = 'late', status = 'running') => ({
    eventType: 'step.update',
    payload: { stepId, status },
    runId,
    createdAt: '2030-01-01T10:00:00Z',
  });
  noteHistory('late', [step('a', 'late', 'done'), step('x', 'other'), step('b')]);
  expect(runStateOf('late')).toMatchObject({ stepOrder: ['a', 'b'] });
  noteProgress('late', step('b', 'late', 'done'), 0);
  noteHistory('late', [step('b')]);
  expect(runStateOf('late')?.steps.get('b')).toMatchObject({ done: true });
});
