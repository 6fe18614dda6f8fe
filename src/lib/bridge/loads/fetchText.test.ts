/*
 * Runs `fetchJson` against answers that succeed, refuse, break off or never come, and checks what
 * is left of each.
 */
import { expect, test } from 'vitest';
import { fetchJson } from './fetchText.ts';

/**
 * Errors the body only, so the status 200 has arrived and is kept while `ok` turns false.
 */
const cut = new ReadableStream({ start: (body) => body.error(new Error('cut off')) });

test.each<[string, () => Promise<Response>, object | null]>([
  ['JSON', async () => Response.json([1], { status: 201 }), { ok: true, status: 201, body: [1] }],
  ['a page', async () => new Response('<html>'), { ok: true, body: null }],
  [
    'a refusal',
    async () => Response.json({ a: 1 }, { status: 404 }),
    { ok: false, body: { a: 1 } },
  ],
  ['a body that breaks off', async () => new Response(cut), { ok: false, status: 200, body: null }],
  ['no answer', () => Promise.reject(new TypeError('Failed to fetch')), null],
])('%s', async (_, fetch, read) => {
  const answer = await fetchJson(fetch, 'http://localhost/x');
  if (read === null) expect(answer).toBeNull();
  else expect(answer).toMatchObject(read);
});
