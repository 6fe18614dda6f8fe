import { afterEach, expect, it, vi } from 'vitest';
import { webAssetStore } from './assetStore.ts';

afterEach(() => void vi.unstubAllGlobals());

const answering = (...answers: Response[]) => {
  const fetch = vi.fn<typeof globalThis.fetch>(async () => answers.shift() ?? Response.error());
  vi.stubGlobal('fetch', fetch);
  return fetch;
};

it('reads and writes a file whatever it is called, and no other', async () => {
  const fetch = answering(new Response('one'), Response.json({ etag: 'b' }));
  const store = webAssetStore('a', { engine: 'deck', apiBase: 'https://x/' });
  expect(new TextDecoder().decode((await store.readAsset('a #1?.md')) ?? undefined)).toBe('one');
  expect(
    await store.writeAsset('a #1?.md', new Uint8Array([255]), 'a', false, {
      roomEpoch: 2,
      orOver: ['earlier'],
    }),
  ).toEqual({ status: 200, etag: 'b', changed: true, reason: null });
  const [address, request] = fetch.mock.lastCall ?? [];
  expect(address).toBe('https://x/v1/library-artifacts/a/asset/a%20%231%3F.md');
  expect(request).toMatchObject({ method: 'PUT', body: '{"contentBase64":"/w==","roomEpoch":2}' });
  expect(Object.fromEntries(new Headers(request?.headers))).toMatchObject({
    'if-match': '"a", "earlier"',
    'dovrane-engine': 'deck/4',
  });
  await expect(store.readAsset('../b')).rejects.toThrow('cannot stand in an address');
});

it.each([
  [404, null],
  [403, 'SessionExpiredError'],
  [502, 'asset read refused: HTTP 502 on a.md'],
])('answers a file that cannot be read: %i', async (status, expected) => {
  answering(new Response('', { status }));
  const read = webAssetStore('a').readAsset('a.md');
  expect(await read.catch(String)).toEqual(expected && expect.stringContaining(expected));
});

it('sends what a page may still send as it closes, counted as it is sent', async () => {
  const fetch = answering(Response.json({}), Response.json({}));
  const store = webAssetStore('a');
  for (const size of [44_000, 60_000]) {
    await store.writeAsset('a.dvo', new Uint8Array(size), 'a', true);
  }
  // Browsers refuse more than 64 kB, and base64 is a third longer than the file.
  expect(fetch.mock.calls.map(([, request]) => request?.keepalive)).toEqual([true, false]);
});
