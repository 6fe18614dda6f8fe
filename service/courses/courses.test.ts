import { mkdirSync, mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { sourceOf, toDvo } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { snapshotNow } from '@dovrane/engines/deck/edit/snapshotNow.ts';
import { deckOf, slide } from '@dovrane/engines/deck/read/samples/deckOf.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { DECK_FILE, sourceFile } from '#lib/bridge/wire/deckFiles.ts';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import { makeArtifact } from '../artifacts/artifacts.ts';
import { MEGABYTE } from '../common/body.ts';
import { keepContent } from '../common/contents.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { RIVERS, storeCourses, unpacked } from './samples/storedCourses.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let ids: ReturnType<typeof storeCourses>;
const client = mkdtempSync(join(tmpdir(), 'dovrane-client-'));

beforeAll(async () => {
  mkdirSync(join(client, 'players'));
  for (const name of ['lesson', 'diagrams', 'deck', 'scorm', 'cmi5']) {
    writeFileSync(join(client, 'players', `${name}.js`), `play('${name}')`);
  }
  symlinkSync(join(import.meta.dirname, '../../static/slides'), join(client, 'slides'));
  running = await startTestService({ client });
  ada = await signIn(running);
  ids = storeCourses(running.service, ada.accountId);
});
afterAll(async () => {
  await running.stop();
  rmSync(client, { recursive: true });
});

const exported = (id: string, format: string) =>
  ada.send('GET', `/v1/artifacts/art_${id}/export?format=${format}`);

function store(kind: string, contents: Readonly<Record<string, Uint8Array>>): string {
  const files = Object.entries(contents).map(([path, bytes]) => {
    return { path, sha256: keepContent(running.service, bytes), size: bytes.length };
  });
  const artifact = { ownerId: ada.accountId, kind, title: 'Rivers', files };
  return makeArtifact(running.service, artifact).id;
}

const text = (bytes: Uint8Array | undefined) => Buffer.from(bytes ?? []).toString();
const held = (page: string) =>
  JSON.parse(/<script type="application\/json"[^>]*>(.*?)<\/script>/s.exec(page)?.[1] ?? '');

it.each([
  ['lesson', 'scorm12', 'Rivers.scorm12.zip'],
  ['lesson', 'scorm2004', 'Rivers.scorm2004.zip'],
  ['deck', 'scorm12', 'Tides.scorm12.zip'],
  ['deck', 'scorm2004', 'Tides.scorm2004.zip'],
] as const)(
  'the manifest of a %s for %s names all that comes along',
  async (what, format, name) => {
    const answer = await exported(ids[what], format);
    expect(answer.headers.get('content-disposition')).toContain(name);
    const files = await unpacked(answer);
    const manifest = text(files.get('imsmanifest.xml'));
    const named = [...manifest.matchAll(/<file href="([^"]*)"/g)].map(([, href = '']) =>
      decodeURIComponent(href),
    );
    const beside = /\.(xsd|dtd)$|^imsmanifest/;
    expect(named).toEqual([...files.keys()].filter((file) => !beside.test(file)));
    for (const [, schema = ''] of manifest.matchAll(/ (\w+\.xsd)/g))
      expect([...files.keys()]).toContain(schema);
    expect(manifest).toMatch(/masteryscore>80<|minNormalizedMeasure>0.8</);
    expect(text(files.get('index.html'))).toContain(
      `<script src="player/scorm.js" data-format="${format}" data-player="player/${what}.js">`,
    );
  },
);

it('a lesson takes along what it names, and nothing else', async () => {
  const files = await unpacked(await exported(ids.lesson, 'html_standalone'));
  const media = [...files.keys()].filter((name) => name.startsWith('media/'));
  expect(media).toEqual(['media/sea #1.svg', 'media/surf.wav', 'media/tides.webm']);
  const [spring, coast] = held(text(files.get('index.html'))).sections;
  expect(spring).toEqual(RIVERS.sections[0]);
  // Nobody may read a file beside a page on a disk.
  const { src } = coast.blocks[0].props.video.captions[0];
  expect(await (await fetch(src)).text()).toContain('The water comes back.');
  expect(text(files.get('assets/icons.js'))).toContain('"lighthouse"');
  const single = await (await exported(ids.lesson, 'html_single_file')).text();
  expect(held(single)).toMatchObject({ title: RIVERS.title, id: ids.lesson });
  expect(single).toContain("play('lesson')");

  // Only those with a diagram bring what draws it.
  expect([...files.keys()]).toContain('player/diagrams.js');
  expect(single).toContain("play('diagrams')");
  const sections = [{ title: 'Sea', blocks: [] }];
  const plain = store('dvf', { [LESSON_FILE]: Buffer.from(JSON.stringify({ sections })) });
  const few = await unpacked(await exported(plain, 'html_standalone'));
  expect([...few.keys()]).not.toContain('player/diagrams.js');
});

it('a deck takes its pictures and films along, but not what its speaker wrote down', async () => {
  const files = await unpacked(await exported(ids.deck, 'html_standalone'));
  const { files: media } = held(text(files.get('index.html')));
  expect(Object.keys(media)).toEqual(['current/media/sea.png', 'current/media/tides.webm']);
  for (const name of Object.values(media)) expect([...files.keys()]).toContain(name);

  const notes = `<p:notes><p:cSld><p:spTree><p:sp><p:nvSpPr><p:cNvPr id="2" name=""/><p:nvPr><p:ph type="body"/></p:nvPr></p:nvSpPr><p:spPr/><p:txBody><a:p><a:r><a:t>Ask who was there</a:t></a:r></a:p></p:txBody></p:sp></p:spTree></p:cSld></p:notes>`;
  startTogether();
  using deck = new OpenDeck(
    deckOf({
      slides: [slide('')],
      links: { notes: ['notesSlide', 'notes.xml'] },
      files: { 'notes.xml': notes },
    }),
  );
  expect(snapshotNow(deck).slides[0]?.notes).toBe('Ask who was there');
  const { sha256, bytes } = await sourceOf(deck);
  const id = store('dvp', { [DECK_FILE]: toDvo(deck), [sourceFile(sha256)]: bytes });
  const page = text((await unpacked(await exported(id, 'cmi5'))).get('index.html'));
  expect(held(page).deck.slides).toHaveLength(1);
  expect(page).not.toContain('Ask who');
});

it('says why a lesson does not leave', async () => {
  const large = await exported(
    store('dvf', {
      'current/flow.json': Buffer.from(JSON.stringify(RIVERS)),
      'current/media/sea #1.svg': new Uint8Array(41 * MEGABYTE),
    }),
    'html_single_file',
  );
  expect([large.status, await large.json()]).toMatchObject([413, { reason: 'export_too_large' }]);
  const broken = await exported(store('dvf', { 'current/flow.json': Buffer.from('{') }), 'cmi5');
  expect([broken.status, await broken.json()]).toMatchObject([
    409,
    { reason: 'artifact_content_unreadable' },
  ]);
});
