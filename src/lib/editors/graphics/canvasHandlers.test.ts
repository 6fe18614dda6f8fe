import { beforeEach, expect, it, test, vi } from 'vitest';
import { typedInvoke } from '#lib/bridge/access/bridge.ts';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { WebApiClient } from '#lib/bridge/api/webApiClient.ts';
import { fileHandlers } from '#lib/bridge/files/fileHandlers.ts';
import { canvasHandlers } from './canvasHandlers.ts';

const READ = 'a'.repeat(64);
const WRITTEN = 'b'.repeat(64);
const answer = vi.fn<(request: Request) => Promise<Response>>();
const tokens = createTokenStore();
const newTools = () => ({
  client: new WebApiClient(
    () => 'http://localhost',
    tokens,
    (address, init) => answer(new Request(address, init)),
  ),
  tokens,
  invoke: typedInvoke(() => Promise.reject(new Error('No call'))),
});

let tools = newTools();
beforeEach(() => {
  tools = newTools();
  answer.mockReset();
  answer.mockImplementation(async ({ method }) =>
    method === 'GET'
      ? Response.json({ ok: true, etag: READ, dataUrl: `data:;base64,${btoa('{}')}` })
      : Response.json({ etag: WRITTEN, version: 3, fromVersion: 2, changed: true }),
  );
});

const write = (more: { etag?: string } = {}) =>
  canvasHandlers['artifact:writeCanvas'].answer(
    { artifactId: 'art_1', canvasJson: '{}', ...more },
    tools,
  );
const lastCondition = () => answer.mock.lastCall?.[0].headers.get('If-Match');

it('writes a drawing on the one that was last read or written, or on the one that is named', async () => {
  await write();
  expect(lastCondition()).toBeNull();
  tools = newTools();
  for (const path of ['artifact://1/canvas.json', 'artifact://1/notes.md']) {
    await fileHandlers['file:read'].answer({ path }, tools);
  }
  expect(await write()).toEqual({ newVersion: 3, fromVersion: 2, branched: false, etag: WRITTEN });
  expect(lastCondition()).toBe(`"${READ}"`);
  await write();
  expect(lastCondition()).toBe(`"${WRITTEN}"`);
  // What else was read on this page since is nothing that this drawing stands on.
  await write({ etag: READ });
  expect(lastCondition()).toBe(`"${READ}"`);
});

it('tells that somebody else has changed the drawing', async () => {
  answer.mockResolvedValue(Response.json({ reason: 'etag_mismatch' }, { status: 412 }));
  await expect(write()).rejects.toMatchObject({ kind: 'precondition_failed' });
});

test.each([
  [200, { relPath: `current/m-${READ}.png`, sha256: READ }, { ok: true }],
  [200, { relPath: '../m.png', sha256: READ }, { error: 'the api answered no layer path' }],
  [413, { detail: 'Too large.' }, { error: 'validation: Too large.' }],
])('a picture that the service answers with %i and %j', async (status, body, told) => {
  answer.mockResolvedValue(Response.json(body, { status }));
  const store = canvasHandlers['artifact:writeAssetFromDataUrl'].answer;
  const stored = await store({ artifactId: 'art_1', dataUrl: 'data:image/png;base64,AA' }, tools);
  expect(stored).toMatchObject(told);
});
