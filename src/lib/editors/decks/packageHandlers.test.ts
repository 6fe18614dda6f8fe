import { expect, test } from 'vitest';
import { typedInvoke } from '#lib/bridge/access/bridge.ts';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { WebApiClient } from '#lib/bridge/api/webApiClient.ts';
import { packageHandlers } from './packageHandlers.ts';

const MANIFEST = 'dovrane-manifest.json';
// Longer than what is read of texts.
const notes = 'a'.repeat(3_000_000);
const deck = {
  [MANIFEST]: '{"entry":"deck one.json"}',
  'deck one.json': JSON.stringify({ slides: [], notes }),
};

/** Opens an artefact that has these files. */
function open(path: string, files: Readonly<Record<string, string>>) {
  const tokens = createTokenStore();
  const client = new WebApiClient(
    () => 'http://localhost',
    tokens,
    async (request) => {
      const { pathname } = new URL(request instanceof Request ? request.url : String(request));
      const name = decodeURIComponent(pathname.replace('/v1/library-artifacts/1/asset/', ''));
      const text = files[name];
      if (text === undefined) return Response.json({ error: 'not_found' }, { status: 404 });
      return new Response(text);
    },
  );
  const tools = { client, tokens, invoke: typedInvoke(() => Promise.reject(new Error('No call'))) };
  return packageHandlers['dvp:open'].answer({ path }, tools);
}

test('a package of the library opens with its first file', async () => {
  expect(await open('artifact://art_1', deck)).toEqual({
    ok: true,
    sessionId: 'artifact://art_1',
    manifest: { entry: 'deck one.json' },
    entry: { slides: [], notes },
  });
});

test.each([
  ['is none of the library', 'talks/a.dvp', deck, /expects a `artifact:.*got "talks\/a\.dvp"/],
  ['cannot be read', 'artifact://art_1', { ...deck, [MANIFEST]: '{' }, /manifestUnreadable/],
  ['has no first file', 'artifact://art_1', { [MANIFEST]: '{}' }, /manifestNamesNoEntry/],
  [
    'names a file of others',
    'artifact://art_1',
    { [MANIFEST]: '{"entry":"../x"}' },
    /manifestNamesNoEntry/,
  ],
  [
    'has a broken first file',
    'artifact://art_1',
    { ...deck, 'deck one.json': '' },
    /^deck one.json illisible$/,
  ],
])('a package that %s says so', async (_, path, files, error) => {
  expect(await open(path, files)).toMatchObject({ ok: false, error: expect.stringMatching(error) });
});
