import { rmSync } from 'node:fs';
import * as v from 'valibot';
import { afterEach, expect, test, vi } from 'vitest';
import { elementSourceOf } from '@dovrane/engines/pages/sourceAnchors.ts';
import { keepContent } from '../common/contents.ts';
import { makeArtifact } from '../artifacts/artifacts.ts';
import { writeFile } from '../threads/threadFiles.ts';
import { dataOfKilled, signIn, startTestService, type Person } from '../testService.ts';
import { startTestModel } from '../testModel.ts';
import { openSeat } from './testSeat.ts';

let stops: (() => unknown)[] = [];
afterEach(async () => {
  for (const stop of stops.toReversed()) await stop();
  stops = [];
});

async function started(options: Parameters<typeof startTestService>[0] = {}) {
  const running = await startTestService(options);
  stops.push(running.stop);
  return { running, ada: await signIn(running) };
}
type Running = Awaited<ReturnType<typeof started>>['running'];

const INDEX = '<!doctype html>\n<h1>Shop</h1>\n<p>Open on Monday</p>\n';

function makePage({ service }: Running, { accountId }: Person): string {
  const file = (path: string, text: string) => {
    const bytes = Buffer.from(text);
    return { path, sha256: keepContent(service, bytes), size: bytes.length };
  };
  const files = [file('index.html', INDEX), file('style.css', 'h1 { color: red }\n')];
  const metadata = { primaryFile: 'index.html' };
  return makeArtifact(service, { ownerId: accountId, kind: 'html', title: 'Shop', metadata, files })
    .id;
}

const storedIn = async (person: Person, id: string, path = 'index.html') =>
  (await person.send('GET', `/v1/library-artifacts/${id}/asset/${path}`)).text();

/** Has an agent do something, with the page beside the conversation. */
async function ask(person: Person, objective: string, activeArtifactId?: string) {
  const { id: threadId } = Object(await person.json('POST', '/v1/threads', {}));
  const asked = { threadId, objective, locale: 'en', activeArtifactId };
  const { id } = Object(await person.json('POST', '/v1/runs', asked));
  await vi.waitFor(async () =>
    expect(Object(await person.json('GET', `/v1/run/${id}`)).status).toBe('completed'),
  );
  const { events } = Object(await person.json('GET', `/v1/run/${id}/events?limit=500`));
  const made: string | undefined = events.find(
    ({ eventType }: { eventType: string }) => eventType === 'artifact.created',
  )?.payload.artifactId;
  return { threadId, made };
}

test('what people and files write joins in the room, is stored from there, and outlasts the service', async () => {
  const { running, ada } = await started();
  const id = makePage(running, ada);
  const seat = openSeat(running, ada, id);
  seat.page.setText('index.html', INDEX.replace('Shop', 'Our shop'));

  const contentBase64 = Buffer.from(INDEX.replace('Monday', 'Friday')).toString('base64');
  await ada.json('PUT', `/v1/library-artifacts/${id}/asset/index.html`, { contentBase64 });
  const joined = INDEX.replace('Shop', 'Our shop').replace('Monday', 'Friday');
  await vi.waitFor(() => expect(seat.page.text('index.html')).toBe(joined));
  expect(await storedIn(ada, id)).toBe(joined);

  seat.page.setText('style.css', 'h1 { color: blue }\n');
  seat.leave();
  expect(await storedIn(ada, id, 'style.css')).toBe('h1 { color: blue }\n');

  openSeat(running, ada, id).page.setText('style.css', 'h1 { color: green }\n');
  const data = dataOfKilled(running);
  stops.push(() => rmSync(data, { recursive: true }));
  const next = await started({ data });
  openSeat(next.running, next.ada, id);
  expect(await storedIn(next.ada, id, 'style.css')).toBe('h1 { color: green }\n');
});

test('a restored version begins anew, and whoever was in the room is sent away', async () => {
  const { running, ada } = await started();
  const id = makePage(running, ada);
  const seat = openSeat(running, ada, id);
  seat.page.setText('index.html', 'Nonsense');
  const { version } = Object(
    await ada.json('PUT', `/v1/library-artifacts/${id}/page`, { ...PAGE, roomEpoch: 1 }),
  );
  expect([version, await storedIn(ada, id)]).toEqual([2, 'Nonsense']);
  seat.page.setText('index.html', 'Not stored yet');
  const restore = { version: 2, expectedHead: 2 };
  const address = `/v1/library-artifacts/${id}`;
  expect(await ada.json('POST', `${address}/restore`, restore)).toMatchObject({ version: 4 });
  expect(await (await ada.send('GET', `${address}/asset/index.html?version=3`)).text()).toBe(
    'Not stored yet',
  );
  await vi.waitFor(() => expect(seat.endedWith()).toBe('room-too-old'));
  expect(openSeat(running, ada, id).page.text('index.html')).toBe('Nonsense');
  const late = await ada.json('PUT', `/v1/library-artifacts/${id}/page`, { ...PAGE, roomEpoch: 1 });
  expect(late).toMatchObject({ reason: 'room_moved' });
});

const PAGE = {
  entry: 'index.html',
  texts: [{ relPath: 'index.html', content: '<h1>Saved</h1>' }],
  assets: [],
};

test('without a room, a page is saved as a whole by whoever knows its newest version', async () => {
  const { running, ada } = await started();
  const id = makePage(running, ada);
  const save = (page: object, version: number) =>
    ada.json('PUT', `/v1/library-artifacts/${id}/page`, page, { 'if-match': `"${version}"` });
  expect(await save(PAGE, 1)).toEqual({ version: 2, changed: true });
  expect(await save(PAGE, 1)).toMatchObject({ reason: 'head_moved' });
  expect(await save(PAGE, 2)).toEqual({ version: 2, changed: false });
  const { files } = Object(await ada.json('GET', `/v1/library-artifacts/${id}/manifest`));
  expect(files).toMatchObject([{ relPath: 'index.html' }]);
  const foreign = { relPath: 'x.png', sha256: keepContent(running.service, Buffer.from('secret')) };
  expect(
    (
      await ada.send(
        'PUT',
        `/v1/library-artifacts/${id}/page`,
        { ...PAGE, assets: [foreign] },
        { 'if-match': '"2"' },
      )
    ).status,
  ).toBe(404);
});

test('an agent makes a shop’s page, writes there with people, and its work is taken back alone', async () => {
  const { running, ada } = await started();
  const { made = '' } = await ask(ada, 'Make a web page for my bakery');
  const seat = openSeat(running, ada, made);
  const { page } = seat;
  expect(page.files().map(({ path }) => path)).toEqual([
    'goods.js',
    'goods.json',
    'index.html',
    'pictures/door.svg',
    'pictures/shelf.svg',
    'style.css',
  ]);
  const before = page.text('index.html') ?? '';
  expect(before).toContain('<h1>My bakery</h1>');

  await ask(ada, 'Make it more colourful', made);
  page.setText(
    'index.html',
    (page.text('index.html') ?? '').replace('My bakery</h1>', 'Ada’s</h1>'),
  );
  expect(page.text('index.html')).toContain('magenta');
  const [, loud] = page.runs();
  expect(loud?.spans.every(({ path }) => path === 'index.html')).toBe(true);
  expect(page.undoRun(loud?.key ?? '')).toBe(true);
  expect(page.text('index.html')).toBe(before.replace('My bakery</h1>', 'Ada’s</h1>'));
});

test('an agent goes on with a page when the service was killed, and writes each line once', async () => {
  const { running, ada } = await started({ instant: false });
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  const objective = '/play shopPage A page for my bakery';
  const { id: runId } = Object(await ada.json('POST', '/v1/runs', { threadId, objective }));
  const pageOf = ({ service }: Running) =>
    v.parse(
      v.optional(v.object({ id: v.string() })),
      service.database.sql.get`SELECT id FROM artifacts WHERE origin_thread_id = ${threadId}`,
    )?.id;
  const id = await vi.waitFor(() => pageOf(running) ?? expect.fail('not begun'), 20_000);
  const { page, leave } = openSeat(running, ada, id);
  await vi.waitFor(() => expect(page.text('style.css')).toMatch(/max-width/), 20_000);
  page.setText('index.html', (page.text('index.html') ?? '').replace('</h1>', ', Ada’s</h1>'));
  const data = dataOfKilled(running);
  stops.push(() => rmSync(data, { recursive: true }));
  leave();

  const next = await started({ data });
  await vi.waitFor(async () =>
    expect(Object(await next.ada.json('GET', `/v1/run/${runId}`)).status).toBe('completed'),
  );
  const written = openSeat(next.running, next.ada, id).page;
  const once = await ask(next.ada, objective);
  const whole = openSeat(next.running, next.ada, once.made ?? '').page;
  for (const path of whole.textPaths()) {
    expect(written.text(path)?.replace(', Ada’s', '')).toBe(whole.text(path));
  }
  expect(written.text('index.html')).toContain(', Ada’s</h1>');
});

test('a model writes a whole file that people have changed since it was read, and both stay', async () => {
  const model = await startTestModel((_, turn) => {
    const hours = ['', 'Monday from nine', 'Monday from ten'][turn];
    if (turn === 0) return [{ call: 'read_web_page', args: { artifact: id } }];
    if (hours === undefined) return ['Done.'];
    if (turn === 1) page.setText('index.html', INDEX.replace('Shop', 'Our shop'));
    const files = [{ path: 'index.html', text: INDEX.replace('Monday', hours) }];
    return [{ call: 'change_web_page', args: { artifact: id, files } }];
  });
  stops.push(model.stop);
  const { running, ada } = await started({ model: { address: model.address } });
  const id = makePage(running, ada);
  const { page } = openSeat(running, ada, id);
  await ask(ada, 'Say when we open', id);
  expect(page.text('index.html')).toBe(
    INDEX.replace('Shop', 'Our shop').replace('Monday', 'Monday from ten'),
  );
  expect(JSON.stringify(model.requests[0])).toContain('use read_web_page and change_web_page');
});

test('an agent that is called in a comment changes the element that it points at, and answers there', async () => {
  const { running, ada } = await started();
  const id = makePage(running, ada);
  const { page } = openSeat(running, ada, id);
  const source = elementSourceOf(page, 'index.html', {
    locator: '1/1',
    tag: 'p',
    text: 'Open on Monday',
  });
  page.setText('index.html', INDEX.replace('<h1>', '<p>New</p>\n<h1>'));
  const elements = [{ locator: '1/1', tag: 'p' }];
  const comment = {
    clientId: crypto.randomUUID(),
    body: '@Dovrane smaller, please',
    mentions: [{ kind: 'agent' }],
    anchor: { type: 'page', path: 'index.html', elements, source },
  };
  await ada.json('POST', `/v1/library-artifacts/${id}/comments`, comment);
  await vi.waitFor(() =>
    expect(page.text('index.html')).toContain('<p style="zoom: 0.6">Open on Monday</p>'),
  );
  await vi.waitFor(async () => {
    const { comments } = Object(await ada.json('GET', `/v1/library-artifacts/${id}/comments`));
    expect(comments).toHaveLength(2);
  });
});

test('a file of a conversation opens as a page, and what is written there later goes to the page', async () => {
  const { running, ada } = await started();
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  const place = { accountId: ada.accountId, threadId };
  writeFile(running.service, place, 'site/index.html', '<link href="a/b.css"><img src=c.svg>');
  writeFile(running.service, place, 'site/a/b.css', 'h1 { background: url(../c.svg) }');
  writeFile(running.service, place, 'site/c.svg', '<svg/>');
  writeFile(running.service, place, 'site/other.txt', 'Not named');
  const open = () =>
    ada.json('POST', `/v1/thread/${threadId}/files/open-page`, { relPath: 'site/index.html' });
  const { artifactId } = Object(await open());
  expect(await open()).toEqual({ artifactId });
  const { page } = openSeat(running, ada, artifactId);
  expect(page.textPaths()).toEqual(['a/b.css', 'c.svg', 'index.html']);
  writeFile(running.service, place, 'site/a/b.css', 'h1 { color: red }');
  await vi.waitFor(() => expect(page.text('a/b.css')).toBe('h1 { color: red }'));
});

test('a hand-off leads its person on for a minute, and nobody else', async () => {
  const { running, ada } = await started();
  const id = makePage(running, ada);
  const { action, token, to } = Object(await ada.json('GET', `/v1/artifact/${id}/hand-off`));
  const post = async (person: Person, jwt: string) => {
    const body = new URLSearchParams({ jwt, to, lang: 'en' });
    const { cookie } = person;
    const address = running.address + action;
    const answer = await fetch(address, {
      method: 'POST',
      body,
      headers: { cookie },
      redirect: 'manual',
    });
    return answer.headers.get('location');
  };
  expect(await post(ada, token)).toBe(`/artifact/${id}`);
  expect(await post(await signIn(running, 'bob@example.org'), token)).toBe('/native/sign-in');
  expect(await post(ada, `${token}x`)).toBe('/native/sign-in');
  await ada.send('POST', '/test/clock', { advanceMs: 61_000 });
  expect(await post(ada, token)).toBe('/native/sign-in');
});

test('a frame shows its page to nobody once the session has ended', async () => {
  const { running, ada } = await started();
  const id = makePage(running, ada);
  await ada.json('PUT', `/v1/library-artifacts/${id}/page`, PAGE, { 'if-match': '"1"' });
  const outer = await (await ada.send('GET', `/artifact/${id}/frame?version=1`)).text();
  const [, address = ''] = /<iframe src="([^"]+)"/.exec(outer) ?? [];
  const inner = await fetch(running.address + address);
  expect(await inner.text()).toContain('<h1 data-dv-at="1/0">Shop</h1>');
  expect(inner.headers.get('content-security-policy')).toMatch(
    /^sandbox allow-scripts(?!.*same-origin)/,
  );
  await ada.send('POST', '/auth/logout');
  expect((await fetch(running.address + address)).status).toBe(404);
});

test('only who may write lets a page load from other hosts, and only these', async () => {
  const { running, ada } = await started();
  const id = makePage(running, ada);
  const bob = await signIn(running, 'bob@example.org');
  const target = { targetType: 'artifact', targetId: id, docTitle: 'Shop' };
  const invite = { ...target, email: 'bob@example.org', permission: 'commenter' };
  await ada.json('POST', '/v1/access/invites', invite);
  const allow = async (person: Person, host: string, kind: string) => {
    const outside = [{ host, kind }];
    return (await person.send('POST', `/v1/library-artifacts/${id}/hosts`, { outside })).status;
  };
  expect(await allow(bob, 'far.example', 'pictures')).toBe(403);
  expect(await allow(ada, 'far.example; script-src *', 'pictures')).toBe(400);
  expect(await allow(ada, '*', 'pictures')).toBe(400);
  expect(await allow(ada, 'far.example:81', 'pictures')).toBe(200);
  expect(await allow(ada, 'films.example', 'pages')).toBe(200);

  const outer = await bob.send('GET', `/artifact/${id}/frame`);
  expect(outer.headers.get('content-security-policy')).toContain("frame-src 'self' data: blob:;");
  const [, address = ''] = /<iframe src="([^"]+)"/.exec(await outer.text()) ?? [];
  const { headers } = await fetch(running.address + address);
  const policy = headers.get('content-security-policy')?.split('; ') ?? [];
  const hostsOf = (name: string) =>
    policy.find((one) => one.startsWith(name))?.match(/(?<= )[\w.:]+\.example\S*/g);
  expect(hostsOf('default-src')).toEqual(['far.example:81', 'films.example']);
  // Its pages would be bound by no rule of ours.
  expect(hostsOf('frame-src')).toEqual(['films.example']);

  const hosts = `/v1/library-artifacts/${id}/hosts`;
  expect((await bob.send('DELETE', `${hosts}/films.example`)).status).toBe(403);
  const left = { hosts: [{ host: 'films.example', framed: true }] };
  expect(await ada.json('DELETE', `${hosts}/far.example%3A81`)).toEqual(left);
  expect(await bob.json('GET', hosts)).toEqual(left);
});
