import { afterAll, beforeAll, expect, test } from 'vitest';
import type { BlogPost } from '#lib/bridge/wire/blogPosts.ts';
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

const paths = ['current/flow.json', 'current/media/a b.svg', 'current/media/other.svg'];

/** A lesson with two pictures, and the address under which posts show its files. */
async function makeLesson(owner = ada) {
  const files = await Promise.all(
    paths.map(async (path) => ({ path, sha256: await upload(owner, path), size: path.length })),
  );
  const { accountId: ownerId } = owner;
  const { id } = makeArtifact(running.service, { ownerId, kind: 'dvf', title: 'Bees', files });
  const asked = {
    targetType: 'artifact',
    targetId: id,
    permission: 'viewer',
    password: null,
    expiresAt: null,
    downloadAllowed: false,
    forPosts: true,
  };
  const share = async () => Object(await owner.json('POST', '/v1/shares', asked)).shareCode;
  const code = await share();
  expect(await share()).toBe(code);
  const at = (path: string) =>
    `/api/share/${code}/asset/${path.split('/').map(encodeURIComponent).join('/')}`;
  return { id, code, at };
}

const post = (more: Partial<BlogPost> = {}): BlogPost => ({
  translationKey: 'bees',
  locale: 'en',
  slug: 'bees',
  status: 'published',
  title: 'Bees & <wasps>',
  tags: [],
  blocks: [],
  sources: [],
  ...more,
});

const publish = (person: Person, artifact: string, body: BlogPost) =>
  person.send('POST', `/v1/admin/blog?artifact=${artifact}`, body);

/** Somebody without an account. */
const read = async (path: string) => {
  const answer = await fetch(running.address + path);
  return { status: answer.status, text: await answer.text(), headers: answer.headers };
};

test('everybody reads a post with its pictures, and nothing else of the lesson', async () => {
  const { id, code, at } = await makeLesson();
  const [flow = '', shown = '', other = ''] = paths.map(at);
  expect((await read(shown)).status).toBe(404);
  const blocks: BlogPost['blocks'] = [
    { type: 'paragraph', text: 'They **dance**, [1] <script>alert(1)</script>' },
    { type: 'image', url: `http://localhost:1${shown}`, alt: 'A "bee"' },
    { type: 'image', url: 'https://pictures.example/wasp.png', alt: '' },
    { type: 'code', lang: 'text', text: '<b>' },
  ];
  const sources = [
    { n: '1', title: 'On bees', label: '', url: '', authors: 'K. F.', year: '', publisher: '' },
  ];
  const sent = await publish(ada, id, post({ blocks, sources }));
  expect([sent.status, await sent.json()]).toEqual([201, { slug: 'bees' }]);

  const page = await read('/blog/bees?lang=en');
  expect(page.text).toContain('<h1>Bees &amp; &lt;wasps&gt;</h1>');
  expect(page.text).toContain('They <strong>dance</strong>');
  expect(page.text).toContain(`src="${shown}" alt="A &quot;bee&quot;"`);
  expect(page.text).toMatch(/href="#source-1".*<li id="source-1">On bees, K\. F\./s);
  expect(page.text).not.toContain('<script');
  expect(page.headers.get('content-security-policy')).toContain(
    "img-src 'self' https://pictures.example;",
  );
  expect((await read(shown)).text).toBe(paths[1]);
  for (const path of [flow, other, `/api/share/${code}`]) {
    expect((await read(path)).status, path).toBe(404);
  }
  expect(await ada.json('GET', `/v1/shares?targetType=artifact&targetId=${id}`)).toEqual([]);

  await ada.send('DELETE', '/v1/admin/blog/bees/en');
  for (const path of ['/blog/bees', shown]) expect((await read(path)).status).toBe(404);
});

test('a post is found in the language that was asked for, and names the others', async () => {
  const [one, two] = [await makeLesson(), await makeLesson()];
  await publish(ada, one.id, post({ slug: 'tides', translationKey: 'tides', title: 'Tides' }));
  const german = { slug: 'gezeiten', locale: 'de', translationKey: 'tides', title: 'Gezeiten' };
  await publish(ada, two.id, post(german));
  const titles = async (path: string) => /<h1>(.*)<\/h1>/.exec((await read(path)).text)?.[1];
  expect(await titles('/blog/tides?lang=de')).toBe('Gezeiten');
  expect(await titles('/blog/tides?lang=it')).toBe('Tides');
  expect((await read('/blog/tides')).text).toMatch(
    /href="\/blog\/gezeiten\?lang=de"[^>]*>Deutsch</,
  );

  // A new address takes the place of the old one, and never that of another lesson.
  await publish(ada, two.id, post({ ...german, slug: 'ebbe' }));
  expect((await read('/blog/gezeiten?lang=de')).status).toBe(404);
  expect((await publish(ada, two.id, post({ slug: 'tides' }))).status).toBe(409);
  expect(await ada.json('GET', `/v1/admin/blog?artifact=${two.id}`)).toMatchObject([
    { slug: 'ebbe', locale: 'de' },
  ]);
  await publish(ada, two.id, post({ ...german, slug: 'ebbe', status: 'draft' }));
  expect((await read('/blog/ebbe')).text).toContain('<h1>Tides');
});

test('only whoever had the first account publishes, and only what is theirs', async () => {
  const bob = await signIn(running, 'bob@example.org');
  expect(await ada.json('GET', '/v1/session')).toMatchObject({ blogAdmin: true });
  expect(await bob.json('GET', '/v1/session')).toMatchObject({ blogAdmin: false });
  const { id } = await makeLesson(bob);
  expect((await publish(bob, id, post({ slug: 'mine' }))).status).toBe(403);
  expect((await publish(ada, id, post({ slug: 'mine' }))).status).toBe(404);
  expect((await bob.send('DELETE', '/v1/admin/blog/tides/en')).status).toBe(403);
});
