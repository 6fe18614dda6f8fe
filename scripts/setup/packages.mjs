import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { halt, node, root, run, withoutTools } from '../run.mjs';

/** Installs the packages where they are missing or are not those of the lock file. */
export async function installPackages() {
  if (installed()) return;
  console.log('Installing the packages that Dovrane needs …');
  const install = await run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    env: withoutTools(),
  });
  if (!install.ok) halt(`The packages could not be installed:\n${install.output}`);
  if (!existsSync(node)) {
    halt('The package "node" came without its program: allow its install script, then try again.');
  }
}

/** npm notes in node_modules what it put there, at the very end of an install. */
function installed() {
  const there = packagesIn('node_modules/.package-lock.json');
  const wanted = packagesIn('package-lock.json') ?? {};
  if (!there || !existsSync(node)) return false;
  return Object.entries(wanted).every(([path, { optional, version, integrity }]) => {
    if (optional || !path.startsWith('node_modules/')) return true;
    // Our own have no version there: they are folders of this project.
    return (
      path in there && there[path]?.version === version && there[path]?.integrity === integrity
    );
  });
}

/** @returns {Record<string, { optional?: boolean, version?: string, integrity?: string }> | undefined} */
function packagesIn(/** @type {string} */ lock) {
  const file = join(root, lock);
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')).packages : undefined;
}
