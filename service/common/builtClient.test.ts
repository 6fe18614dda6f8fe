import { createHash } from 'node:crypto';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { RunningService } from '../startService.ts';
import { startTestService } from '../testService.ts';

const client = mkdtempSync(join(tmpdir(), 'dovrane-client-'));
const starter = '\n  import("/_app/immutable/start.js");\n';

let service: RunningService;
beforeAll(async () => {
  mkdirSync(join(client, '_app/immutable'), { recursive: true });
  writeFileSync(join(client, '_app/immutable/start.js'), 'export const words = 1;\n'.repeat(100));
  writeFileSync(join(client, 'favicon.svg'), '<svg/>');
  writeFileSync(join(client, 'index.html'), `<title>Client</title><script>${starter}</script>`);
  service = await startTestService({ client });
});
afterAll(async () => {
  await service.stop();
  rmSync(client, { recursive: true });
});

const page = { accept: 'text/html,*/*' };

test.each([
  { path: '/', headers: page, answers: 'page' },
  { path: '/thread/4/file/notes.txt', headers: page, answers: 'page' },
  { path: '/library', headers: {}, answers: 'page' },
  { path: '/favicon.svg', headers: {}, answers: 'file' },
  { path: '/missing.png', headers: {}, answers: 404 },
  { path: '/_app/immutable/old.js', headers: page, answers: 404 },
  { path: '/native/nothing', headers: page, answers: 404 },
  { path: '/..%2fpackage.json', headers: {}, answers: 404 },
])('$path is answered with $answers', async ({ path, headers, answers }) => {
  const answer = await fetch(service.address + path, { headers });
  if (typeof answers === 'number') expect(answer.status).toBe(answers);
  else expect(await answer.text()).toContain(answers === 'page' ? 'Client' : '<svg/>');
});

test.each([
  ['/50%?x=%', '/50%25?x=%'],
  ['//evil.example/%', '/evil.example/%25'],
])('%s cannot be decoded and leads to %s, on this host', async (path, readable) => {
  const answer = await fetch(service.address + path, { headers: page, redirect: 'manual' });
  expect(answer.headers.get('location')).toBe(readable);
});

test('the page may run its own starter, and no other inline script', async () => {
  const { headers } = await fetch(service.address);
  const hash = createHash('sha256').update(starter).digest('base64');
  expect(headers.get('content-security-policy')).toContain(
    `script-src 'self' 'wasm-unsafe-eval' 'sha256-${hash}';`,
  );
  expect(headers.get('cache-control')).toBe('no-cache');
});

test('built files are compressed and kept for good', async () => {
  const { headers } = await fetch(`${service.address}/_app/immutable/start.js`);
  expect(headers.get('content-encoding')).toBe('gzip');
  expect(headers.get('cache-control')).toContain('immutable');
});
