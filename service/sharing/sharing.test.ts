import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { BEAT_MS, FROM_PAGE, ROOM_PROTOCOL, writeFrame } from '#lib/bridge/wire/roomFrames.ts';
import { SHARED_TABLE } from '#lib/bridge/wire/sharedTable.ts';
import type { SharePermission } from '#lib/sharing/channels.ts';
import { removeAlong } from '../area/goesWith.ts';
import { makeArtifact } from '../artifacts/artifacts.ts';
import { makeFolder } from '../artifacts/folders.ts';
import { signIn, startTestService, upload, type Person } from '../testService.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let bob: Person;
beforeAll(async () => {
  running = await startTestService();
  [ada, bob] = [await signIn(running), await signIn(running, 'bob@example.com')];
});
afterAll(() => running.stop());

interface Place {
  targetType: 'artifact' | 'folder';
  targetId: string;
}

function newFolder(parentId: string | null = null): Place {
  const folder = { ownerId: ada.accountId, name: 'Garden', parentId };
  return { targetType: 'folder', targetId: makeFolder(running.service, folder).id };
}

async function makeText(folderId: string | null = null): Promise<Place> {
  const sha256 = await upload(ada, '# Beds');
  const { id } = makeArtifact(running.service, {
    ownerId: ada.accountId,
    kind: 'document',
    title: 'Beds',
    folderId,
    files: [{ path: 'beds.md', sha256, size: 6 }],
    metadata: { primaryFile: 'beds.md' },
  });
  return { targetType: 'artifact', targetId: id };
}

const invite = (place: Place, email: string, permission: SharePermission = 'viewer') =>
  ada.json('POST', '/v1/access/invites', { ...place, email, permission, docTitle: '' });

/** What becomes of looking, commenting and writing. */
async function triesOf(person: Person, { targetId }: Place): Promise<number[]> {
  const base = `/v1/library-artifacts/${targetId}`;
  const comment = { clientId: randomUUID(), body: 'More peas?', mentions: [], anchor: null };
  const write = { contentBase64: Buffer.from(randomUUID()).toString('base64') };
  const answers = [
    await person.send('GET', `${base}/asset/beds.md`),
    await person.send('POST', `${base}/comments`, comment),
    await person.send('PUT', `${base}/asset/beds.md`, write),
  ];
  return answers.map(({ status }) => status);
}

test.each<[SharePermission, number[]]>([
  ['viewer', [200, 403, 403]],
  ['commenter', [200, 201, 403]],
  ['suggester', [200, 201, 403]],
  ['editor', [200, 201, 200]],
])('a %s of a folder may do as much with what comes into it later', async (permission, tries) => {
  const folder = newFolder();
  await invite(folder, 'bob@example.com', permission);
  const text = await makeText(newFolder(folder.targetId).targetId);
  expect(await triesOf(bob, text)).toEqual(tries);
  const eve = await signIn(running, 'eve@example.com');
  expect(await triesOf(eve, text)).toEqual([404, 404, 404]);
});

test('a right that is taken back, or ends in the trash, is gone at once, and its person hears of it', async () => {
  const text = await makeText();
  await invite(text, 'bob@example.com', 'editor');
  const { service } = running;
  const trash = (deletedAt: number | null) =>
    service.database.sql
      .run`UPDATE artifacts SET deleted_at = ${deletedAt} WHERE id = ${text.targetId}`;
  trash(1);
  expect(await triesOf(bob, text)).toEqual([404, 404, 404]);
  trash(null);
  expect(await triesOf(bob, text)).toEqual([200, 201, 200]);

  const heard = service.events.position();
  const query = new URLSearchParams({ ...text });
  const { grants } = Object(await ada.json('GET', `/v1/access/grants?${query}`));
  const back = { authorizationId: grants[0].id };
  expect((await bob.send('POST', '/v1/access/revoke', back)).status).toBe(404);
  await ada.send('POST', '/v1/access/revoke', back);
  expect(await triesOf(bob, text)).toEqual([404, 404, 404]);
  const told = service.events.after(bob.accountId, heard)?.map(({ type }) => type);
  expect(told).toEqual(['library.shared']);
});

test('the other pages of an owner hear of every share, and of its end', async () => {
  const { service } = running;
  const text = await makeText();
  const told = async (act: () => Promise<unknown>) => {
    const position = service.events.position();
    const answer = await act();
    const types = service.events.after(ada.accountId, position)?.map(({ type }) => type);
    expect(types).toContain('library.changed');
    return Object(answer);
  };
  await told(() => invite(text, 'bob@example.com'));
  await told(() => invite(text, 'nobody-yet@example.com'));
  const invites = `/v1/access/invites?${new URLSearchParams({ ...text })}`;
  const [{ id: authorizationId }] = Object(await ada.json('GET', invites));
  await told(() => ada.json('POST', '/v1/access/revoke', { authorizationId }));
  const link = { permission: 'viewer', password: null, expiresAt: null, downloadAllowed: true };
  const { shareId } = await told(() => ada.json('POST', '/v1/shares', { ...text, ...link }));
  await told(() => ada.json('DELETE', `/v1/shares/${shareId}`));
});

test('whoever is in a room comes back with other rights, or stays outside', async () => {
  const { kind } = SHARED_TABLE;
  const { id } = makeArtifact(running.service, { ownerId: ada.accountId, kind, title: 'Table' });
  const table: Place = { targetType: 'artifact', targetId: id };
  const askForTicket = async () =>
    Object(await bob.json('GET', `/v1/artifact/${id}/sync-token`)).ticket;
  const sitDown = async (given?: string) => {
    const ticket = given ?? (await askForTicket());
    const address = `${running.address.replace('http', 'ws')}/rooms/${id}`;
    const socket = new WebSocket(address, [ROOM_PROTOCOL, ticket]);
    await once(socket, 'open');
    socket.send(writeFrame(FROM_PAGE.join, 0, Buffer.from(randomUUID())));
    return { ended: once(socket, 'close') };
  };
  await invite(table, 'bob@example.com', 'editor');
  const asEditor = await sitDown();
  await invite(table, 'bob@example.com', 'viewer');
  expect(await asEditor.ended).toEqual([1012, expect.anything()]);

  const asViewer = await sitDown();
  const ticket = await askForTicket();
  const grants = `/v1/access/grants?${new URLSearchParams({ ...table })}`;
  const [grant] = Object(await ada.json('GET', grants)).grants;
  await ada.send('POST', '/v1/access/revoke', { authorizationId: grant.id });
  expect(await asViewer.ended).toEqual([4404, expect.anything()]);
  const since = Date.now();
  const tooLate = await sitDown(ticket);
  expect(await tooLate.ended).toEqual([4404, expect.anything()]);
  expect(Date.now() - since).toBeLessThan(BEAT_MS / 2);
});

/** The links of all letters to an address. */
function lettersTo(email: string): string[] {
  const folder = join(running.data, 'letters');
  const letters = readdirSync(folder).filter((name) => name.includes(email));
  return letters.map((name) => {
    const [, body = ''] = readFileSync(join(folder, name), 'utf8').split('\r\n\r\n');
    const text = Buffer.from(body, 'base64').toString();
    return /http:\S+/.exec(text)?.[0].replace(running.address, '') ?? '';
  });
}

test('an invitation waits for the account of its address, and opens for nobody else', async () => {
  const folder = newFolder();
  expect(await invite(folder, 'Cleo@Example.net', 'commenter')).toEqual({ delivery: 'written' });
  const invites = `/v1/access/invites?${new URLSearchParams({ ...folder })}`;
  expect(await ada.json('GET', invites)).toMatchObject([{ email: 'cleo@example.net' }]);
  const [link = ''] = lettersTo('cleo@example.net');
  const token = new URLSearchParams(link.replace(/.*\?/, '')).get('token');
  const preview = `/v1/access/invites/preview?token=${token}`;
  expect(await bob.json('GET', preview)).toMatchObject({ reason: 'email_mismatch' });
  expect((await bob.send('POST', '/v1/access/invites/accept', { token })).status).toBe(403);

  const cleo = await signIn(running, 'cleo@example.net');
  expect(await cleo.json('GET', preview)).toMatchObject({ title: 'Garden', invitedBy: 'Ada' });
  expect(await cleo.json('POST', '/v1/access/invites/accept', { token })).toEqual(folder);
  expect(await ada.json('GET', invites)).toEqual([]);
  expect(await cleo.json('GET', '/v1/notifications')).toMatchObject([
    { topic: 'library.handed_over', url: `/library/shared/${folder.targetId}` },
  ]);
  expect(await cleo.json('GET', '/v1/library/shared-unseen')).toEqual({ count: 1 });

  // Who was sent away does not come back by the old letter.
  const grants = `/v1/access/grants?${new URLSearchParams({ ...folder })}`;
  const [grant] = Object(await ada.json('GET', grants)).grants;
  await ada.send('POST', '/v1/access/revoke', { authorizationId: grant.id });
  expect((await cleo.send('GET', preview)).status).toBe(404);
});

test('an invitation ends, and an address that nobody has gets no letter', async () => {
  const folder = newFolder();
  expect(await invite(folder, 'dan@example.invalid')).toEqual({ delivery: 'address_suppressed' });
  await invite(folder, 'dora@example.net');
  const [link = ''] = lettersTo('dora@example.net');
  running.service.clock.advance(31 * 24 * 60 * 60 * 1000);
  const dora = await signIn(running, 'dora@example.net');
  const preview = link.replace('/invite', '/v1/access/invites/preview');
  expect((await dora.send('GET', preview)).status).toBe(410);
  expect(await dora.json('GET', '/v1/access/shared-with-me')).toMatchObject({ folders: [] });
});

test.each([
  ['@Gmail.com', 'domain_is_public_mailbox'],
  ['@example.com', 'domain_outside_workspace'],
])('nobody shares with %s', async (domain, reason) => {
  const grant = { ...newFolder(), grantee: { type: 'domain', domain }, permission: 'viewer' };
  expect(await ada.json('POST', '/v1/access/grants', grant)).toMatchObject({ reason });
});

test('a domain is everybody there, and lists say what is shared both ways', async () => {
  const text = await makeText();
  const grantee = { type: 'domain', domain: '@example.org' };
  await ada.send('POST', '/v1/access/grants', { ...text, grantee, permission: 'commenter' });
  const fay = await signIn(running, 'fay@example.org');
  expect(await triesOf(fay, text)).toEqual([200, 201, 403]);
  expect(await fay.json('GET', '/v1/access/shared-with-me?kind=document&limit=1')).toMatchObject({
    items: [
      {
        artifactId: text.targetId,
        mainPath: 'beds.md',
        grantee: { domain: 'example.org' },
        ownerName: 'Ada',
      },
    ],
    total: 1,
    next: null,
  });
  const members = `/v1/access/members?${new URLSearchParams({ ...text })}`;
  expect(await fay.json('GET', members)).toEqual([
    { id: ada.accountId, name: 'Ada', permission: 'owner' },
    { id: fay.accountId, name: 'Fay', permission: 'commenter' },
  ]);
  expect(await ada.json('GET', '/v1/library/shared-by-me?limit=1')).toMatchObject({
    items: [{ artifactId: text.targetId, mainPath: 'beds.md', grantee: { kind: 'domain' } }],
    next: expect.any(String),
  });

  // Where its owner keeps it is nobody else's business.
  const record = `/v1/library-artifacts/${text.targetId}`;
  expect(await fay.json('GET', record)).toMatchObject({ folderId: null, originThreadId: null });
  removeAlong(running.service, 'artifact', ada.accountId, text.targetId);
  expect(await triesOf(fay, text)).toEqual([404, 404, 404]);
});
