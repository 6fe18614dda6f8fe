import { spawn } from 'node:child_process';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

/** The project's folder. */
export const root = fileURLToPath(new URL('..', import.meta.url));

/** The Node that the packages bring, whatever the machine has. */
export const node = join(root, 'node_modules/.bin/node');

/**
 * Says what is wrong and ends with a failure.
 * @param {string} sentence
 * @returns {never}
 */
export function halt(sentence) {
  console.error(sentence);
  process.exit(1);
}

/**
 * Runs one of the project's tools to its end and keeps what it prints. One that may be cut off leaves nothing running
 * when this process is told to end, and clears up nothing.
 * @param {string} command
 * @param {string[]} args
 * @param {{ env?: NodeJS.ProcessEnv, cutOff?: boolean }} [options]
 * @returns {Promise<{ ok: boolean, output: string }>}
 */
export function run(command, args, { env = withTools(), cutOff = false } = {}) {
  return new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd: root,
      env,
      stdio: ['ignore', 'pipe', 'pipe'],
      // With whatever it starts, it can be ended as one.
      detached: cutOff,
    });
    const stop = () =>
      cutOff && child.pid ? process.kill(-child.pid, 'SIGKILL') : child.kill('SIGTERM');
    const end = () => process.exit(1);
    process.once('exit', stop);
    if (cutOff) for (const signal of SIGNALS) process.once(signal, end);
    let output = '';
    const keep = (/** @type {string} */ text) => (output += text);
    child.stdout.setEncoding('utf8').on('data', keep);
    child.stderr.setEncoding('utf8').on('data', keep);
    child.once('error', (error) => keep(`${error.message}\n`));
    child.once('close', (code) => {
      process.off('exit', stop);
      for (const signal of SIGNALS) process.off(signal, end);
      resolve({ ok: code === 0, output });
    });
  });
}

/** The environment in which a command finds the project's own tools first. */
export function withTools() {
  return { ...process.env, PATH: [tools, ownPath()].join(delimiter) };
}

/** The environment without the project's tools, for what replaces them. */
export function withoutTools() {
  return { ...process.env, PATH: ownPath() };
}

const SIGNALS = /** @type {const} */ (['SIGINT', 'SIGTERM']);
const tools = join(root, 'node_modules/.bin');

function ownPath() {
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  return folders.filter((folder) => !folder.endsWith(join('node_modules', '.bin'))).join(delimiter);
}
