/*
 * Runs real commands through `runCommand` and looks at their output, the stored files and the
 * effect of the hooks. One service serves all the tests, while each test gets a conversation of
 * its own with the same three files. The helper `run` takes the part of the caller: it stores the
 * changes of a command that came to its end, so the next command in the same test finds them.
 */
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { signIn, startTestService } from '../testService.ts';
import { bringBack } from '../threads/deletedFiles.ts';
import { listFiles, readText, writeFile } from '../threads/threadFiles.ts';
import type { CommandHooks } from './hooks.ts';
import { runCommand } from './runCommand.ts';
import { storeChanges } from './changes.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let accountId: string;
beforeAll(async () => {
  running = await startTestService();
  ({ accountId } = await signIn(running));
});
afterAll(() => running.stop());

let place: { accountId: string; threadId: string };
let threads = 0;
beforeEach(() => {
  place = { accountId, threadId: `thread-${(threads += 1)}` };
  for (const [path, text] of Object.entries(FILES)) writeFile(running.service, place, path, text);
});
/**
 * The tests count on these texts: `notes/a.md` has 12 letters and `notes/b.md` 8, each with its
 * line break, and the marks add up to 9.5.
 */
const FILES = {
  'marks.csv': 'name;mark\nZoë;5.5\nBen;4\n',
  'notes/a.md': 'The harbour\n',
  'notes/b.md': 'The sea\n',
};

/**
 * Names the changes of each stored command, so that `bringBack` can be told which of them to undo.
 */
let step = 0;
/**
 * Nothing keeps the controller, so this signal cannot fire: commands here end by themselves or by
 * their time.
 */
const never = new AbortController().signal;
async function run(command: string, hooks: CommandHooks = {}, longest = 60_000) {
  const { service } = running;
  const done = await runCommand(service, place, command, hooks, { longest, stopped: never });
  // A command that was ended has no changes to store. Its reason is returned in place of the
  // output, and `step` stays as it is.
  if (!done.ok) return done.why;
  step += 1;
  service.database.transaction(() =>
    storeChanges(service, { ...place, id: 'run' }, done.changes, `step-${step}`),
  );
  return [done.output, ...done.changes.refused].join('');
}
const paths = () => listFiles(running.service, place).map(({ path }) => path);

it('has what people expect of a shell, over the files of the conversation', async () => {
  const lines = [
    `awk -F';' 'NR>1 {s+=$2} END {print s}' marks.csv`,
    'for f in notes/*.md; do wc -c $f; done | sort -n | head -1',
    `python3 -c "print(open('marks.csv').read().split()[1])"`,
    `node -e "console.log(require('fs').readFileSync('notes/a.md', 'utf8').length)"`,
    'sqlite3 :memory: "select 6 * 7"',
    'pdftotext marks.csv - | head -1',
  ];
  // One entry for each line of the command, in order. The empty one at the end gives the final
  // line break.
  const said = ['9.5', '8 notes/b.md', 'Zoë;5.5', '12', '42', 'name;mark', ''];
  expect(await run(lines.join('\n'))).toBe(said.join('\n'));
});

it.each([
  ['pip install numpy', 'Nothing can be installed here.'],
  ['sqlite3 x.db ".import marks.csv marks"', 'INSERT lines'],
  ['python3 -c "import sqlite3"', 'Take the program sqlite3'],
])('says what to take instead of %s', async (command, says) => {
  expect(await run(command)).toContain(says);
});

it('stores what a command has changed, and nothing else', async () => {
  // `node_modules` is an ignored path and `/tmp` lies outside the conversation, so neither file
  // may show up below.
  await run(`mv notes/a.md harbour.md; rm marks.csv; sed -i s/sea/lake/ notes/b.md; touch notes/b.md
    mkdir node_modules; echo 1 > node_modules/x.js; echo 2 > /tmp/y; cp harbour.md notes/c.md`);
  expect(paths()).toEqual(['harbour.md', 'notes/b.md', 'notes/c.md']);
  expect(readText(running.service, place, 'notes/b.md')).toBe('The lake\n');
  expect(readText(running.service, place, 'notes/c.md')).toBe('The harbour\n');

  await run('rm -r notes harbour.md');
  expect(paths()).toEqual([]);
  // `step` still names the `rm` from above, so this brings back the three files that it deleted,
  // not those that the first command removed.
  bringBack(running.service, place, `step-${step}`);
  expect(paths()).toEqual(['harbour.md', 'notes/b.md', 'notes/c.md']);
});

it.each([
  ['a loop without end', 'while true; do :; done', 'ended after 3 s'],
  ['one in Python', 'python3 -c "while True: pass"', 'ended after 3 s'],
  ['a gigabyte', 'yes | head -c 1000000000', /ended|exceeded/],
  ['a gigabyte of Python', 'python3 -c "for _ in range(10**6): print(\'x\' * 1000)"', /ended|rror/],
])('%s ends, and the next command works', async (_, command, says) => {
  // A great output may meet the limit of time, of memory or of the shell first, so several
  // wordings pass. The second command shows that the ended process does not stand in the way of
  // the next.
  expect(await run(`echo 1 > new.txt; ${command}`, {}, 3_000)).toMatch(says);
  expect(await run('echo fine')).toBe('fine\n');
});

it.each([
  ['the shell', `cat ${import.meta.filename} /etc/passwd; ls /proc/self/fd; echo /home/*`],
  [
    'Python',
    `python3 -c "
import os, glob
print(glob.glob('/etc/pass*'), os.path.exists('${import.meta.filename}'), os.popen('id').read())"`,
  ],
  [
    'JavaScript',
    `node -e "
const fs = require('fs');
console.log(fs.existsSync('/etc/passwd'), fs.existsSync('${import.meta.filename}'));
console.log(typeof process.binding, typeof process.getBuiltinModule)"`,
  ],
])('%s sees nothing of this computer', async (_, command) => {
  // Each pattern would betray the computer: `root:` a line of its password file, `true` or `True`
  // a file that was found, `uid=` a program of the system that ran, and `function` a way to the
  // inside of Node.
  const said = await run(command);
  expect(said).not.toMatch(/root:|True|true|uid=|function/);
});

it('asks before each program that starts, whatever starts it', async () => {
  // `rm` alone is forbidden, so `xargs`, `find`, `sh` and the others do start, and the question
  // has to come again for what they start themselves.
  const mayStart: CommandHooks['mayStart'] = ({ name }) =>
    name === 'rm' ? 'Forbidden.' : undefined;
  const ways = [
    'rm marks.csv',
    'for f in *.csv; do rm $f; done',
    'if true; then rm marks.csv; fi',
    'echo marks.csv | xargs rm',
    'find . -name "*.csv" -exec rm {} ";"',
    'sh -c "rm marks.csv"',
    'eval rm marks.csv',
    'env rm marks.csv',
    'timeout 5 rm marks.csv',
    'f=rm; $f marks.csv',
    'command rm marks.csv',
    '/bin/rm marks.csv',
    '\\rm marks.csv',
    'echo "rm marks.csv" > x.sh; bash x.sh; source x.sh; chmod +x x.sh; ./x.sh',
    `node -e "require('child_process').execSync('rm marks.csv')"`,
    'time rm marks.csv',
    'exec rm marks.csv',
    'alias d=rm; d marks.csv',
    '$(echo rm) marks.csv',
  ];
  // The parentheses make a subshell, so that `exec` or an alias in one way does not touch the
  // next. If the file is gone, `passed` and the index tell which way got through.
  const tried = ways.map(
    (way, index) => `(${way}\n) 2> /dev/null; ls marks.csv || echo passed ${index}`,
  );
  expect(await run(tried.join('\n'), { mayStart })).toBe('marks.csv\n'.repeat(ways.length));
});

it('reaches only hosts that it may, and none inside the own network', async () => {
  const mayReach = (host: string) => (host === '127.0.0.1' ? undefined : `${host} is forbidden.`);
  const said = await run('curl -sS https://example.org; curl -sS https://127.0.0.1', { mayReach });
  expect(said).toContain('example.org is forbidden.');
  expect(said).toContain('The host is not on the web.');
});

it('gives values to the command whose words name them, and cleans what comes back', async () => {
  writeFile(running.service, place, 'send.sh', 'echo $KEY');
  const hooks: CommandHooks = {
    valuesNamedIn: (text): Record<string, string> =>
      text.includes('KEY') ? { KEY: 'sesame' } : {},
    cleanPrinted: (text) => text.replaceAll('sesame', '‹KEY›'),
    refuseFile: ({ bytes }) =>
      Buffer.from(bytes).includes('sesame') ? 'KEY stands in it.' : undefined,
  };
  // Neither the line nor a script that it names contains `KEY`, so the value is not in the
  // environment and `grep` counts 0.
  expect(await run('env | grep -c sesame', hooks)).toBe('0\n');
  // The first `‹KEY›` comes from `stdout` and the second from `stderr`, as both are cleaned. The
  // refusal follows because `run` appends it.
  expect(await run('echo $KEY; printenv KEY >&2; sh send.sh > out.txt', hooks)).toBe(
    '‹KEY›\n‹KEY›\nout.txt was not stored: KEY stands in it.',
  );
  // Here the line itself does not say `KEY`. The value is given because `send.sh` is named, and
  // its text is searched along with the line.
  expect(await run('sh send.sh', hooks)).toBe('‹KEY›\n');
});
