import * as v from 'valibot';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { areas } from '#lib/areas.ts';
import { fillAddress } from '#lib/bridge/channels/address.ts';
import { rowOf } from '#lib/bridge/channels/areaChannels.ts';
import { projectRoutes } from '#lib/bridge/channels/projects.ts';
import { route } from '#lib/bridge/channels/route.ts';
import { joinAreas } from '#lib/shell/startUp/joinAreas.ts';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { answerChannels, endpoint, reply } from './endpoints.ts';

let service: RunningService;
let ada: Person;
beforeAll(async () => {
  joinAreas();
  service = await startTestService();
  ada = await signIn(service);
});
afterAll(() => service.stop());

const apiChannels = areas.flatMap(({ channels }) =>
  Object.entries(channels?.classes ?? {}).flatMap(([channel, where]) =>
    where === 'api' ? [channel] : [],
  ),
);

test.each(apiChannels)('the service answers %s', async (channel) => {
  const { method = '', address = '' } = (await rowOf(channel)) ?? {};
  const anyId = new Proxy({}, { get: () => 'none' });
  const answer = await ada.send(method, fillAddress(address, anyId));
  expect(answer.status).not.toBe(500);
  expect(await answer.text()).not.toContain('no such address');
});

test('a body that is too large, unreadable or wrong is refused, each with its own reason', async () => {
  expect(await ada.json('POST', '/v1/projects', { name: 'x'.repeat(2 ** 20) })).toMatchObject({
    status: 413,
  });
  expect(await ada.json('POST', '/v1/projects', { name: '  ' })).toMatchObject({
    status: 400,
    reason: 'invalid_body',
    subjects: ['name'],
  });
  expect(await ada.json('POST', '/v1/projects', { name: 'x'.repeat(10_000) })).toMatchObject({
    status: 400,
    reason: 'text_too_long',
  });
  const unreadable = await fetch(`${service.address}/v1/projects`, {
    method: 'POST',
    headers: { cookie: ada.cookie },
    body: '{',
  });
  expect(unreadable.status).toBe(400);
  expect(unreadable.headers.get('content-type')).toBe('application/problem+json');
});

/** Never called: the compiler reads it. */
export function compilerFindsFaults() {
  const rows = {
    'toy:get': route<{ toyId: string }, { name: string }>()({
      method: 'GET',
      address: '/v1/toy/:toyId',
    }),
  };
  answerChannels(rows, {
    'toy:get': endpoint({ handle: ({ params }) => reply({ name: params.toyId }) }),
  });
  // @ts-expect-error: a channel without an endpoint
  answerChannels(projectRoutes, {});
  answerChannels(rows, {
    // @ts-expect-error: another answer than the row's
    'toy:get': endpoint({ handle: () => reply({ title: 'Bear' }) }),
  });
  answerChannels(rows, {
    // @ts-expect-error: a member that the address does not have
    'toy:get': endpoint({ handle: ({ params }) => reply({ name: params.bearId }) }),
  });
  answerChannels(rows, {
    'toy:get': endpoint({
      body: v.object({ name: v.string() }),
      // @ts-expect-error: a member that the body's schema does not have
      handle: ({ body }) => reply({ name: body.title }),
    }),
  });
}
