import { execFileSync } from 'node:child_process';
import { setTimeout } from 'node:timers/promises';
import { runCommand } from '../service/shell/runCommand.ts';
import { signIn, startTestService } from '../service/testService.ts';
import { writeFile } from '../service/threads/threadFiles.ts';
import { median, type Topic } from './figures.ts';

const FILES = 1_000;
const LINES = 600_000;
const ROUNDS = 5;
/** An agent thinks at least so long before its next command. */
const THINKING_MS = 2_000;
/** Then no process waits for a command any more. */
const REST_MS = 35_000;

/** What people wait for when an agent runs a command. */
const commands: Topic = async () => {
  const running = await startTestService();
  const { service } = running;
  const place = { accountId: (await signIn(running)).accountId, threadId: 'many' };
  service.database.transaction(() => {
    for (let file = 0; file < FILES; file += 1) {
      writeFile(service, place, `class-${file % 30}/pupil-${file}.csv`, `maths;${file % 6}\n`);
    }
  });
  const log = { ...place, threadId: 'log' };
  writeFile(service, log, 'day.log', 'A line of a log, as long as such lines are.\n'.repeat(LINES));

  const timeOf = async (command: string, where = place) => {
    const from = performance.now();
    const limits = { longest: 60_000, stopped: new AbortController().signal };
    const done = await runCommand(service, where, command, {}, limits);
    const took = performance.now() - from;
    if (!done.ok) throw new Error(done.why);
    await setTimeout(THINKING_MS);
    return took;
  };
  const usual = async (command: string, where = place) => {
    const times = [];
    for (let round = 0; round < ROUNDS; round += 1) times.push(await timeOf(command, where));
    return median(times);
  };

  await timeOf('true');
  const all = await usual('cat */*.csv | cut -d";" -f2 | sort | uniq -c');
  const python = await usual('python3 -c "print(6 * 7)"');
  const search = await usual('grep -c nothing day.log; true', log);
  await setTimeout(REST_MS);
  const processes = countProcesses();
  const first = await timeOf('ls | wc -l');
  await running.stop();
  return [
    { name: `over ${FILES} files`, value: all, unit: 'ms', goal: 500 },
    { name: 'the first after a rest', value: first, unit: 'ms', goal: 1_000 },
    { name: 'processes without a command', value: processes, unit: '', goal: 0 },
    { name: 'Python', value: python, unit: 'ms' },
    { name: 'a search through 26 MB', value: search, unit: 'ms' },
  ];
};
export default commands;

/** Those that this one has begun, without the one that lists them. */
function countProcesses(): number {
  const parents = execFileSync('ps', ['-A', '-o', 'ppid=']).toString().split('\n');
  return parents.filter((parent) => Number(parent) === process.pid).length - 1;
}
