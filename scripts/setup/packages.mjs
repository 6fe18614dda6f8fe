import { createHash } from 'node:crypto';
import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { halt, node, root, run, withoutTools } from '../run.mjs';

/** Written at the very end of an install: what it was made of. */
const noted = join(root, 'node_modules/.installed');

/**
 * Installs the packages where they are missing or are not those of the lock file. Who only starts Dovrane does without
 * what checks need, a tenth of them.
 */
export async function installPackages({ forChecks = true } = {}) {
  const wanted = fingerprint();
  const [known, extent] = existsSync(noted) ? readFileSync(noted, 'utf8').split(' ') : [];
  if (known === wanted && (extent === 'all' || !forChecks) && existsSync(node)) return;
  console.log('Installing the packages …');
  rmSync(noted, { force: true });
  // What is there for checks already stays.
  const all = forChecks || extent === 'all';
  const { packageManager } = JSON.parse(read('package.json'));
  const options = ['--frozen-lockfile', '--config.confirmModulesPurge=false'];
  const install = await run(
    'npx',
    ['--yes', packageManager, 'install', ...options, ...(all ? [] : ['--prod'])],
    {
      env: withoutTools(),
      // It would clear up for long, and the next start run into it.
      cutOff: true,
    },
  );
  if (!install.ok) halt(`The packages could not be installed:\n${install.output}`);
  if (!existsSync(node)) {
    halt(
      'No package has a Node for this computer. There is one for Linux and macOS, x64 and arm64.',
    );
  }
  writeFileSync(noted, `${wanted} ${all ? 'all' : 'start'}`);
}

const read = (/** @type {string} */ file) => readFileSync(join(root, file), 'utf8');

const fingerprint = () =>
  createHash('sha256')
    .update(read('pnpm-lock.yaml') + read('pnpm-workspace.yaml'))
    .digest('hex');
