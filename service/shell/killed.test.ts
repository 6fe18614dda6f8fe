/*
 * Kills a service with SIGKILL while it stores the 300 files of one command, then checks that the
 * conversation has none of them or all. Three services use the same data folder one after the
 * other: the first signs a person in, the second is a child process that gets killed, and the
 * third counts what is left.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { afterAll, expect, it } from 'vitest';
import { startTestModel } from '../testModel.ts';
import { personAt, signIn, startTestService } from '../testService.ts';
import { countFiles } from '../threads/threadFiles.ts';

const data = mkdtempSync(join(tmpdir(), 'dovrane-test-'));
afterAll(() => rmSync(data, { recursive: true }));

const FILES = 300;
/**
 * Each file gets a text of its own, and so a sha256 of its own: the wait below counts on 300 new
 * contents.
 */
const command = `for i in $(seq ${FILES}); do echo "file $i" > $i.txt; done`;

it('a service that is killed while it stores 300 files of a command has all of them or none', async () => {
  const before = await startTestService({ data });
  const { cookie, accountId } = await signIn(before);
  await before.stop();

  const model = await startTestModel(() => [{ call: 'bash', args: { command } }]);
  const main = join(import.meta.dirname, '..', 'main.ts');
  const args = [main, '--port', '0', '--data', data, '--llm', model.address];
  const child = spawn(process.execPath, args, { stdio: ['ignore', 'pipe', 'inherit'] });
  // Port 0 lets the system choose a free port, so the address has to be read from what the child
  // prints first.
  const [greeting] = await once(child.stdout, 'data');
  const ada = personAt(/http:\S+/.exec(String(greeting))?.[0] ?? '', cookie, accountId);
  const threadId: string = Object(await ada.json('POST', '/v1/threads', {})).id;
  const contents = () => readdirSync(join(data, 'files')).length;
  // Counted before the run starts, so that contents which are already there do not end the wait
  // too early.
  const most = contents() + FILES;
  await ada.json('POST', '/v1/runs', { threadId, objective: 'Write them', locale: 'en' });
  // The bytes are there before the conversation has its files.
  while (contents() < most) await setTimeout(1);
  // A process cannot catch this signal, so nothing in the child gets a chance to finish or tidy
  // up.
  child.kill('SIGKILL');
  await once(child, 'exit');
  model.stop();

  const after = await startTestService({ data });
  expect([0, FILES]).toContain(countFiles(after.service, { accountId, threadId }));
  await after.stop();
});
