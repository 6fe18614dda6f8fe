import { afterAll, beforeAll, expect, test } from 'vitest';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService, type Person } from '../testService.ts';

let service: RunningService;
let ada: Person;
beforeAll(async () => {
  service = await startTestService();
  ada = await signIn(service);
});
afterAll(() => service.stop());

test('the next requests of an address fail as asked, and those after them do not', async () => {
  await ada.send('POST', '/test/faults', {
    path: '/v1/threads',
    method: 'POST',
    count: 2,
    status: 503,
    retryAfterSeconds: 7,
  });
  expect((await ada.send('GET', '/v1/threads')).status).toBe(200);
  const refused = await ada.send('POST', '/v1/threads', {});
  expect([refused.status, refused.headers.get('retry-after')]).toEqual([503, '7']);
  expect((await ada.send('POST', '/v1/threads', {})).status).toBe(503);
  expect((await ada.send('POST', '/v1/threads', {})).status).toBe(201);
});

test('a request that is cut off was carried out all the same', async () => {
  await ada.send('POST', '/test/faults', { path: '/v1/projects', cut: true });
  await expect(ada.send('POST', '/v1/projects', { name: 'Half heard' })).rejects.toThrow();
  expect(JSON.stringify(await ada.json('GET', '/v1/projects?all=true'))).toContain('Half heard');
});

test('an open stream breaks when a test asks for it', async () => {
  const stream = await ada.send('GET', '/v1/events');
  const read = stream.text();
  await ada.send('POST', '/test/streams/end', { path: '/v1/*' });
  await expect(read).rejects.toThrow();
});

test('without the start option these addresses do not exist', async () => {
  const plain = await startTestService({ faults: false });
  const answer = await fetch(`${plain.address}/test/clock`, { method: 'POST', body: '{}' });
  expect(answer.status).toBe(404);
  await plain.stop();
});
