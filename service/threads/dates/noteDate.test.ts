import * as v from 'valibot';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { RunningService } from '../../startService.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';

let service: RunningService;
let ada: Person;
beforeAll(async () => {
  service = await startTestService();
  ada = await signIn(service);
});
afterAll(() => service.stop());

const made = v.object({ id: v.string() });

test('a date that is said in a conversation of a project stands among its dates, and moves', async () => {
  const { id: projectId } = v.parse(made, await ada.json('POST', '/v1/projects', { name: 'Fair' }));
  const { id: threadId } = v.parse(made, await ada.json('POST', '/v1/threads', { projectId }));
  const say = (objective: string) =>
    ada.json('POST', '/v1/runs', { threadId, objective, locale: 'en' });
  const dates = () => ada.json('GET', `/v1/project-events?projectId=${projectId}`);

  await say('Hi! The parents’ evening is on 12 May at seven.');
  await vi.waitFor(async () =>
    expect(await dates()).toMatchObject({
      events: [{ title: 'Parents’ evening', allDay: false, linkedThreadIds: [threadId] }],
    }),
  );
  await say('The parents’ evening has moved to 13 May 2031');
  await vi.waitFor(async () =>
    expect(await dates()).toMatchObject({
      events: [{ allDay: true, startsAt: expect.stringContaining('2031-05-13') }],
    }),
  );
});
