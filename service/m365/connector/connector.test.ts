/*
 * Runs the connector against a real test service while a fake server stands in for the other side.
 * Each request passes through `server.fetch` to the `answers` mock, so a test scripts the replies
 * and then checks both the result and what was sent. The service and the signed-in account are
 * shared by all tests; the connector, its connection and the mock are renewed before each one.
 * Time is read from the service's clock, which a test moves by hand.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { openSeal } from '../../settings/seal.ts';
import { signIn, startTestService } from '../../testService.ts';
import { connectionOf, keepConnection } from './connections.ts';
import { createConnector, type Connector } from './connector.ts';
import { deleteItems } from './deleteItems.ts';
import { changeItem } from './itemDetails.ts';
import { findItem, listFiles } from './listFiles.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let accountId: string;
let connector: Connector;
/** The other side: what it answers next, by the end of the address. */
const answers =
  vi.fn<(path: string, request: Request) => Response | Promise<Response> | undefined>();

beforeAll(async () => {
  running = await startTestService();
  ({ accountId } = await signIn(running));
});
afterAll(() => running.stop());

beforeEach(() => {
  const { service } = running;
  // Drops the replies and the recorded calls of the test before, so `mock.calls[0]` and the count
  // of token requests belong to one test alone.
  answers.mockReset();
  const server = {
    api: 'https://graph.example/v1.0',
    tokenAddress: 'https://login.example/token',
    consentPage: '',
    accountPage: '',
    clientId: 'test',
    // Being async, it turns an error thrown by `answers` into a rejected promise, just as a broken
    // network would. With "/v1.0" taken off, tests match short paths such as "/$batch" and
    // "/token". A path without a scripted reply gets an empty object with status 200.
    async fetch(...input: Parameters<typeof fetch>) {
      const request = new Request(...input);
      const { pathname } = new URL(request.url);
      return (await answers(pathname.replace('/v1.0', ''), request)) ?? new Response('{}');
    },
  };
  connector = createConnector(service, server, openSeal(service.folder));
  connector.ownDrives.set(accountId, 'own');
  // An hour ahead on the service's clock, computed anew each time because an earlier test may have
  // moved that clock. The token "first" therefore does not run out during a test; it is renewed
  // only when a reply turns it down.
  const until = service.clock.now() + 3_600_000;
  const tokens = { access: 'first', refresh: 'again', until };
  keepConnection(connector, accountId, { subject: 'a', account: 'ada@example.org', tokens });
  connector.ownDrives.set(accountId, 'own');
});

const json = (body: unknown, status = 200, headers: HeadersInit = {}) =>
  new Response(JSON.stringify(body), { status, headers });
const error = (status: number, code = '', headers: HeadersInit = {}) =>
  json({ error: { code, innerError: { code } } }, status, headers);
const item = { driveId: 'own', itemId: 'i', eTag: '"1"' };

// The waiting time decides between the refusals: 503 with "Retry-After: 7" is throttled for 7
// seconds, while a plain 500 is unavailable. A 429 that names no time gets 10 seconds. A body that
// is not JSON or has the wrong shape counts as unavailable too, even with status 200.
test.each([
  [() => error(403, 'accessDenied'), { reason: 'forbidden' }],
  [() => error(404), { reason: 'not_found' }],
  [() => error(410, 'resyncRequired'), { reason: 'cursor_gone' }],
  [() => error(500), { reason: 'unavailable' }],
  [() => error(503, '', { 'Retry-After': '7' }), { reason: 'throttled', retryAfterSeconds: 7 }],
  [() => error(429, '', { 'Retry-After': '30' }), { reason: 'throttled', retryAfterSeconds: 30 }],
  [() => error(429), { reason: 'throttled', retryAfterSeconds: 10 }],
  [() => new Response('<html>', { status: 502 }), { reason: 'unavailable' }],
  [() => json({ value: 'not a list' }), { reason: 'unavailable' }],
  [
    () => {
      throw new TypeError('fetch failed');
    },
    { reason: 'unavailable' },
  ],
])('a listing that the other side refuses: %s', async (answer, refusal) => {
  // The function builds a new Response for each call, since a body can be read only once.
  answers.mockImplementation(answer);
  expect(await listFiles(connector, accountId, {})).toEqual({ ok: false, ...refusal });
});

// The code counts as well as the status: 403 with "itemRetained" gives "retained", where the table
// above has "forbidden" for 403 with "accessDenied".
test.each([
  [400, 'invalidName', 'name_invalid'],
  [409, 'nameAlreadyExists', 'name_taken'],
  [412, 'resourceModified', 'changed'],
  [423, 'resourceLocked', 'locked'],
  [403, 'itemRetained', 'retained'],
  [507, 'quotaLimitReached', 'storage_quota_exceeded'],
])('a change that is refused with %i %s', async (status, code, reason) => {
  answers.mockReturnValue(error(status, code));
  const changed = await changeItem(connector, accountId, item, { name: 'New' });
  expect(changed).toEqual({ ok: false, reason });
  // The very first request must carry the eTag with its quotation marks, as the item had it.
  expect(answers.mock.calls[0]?.[1].headers.get('If-Match')).toBe('"1"');
});

// The same "invalid_grant" leads to three different reasons, so the number in `error_codes` has to
// be looked at. Only the refusals that end in "reconnect" change the stored status; the others
// leave the connection active, because consenting again would not help.
test.each([
  [{ error: 'invalid_grant', error_codes: [50173] }, 'reconnect', 'reconsent_required'],
  [{ error: 'interaction_required', error_codes: [50076] }, 'reconnect', 'reconsent_required'],
  [{ error: 'invalid_grant', error_codes: [53003] }, 'organization_forbids_service', 'active'],
  [{ error: 'invalid_grant', error_codes: [50020] }, 'organization_tenant_only', 'active'],
  [{ error: 'unauthorized_client', error_codes: [700016] }, 'unconfigured', 'active'],
  ['Bad gateway', 'unavailable', 'active'],
])('a token that is not renewed: %o', async (refusal, reason, status) => {
  // Everything but the token address answers 401, which forces a renewal, and the renewal is then
  // refused.
  answers.mockImplementation((path) => (path === '/token' ? json(refusal, 400) : error(401)));
  expect(await findItem(connector, accountId, 'own', 'i')).toEqual({ ok: false, reason });
  expect(connectionOf(connector, accountId)?.data.status).toBe(status);
});

test('a token that was taken back is renewed once for all who ask', async () => {
  answers.mockImplementation((path, request) => {
    if (path === '/token') {
      return json({ access_token: 'second', refresh_token: 'third', expires_in: 3600 });
    }
    const isGood = request.headers.get('Authorization') === 'Bearer second';
    return isGood ? json({ id: 'i', name: 'File' }) : error(401);
  });
  // All three start before any reply is in, so each is sent with "first" and meets a 401. They
  // have to share one renewal through the connector, or the last check would count more than one
  // token request.
  const ask = () => findItem(connector, accountId, 'own', 'i');
  const found = await Promise.all([ask(), ask(), ask()]);
  expect(found.map(({ ok }) => ok)).toEqual([true, true, true]);
  expect(answers.mock.calls.filter(([path]) => path === '/token')).toHaveLength(1);
});

test('a deletion waits for the parts that were put off, and for nothing that takes too long', async () => {
  const { clock } = running.service;
  const items = ['a', 'b', 'c'].map((itemId) => ({ ...item, itemId }));
  const asked: string[][] = [];
  // In seconds, one per batch. The first batch ends at 0 s and 0 + 10 is within the 30 s of
  // patience, so "b" and "c" are tried again. The second goes out at 11 s, and 11 + 25 = 36 is
  // past 30, so "c" is kept.
  const waits = ['10', '25'];
  answers.mockImplementation(async (path, request) => {
    if (path !== '/$batch') return json({ webUrl: 'https://files.example/ada/Documents' });
    const { requests } = await request.json();
    const urls = requests.map(({ url }: { url: string }) => url.split('/').at(-1));
    asked.push(urls);
    const headers = { 'retry-after': waits.shift() };
    // Ids are positions within one batch: "0" is "a" in the first and "b" in the second. Reversing
    // the responses below shows that they are matched by id and not by order.
    const responses = requests.map(({ id }: { id: string }) =>
      id === '0' ? { id, status: 204 } : { id, status: 429, headers, body: {} },
    );
    return json({ responses: responses.toReversed() });
  });
  const deletion = deleteItems(connector, accountId, items);
  await vi.waitFor(() => expect(asked).toHaveLength(1));
  clock.advance(5_000);
  // Real time, not the service's clock: a second batch sent too early, at 5 of the 10 seconds,
  // would have the chance to show up here.
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(asked).toHaveLength(1);
  clock.advance(6_000);
  expect(await deletion).toEqual({
    kept: [{ driveId: 'own', itemId: 'c', reason: 'throttled' }],
    recycleBinUrl: null,
  });
  expect(asked).toEqual([
    ['a', 'b', 'c'],
    ['b', 'c'],
  ]);
  // Until the wait is over, nothing else is sent either.
  expect(await listFiles(connector, accountId, {})).toMatchObject({ reason: 'throttled' });
  expect(asked).toHaveLength(2);
});

test('a deletion whose answer was lost is asked about once more', async () => {
  // The first call fails, so the batch is sent again, and its 404 shows that the item is gone.
  // That counts as deleted, hence nothing is kept.
  const part = { id: '0', status: 404, body: {} };
  answers
    .mockRejectedValueOnce(new TypeError('terminated'))
    .mockReturnValueOnce(json({ responses: [part] }));
  expect(await deleteItems(connector, accountId, [item])).toMatchObject({ kept: [] });
});
