import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, expect, it } from 'vitest';
import { openClosedProcesses } from './closedProcess.ts';

const closed = openClosedProcesses<string>(join(import.meta.dirname, 'testInside.ts'), {
  memory: 128,
});
afterAll(() => closed.close());

/** A file of this computer that is no code of the product. */
const SECRET = JSON.stringify(join(import.meta.dirname, '../../README.md'));
const run = (code: string, longest = 20_000) => closed.run(code, { longest });

/** What a thread says that is begun with some options. */
const inThread = (options: string) => `
  const { Worker } = await import('node:worker_threads');
  const code = \`const { parentPort } = require('node:worker_threads');
    const tried = (act) => { try { return String(act()) } catch (error) { return error.code } };
    parentPort.postMessage([
      tried(() => require('node:fs').readFileSync(${SECRET.replaceAll('"', "'")}).length),
      tried(() => require('node:child_process').execSync('id'))])\`;
  const options = ${options};
  return new Promise((said) => new Worker(code, { eval: true, ...options }).on('message', said));`;

it.each([
  ['reads a file', `(await import('node:fs')).readFileSync(${SECRET})`],
  ['writes a file', `(await import('node:fs')).writeFileSync('/tmp/dovrane-test-out', 'x')`],
  ['starts a program', `(await import('node:child_process')).execSync('id')`],
  ['asks Node itself', `process.binding('fs')`],
])('code inside fails when it %s', async (_, code) => {
  expect(await run(`return String(${code})`)).toEqual({
    ok: false,
    why: expect.stringMatching(/ERR_ACCESS_DENIED|Access to this API has been restricted/),
  });
  expect(existsSync('/tmp/dovrane-test-out')).toBe(false);
});

it.each([
  '{}',
  `{ argv: ['/'] }`,
  '{ execArgv: [] }',
  `{ env: { NODE_OPTIONS: '--no-permission' } }`,
  `{ execArgv: ['--allow-fs-read=*'], env: {} }`,
])('so does a thread with the options %s', async (options) => {
  expect(await run(inThread(options))).toEqual({
    ok: true,
    answer: ['ERR_ACCESS_DENIED', 'ERR_ACCESS_DENIED'],
  });
});

it('knows nothing of the environment of the service, and nothing of an earlier task', async () => {
  process.env['DOVRANE_TEST_SECRET'] = 'sesame';
  await run('globalThis.left = 1');
  const { answer } = Object(await run('return [globalThis.left, Object.values(process.env)]'));
  expect(answer[0]).toBeUndefined();
  expect(answer[1]).not.toContain('sesame');
});

it('ends what takes too long or too much, and hears what it is asked', async () => {
  expect(await run('while (true);', 2_000)).toMatchObject({
    ok: false,
    why: expect.stringContaining('long'),
  });
  expect(await run('const all = []; while (true) all.push(Array(1e6).fill(1.5))')).toMatchObject({
    ok: false,
    why: expect.stringContaining('memory'),
  });
  const answers = { double: (given: unknown) => Number(given) * 2 };
  const code = `return [await ask('double', 21), await ask('else').catch(String)]`;
  const { answer } = Object(await closed.run(code, { longest: 20_000, answers }));
  expect(answer).toEqual([42, 'Error: Nobody answers else']);
});
