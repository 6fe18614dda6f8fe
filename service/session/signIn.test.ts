import { afterAll, beforeAll, expect, test } from 'vitest';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService } from '../testService.ts';
import { nextAddress } from './signIn.ts';

let service: RunningService;
beforeAll(async () => {
  service = await startTestService();
});
afterAll(() => service.stop());

function submit(fields: Record<string, string>, headers?: HeadersInit) {
  return fetch(`${service.address}/native/sign-in`, {
    method: 'POST',
    body: new URLSearchParams(fields),
    redirect: 'manual',
    ...(headers && { headers }),
  });
}

test('signing in gives a session that pages cannot read, and a marker that they can', async () => {
  const answer = await submit({ email: ' Ada.Lovelace@Example.org ', next: '/thread/4?x=1' });
  expect(answer.status).toBe(303);
  expect(answer.headers.get('location')).toBe('/thread/4?x=1');
  const [session = '', marker = ''] = answer.headers.getSetCookie();
  expect(session).toMatch(/^dovrane_session=.+; HttpOnly; SameSite=Lax/);
  expect(marker).toMatch(/^__Host-dovrane_app_signed_in=1; .*Path=\/; Secure/);
  expect(marker).not.toContain('HttpOnly');

  const read = await fetch(`${service.address}/v1/session`, { headers: { cookie: session } });
  expect(await read.json()).toMatchObject({
    user: { email: 'ada.lovelace@example.org', firstName: 'Ada', lastName: 'Lovelace' },
    availableMemberships: [{ instanceName: null }],
    livePosition: expect.stringMatching(/^\d+$/),
  });
});

test('an ended session is answered with 401, which clears both cookies', async () => {
  const { cookie, send } = await signIn(service);
  const both = { cookie: `${cookie}; __Host-dovrane_app_signed_in=1` };
  expect((await send('POST', '/auth/logout')).status).toBe(204);

  const refused = await fetch(`${service.address}/v1/session`, { headers: both });
  expect(refused.status).toBe(401);
  expect(refused.headers.get('content-type')).toBe('application/problem+json');
  expect(refused.headers.getSetCookie()).toEqual([
    expect.stringMatching(/^dovrane_session=; Max-Age=0; Path=\//),
    expect.stringMatching(/^__Host-dovrane_app_signed_in=; Max-Age=0; Path=\/; Secure/),
  ]);
  // A request that left before somebody signed in must not sign them out again.
  const early = await fetch(`${service.address}/v1/session`);
  expect([early.status, early.headers.getSetCookie()]).toEqual([401, []]);
});

test('a session that nobody used for three months has ended', async () => {
  const ada = await signIn(service);
  const day = 24 * 60 * 60 * 1000;
  service.service.clock.advance(80 * day);
  expect((await ada.send('GET', '/v1/session')).status).toBe(200);
  service.service.clock.advance(80 * day);
  expect((await ada.send('GET', '/v1/session')).status).toBe(200);
  service.service.clock.advance(91 * day);
  expect((await ada.send('GET', '/v1/session')).status).toBe(401);
});

test('the page speaks the language that is asked for, else the one of the browser', async () => {
  const read = async (query: string, language: string) => {
    const headers = { 'accept-language': language };
    return (await fetch(`${service.address}/native/sign-in${query}`, { headers })).text();
  };
  expect(await read('', 'rm, de-CH;q=0.9, fr;q=0.8')).toContain('<html lang="de"');
  expect(await read('?lang=pt', 'de')).toContain('<html lang="pt"');
  expect(await read('', 'ja')).toContain('<html lang="fr"');
});

test('an incomplete address is shown again, as text', async () => {
  const answer = await submit({ email: '"><script>alert(1)</script>', lang: 'en' });
  expect(answer.status).toBe(400);
  const page = await answer.text();
  expect(page).toContain('role="alert"');
  expect(page).not.toContain('<script>');
});

test.each([
  ["o'neil+news@example.org", 303],
  ['ada@example', 400],
  ['ada lovelace@example.org', 400],
])('the address %s is answered with %d', async (email, status) => {
  expect((await submit({ email })).status).toBe(status);
});

test.each(['same-site', 'same-origin'])('a link on a %s page signs nobody out', async (site) => {
  const ada = await signIn(service);
  const asked = await ada.send('GET', '/auth/logout', undefined, { 'sec-fetch-site': site });
  expect(asked.headers.get('location')).toBe('/?signout');
  expect((await ada.send('GET', '/v1/session')).status).toBe(200);
});

test('a form that is larger than any that a page sends is refused unread', async () => {
  const email = 'a'.repeat(2 * 1024 * 1024);
  expect((await submit({ email })).status).toBe(413);
});

test('whoever chooses their workspace is back on the page that they came from', async () => {
  const { cookie } = await signIn(service);
  const answer = await fetch(`${service.address}/auth/workspace`, {
    method: 'POST',
    headers: { cookie },
    body: new URLSearchParams({ workspace: 'own', next: '/threads?q=a' }),
    redirect: 'manual',
  });
  expect([answer.status, answer.headers.get('location')]).toEqual([303, '/threads?q=a']);
});

test.each([
  ['/thread/4?x=1#m', '/thread/4?x=1#m'],
  [undefined, '/'],
  ['thread/4', '/'],
  ['//evil.example', '/'],
  ['/\\evil.example', '/'],
  ['/.//evil.example', '/'],
  ['https://evil.example/', '/'],
  ['/login?next=/library', '/'],
  ['/native/sign-in', '/'],
  ['/%61uth/logout', '/'],
  ['/x/%2e%2e/auth/logout', '/'],
])('after signing in, %s leads to %s', (wanted, expected) => {
  expect(nextAddress(wanted)).toBe(expected);
});
