import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createTokenStore } from './tokenStore.ts';
import { readsAFile, WebApiClient, type ApiRequestOptions } from './webApiClient.ts';

type Reply = Response | Error;

/** A client whose requests meet these answers, one after the other. */
function clientOver(...replies: Reply[]) {
  const sent: Request[] = [];
  const times: number[] = [];
  const fetch = async (input: RequestInfo | URL, init?: RequestInit) => {
    sent.push(new Request(new URL(String(input), 'http://localhost'), init));
    times.push(Date.now());
    const reply = replies.shift();
    if (!reply) throw new Error('One request too many');
    if (reply instanceof Error) throw reply;
    return reply;
  };
  return { client: new WebApiClient(() => '', createTokenStore(), fetch), sent, times };
}

const ok = (body: unknown = { done: true }, headers?: HeadersInit) =>
  Response.json(body, { headers });
const refused = (status: number, retryAfter?: string, body?: object) =>
  new Response(body && JSON.stringify(body), {
    status,
    headers: retryAfter === undefined ? {} : { 'retry-after': retryAfter },
  });
const lost = () => new TypeError('Failed to fetch');

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

async function settle<Result>(call: Promise<Result>): Promise<Result> {
  await vi.runAllTimersAsync();
  return call;
}

const ifMatch = { extraHeaders: { 'If-Match': '"a"' } };
const createOnly = { extraHeaders: { 'if-none-match': '*' } };

test.each<[string, 'get' | 'put' | 'post' | 'patch' | 'del', ApiRequestOptions, Reply, boolean]>([
  ['a read whose answer is lost', 'get', {}, lost(), true],
  ['a read of a service that is being restarted', 'get', {}, refused(503), true],
  ['a write of a whole record', 'put', {}, refused(504), true],
  ['a conditional write', 'put', ifMatch, lost(), false],
  ['a write that only creates', 'put', createOnly, refused(502), false],
  ['a conditional write that was put off', 'put', ifMatch, refused(429, '1'), true],
  ['a start of something', 'post', {}, lost(), false],
  ['a start that was put off', 'post', {}, refused(429, '1'), true],
  ['a start that an overloaded service put off', 'post', {}, refused(503, '2'), true],
  ['a start that met a broken gateway', 'post', {}, refused(503), false],
  ['a change of some members', 'patch', {}, refused(502), false],
  ['what was put off for longer than the person waits', 'get', {}, refused(429, '5'), false],
  ['a removal', 'del', {}, refused(502), true],
  ['a fault of the service', 'get', {}, refused(500), false],
  ['a refusal', 'get', {}, refused(403), false],
  ['a read that may be sent once', 'get', { maxAttempts: 1 }, lost(), false],
])('whether it sends again: %s', async (_, method, options, reply, again) => {
  const { client, sent } = clientOver(reply, ok());
  const call =
    method === 'get' || method === 'del'
      ? client[method]('/v1/x', options)
      : client[method]('/v1/x', { a: 1 }, options);
  const { err } = await settle(call);
  expect(sent).toHaveLength(again ? 2 : 1);
  expect(err === undefined).toBe(again);
});

test('gives up after three attempts, with growing waits between them', async () => {
  const { client, times } = clientOver(lost(), refused(502), lost(), ok());
  const { err } = await settle(client.get('/v1/x'));
  expect(err).toEqual({ kind: 'network', message: 'Failed to fetch' });
  const [first = 0, second = 0, third = 0] = times;
  expect(times).toHaveLength(3);
  expect(second - first).toBeGreaterThanOrEqual(175);
  expect(second - first).toBeLessThanOrEqual(325);
  expect(third - second).toBeGreaterThanOrEqual(350);
});

test('waits as long as the service asks', async () => {
  const { client, times } = clientOver(refused(429, '3'), ok());
  await settle(client.post('/v1/runs', {}));
  expect((times[1] ?? 0) - (times[0] ?? 0)).toBe(3000);
});

test('a removal whose first answer was lost has succeeded when nothing is left', async () => {
  const { client } = clientOver(lost(), refused(404));
  expect((await settle(client.del('/v1/x'))).err).toBeUndefined();
  const direct = clientOver(refused(404));
  expect((await settle(direct.client.del('/v1/x'))).err?.kind).toBe('not_found');
});

test('an abort ends the wait for the next attempt', async () => {
  const { client, sent } = clientOver(lost(), ok());
  const abort = new AbortController();
  const call = client.get('/v1/x', { signal: abort.signal });
  await vi.advanceTimersByTimeAsync(10);
  abort.abort();
  expect((await call).err?.kind).toBe('network');
  expect(sent).toHaveLength(1);
});

test('answers the body, the status and the headers that callers may read', async () => {
  const { client } = clientOver(
    ok([1], { etag: '"a"', link: '', 'x-other': 'b' }),
    new Response(null, { status: 202 }),
  );
  expect(await client.get('/v1/x')).toEqual({ res: [1], status: 200, headers: { etag: '"a"' } });
  expect(await client.post('/v1/x')).toEqual({ res: undefined, status: 202 });
});

test('sends JSON or raw bytes, with the trace of the page', async () => {
  const { client, sent } = clientOver(ok(), ok());
  await client.put('/v1/x', { a: 1 });
  await client.put('/v1/x', undefined, { bytes: new Uint8Array([7]) });
  const [json, bytes] = sent;
  expect(json?.headers.get('content-type')).toBe('application/json');
  expect(json?.headers.get('traceparent')).toMatch(/^00-[0-9a-f]{32}-[0-9a-f]{16}-01$/);
  expect(await json?.json()).toEqual({ a: 1 });
  expect(new Uint8Array((await bytes?.arrayBuffer()) ?? new ArrayBuffer())).toEqual(
    new Uint8Array([7]),
  );
});

test.each([
  [refused(401, undefined, { reason: 'signed_out' }), {}, 'unauthorized', 1],
  [refused(401, undefined, { reason: 'signed_out' }), { anonymous: true }, 'unauthorized', 0],
  [refused(401, undefined, { reason: 'sign_in_failed' }), {}, 'sign_in_failed', 0],
])('tells of a session that the service no longer knows', async (reply, options, kind, told) => {
  const { client } = clientOver(reply);
  client.onSessionRefused = vi.fn(() => true);
  expect((await client.get('/v1/x', options)).err?.kind).toBe(kind);
  expect(client.onSessionRefused).toHaveBeenCalledTimes(told);
});

test('a failure carries the problem, its words, its wait and a status without a kind', async () => {
  const problem = { status: 429, detail: 'Too many.', reason: 'busy' };
  const { client } = clientOver(refused(429, '30', problem), refused(405), new Response('<html>'));
  expect((await client.get('/v1/x')).err).toEqual({
    kind: 'rate_limited',
    message: 'Too many.',
    details: problem,
    retryAfterSeconds: 30,
  });
  expect((await client.get('/v1/x')).err).toEqual({
    kind: 'server',
    message: 'HTTP 405',
    status: 405,
  });
  expect((await client.get('/v1/x')).err?.kind).toBe('server');
});

test('reads a file with what the service left out of it', async () => {
  const { client } = clientOver(
    new Response('pdf', { headers: { 'x-dovrane-missing': 'iban, address' } }),
  );
  const { res } = await client.getBlob('/v1/invoices/1/qr-bill');
  expect(await res?.blob.text()).toBe('pdf');
  expect(res?.missing).toEqual(['iban', 'address']);
});

test('knows a file by its path', () => {
  expect(readsAFile('/v1/library-artifacts/1/asset/a.png?version=2')).toBe(true);
  expect(readsAFile('/v1/search?q=/asset/')).toBe(false);
});
