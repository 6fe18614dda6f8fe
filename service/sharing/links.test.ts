import { afterAll, beforeAll, expect, test } from 'vitest';
import { makeArtifact } from '../artifacts/artifacts.ts';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService, upload, type Person } from '../testService.ts';

let running: RunningService;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

async function makeLink(options: object = {}): Promise<{ code: string; artifactId: string }> {
  const page = '<script>parent.document.title = "mine"</script>';
  const { id } = makeArtifact(running.service, {
    ownerId: ada.accountId,
    kind: 'html',
    title: 'Garden',
    files: [{ path: 'index.html', sha256: await upload(ada, page), size: page.length }],
  });
  const share = Object(
    await ada.json('POST', '/v1/shares', {
      targetType: 'artifact',
      targetId: id,
      permission: 'commenter',
      password: null,
      expiresAt: null,
      downloadAllowed: true,
      ...options,
    }),
  );
  return { code: share.shareId, artifactId: id };
}

const publish = (code: string) => ada.json('POST', `/v1/shares/${code}/publish`);

/** Somebody without an account; the cookie is what a link gave them. */
async function visit(path: string, { cookie = '', body }: { cookie?: string; body?: object } = {}) {
  const answer = await fetch(`${running.address}/api/share/${path}`, {
    method: body ? 'POST' : 'GET',
    headers: { cookie, 'content-type': 'application/json' },
    ...(body && { body: JSON.stringify(body) }),
  });
  const given = answer.headers.getSetCookie()[0]?.split(';')[0] ?? '';
  return { status: answer.status, headers: answer.headers, given, text: await answer.text() };
}

test('until it is published, a link lets only people with an account in, and ends for them with it', async () => {
  const { code, artifactId } = await makeLink();
  expect(JSON.parse((await visit(code)).text)).toEqual({ state: 'signIn' });
  expect((await visit(`${code}/asset/index.html`)).status).toBe(403);
  expect((await visit(`${code}/join`, { body: {} })).status).toBe(401);

  const bob = await signIn(running, 'bob@example.com');
  const record = `/v1/library-artifacts/${artifactId}`;
  expect((await bob.send('GET', record)).status).toBe(404);
  expect(await bob.json('GET', `/api/share/${code}`)).toEqual({ state: 'join' });
  expect(await bob.json('POST', `/api/share/${code}/join`, {})).toEqual({ artifactId });
  expect(await bob.json('GET', record)).toMatchObject({ permission: 'commenter' });
  await ada.send('DELETE', `/v1/shares/${code}`);
  expect((await bob.send('GET', record)).status).toBe(404);
  expect((await visit(code)).status).toBe(404);
  expect(await publish(code)).toMatchObject({ ok: false });
});

test('a published link shows its file to everybody, as a stranger, until it ends', async () => {
  const expiresAt = new Date(running.service.clock.now() + 60_000).toISOString();
  const { code } = await makeLink({ downloadAllowed: false, expiresAt });
  expect(await publish(code)).toEqual({ ok: true, url: `${running.address}/s/${code}` });
  expect(JSON.parse((await visit(code)).text)).toMatchObject({
    state: 'open',
    title: 'Garden',
    file: { path: 'index.html' },
    mayJoin: false,
  });
  const file = await visit(`${code}/asset/index.html`);
  expect([file.status, file.headers.get('content-security-policy')]).toEqual([
    200,
    expect.stringMatching(/^sandbox (?!.*allow-same-origin)/),
  ]);
  expect((await visit(`${code}/asset/index.html?download=1`)).status).toBe(403);
  running.service.clock.advance(60_000);
  expect((await visit(`${code}/asset/index.html`)).status).toBe(404);
});

test('a password opens a link for whoever knows it; after ten wrong ones it waits an hour', async () => {
  const { code } = await makeLink({ password: 'pea green' });
  await publish(code);
  const asset = `${code}/asset/index.html`;
  const tryOne = (password: string) => visit(`${code}/password`, { body: { password } });
  expect([(await visit(code)).text, (await visit(asset)).status]).toEqual([
    JSON.stringify({ state: 'password', waitSeconds: 0 }),
    403,
  ]);
  const { given: cookie } = await tryOne('pea green');
  expect((await visit(asset, { cookie })).status).toBe(200);

  const tries = await Promise.all(Array.from({ length: 12 }, () => tryOne('pea')));
  expect(tries.map(({ status }) => status).toSorted()).toEqual([...Array(10).fill(403), 429, 429]);
  expect((await tryOne('pea green')).status).toBe(429);
  expect((await visit(asset, { cookie })).status).toBe(200);
  running.service.clock.advance(60 * 60_000);
  expect((await tryOne('pea green')).status).toBe(200);
});
