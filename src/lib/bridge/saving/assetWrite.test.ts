import { expect, it } from 'vitest';
import { assetWriteOutcome, readAssetWriteReply, useKeepalive } from './assetWrite.ts';

it.each([
  [200, { etag: 'a', changed: false }, {}, { kind: 'ok', etag: 'a', changed: false }],
  [200, 'no JSON', { etag: 'W/"b"' }, { kind: 'ok', etag: 'b', changed: true }],
  [412, { reason: 'etag_mismatch', etag: 'c' }, {}, { kind: 'conflict', etag: 'c' }],
  [428, {}, {}, { kind: 'conflict', etag: null }],
  [412, { reason: 'room_moved' }, {}, { kind: 'moved' }],
  [201, {}, {}, { kind: 'error', status: 201 }],
  [503, {}, { 'retry-after': '3600' }, { kind: 'error', status: 503, retryAfterMs: 300_000 }],
])('reads what a write came to: %i %o', async (status, body, headers, outcome) => {
  const text = typeof body === 'string' ? body : JSON.stringify(body);
  const reply = await readAssetWriteReply(new Response(text, { status, headers: { ...headers } }));
  expect(assetWriteOutcome({ status, ...reply })).toEqual(outcome);
});

it('outlives the page only where browsers allow it', () => {
  expect([useKeepalive(false, true, 60_000), useKeepalive(false, true, 60_001)]).toEqual([
    true,
    false,
  ]);
});
