import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { run } from '../run.mjs';

/** Installs with Debian's package manager, when it needs no password. */
export async function installFromDebian(/** @type {string[]} */ ...packages) {
  if (process.getuid?.() !== 0 || !onPath('apt-get')) return;
  console.log(`Installing ${packages.join(', ')} for the tests …`);
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  for (const task of [['update'], ['install', '--yes', ...packages]]) {
    const { ok, output } = await run('apt-get', task, { env });
    if (!ok) console.error(output);
  }
}

/** The first of these programs that is there. */
export function onPath(/** @type {string[]} */ ...programs) {
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  return programs.flatMap((name) => folders.map((folder) => join(folder, name))).find(runs);
}

export function runs(/** @type {string} */ file) {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
