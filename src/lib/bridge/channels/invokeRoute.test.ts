import { expect, test, vi } from 'vitest';
import type { ApiFailure, ApiResult } from '../api/apiResult.ts';
import type { ApiClient } from '../api/webApiClient.ts';
import { joinChannels, type AreaChannels } from './areaChannels.ts';
import { invokeRoute } from './invokeRoute.ts';
import { route } from './route.ts';

const context = { zone: () => 'Europe/Paris' };

function clientAnswering(result: ApiResult<unknown>) {
  const answer = vi.fn(async () => result);
  const client: ApiClient = { get: answer, post: answer, patch: answer, put: answer, del: answer };
  return { client, answer };
}

const success = (res: unknown) => ({ res, status: 200 });
const failure = (kind: ApiFailure['kind']) => ({
  err: { kind, message: 'No.', retryAfterSeconds: 30, status: 503 },
});

interface Payload {
  id: string;
  words?: string;
}

const address = { method: 'GET', address: '/v1/thing/:id' } as const;
const rows = {
  plain: route<Payload, number>()(address),
  mapped: route<Payload, number>()({
    ...address,
    notFoundAsNull: true,
    map: ({ err }) => err?.kind ?? 'fine',
  }),
  nullable: route<Payload, number>()({ ...address, notFoundAsNull: true, transform: double }),
  enveloped: route<Payload, number>()({ ...address, enveloped: true, transform: double }),
  asked: route<Payload, number>()({
    ...address,
    path: ({ id }) => `/v1/thing/${id}?deep=true`,
    query: ({ words }) => ({ a: 1, b: undefined, c: words, d: null }),
  }),
  sent: route<Payload, number>()({
    ...address,
    method: 'POST',
    body: ({ words }) => ({ words }),
    headers: () => ({ Prefer: 'respond-async' }),
    keepalive: ({ words }) => words === 'last',
    anonymous: true,
    timeoutMs: 5,
  }),
};

async function double(answer: number) {
  return answer * 2;
}

const things: AreaChannels<typeof rows> = {
  classes: {
    plain: 'api',
    mapped: 'api',
    nullable: 'api',
    enveloped: 'api',
    asked: 'api',
    sent: 'api',
  },
  rows: async () => rows,
};
joinChannels([things]);

test.each<[keyof typeof rows, ApiResult<unknown>, unknown]>([
  ['plain', success(2), 2],
  ['mapped', failure('not_found'), 'not_found'],
  ['nullable', failure('not_found'), null],
  ['nullable', success(2), 4],
  ['enveloped', success(2), { ok: true, data: 4 }],
  [
    'enveloped',
    failure('rate_limited'),
    { ok: false, error: { kind: 'rate_limited', message: 'No.', retryAfterSeconds: 30 } },
  ],
])('%s: %o becomes %o', async (channel, result, shaped) => {
  const { client } = clientAnswering(result);
  expect(await invokeRoute(client, context, channel, { id: 'a' })).toEqual(shaped);
});

test('a failure that no row provides for is thrown', async () => {
  const { client } = clientAnswering(failure('forbidden'));
  const call = invokeRoute(client, context, 'nullable', { id: 'a' });
  await expect(call).rejects.toMatchObject({ name: 'BridgeError', kind: 'forbidden' });
});

test('a query joins the one that the path holds, without absent members', async () => {
  const { client, answer } = clientAnswering(success(1));
  await invokeRoute(client, context, 'asked', { id: 'a', words: 'two words' });
  expect(answer).toHaveBeenCalledWith('/v1/thing/a?deep=true&a=1&c=two+words&d=null', undefined);
});

test('options hold only what the row sets', async () => {
  const { client, answer } = clientAnswering(success(1));
  const options = { anonymous: true, extraHeaders: { Prefer: 'respond-async' }, timeoutMs: 5 };
  await invokeRoute(client, context, 'sent', { id: 'a', words: 'one' });
  expect(answer).toHaveBeenLastCalledWith('/v1/thing/a', { words: 'one' }, options);
  await invokeRoute(client, context, 'sent', { id: 'a', words: 'last' });
  expect(answer).toHaveBeenLastCalledWith(
    '/v1/thing/a',
    { words: 'last' },
    { ...options, keepalive: true },
  );
});

test.each([[{ id: '..' }], [{ id: '.' }], [{ id: '' }], [{}], [undefined]])(
  'an id that would lead elsewhere is refused unsent: %o',
  async (payload) => {
    const { client, answer } = clientAnswering(success(1));
    const call = invokeRoute(client, context, 'plain', payload);
    await expect(call).rejects.toMatchObject({
      kind: 'validation',
      details: { reason: 'path_refused' },
    });
    expect(answer).not.toHaveBeenCalled();
  },
);

test('an id is written so that it stays one segment', async () => {
  const { client, answer } = clientAnswering(success(1));
  await invokeRoute(client, context, 'plain', { id: 'a/../b?c' });
  expect(answer).toHaveBeenCalledWith('/v1/thing/a%2F..%2Fb%3Fc', undefined);
});

test.each(['toString', 'nobody:answers'])('nobody answers %s', async (channel) => {
  const call = invokeRoute(clientAnswering(success(1)).client, context, channel, {});
  await expect(call).rejects.toThrow(`canal indisponible en mode web: ${channel}`);
});
