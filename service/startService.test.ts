import { spawn } from 'node:child_process';
import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { text } from 'node:stream/consumers';
import { afterAll, expect, test } from 'vitest';
import { signIn, startTestService } from './testService.ts';

const folder = mkdtempSync(join(tmpdir(), 'dovrane-start-'));
afterAll(() => rmSync(folder, { recursive: true }));

/** Runs the service as a person does, with the Node that runs this test. */
function run(...options: string[]) {
  return spawn(process.execPath, [join(import.meta.dirname, 'main.ts'), ...options]);
}

async function refusalOf(...options: string[]) {
  const service = run(...options);
  const [said, [code]] = await Promise.all([text(service.stderr), once(service, 'exit')]);
  return { said: said.trim(), code };
}

test('a port in use is refused in one sentence, before any data is touched', async () => {
  const other = createServer().listen(0, '127.0.0.1');
  await once(other, 'listening');
  // A server that listens on a port has an address record.
  const { port } = other.address() as AddressInfo;
  const data = join(folder, 'unborn');
  expect(await refusalOf('--port', String(port), '--data', data)).toEqual({
    said: `Port ${port} is already in use.`,
    code: 1,
  });
  expect(existsSync(data)).toBe(false);
  other.close();
});

test.each([
  {
    name: 'a data file that is no database',
    write: (file: string) => writeFileSync(file, 'Dear diary, '.repeat(100)),
    says: 'is not a database.',
  },
  {
    name: "another program's database",
    write(file: string) {
      const database = new DatabaseSync(file);
      database.exec('CREATE TABLE recipes (name TEXT)');
      database.close();
    },
    says: 'belongs to another program.',
  },
])('$name is refused and left as it was', async ({ write, says }) => {
  const data = mkdtempSync(join(folder, 'data-'));
  const file = join(data, 'dovrane.sqlite');
  write(file);
  const before = readFileSync(file);
  expect(await refusalOf('--port', '0', '--data', data)).toEqual({
    said: `The data file ${file} ${says}`,
    code: 1,
  });
  expect(readFileSync(file).equals(before)).toBe(true);
  expect(readdirSync(data)).toEqual(['dovrane.sqlite']);
});

test('a damaged data file is told in one sentence', async () => {
  const first = await startTestService({ data: mkdtempSync(join(folder, 'damaged-')) });
  const { data } = first;
  await first.stop();
  const file = join(data, 'dovrane.sqlite');
  writeFileSync(file, readFileSync(file).fill('?', 4096, 40_960));
  expect(await refusalOf('--port', '0', '--data', data)).toEqual({
    said: `The data file in ${data} is damaged.`,
    code: 1,
  });
});

test('no other person of this computer can read what is stored', async () => {
  const data = mkdtempSync(join(folder, 'private-'));
  // As an earlier version left it.
  writeFileSync(join(data, 'dovrane.sqlite'), '', { mode: 0o644 });
  mkdirSync(join(data, 'files'), { mode: 0o755 });
  const service = await startTestService({ data });
  const open = readdirSync(data).filter((name) => statSync(join(data, name)).mode & 0o077);
  expect(open).toEqual([]);
  await service.stop();
});

test('a data folder that cannot be written is refused', async () => {
  const file = join(folder, 'a-file');
  writeFileSync(file, '');
  const data = join(file, 'data');
  expect(await refusalOf('--port', '0', '--data', data)).toEqual({
    said: `The data folder ${data} cannot be written.`,
    code: 1,
  });
});

test('a data folder that another Dovrane uses is refused', async () => {
  const first = await startTestService();
  const { said } = await refusalOf('--port', '0', '--data', first.data);
  expect(said).toMatch(/^Another Dovrane is already using the data file/);
  await first.stop();
});

test('what was written is there after a stop, and after a kill', async () => {
  const data = join(folder, 'kept');
  for (const [signal, name] of [
    ['SIGINT', 'Stopped'],
    ['SIGKILL', 'Killed'],
  ] as const) {
    const service = run('--port', '0', '--data', data);
    const [line] = await once(service.stdout, 'data');
    const address = /http:\S+/.exec(String(line))?.[0] ?? '';
    const signedIn = await fetch(`${address}/native/sign-in`, {
      method: 'POST',
      body: new URLSearchParams({ email: 'ada@example.org' }),
      redirect: 'manual',
    });
    const created = await fetch(`${address}/v1/projects`, {
      method: 'POST',
      headers: { cookie: signedIn.headers.getSetCookie()[0] ?? '' },
      body: JSON.stringify({ name }),
    });
    expect(created.status).toBe(201);
    service.kill(signal);
    await once(service, 'exit');
  }
  const service = await startTestService({ data });
  const ada = await signIn(service);
  const names = JSON.stringify(await ada.json('GET', '/v1/projects?all=true'));
  expect(names).toContain('"Stopped"');
  expect(names).toContain('"Killed"');
  await service.stop();
});

test('a data folder that is removed under a running service ends it in one sentence', async () => {
  const data = join(folder, 'removed');
  const service = run('--port', '0', '--data', data);
  await once(service.stdout, 'data');
  rmSync(data, { recursive: true });
  service.kill('SIGINT');
  const [said, [code]] = await Promise.all([text(service.stderr), once(service, 'exit')]);
  // Before the client is built, a line says so.
  expect(said).toMatch(/^The data file \S+ was removed meanwhile: nothing of it is kept\.\n$/m);
  expect(said).not.toMatch(/^\s+at /m);
  expect(code).toBe(0);
});

test('an open stream does not keep the service from stopping', async () => {
  const service = await startTestService();
  const ada = await signIn(service);
  const stream = await ada.send('GET', '/v1/events');
  const ended = stream.text();
  await service.stop();
  expect(await ended).toContain('live.ready');
  await expect(fetch(service.address)).rejects.toThrow();
});
