import { existsSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { halt, node, root, run, withoutTools } from '../run.mjs';

/** Written by npm at the very end of an install: what it put into the folder. */
const noted = join(root, 'node_modules/.package-lock.json');

/**
 * Installs the packages where they are missing or are not those of the lock file. Who only starts Dovrane does without
 * what checks need, a tenth of them.
 */
export async function installPackages({ forChecks = true } = {}) {
  if (installed(forChecks)) return;
  console.log('Installing the packages …');
  // What is there stays, unless an install was broken off: npm takes a package that came half for a whole one.
  const anew = forChecks ? ['ci'] : ['ci', '--omit=dev'];
  const command = existsSync(noted) ? ['install', '--no-save'] : anew;
  rmSync(noted, { force: true });
  const install = await run('npm', [...command, '--no-audit', '--no-fund', '--loglevel=error'], {
    env: withoutTools(),
    // npm would clear up for long, and the next start run into it.
    cutOff: true,
  });
  if (!install.ok) halt(`The packages could not be installed:\n${install.output}`);
  if (!existsSync(node)) {
    halt(
      'No package has a Node for this computer. There is one for Linux and macOS, x64 and arm64.',
    );
  }
}

function installed(/** @type {boolean} */ forChecks) {
  const there = packagesIn(noted);
  const wanted = packagesIn(join(root, 'package-lock.json')) ?? {};
  if (!there || !existsSync(node)) return false;
  return Object.entries(wanted).every(([path, { optional, dev, version, integrity }]) => {
    if (optional || (dev && !forChecks) || !path.startsWith('node_modules/')) return true;
    // Our own have no version there: they are folders of this project.
    return (
      path in there && there[path]?.version === version && there[path]?.integrity === integrity
    );
  });
}

/** @returns {Record<string, { optional?: boolean, dev?: boolean, version?: string, integrity?: string }> | undefined} */
function packagesIn(/** @type {string} */ lock) {
  return existsSync(lock) ? JSON.parse(readFileSync(lock, 'utf8')).packages : undefined;
}
