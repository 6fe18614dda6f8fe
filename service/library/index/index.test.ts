import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { writeZip } from '@dovrane/engines/office/zip.ts';
import { makeArtifact, writeArtifactFiles } from '../../artifacts/artifacts.ts';
import { keepContent } from '../../common/contents.ts';
import { wordFile } from '../../documents/wordFile.ts';
import {
  dataOfKilled,
  personAt,
  signIn,
  startTestService,
  type Person,
} from '../../testService.ts';
import { openFileReader } from '../../reading/fileReader.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

function store(title: string, path: string, content: string | Uint8Array) {
  const { service } = running;
  const bytes = typeof content === 'string' ? Buffer.from(content) : content;
  const file = { path, sha256: keepContent(service, bytes), size: bytes.length };
  const made = { ownerId: ada.accountId, kind: 'document', title, files: [file] };
  return makeArtifact(service, { ...made, metadata: { primaryFile: path } });
}

/** The titles that a search finds, the best match first. */
async function found(q: string, person = ada): Promise<string[]> {
  const answer = await person.json('GET', `/v1/library-artifacts?q=${encodeURIComponent(q)}`);
  return Object(answer).artifacts.map(({ title }: { title: string }) => title);
}

const SAMPLES = join(import.meta.dirname, '../../../engines/office/samples');
const sample = (name: string) => readFileSync(join(SAMPLES, name));
const contract = wordFile({
  title: 'Contract',
  locale: 'de',
  text: 'Die **Kün**digungsfrist der Straßenbahn beträgt drei Monate.',
});

/** One page with one line; programs find their way through it without a table of its parts. */
const pdf = `%PDF-1.4
1 0 obj <</Type /Catalog /Pages 2 0 R>> endobj
2 0 obj <</Type /Pages /Kids [3 0 R] /Count 1>> endobj
3 0 obj <</Type /Page /Parent 2 0 R /MediaBox [0 0 600 800] /Contents 4 0 R
  /Resources <</Font <</F <</Type /Font /Subtype /Type1 /BaseFont /Helvetica>>>>>>>> endobj
4 0 obj <</Length 44>> stream
BT /F 12 Tf 50 700 Td (Ebb and flowtide) Tj ET
endstream endobj
trailer <</Root 1 0 R>>`;

it.each([
  ['a Word file', 'a.docx', contract, 'kundigungsfrist strassenb'],
  ['slides', 'a.pptx', sample('bug60993.pptx'), 'there'],
  ['a table', 'a.xlsx', sample('SimpleStrict.xlsx'), 'stuff'],
  ['a PDF', 'a.pdf', pdf, 'flowtide'],
  [
    'a web page',
    'a.html',
    '<!doctype html><script>no</script><p>Sea<b>weed</b>&eacute;',
    'seaweede',
  ],
  ['an old text', 'a.txt', Buffer.from('d\xe9j\xe0vu', 'latin1'), 'Déjàvu'],
  ['a file with a wrong name', 'a.txt', contract, 'drei monate'],
])('finds %s by words in it', async (title, path, content, words) => {
  const { id } = store(title, path, content);
  await vi.waitFor(async () => expect(await found(words)).toContain(title));
  running.service.database.sql.run`DELETE FROM artifacts WHERE id = ${id}`;
  expect(await found(words)).not.toContain(title);
});

it('finds titles at once, new names too, and never loses the text meanwhile', async () => {
  const artifact = store('Œuvre d’été 2027', 'a.md', 'Something about lighthouses');
  expect(await found('oeuvre ete 20')).toEqual(['Œuvre d’été 2027']);
  await vi.waitFor(async () => expect(await found('lighthouses')).toHaveLength(1));
  await ada.json('PATCH', `/v1/library-artifacts/${artifact.id}`, { title: 'Towers' });
  expect([await found('towe'), await found('lighthouses')]).toEqual([['Towers'], ['Towers']]);
  await vi.waitFor(async () => expect(await found('towers lighthouses')).toHaveLength(1));
  expect(await found('oeuvre')).toEqual([]);

  const bytes = Buffer.from('Now about windmills');
  const file = { path: 'a.md', sha256: keepContent(running.service, bytes), size: bytes.length };
  writeArtifactFiles(running.service, artifact.id, [file], null);
  await vi.waitFor(async () => expect(await found('windmills')).toEqual(['Towers']));
  expect(await found('lighthouses')).toEqual([]);
});

it('shows first what is called so, and nothing to others', async () => {
  store('Ferry times', 'a.md', 'Harbour harbour harbour harbour harbour');
  store('Harbour', 'a.md', 'Boats');
  await vi.waitFor(
    async () => expect(await found('harbour')).toEqual(['Harbour', 'Ferry times']),
    5000,
  );
  expect(await found('harbour', await signIn(running, 'bob@example.org'))).toEqual([]);
});

it('goes on with what a killed service had not read', async () => {
  store('Kept', 'a.docx', wordFile({ title: 'Kept', locale: 'en', text: 'A heliotrope' }));
  const data = dataOfKilled(running);
  const again = await startTestService({ data });
  const sameAda = personAt(again.address, ada.cookie, ada.accountId);
  expect(await found('kept', sameAda)).toEqual(['Kept']);
  await vi.waitFor(async () => expect(await found('heliotrope', sameAda)).toEqual(['Kept']));
  await again.stop();
  rmSync(data, { recursive: true });
});

it('gives up a file that breaks the reading, and that alone', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'dovrane-test-'));
  const put = (name: string, bytes: string | Uint8Array, most = 1000) => {
    writeFileSync(join(folder, name), bytes);
    return { place: join(folder, name), most };
  };
  const part = (bytes: Uint8Array) => writeZip([{ name: 'word/document.xml', content: { bytes } }]);
  const huge = part(
    Buffer.from(Array.from({ length: 1_000_000 }, (_, n) => `<w:t>${n}</w:t>`).join('')),
  );
  const packedTight = part(Buffer.alloc(60_000_000, '<w:t>a</w:t>'));
  const lying = part(Buffer.from(`<w:t>${'Long '.repeat(100)}</w:t>`));
  // The directory stands at the end, and says how much an entry holds.
  new DataView(lying.buffer).setUint32(lying.length - 22 - 63 + 24, 10, true);
  const reader = openFileReader({ memory: 32 });
  const files = [
    put('a', 'Before'),
    put('b', huge, 100_000_000),
    put('c', lying),
    put('g', packedTight),
    put('d', contract.subarray(0, 900)),
    put('e', 'After'),
  ];
  const read = await Promise.all(files.map((file) => reader.read(file)));
  expect(read.map((one) => (one.ok ? one.text : one.ok))).toEqual([
    'Before',
    false,
    false,
    false,
    false,
    'After',
  ]);
  const hasty = openFileReader({ longest: 1 });
  expect(await hasty.read(put('f', contract))).toMatchObject({ ok: false });
  reader.close();
  rmSync(folder, { recursive: true });
});
