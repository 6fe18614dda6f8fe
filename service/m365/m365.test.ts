import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import * as v from 'valibot';
import {
  connectionsSchema,
  m365ListingSchema,
  MICROSOFT_GRANT_PATH,
  MICROSOFT_WITHDRAW_PATH,
  type DriveItem,
} from '#lib/m365/channels.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { otherSideOf, type OtherSide } from './testMicrosoft.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let microsoft: OtherSide;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
  microsoft = otherSideOf(running, ada);
});
afterAll(() => running.stop());

const ACCOUNT = '/auth/connections/microsoft';
const advance = (advanceMs: number) => running.service.clock.advance(advanceMs);

async function list(query: Record<string, string> = {}) {
  const asked = new URLSearchParams(query);
  return v.parse(m365ListingSchema, await ada.json('GET', `/v1/m365/files?${asked}`));
}

async function itemNamed(name: string, folder?: string): Promise<DriveItem> {
  const { items } = await list(folder === undefined ? {} : { folder });
  const item = items.find((one) => one.name === name);
  if (!item) throw new Error(`There is no ${name}`);
  return item;
}

const remove = async (items: readonly DriveItem[]) =>
  Object(
    await ada.json('POST', '/v1/m365/items/delete', {
      items: items.map(({ driveId, itemId, eTag }) => ({ driveId, itemId, eTag })),
    }),
  );

test('a consent that is refused and then given', async () => {
  expect(await ada.json('GET', '/v1/m365/files')).toMatchObject({ reason: 'not_connected' });
  expect(await microsoft.connect('refuse')).toContain('connection_result=consent_denied');
  expect(await microsoft.connect()).toContain('connection_result=connected');
  expect(await microsoft.connect('allow', 'bo@example.org')).toContain('other_account');

  // A link that somebody else has made connects nothing.
  const callback = '/auth/connections/callback?code=stolen&state=guessed';
  const answer = await ada.send('GET', callback);
  expect(answer.headers.get('Location')).toContain('session_ended');
  expect((await list()).items.map(({ name }) => name)).toContain('Regatta');
});

test('a long folder is read to its end while files come and go and the other side is busy', async () => {
  const { itemId: folder } = await itemNamed('Regatta');
  const first = await list({ folder });
  const [gone] = first.items;
  if (gone) await remove([gone]);
  const names = first.items.map(({ name }) => name);
  let { next } = first;
  await microsoft.press(ACCOUNT, { act: 'useUp' });
  const busy = await ada.send('GET', `/v1/m365/files?folder=${folder}&after=${next}`);
  expect([busy.status, busy.headers.get('Retry-After')]).toEqual([429, '2']);
  // Nobody asks before the wait is over: the other side would double it.
  expect((await ada.send('GET', '/v1/m365/files')).headers.get('Retry-After')).toBe('2');
  advance(2000);
  while (next !== null) {
    const page = await list({ folder, after: next });
    expect(page.folder?.name).toBe('Regatta');
    names.push(...page.items.map(({ name }) => name));
    ({ next } = page);
  }
  expect(new Set(names).size).toBe(450);
  expect(names).toHaveLength(450);

  const cursor = (await list({ folder })).next ?? '';
  advance(16 * 60_000);
  const late = await ada.send('GET', `/v1/m365/files?folder=${folder}&after=${cursor}`);
  expect(late.status).toBe(410);
  // The person's token is sent to the file API alone.
  const foreign = Buffer.from('{"next":"https://elsewhere.example/v1.0/","seen":0}');
  const refused = await ada.send('GET', `/v1/m365/files?after=${foreign.toString('base64url')}`);
  expect(refused.status).toBe(410);
});

test('45 files are deleted but for those that have to stay, and a lost answer changes nothing', async () => {
  const { itemId: folder } = await itemNamed('Minutes');
  const { items } = await list({ folder });
  expect(items).toHaveLength(45);
  const [opened, changed] = [items[3], items[7]];
  await microsoft.press(opened?.webUrl ?? '', { act: 'opens' });
  await microsoft.press(changed?.webUrl ?? '', { act: 'changes' });

  const batches = [items.slice(0, 20), items.slice(20, 40), items.slice(40)];
  const path = '/v1/m365/items/delete';
  await ada.send('POST', '/test/faults', { path, method: 'POST', cut: true });
  await expect(remove(batches[0] ?? [])).rejects.toThrow();
  const answers = [];
  for (const batch of batches) answers.push(await remove(batch));
  expect(answers.flatMap(({ kept }) => kept)).toEqual([
    { driveId: opened?.driveId, itemId: opened?.itemId, reason: 'locked' },
    { driveId: changed?.driveId, itemId: changed?.itemId, reason: 'changed' },
    { driveId: items[44]?.driveId, itemId: items[44]?.itemId, reason: 'retained' },
  ]);
  expect((await list({ folder })).items.map(({ name }) => name)).toEqual([
    'Minutes 04.docx',
    'Minutes 08.docx',
    'Minutes 45.docx',
  ]);
  // The folder around them stays too.
  expect(await remove([await itemNamed('Minutes')])).toMatchObject({
    kept: [{ reason: 'retained' }],
  });

  const bin = await microsoft.press(answers[0].recycleBinUrl, { item: items[0]?.itemId ?? '' });
  expect(bin).toMatch(/RecycleBin/);
  expect(await itemNamed('Minutes 01.docx', folder)).toBeDefined();
});

test('a link and copies in the library, until the connection is withdrawn', async () => {
  const refOf = ({ driveId, itemId }: DriveItem) => ({ driveId, itemId });
  const file = refOf(await itemNamed('Budget.xlsx'));
  const link = Object(await ada.json('POST', '/v1/library/m365/link', file));
  expect(await ada.json('POST', '/v1/library/m365/link', file)).toEqual(link);
  const linked = Object(await ada.json('GET', `/v1/library-artifacts/${link.id}`));
  expect(linked).toMatchObject({ kind: 'm365_link', title: 'Budget.xlsx' });

  const copy = Object(await ada.json('POST', '/v1/library/m365/copy', file));
  const copied = await ada.json('GET', `/v1/library-artifacts/${copy.id}`);
  expect(copied).toMatchObject({ kind: 'document', title: 'Budget.xlsx' });
  const archive = refOf(await itemNamed('Backup.zip'));
  expect(await ada.json('POST', '/v1/library/m365/copy', archive)).toMatchObject({
    reason: 'not_a_document_type',
  });

  const recording = refOf(await itemNamed('Foghorn.wav'));
  const first = await ada.send('POST', '/v1/library/m365/copy', recording);
  expect(first.status).toBe(503);
  expect(Number(first.headers.get('Retry-After'))).toBeGreaterThan(4);
  advance(10_000);
  // A busy machine may still be at it.
  await vi.waitFor(async () => {
    const again = await ada.send('POST', '/v1/library/m365/copy', recording);
    expect(again.status).toBe(201);
  });

  const accept = { accept: 'application/json' };
  const { items } = v.parse(
    connectionsSchema,
    await ada.json('GET', '/auth/connections', undefined, accept),
  );
  const withdrawn = await microsoft.press(MICROSOFT_WITHDRAW_PATH, { id: items[0]?.id ?? '' });
  expect(withdrawn).toContain('connection_result=withdrawn');
  const asked = await ada.json('GET', `/v1/library/m365/item?${new URLSearchParams(file)}`);
  expect(asked).toMatchObject({ reason: 'not_connected' });
  expect(await microsoft.connect()).toContain('connected');
});

test('an agent does there what the person has allowed', async () => {
  const play = async (scenario: string) => {
    const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
    const run = { threadId, objective: `/play ${scenario}`, locale: 'en' };
    const { id } = Object(await ada.json('POST', '/v1/runs', run));
    const status = async () => Object(await ada.json('GET', `/v1/run/${id}`)).status;
    await expect.poll(status).toBe('suspended');
    const { interrupts } = Object(await ada.json('GET', `/v1/run/${id}/interrupts`));
    for (const { interruptId } of interrupts) {
      const response = { interruptId, approved: true };
      await ada.json('POST', `/v1/run/${id}/resolve`, { response });
    }
    await expect.poll(status).toBe('completed');
    const { events } = Object(await ada.json('GET', `/v1/run/${id}/events?limit=500`));
    return events.filter(({ eventType }: { eventType: string }) =>
      eventType.startsWith('tool.call'),
    );
  };
  expect(await play('askFolders')).toMatchObject([
    {
      eventType: 'tool.call_failed',
      payload: { facts: { m365Refusal: { code: 'not_for_runs' } } },
    },
    {},
    {},
  ]);
  expect(await microsoft.press(MICROSOFT_GRANT_PATH, {})).toContain('grant=granted');
  const before = running.service.events.position();
  expect(await play('askFolders')).toMatchObject([
    { eventType: 'tool.call_completed', payload: { toolName: 'files_delete' } },
    { eventType: 'tool.call_completed', payload: { toolName: 'files_rename' } },
    { eventType: 'tool.call_completed', payload: { toolName: 'files_move' } },
  ]);
  const told = running.service.events.after(ada.accountId, before) ?? [];
  expect(told.filter(({ type }) => type === 'm365.changed')).toHaveLength(3);
  const { itemId: folder } = await itemNamed('Courses');
  expect((await list({ folder })).items.map(({ name }) => name)).toEqual(['Harbour.pptx', 'Tides']);

  expect(await play('askFiles')).toMatchObject([
    { payload: { toolName: 'write' } },
    { eventType: 'tool.call_completed', payload: { toolName: 'files_upload' } },
  ]);
  // The folder is gone already, and the file is there.
  expect(await play('askFolders')).toMatchObject([
    { eventType: 'tool.call_failed', payload: { facts: { m365Refusal: { code: 'not_found' } } } },
    {},
    {},
  ]);
});

test('access is renewed unnoticed, until the other side shuts the door', async () => {
  advance(2 * 60 * 60_000);
  const pages = await Promise.all([list(), list(), list()]);
  expect(pages.every(({ items }) => items.length > 0)).toBe(true);
  const why = async () => Object(await ada.json('GET', '/v1/m365/files')).reason;
  for (const [act, reason] of [
    ['blocked', 'organization_forbids_service'],
    ['tenant', 'organization_tenant_only'],
    ['factor', 'reconnect'],
    ['signOut', 'reconnect'],
  ]) {
    await microsoft.press(ACCOUNT, { act: act ?? '' });
    expect([act, await why()]).toEqual([act, reason]);
    await microsoft.press(ACCOUNT, { act: 'open' });
  }
  const leaves = await ada.send(
    'GET',
    '/auth/connections/reconnect?next=/library/onedrive?sort=size',
  );
  const consent = leaves.headers.get('Location') ?? '';
  const back = await microsoft.press(consent, { answer: 'allow', email: 'ada@example.org' });
  const end = (await ada.send('GET', back)).headers.get('Location');
  expect(end).toBe('/library/onedrive?sort=size&reauthorized=true');
  expect((await list()).items.length).toBeGreaterThan(0);
});
