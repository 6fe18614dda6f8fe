import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import * as v from 'valibot';
import { secretPageSchema } from '#lib/bridge/wire/secrets.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { openSeal } from './seal.ts';
import { noteSecretUse } from './secrets.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  service = await startTestService();
  ada = await signIn(service);
});
afterAll(() => service.stop());

const VALUE = 'correct-horse-battery-staple';
const CREATE = { 'If-None-Match': '*' };
const put = (name: string, value: string, condition: HeadersInit) =>
  ada.json('PUT', `/v1/secrets/${name}`, { value }, condition) as Promise<{ etag: string }>;

it('keeps a secret, replaces the version that is named, and never says its value', async () => {
  const created = await put('API_TOKEN', VALUE, CREATE);
  expect(created).toMatchObject({ name: 'API_TOKEN', updatedAt: null, lastUsedAt: null });
  expect(await put('API_TOKEN', 'other', CREATE)).toMatchObject({
    status: 412,
    reason: 'secret_exists',
  });
  const replaced = await put('API_TOKEN', VALUE, { 'If-Match': `"${created.etag}"` });
  expect(await put('API_TOKEN', 'other', { 'If-Match': `"${created.etag}"` })).toMatchObject({
    status: 412,
    reason: 'secret_changed_meanwhile',
  });
  const read = await ada.json('GET', '/v1/secrets/API_TOKEN');
  expect(read).toEqual({ ...replaced, updatedAt: expect.any(String) });
  expect(JSON.stringify([created, replaced, read])).not.toContain(VALUE);
});

it('writes no value into the data folder in clear, and finds it again', async () => {
  await put('LOCKED', VALUE, CREATE);
  const files = readdirSync(service.data, { recursive: true, withFileTypes: true });
  for (const file of files.filter((one) => one.isFile())) {
    expect(readFileSync(join(file.parentPath, file.name), 'latin1')).not.toContain(VALUE);
  }
  const locked = openSeal(service.data).lock(VALUE);
  expect(openSeal(service.data).open(locked)).toBe(VALUE);
});

it('takes another key for one that a full disk left empty', () => {
  const folder = mkdtempSync(join(tmpdir(), 'dovrane-key-'));
  writeFileSync(join(folder, 'secrets.key'), '');
  const locked = openSeal(folder).lock(VALUE);
  expect(openSeal(folder).open(locked)).toBe(VALUE);
  rmSync(folder, { recursive: true });
});

it.each([
  ['lower', 'x', 'secret_name_invalid'],
  ['GIT_TOKEN', 'x', 'secret_name_reserved'],
  ['EMPTY', '', 'secret_value_invalid'],
  ['LARGE', 'x'.repeat(32_769), 'secret_value_too_large'],
])('refuses %s', async (name, value, reason) => {
  expect(await put(name, value, CREATE)).toMatchObject({ status: 400, reason });
});

const token = (name: string, gitHost: object, condition: HeadersInit = CREATE) =>
  ada.json('PUT', `/v1/secrets/${name}`, { value: VALUE, gitHost }, condition);

it('signs in to one Git server for good, and no other secret does', async () => {
  const hostname = 'git.example.org';
  const created = await token('GITTOKEN', { hostname, username: 'ada' });
  expect(created).toMatchObject({ gitHost: { hostname, username: 'ada' } });
  const { etag } = created as { etag: string };
  const replace = { 'If-Match': `"${etag}"` };
  expect(await token('GITTOKEN', { hostname: 'other.example.org' }, replace)).toMatchObject({
    status: 409,
    reason: 'secret_git_host_immutable',
  });
  expect(await put('GITTOKEN', 'other', replace)).toMatchObject({ gitHost: { hostname } });
  expect(await token('SECOND', { hostname })).toMatchObject({
    status: 409,
    reason: 'secret_git_host_taken',
  });
  expect(await token('THIRD', { hostname: 'https://x.example.org' })).toMatchObject({
    status: 400,
    reason: 'secret_git_host_invalid',
  });
});

it('lists page by page, sorted and searched, and forgets what is revoked', async () => {
  const eve = await signIn(service, 'eve@example.org');
  for (const name of ['B_KEY', 'A_KEY', 'OTHER']) {
    const gitHost = name === 'OTHER' ? { hostname: 'keys.example.org' } : undefined;
    await eve.json('PUT', `/v1/secrets/${name}`, { value: VALUE, gitHost }, CREATE);
  }
  const { etag } = (await eve.json('GET', '/v1/secrets/B_KEY')) as { etag: string };
  await eve.json('PUT', '/v1/secrets/B_KEY', { value: 'x' }, { 'If-Match': `"${etag}"` });
  noteSecretUse(service.service, eve.accountId, 'OTHER');
  const list = async (query: string) => {
    const page = v.parse(secretPageSchema, await eve.json('GET', `/v1/secrets?${query}`));
    return [page.total, ...page.items.map(({ name }) => name)];
  };
  expect(await list('limit=2')).toEqual([3, 'A_KEY', 'B_KEY']);
  expect(await list('limit=2&start=2')).toEqual([3, 'OTHER']);
  expect(await list('sort=-name&q=key')).toEqual([3, 'OTHER', 'B_KEY', 'A_KEY']);
  expect(await list('q=%20b_k')).toEqual([1, 'B_KEY']);
  expect(await list('sort=-updatedAt&limit=1')).toEqual([3, 'B_KEY']);
  expect(await list('sort=lastUsedAt&limit=1')).toEqual([3, 'OTHER']);

  expect((await eve.send('DELETE', '/v1/secrets/OTHER')).status).toBe(200);
  expect(await eve.json('DELETE', '/v1/secrets/OTHER')).toMatchObject({
    status: 404,
    reason: 'secret_not_found',
  });
  await eve.json('PUT', '/v1/secrets/OTHER', { value: VALUE }, CREATE);
  expect(await eve.json('GET', '/v1/secrets/OTHER')).toMatchObject({ lastUsedAt: null });
});

it('has nobody else’s secrets', async () => {
  await put('MINE', VALUE, CREATE);
  const bob = await signIn(service, 'bob@example.org');
  expect(await bob.json('GET', '/v1/secrets/MINE')).toMatchObject({ status: 404 });
});
