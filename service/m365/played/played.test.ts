import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestService } from '../../testService.ts';
import { findAccount, setFull } from './accounts.ts';
import { playedFetch } from './graph/playedFetch.ts';
import { createLimits } from './limits.ts';
import { openAccount } from './sample/openAccount.ts';
import { giveToken } from './tokens.ts';

const EMAIL = 'ada@example.org';
let running: Awaited<ReturnType<typeof startTestService>>;
let graph: typeof fetch;
beforeAll(async () => {
  running = await startTestService();
  await openAccount(running.service, EMAIL, 'en');
  graph = playedFetch(running.service, createLimits(running.service.clock));
});
afterAll(() => running.stop());

const advance = (seconds: number) => running.service.clock.advance(seconds * 1000);

async function ask(method: string, path: string, body?: unknown, headers?: HeadersInit) {
  const scope = 'Files.ReadWrite.All Mail.ReadWrite Mail.Send';
  const token = giveToken(running.service, 'access', EMAIL, scope);
  const isText = typeof body === 'string' || body === undefined;
  const answer = await graph(`https://graph.example/v1.0${path}`, {
    method,
    headers: { ...Object.fromEntries(new Headers(headers)), Authorization: `Bearer ${token}` },
    body: isText ? (body ?? null) : JSON.stringify(body),
  });
  const text = await answer.text();
  return { status: answer.status, headers: answer.headers, body: Object(text && JSON.parse(text)) };
}

const upload = (name: string, text = 'x') =>
  ask('PUT', `/me/drive/items/root:/${encodeURIComponent(name)}:/content`, text);

test.each([
  ['budget.XLSX', 409],
  ['What?.txt', 400],
  [' Plan.txt', 400],
  ['Plan.txt ', 400],
  ['a\\b', 400],
  ['Plan 50% #1 (é).txt', 200],
])('a file renamed to “%s”: %i', async (name, status) => {
  const { body } = await upload('Names.txt');
  expect((await ask('PATCH', `/me/drive/items/${body.id}`, { name })).status).toBe(status);
  await ask('DELETE', `/me/drive/items/${body.id}`);
  expect((await ask('DELETE', `/me/drive/items/${body.id}`)).status).toBe(404);
});

test('nothing comes in where there is no room', async () => {
  setFull(running.service, EMAIL, true);
  expect((await upload('More.txt')).status).toBe(507);
  setFull(running.service, EMAIL, false);
  expect((await upload('More.txt')).status).toBe(200);
});

test('the search learns of a name half a minute late, and ends after 500', async () => {
  const search = async (text: string) => {
    const names: string[] = [];
    let pages = 0;
    let next: string | undefined = `/me/drive/search(q='${encodeURIComponent(text)}')`;
    while (next !== undefined) {
      const { body } = await ask('GET', next);
      names.push(...body.value.map((item: { name: string }) => item.name));
      next = body['@odata.nextLink']?.split('/v1.0')[1];
      pages += 1;
    }
    return { names, pages };
  };
  const { body } = await upload("Ada's lighthouse.txt");
  expect((await search("ada's light")).names).toEqual([]);
  advance(31);
  expect((await search("ada's light")).names).toEqual(["Ada's lighthouse.txt"]);
  await ask('PATCH', `/me/drive/items/${body.id}`, { name: 'Beacon.txt' });
  expect((await search('beacon')).names).toEqual([]);
  expect((await search('lighthouse')).names).toEqual(['Beacon.txt']);
  const { names, pages } = await search('receipt');
  expect([names.length, pages]).toEqual([500, 20]);
  // A colleague's file stands among one's own.
  expect((await search('crew')).names).toEqual(['Crew.xlsx']);
});

test('who sends too much waits, and longer when they come back too early', async () => {
  advance(60);
  const part = (id: number) => ({ id: String(id), method: 'GET', url: '/me/drive' });
  const batch = (size: number) =>
    ask('POST', '/$batch', { requests: Array.from({ length: size }, (_, id) => part(id)) });
  expect((await batch(21)).status).toBe(400);
  const statuses: number[] = [];
  for (let at = 0; at < 15; at += 1) {
    const { body } = await batch(at === 14 ? 19 : 20);
    statuses.push(...body.responses.map(({ status }: { status: number }) => status));
  }
  expect(new Set(statuses)).toEqual(new Set([200]));
  const { body } = await batch(3);
  expect(body.responses.map(({ status }: { status: number }) => status)).toEqual([429, 429, 200]);
  const waits = [body.responses[0].headers['Retry-After']];
  for (const early of [1, 5, 20]) {
    advance(early);
    waits.push((await ask('GET', '/me')).headers.get('Retry-After'));
  }
  expect(waits).toEqual(['2', '10', '30', '30']);
  advance(30);
  expect((await ask('GET', '/me')).status).toBe(200);
});

test('an address of contents is good for an hour, and for nothing else', async () => {
  const { body } = await upload('Contents.txt', 'Low water at noon.');
  const { status, headers } = await ask('GET', `/me/drive/items/${body.id}/content`);
  const address = headers.get('Location') ?? '';
  expect(status).toBe(302);
  expect(await (await graph(address)).text()).toBe('Low water at noon.');
  const bearer = { Authorization: `Bearer ${address.split('/').at(-1)}` };
  expect((await graph('https://graph.example/v1.0/me', { headers: bearer })).status).toBe(401);
  advance(3601);
  expect((await graph(address)).status).toBe(404);
});

test('one account reaches nothing of another', async () => {
  await openAccount(running.service, 'bo@example.org', 'de');
  const driveId = findAccount(running.service, 'bo@example.org')?.driveId ?? '';
  expect((await ask('GET', `/drives/${driveId}/items/root/children`)).status).toBe(404);
});
