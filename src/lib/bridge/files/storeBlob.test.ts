import { afterEach, expect, it, test, vi } from 'vitest';
import { translate } from '#lib/core/translate.svelte.ts';
import { sha256Hex } from '../api/hex.ts';
import { createTokenStore } from '../api/tokenStore.ts';
import { WebApiClient } from '../api/webApiClient.ts';
import { storeBlob } from './storeBlob.ts';
import { waitWhileVerifying } from './waitWhileVerifying.ts';

afterEach(() => vi.unstubAllGlobals());

const bytes = new TextEncoder().encode('A photograph').buffer;
const sha256 = await sha256Hex(bytes);

const MISSING = ['check', 200, { missing: [sha256] }] as const;
const ADDRESS = [
  'upload-url',
  200,
  { uploadUrl: 'https://storage/7', uploadHeaders: { 'x-key': '7' } },
] as const;
const PUT = ['PUT', 200, {}] as const;
const statusOf = (state: string) => ({
  state,
  sha256,
  sizeBytes: 12,
  verifiedBytes: 0,
  queued: false,
});
const refusal = (reason: string) => ({ reason, detail: 'No.' });

type Step = readonly [request: string, status: number | 'lost', answer?: object];

/** A service and its storage that expect these requests, in this order. */
function serve(steps: readonly Step[]) {
  const left = [...steps];
  const sent: RequestInit[] = [];
  const answer: typeof fetch = async (input, init = {}) => {
    const [request = 'none', status = 0, body = {}] = left.shift() ?? [];
    expect(`${init.method} ${String(input)}`).toContain(request);
    sent.push(init);
    if (status === 'lost') throw new TypeError('Failed to fetch');
    return Response.json(body, { status });
  };
  vi.stubGlobal('fetch', answer);
  const client = new WebApiClient(() => '', createTokenStore());
  return {
    left,
    sent,
    stored: () => storeBlob(client, bytes, 'image/png', { pausesMs: [0, 0, 0] }),
  };
}

test.each<[string, readonly Step[], string | true]>([
  ['that is there already', [['check', 200, { missing: [] }]], true],
  ['that came in meanwhile', [MISSING, ['upload-url', 200, { alreadyThere: true }]], true],
  ['that is new', [MISSING, ADDRESS, PUT, ['confirm', 200, statusOf('stored')]], true],
  [
    'that is looked at for a while',
    [
      MISSING,
      ADDRESS,
      PUT,
      ['confirm', 200, statusOf('verifying')],
      [sha256, 200, statusOf('verifying')],
      [sha256, 200, statusOf('stored')],
    ],
    true,
  ],
  [
    'that somebody else is sending',
    [MISSING, ['upload-url', 409, refusal('blob_verifying')], [sha256, 200, statusOf('stored')]],
    true,
  ],
  [
    'that is held back',
    [MISSING, ['upload-url', 409, refusal('blob_held')]],
    translate('bridge.blobDigestHeld'),
  ],
  [
    'that was damaged on the way',
    [MISSING, ADDRESS, PUT, ['confirm', 422, refusal('blob_digest_mismatch')]],
    translate('bridge.blobDigestMismatch'),
  ],
  [
    'that vanishes while it is looked at',
    [MISSING, ADDRESS, PUT, ['confirm', 200, statusOf('verifying')], [sha256, 404]],
    translate('bridge.blobVerifyUnfinished'),
  ],
  ['that the storage refuses', [MISSING, ADDRESS, ['PUT', 403]], 'S3 PUT failed (403)'],
  ['of somebody signed out', [['check', 401]], 'unauthorized: HTTP 401'],
  [
    'whose line breaks twice, the second time after the last byte',
    [
      MISSING,
      ADDRESS,
      ['PUT', 'lost'],
      MISSING,
      ADDRESS,
      PUT,
      ['confirm', 'lost'],
      ['check', 200, { missing: [] }],
    ],
    true,
  ],
  [
    'without a network',
    Array.from({ length: 4 }, () => ['check', 'lost'] as const),
    'network: Failed to fetch',
  ],
])('a file %s', async (_, steps, outcome) => {
  const { stored, left } = serve(steps);
  expect(await stored()).toEqual(
    outcome === true ? { ok: true, sha256 } : { ok: false, error: outcome },
  );
  expect(left).toEqual([]);
});

it('sends the bytes to the storage as they are, with its own headers alone', async () => {
  const { sent, stored } = serve([MISSING, ADDRESS, PUT, ['confirm', 200, statusOf('stored')]]);
  await stored();
  const { body, headers } = sent[2] ?? {};
  expect(headers).toEqual({ 'x-key': '7' });
  expect(await (body as Blob).text()).toBe('A photograph');
});

it('gives up a look that takes too long, and says what stood in the way', async () => {
  let at = 0;
  const look = vi.fn(async () => {
    at += 400;
    return { failed: 'offline' };
  });
  const options = { deadlineMs: 1000, retryMs: 0, now: () => at };
  const wait = await waitWhileVerifying(statusOf('verifying'), look, options);
  expect(wait).toEqual({ confirmed: false, reason: 'transport', message: 'offline' });
  expect(look).toHaveBeenCalledTimes(3);
});
