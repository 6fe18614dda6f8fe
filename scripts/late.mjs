import { spawn } from 'node:child_process';
import { root, withTools } from './run.mjs';
import { findChromium, findHeadless } from './setup/chromium.mjs';
import { installPackages } from './setup/packages.mjs';
import { prepareFonts } from './setup/preparedFonts.mjs';

// Journeys on a slow line: npm run late -- --seed 123 e2e/threads.test.ts; what else is given goes to Playwright.

const given = process.argv.slice(2);
const at = given.indexOf('--seed');
const [, seed = String(Date.now() % 100_000)] = at < 0 ? [] : given.splice(at, 2);

const [browser] = await Promise.all([findChromium(), installPackages().then(prepareFonts)]);
const env = {
  ...withTools(),
  DOVRANE_CHROMIUM: browser,
  DOVRANE_HEADLESS_CHROMIUM: await findHeadless(browser),
  LATE_SEED: seed,
};
const again = `The same delays again: npm run late -- --seed ${seed}`;
console.log(again);
// A second try would hide what is sought here.
const args = ['test', '--retries=0', '--timeout=240000', ...given];
spawn('playwright', args, { cwd: root, env, stdio: 'inherit' }).once('exit', (code) => {
  console.log(again);
  process.exitCode = code ?? 1;
});
