import { createHash } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { halt, root, run } from '../run.mjs';

/** Builds the client again when a source or a setting of the build has changed. */
export default async function buildClient() {
  const sources = fingerprint();
  if (existsSync(page) && existsSync(note) && readFileSync(note, 'utf8') === noteOn(sources))
    return;
  console.log('Building the client …');
  rmSync(note, { force: true });
  const build = await run('vite', ['build', '--logLevel', 'warn']);
  if (!build.ok) halt(`The client could not be built:\n${build.output}`);
  mkdirSync(join(root, '.cache'), { recursive: true });
  writeFileSync(note, noteOn(sources));
}

const page = join(root, 'build/index.html');
const note = join(root, '.cache/client');
const inputs = [
  'ui',
  'engines',
  'players',
  'src',
  'pages',
  'static',
  'scripts/vite',
  'pnpm-lock.yaml',
  'package.json',
  'vite.config.ts',
];

/** The built page counts too: every build writes another, and one by hand may hold other sources. */
function noteOn(/** @type {string} */ sources) {
  return `${sources} ${createHash('sha256').update(readFileSync(page)).digest('hex')}`;
}

function fingerprint() {
  const hash = createHash('sha256').update(JSON.stringify(settings()));
  for (const file of inputs.flatMap(filesIn)) {
    hash.update(`\0${file}\0`).update(readFileSync(join(root, file)));
  }
  return hash.digest('hex');
}

/** @returns {string[]} */
function filesIn(/** @type {string} */ path) {
  if (!existsSync(join(root, path))) return [];
  if (!statSync(join(root, path)).isDirectory()) return [path];
  return readdirSync(join(root, path))
    .filter((name) => name !== 'node_modules' && !name.endsWith('.test.ts'))
    .toSorted()
    .flatMap((name) => filesIn(`${path}/${name}`));
}

/** Settings of the build; where this machine has its tools changes nothing in it, nor does a key. */
function settings() {
  return Object.entries(process.env)
    .filter(([name]) => name.startsWith('DOVRANE_') && !/_(CACHE|CHROMIUM|KEY)$/.test(name))
    .toSorted();
}
