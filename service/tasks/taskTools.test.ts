import { expect, test, vi } from 'vitest';
import { toldTool } from '../runs/thinking/offeredTools.ts';
import { startTestModel, type ModelRequest, type Reply } from '../testModel.ts';
import { signIn, startTestService } from '../testService.ts';
import { taskTools } from './taskTools.ts';

test('a watch costs the same each time, and an agent plans a task with the leave of the person', async () => {
  const replies: Reply[] = [];
  const model = await startTestModel(() => replies.shift() ?? ['Nothing new.']);
  const running = await startTestService({ model: { address: model.address } });
  const ada = await signIn(running);
  const about = { name: 'Tides', objective: 'Watch the tides', cron: '0 8 * * *', tz: 'UTC' };
  const { id } = Object(await ada.json('POST', '/v1/schedules', { ...about, kind: 'watch' }));
  const tried = async (title?: string) => {
    const before = model.requests.length;
    if (title) replies.push([{ call: 'task_report', args: { title, summary: 'High water' } }]);
    await ada.json('POST', `/v1/schedules/${id}/trial`);
    const outcome = await vi.waitFor(async () => {
      const [run] = Object(await ada.json('GET', `/v1/schedules/${id}/runs`));
      expect(Object(run).outcome).toMatch(/completed|empty/);
      return String(Object(run).outcome);
    });
    return { outcome, asked: model.requests[before] };
  };
  const textOf = (request: ModelRequest | undefined) => JSON.stringify(request?.messages.slice(1));
  const toolsOf = (request: ModelRequest | undefined) =>
    request?.tools?.map((one) => one.function.name) ?? [];

  expect((await tried()).outcome).toBe('empty');
  const sizes: number[] = [];
  for (const title of ['One', 'Two', 'Six', 'Ten']) {
    const { outcome, asked } = await tried(title);
    expect(outcome).toBe('completed');
    expect(toolsOf(asked)).toContain('task_report');
    expect(textOf(asked)).toContain('Watch the tides');
    sizes.push(textOf(asked).length);
    running.service.clock.advance(3_600_000);
  }
  const { asked } = await tried();
  expect(textOf(asked)).toMatch(/Ten.+Six.+Two/s);
  expect(textOf(asked)).not.toMatch(/One|Nothing new/);
  expect(textOf(asked).length - (sizes[3] ?? 0)).toBeLessThan(20);

  // In a conversation nobody files results, and a plan needs a yes.
  const planned = { name: 'Digest', objective: 'Sum up', cron: '0 17 * * 5', kind: 'recurring' };
  replies.push([{ call: 'schedule_task', args: planned }], ['Done.']);
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  const said = { threadId, objective: 'Do that each Friday', locale: 'de' };
  const { id: runId } = Object(await ada.json('POST', '/v1/runs', said));
  const question = await vi.waitFor(async () => {
    const { events } = Object(await ada.json('GET', `/v1/run/${runId}/events?limit=500`));
    const asks = events.find(
      (one: { eventType: string }) => one.eventType === 'interrupt.requested',
    );
    expect(asks).toBeDefined();
    return asks.payload;
  });
  expect(question.payload.actionDescription).toBe('Jeden Freitag um 17:00\nSum up');
  expect(toolsOf(model.requests.at(-1))).not.toContain('task_report');
  const response = { interruptId: question.interruptId, approved: true };
  await ada.send('POST', `/v1/run/${runId}/resolve`, { response });
  await vi.waitFor(async () =>
    expect(await ada.json('GET', '/v1/schedules')).toMatchObject([
      { id },
      { name: 'Digest', cron: '0 17 * * 5', threadId },
    ]),
  );
  await running.stop();
  model.stop();
});

test('the tools leave a model its room', () => {
  const told = Object.entries(taskTools).map(([name, one]) => toldTool(name, one));
  expect(JSON.stringify(told).length).toBeLessThanOrEqual(1000);
});
