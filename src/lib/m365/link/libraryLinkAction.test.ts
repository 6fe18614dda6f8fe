/*
 * Submits forms to libraryLinkAction with a mocked bridge and checks the outcome: ids that are
 * refused unasked, refusals passed on, a copy still pending, and a file that opens. The helper
 * submit also counts the bridge calls, which shows whether a form was stopped before the request.
 */
import { expect, test, vi } from 'vitest';
import { libraryLinkAction } from './libraryLinkAction.ts';

vi.mock('$app/forms', () => ({}));
vi.mock('$app/navigation', () => ({}));

const refused = { ok: false, status: 409, reason: null, subjects: [], retryAfter: null };

async function submit(fields: Record<string, string>, answer: object = refused) {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) form.set(name, value);
  const invoke = vi.fn(async () => answer);
  const address = new URL('http://client/library/onedrive');
  const outcome = await libraryLinkAction.submit(form, { invoke } as never, address);
  return { outcome, asked: invoke.mock.calls.length };
}

const file = { driveId: 'd', itemId: 'i', how: 'copy' };

// An id may have 512 characters, so 513 fail, as does the invisible U+200B. An unknown reason such
// as "moon" becomes "failed", and a null status becomes 502. A 503 is pending only with a
// retryAfter, even 0; a success without an id is a 502.
test.each([
  [{ ...file, itemId: 'i'.repeat(513) }, refused, 400, { refusal: 'not_found' }],
  [{ ...file, itemId: 'a\u200Bb' }, refused, 400, { refusal: 'not_found' }],
  [{ how: 'copy' }, refused, 400, { refusal: 'not_found' }],
  [file, { ...refused, reason: 'forbidden' }, 409, { refusal: 'forbidden' }],
  [file, { ...refused, reason: 'moon' }, 409, { refusal: 'failed' }],
  [file, { ...refused, status: null }, 502, { refusal: 'failed' }],
  [file, { ...refused, status: 503 }, 503, { refusal: 'failed' }],
  [file, { ...refused, status: 503, retryAfter: 0 }, 503, { pending: { retryAfter: 0 } }],
  [file, { ok: true, body: {} }, 502, { refusal: 'failed' }],
])('%j answered by %j ends with %s and %j', async (fields, answer, status, told) => {
  const { outcome, asked } = await submit(fields, answer);
  expect(outcome).toEqual({ ok: false, status, data: { m365Add: { how: 'copy', ...told } } });
  // Among these cases only the bad ids give 400, and they must never reach the bridge.
  expect(asked).toBe(status === 400 ? 0 : 1);
});

test('a file that has come opens', async () => {
  const { outcome } = await submit(file, { ok: true, body: { id: 'a1' } });
  expect(outcome).toEqual({ ok: true, location: '/artifact/a1' });
});
