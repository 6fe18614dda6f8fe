import { afterAll, beforeAll, expect, it } from 'vitest';
import { openZip, readEntry } from '@dovrane/engines/office/zip.ts';
import { makeArtifact } from '../../artifacts/artifacts.ts';
import { makeFolder } from '../../artifacts/folders.ts';
import { lastStamp } from '../../artifacts/stamps.ts';
import { keepContent } from '../../common/contents.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running, 'ada@example.org');
});
afterAll(() => running.stop());

function store(title: string, folderId: string | null, ...paths: string[]): string {
  const { service } = running;
  const files = paths.map((path) => {
    const bytes = Buffer.from(`${title}: ${path}`);
    return { path, sha256: keepContent(service, bytes), size: bytes.length };
  });
  const metadata = { primaryFile: paths[0] };
  const place = { ownerId: ada.accountId, folderId };
  return makeArtifact(service, { ...place, kind: 'document', title, files, metadata }).id;
}

const folder = (name: string, parentId: string | null) =>
  makeFolder(running.service, { ownerId: ada.accountId, name, parentId }).id;

const ask = async (select: object) =>
  Object(await ada.json('POST', '/v1/library/archive', { select, locale: 'de-CH' }));

it('packs folders as they are, under names that every computer takes', async () => {
  const top = folder('Trip: 2027/28', null);
  const inside = folder('..', top);
  const ids = [
    store('Plan', null, 'a.docx'),
    store('plan.DOCX', null, 'b.docx'),
    store('../../etc/passwd', null, 'c'),
    store('CON', null, 'd.txt'),
  ];
  store('Été', top, 'e.md');
  store('Page', inside, 'index.html', 'pictures/sea.png');
  const asked = await ask({ artifactIds: ids, folderIds: [top, inside] });
  expect(asked).toMatchObject({ files: 7, waiting: false });

  const answer = await ada.send('GET', asked.href);
  expect(answer.headers.get('content-disposition')).toContain('Bibliothek.zip');
  const zip = new Uint8Array(await answer.arrayBuffer());
  expect(zip.length).toBe(Number(answer.headers.get('content-length')));
  // Its size and checksum stand before each file, for programs that read from the beginning.
  expect([zip[6], zip.subarray(14, 18).some(Boolean)]).toEqual([0, true]);
  const entries = openZip(zip).map((entry) => [
    entry.name,
    new TextDecoder().decode(readEntry(entry)),
  ]);
  expect(Object.fromEntries(entries)).toEqual({
    'Plan.docx': 'Plan: a.docx',
    'plan (2).docx': 'plan.DOCX: b.docx',
    'etc passwd': '../../etc/passwd: c',
    'CON_.txt': 'CON: d.txt',
    'Trip 2027 28/Été.md': 'Été: e.md',
    'Trip 2027 28/text/Page/index.html': 'Page: index.html',
    'Trip 2027 28/text/Page/pictures/sea.png': 'Page: pictures/sea.png',
  });

  const { href } = await ask({ folderIds: [top] });
  const alone = (await ada.send('GET', href)).headers.get('content-disposition');
  expect(alone).toContain(encodeURIComponent('Trip 2027 28.zip'));

  const bob = await signIn(running, 'bob@example.org');
  expect((await bob.send('GET', asked.href)).status).toBe(404);
  running.service.clock.advance(2 * 60 * 60_000);
  expect((await ada.send('GET', asked.href)).status).toBe(404);
});

it('takes a whole list but for a few, and refuses what is empty or too much', async () => {
  const place = folder('Many', null);
  const [first] = [store('One', place, 'a.md'), store('Two', place, 'a.md')];
  const list = { folderId: place };
  const asOf = String(lastStamp(running.service));
  expect(await ask({ list, asOf, exceptArtifactIds: [first] })).toMatchObject({ files: 1 });
  expect(await ask({ folderIds: [folder('Nothing', null)] })).toMatchObject({
    reason: 'archive_empty',
  });
  const paths = Array.from({ length: 10_001 }, (_, at) => `${at}.md`);
  const files = paths.map((path) => ({ path, sha256: 'a'.repeat(64), size: 1 }));
  const own = { ownerId: ada.accountId, kind: 'repo', title: 'Huge' };
  const { id } = makeArtifact(running.service, { ...own, files });
  expect(await ask({ artifactIds: [id] })).toMatchObject({
    reason: 'archive_too_large',
    files: 10_001,
    maxFiles: 10_000,
  });
});

it('exports a thing as the file that it is, under its title', async () => {
  const id = store('Résumé', null, 'old name.docx');
  const answer = await ada.send('GET', `/v1/artifacts/art_${id}/export`);
  expect(answer.headers.get('content-disposition')).toContain(encodeURIComponent('Résumé.docx'));
  expect(await answer.text()).toBe('Résumé: old name.docx');
});
