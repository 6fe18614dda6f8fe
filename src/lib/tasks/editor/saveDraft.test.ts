import { beforeEach, expect, test, vi } from 'vitest';
import { draftOfTask, newDraft } from '../draft.ts';
import { testTask } from '../testTask.ts';
import { saveDraft, saveMailGrants } from './saveDraft.ts';

const invoke = vi.hoisted(() => vi.fn());
vi.mock('#lib/bridge/access/getBridge.ts', () => ({ getBridge: () => ({ invoke }) }));
beforeEach(() => vi.clearAllMocks());

const sent = () => invoke.mock.calls[0];

test('a task without a simple rhythm keeps its own, and a stored token stays', async () => {
  const task = testTask({
    cron: '5/15 * * * *',
    webhookUrl: 'https://a.ch',
    webhookTokenSet: true,
  });
  const draft = draftOfTask(task);
  expect(draft).toMatchObject({ kept: '5/15 * * * *', shape: { every: 'day', hour: 8 } });
  await saveDraft({ ...draft, name: '  Digest ', hookUrl: ' ' });
  const updates = {
    name: 'Digest',
    objective: 'Sum up the week',
    cronExpression: '5/15 * * * *',
    tz: 'Europe/Zurich',
    silent: false,
    kind: 'recurring',
    webhookUrl: null,
  };
  expect(sent()).toEqual(['scheduler:update', { taskId: 'task', updates }]);
});

test.each([
  [false, undefined],
  [true, 'watch'],
])('a task that runs once stays so, unless it becomes a watch: %s', async (watch, kind) => {
  await saveDraft({ ...draftOfTask(testTask({ kind: 'once' })), watch });
  expect(sent()?.[1].updates.kind).toBe(kind);
});

test('a new task goes on in its conversation, else it works in its project', async () => {
  const draft = { ...newDraft(), name: 'A', objective: 'B', projectId: 'p', hookToken: ' s ' };
  await saveDraft(draft);
  expect(sent()).toMatchObject([
    'scheduler:create',
    { enabled: true, kind: 'recurring', projectId: 'p', webhookToken: 's' },
  ]);
  invoke.mockClear();
  await saveDraft(draft, { threadId: 't' });
  expect(sent()?.[1]).toMatchObject({ threadId: 't' });
  expect(sent()?.[1]).not.toHaveProperty('projectId');
});

test('only mailboxes with a folder are granted, and withdrawing the last one is stored', async () => {
  const grant = { accountId: 'm', folders: ['News'] };
  const mailGrants = [grant, { accountId: 'n', folders: [] }];
  await saveDraft({ ...newDraft(), mailGrants }, { asksMail: true });
  expect(sent()?.[1].mailGrants).toEqual([grant]);
  invoke.mockClear();
  await saveDraft({ ...newDraft(), mailGrants });
  expect(sent()?.[1]).not.toHaveProperty('mailGrants');
  invoke.mockClear();
  const [, none] = mailGrants;
  await saveMailGrants({ ...draftOfTask(testTask()), mailGrants: none ? [none] : [] });
  expect(sent()).toEqual(['scheduler:setMailGrants', { taskId: 'task', mailGrants: [] }]);
});
