/*
 * Tries the shell's `git` against what git itself serves over HTTPS from a temporary folder. Ada
 * works through `run`, which carries out a command and stores its changes, so that the next
 * command finds them; Ben works with the installed git through `gitHere`. The service and the
 * server are shared by all tests, but each test gets a fresh repository and a thread of its own.
 * The checks look at both ends: the files of the thread and the history in the bare repository.
 */
import { execFileSync, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type Server } from 'node:https';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { mendsWord } from '../runs/scenarios/rare/commands.ts';
import { signIn, startTestService } from '../testService.ts';
import { listFiles, readText } from '../threads/threadFiles.ts';
import { storeChanges } from './changes.ts';
import type { CommandHooks } from './hooks.ts';
import { reachedBy } from './reaching.ts';
import { runCommand } from './runCommand.ts';

/** Both sides do without a certificate. */
const tls = { ciphers: 'AECDH-AES256-SHA:@SECLEVEL=0', maxVersion: 'TLSv1.2' } as const;
const AUTHORIZATION = `Basic ${Buffer.from('ada:sesame').toString('base64')}`;

const folder = mkdtempSync(join(tmpdir(), 'dovrane-git-'));
/**
 * The name stands in the arguments, so commits do not depend on the settings of the computer.
 * Errors of git are not shown, but a failing call throws.
 */
const gitHere = (cwd: string, ...args: string[]) =>
  execFileSync('git', ['-c', 'user.name=Ben', '-c', 'user.email=ben@example.org', ...args], {
    cwd,
    encoding: 'utf8',
    stdio: ['ignore', 'pipe', 'ignore'],
  });

let running: Awaited<ReturnType<typeof startTestService>>;
let server: Server;
let address: string;
let accountId: string;
beforeAll(async () => {
  running = await startTestService();
  ({ accountId } = await signIn(running));
  // What git itself serves, behind a password.
  server = createServer(tls, (request, answer) => {
    // Git asks without a password first unless it is given one; the 401 is what tells a client to
    // send it.
    if (request.headers.authorization !== AUTHORIZATION) {
      answer.writeHead(401, { 'www-authenticate': 'Basic' }).end();
      return;
    }
    // CGI wants the query without its question mark: “?service=git-upload-pack” becomes
    // “service=git-upload-pack”.
    const { pathname, search } = new URL(request.url ?? '', 'https://git');
    const backend = spawn('git', ['http-backend'], {
      env: {
        ...process.env,
        GIT_PROJECT_ROOT: folder,
        GIT_HTTP_EXPORT_ALL: '1',
        REMOTE_USER: 'ada',
        REQUEST_METHOD: request.method,
        PATH_INFO: pathname,
        QUERY_STRING: search.slice(1),
        CONTENT_TYPE: request.headers['content-type'] ?? '',
        HTTP_GIT_PROTOCOL: String(request.headers['git-protocol'] ?? ''),
      },
    });
    request.pipe(backend.stdin);
    const parts: Buffer[] = [];
    backend.stdout.on('data', (part: Buffer) => parts.push(part));
    backend.on('close', () => {
      const said = Buffer.concat(parts);
      // The program prints headers, an empty line and the body. The body stays bytes, since packs
      // are binary and would not survive as text.
      const end = said.indexOf('\r\n\r\n');
      const lines = said.subarray(0, end).toString().split('\r\n');
      const headers = lines.map((line) => line.split(': ') as [string, string]);
      // CGI gives the status as a header, and leaves it out when all went well: “404 Not Found”
      // becomes 404, no header becomes 200.
      const status = Number.parseInt(new Map(headers).get('Status') ?? '200', 10);
      answer.writeHead(status, Object.fromEntries(headers)).end(said.subarray(end + 4));
    });
  }).listen(0, '127.0.0.1');
  // Port 0 lets the system choose, so the address can be put together only once the server
  // listens.
  await once(server, 'listening');
  const place = server.address();
  address = `https://127.0.0.1:${typeof place === 'object' && place?.port}/harbour.git`;
});
afterAll(async () => {
  await running.stop();
  // Without this, closing would wait for connections that are still open.
  server.closeAllConnections();
  server.close();
  rmSync(folder, { recursive: true });
});

let place: { accountId: string; threadId: string };
const theirs = join(folder, 'ben');
let tests = 0;
// Counting up gives each test a thread without files. The folders keep their names, so what the
// last test left has to go first.
beforeEach(() => {
  place = { accountId, threadId: `thread-${(tests += 1)}` };
  rmSync(theirs, { recursive: true, force: true });
  rmSync(join(folder, 'harbour.git'), { recursive: true, force: true });
  gitHere(folder, 'init', '-q', '-b', 'main', 'ben');
  writeFileSync(join(theirs, 'tides.md'), 'High water at nonn\n');
  // An executable file and a link are there because a clone has to keep both; a lost mode or link
  // would show up as a change in `git status`.
  writeFileSync(join(theirs, 'run.sh'), 'echo tides\n', { mode: 0o755 });
  execFileSync('ln', ['-s', 'tides.md', join(theirs, 'link.md')]);
  gitHere(theirs, 'add', '.');
  gitHere(theirs, 'commit', '-qm', 'First');
  gitHere(folder, 'clone', '-q', '--bare', 'ben', 'harbour.git');
  // Allows pushing over HTTP.
  gitHere(folder, '-C', 'harbour.git', 'config', 'http.receivepack', 'true');
  // Ben reaches the repository by its path, so his pushes need neither the server nor the
  // password.
  gitHere(theirs, 'remote', 'add', 'origin', join(folder, 'harbour.git'));
});

/**
 * Lets each host through and gives the password to `git` alone. `isPublic` says yes to whatever it
 * is asked, as the server stands on this computer.
 */
const hooks: CommandHooks = {
  mayReach: () => undefined,
  headersFor: (_, program): Record<string, string> =>
    program === 'git' ? { authorization: AUTHORIZATION } : {},
  env: { GIT_AUTHOR_NAME: 'Ada', GIT_AUTHOR_EMAIL: 'ada@example.org' },
  connection: { isPublic: () => true, tls: { ...tls, rejectUnauthorized: false } },
};

let step = 0;
/**
 * Returns what the command printed, followed by the reasons for files that were refused. If it
 * could not be carried out, the reason comes back instead and nothing is stored. What stands in
 * `more` replaces the hook of the same name.
 */
async function run(command: string, more: CommandHooks = {}) {
  const { service } = running;
  const limits = { longest: 60_000, stopped: new AbortController().signal };
  const done = await runCommand(service, place, command, { ...hooks, ...more }, limits);
  if (!done.ok) return done.why;
  // Goes on counting over all tests, so no two commands share a step id, under which
  // `storeChanges` deletes files.
  step += 1;
  service.database.transaction(() =>
    storeChanges(service, { ...place, id: 'run' }, done.changes, `step-${step}`),
  );
  return [done.output, ...done.changes.refused].join('');
}

it('corrects a word as the written example does it', async () => {
  const known: Record<string, string> = { address, wrong: 'nonn', right: 'noon' };
  const step = mendsWord.steps.find((one) => one.does === 'use');
  const command = String(Object(step).with.command);
  // Fills in the example: “{{wrong}}” becomes “nonn”. The command itself is the one that the
  // scenario has, so the test fails when that no longer works.
  const said = await run(command.replaceAll(/\{\{(\w+)\}\}/g, (_, name) => known[name] ?? ''));
  // What the command said is the message of the check, so a failure shows it.
  expect(gitHere(folder, '-C', 'harbour.git', 'show', 'main:tides.md').toString(), said).toBe(
    'High water at noon\n',
  );
});

it('clones a repository behind a password, changes it and pushes the change', async () => {
  expect(await run(`git clone ${address}`)).toBe('Cloned into harbour\n');
  const paths = listFiles(running.service, place).map(({ path }) => path);
  // The repository itself is not listed, only the files that were checked out.
  expect(paths).toEqual(['harbour/link.md', 'harbour/run.sh', 'harbour/tides.md']);
  // Each `run` is a command of its own: this is clean only if contents, modes and the link came
  // back from the store as git left them.
  expect(await run('cd harbour && git status --short')).toBe('');

  expect(await run('cd harbour && sed -i s/nonn/noon/ tides.md && git diff')).toContain(
    '-High water at nonn\n+High water at noon',
  );
  const push = 'cd harbour && git commit -am "Mend a word" && git push';
  // The line names no host; it has to come from the repository that was cloned before.
  expect(reachedBy(running.service, place, push)).toEqual([{ host: '127.0.0.1', secrets: [] }]);
  const contents = () => readdirSync(join(running.data, 'files')).length;
  // Counted after the edit is stored, so the push changes only the repository: its new state comes
  // in, and `storeChanges` releases the one it replaces.
  const before = contents();
  expect(await run(push)).toContain('Pushed');
  // The new state of the file stays beside the old one; the repository has both within.
  expect(contents()).toBe(before);
  const shown = gitHere(join(folder, 'harbour.git'), 'show', '--format=%an %ae %s', '--raw');
  // The author comes from `env` in the hooks. The dot matches no line break, so the pattern also
  // makes sure that just one file changed and kept its mode.
  expect(shown).toMatch(/^Ada ada@example.org Mend a word\n\n:100644 100644 .*tides.md\n$/);
});

it('brings together what others have pushed meanwhile, and shows where both changed the same line', async () => {
  const push = (path: string, text: string) => {
    writeFileSync(join(theirs, path), text);
    gitHere(theirs, 'add', '.');
    gitHere(theirs, 'commit', '-qm', path);
    gitHere(theirs, 'push', '-q', 'origin', 'main');
  };
  await run(`git clone ${address} tides`);
  push('new.md', 'New\n');
  // Ada changes another file than Ben, so the histories part without a conflict: the push is
  // refused, and a pull brings both together.
  await run('cd tides; echo "Low water at six" >> run.sh; git add run.sh; git commit -m Six');
  expect(await run('cd tides; git push')).toContain('pull first');
  expect(await run('cd tides; git pull && git push && cat new.md')).toMatch(/Pushed.*\nNew\n$/);

  // Ada's push has moved the branch, so Ben's next one would be refused without this.
  gitHere(theirs, 'pull', '-q', 'origin', 'main');
  push('tides.md', 'High water at one\n');
  await run('cd tides; echo "High water at two" > tides.md; git commit -am Two');
  expect(await run('cd tides; git pull')).toContain('the same lines in tides.md');
  // Her own line stands above the row of “=”, the one that was pulled below it.
  expect(readText(running.service, place, 'tides/tides.md')).toMatch(/at two\n=+\n.*at one/s);
  await run(
    'cd tides; echo "High water at three" > tides.md; git add .; git commit -m Three; git push',
  );
  const parents = gitHere(join(folder, 'harbour.git'), 'show', '-s', '--format=%s %P');
  // Two parents: the commit after the conflict finishes the merge instead of losing Ben's side.
  expect(parents).toMatch(/^Three \w{40} \w{40}\n$/);
});

it('keeps no key: not of an address, and not of a file that is added', async () => {
  const withKey = address.replace('//', '//ada:sesame@');
  const refuseFile: CommandHooks['refuseFile'] = ({ bytes }) =>
    Buffer.from(bytes).includes('sesame') ? 'KEY stands in it.' : undefined;
  // No headers are handed in, so the clone can only work with what stands in the address.
  const more = { refuseFile, headersFor: () => ({}) };
  expect(await run(`git clone ${withKey}`, more)).toBe('Cloned into harbour\n');
  // The file is removed again in the same command, so the refusal has to come from `git add`, not
  // from storing the file afterwards.
  expect(await run('cd harbour; echo sesame > key; git add .; rm key', more)).toContain(
    'key cannot be added: KEY stands in it.',
  );
  // The push finds no password: the one from the address was not kept with the clone.
  expect(await run('cd harbour; git push', more)).toContain('secret_request');
});
