import { openZip } from '@dovrane/engines/office/zip.ts';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { makeArtifact } from '../artifacts/artifacts.ts';
import { keepContent, readContent } from '../common/contents.ts';
import { beginDeck } from '../decks/exportDeck.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { uploadedSize } from '../uploads/uploads.ts';

const MB = 1024 * 1024;

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

function store(
  kind: string,
  title: string,
  contents: Iterable<readonly [path: string, content: Uint8Array]>,
  size?: number,
): string {
  const { service } = running;
  const files = Array.from(contents, ([path, bytes]) => ({
    path,
    sha256: keepContent(service, bytes),
    size: size ?? bytes.length,
  }));
  return makeArtifact(service, { ownerId: ada.accountId, kind, title, files }).id;
}

const attach = async (person: Person, artifactIds: string[], more: object = {}) =>
  Object(await person.json('POST', '/v1/mail/attachments', { artifactIds, ...more }));

it('makes of each what others can open, and says why of what cannot go', async () => {
  const words = Buffer.from('Tides');
  const ids = [
    store('document', 'Tides', [['current/a.docx', words]]),
    store('dvp', 'Deck', await beginDeck()),
    store('html', 'Page', [
      ['index.html', words],
      ['sea.css', words],
    ]),
    store('repo', 'Code', [['a.ts', words]]),
    store('image', 'Empty', []),
    store('video', 'Film', [['a.mp4', words]], 21 * MB),
    '00000000-0000-4000-8000-000000000000',
  ];
  const { attachments } = await attach(ada, ids);
  expect(attachments).toMatchObject([
    { attachment: { name: 'Tides.docx', size: 5 } },
    { attachment: { name: 'Deck.pptx' } },
    { attachment: { name: 'Page.zip', mimeType: 'application/zip' } },
    { reason: 'artifact_kind_not_exportable' },
    { reason: 'artifact_content_unreadable' },
    { reason: 'artifact_too_large' },
    { reason: 'artifact_not_found' },
  ]);
  const { sha256, size } = attachments[1].attachment;
  expect(uploadedSize(running.service, ada.accountId, sha256)).toBe(size);
  const deck = readContent(running.service, sha256);
  expect(deck && openZip(deck).map(({ name }) => name)).toContain('ppt/presentation.xml');

  const bob = await signIn(running, 'bob@example.org');
  expect(await attach(bob, ids.slice(0, 1))).toEqual({
    attachments: [{ reason: 'artifact_not_found' }],
  });
});

it('fills a mail up to its limit, counting what it carries already', async () => {
  const big = store('document', 'Big', [['a.pdf', Buffer.from('a')]], 12 * MB);
  const small = store('document', 'Small', [['b.pdf', Buffer.from('b')]], 8 * MB);
  const { attachments } = await attach(ada, [big, big, small]);
  expect(attachments).toMatchObject([
    { attachment: { size: 12 * MB } },
    { reason: 'mail_attachments_over_cap' },
    { attachment: { size: 8 * MB } },
  ]);
  const held = await attach(ada, [small], { heldBytes: 12 * MB + 1 });
  expect(held.attachments).toEqual([{ reason: 'mail_attachments_over_cap' }]);
  expect(await attach(ada, [small], { threadId: 'nobody’s' })).toMatchObject({ status: 404 });
});
