import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { root, run } from '../run.mjs';

// What a change can reach. A run that passes notes how the files stood, and which of them each test used; the tests
// tell that themselves (`e2e/usedFiles.ts`, `scripts/setup/fetched.ts`), and the runner of the unit tests remembers it.

const note = join(root, '.cache/passed.json');

/** Where tests tell what they use, each in a file of its name. */
export const records = join(root, '.cache/used');

/** What tests import. Whatever else changes, such as a package, may be used by all. */
const MODULE = /^(ui|engines|players|src|pages|service|e2e)\/.+\.(ts|svelte)$/;
const NEVER_USED = /\.md$|^(docs|bench)\//;
const TEST = /\.test\.ts$/;

/** @typedef {Record<string, string>} Files A hash of what stands in each, by its path. */

/** The files of the project as they stand now; none where git does not know them. */
export async function filesNow() {
  const { ok, output } = await run('git', ['ls-files', '-z', '-co', '--exclude-standard']);
  const paths = ok ? output.split('\0').filter((path) => path && existsSync(join(root, path))) : [];
  return Object.fromEntries(paths.map((path) => [path, hash(readFileSync(join(root, path)))]));
}

/**
 * What differs from when all checks last passed; nothing where all tests have to be run.
 * @param {Files} now
 */
export function changesSincePass(now) {
  if (!existsSync(note) || Object.keys(now).length === 0) return undefined;
  /** @type {{ files: Files, used: Record<string, string[]> }} */
  const { files, used } = JSON.parse(readFileSync(note, 'utf8'));
  const changed = Object.keys({ ...files, ...now }).filter((path) => files[path] !== now[path]);
  const modules = changed.filter((path) => !NEVER_USED.test(path));
  if (!modules.every((path) => MODULE.test(path))) return undefined;

  const isReached = (/** @type {string} */ test) =>
    !used[test] || used[test].some((path) => modules.includes(path));
  const tests = Object.keys(now).filter((path) => TEST.test(path));
  const journeys = tests.filter((path) => path.startsWith('e2e/'));
  const components = tests.filter((path) => path.endsWith('.browser.test.ts'));

  return {
    files: changed.filter((path) => now[path]),
    modules,
    components: components.filter(isReached),
    /** Once the client is built: their pages show what the build has made of the modules. */
    journeys() {
      const known = new Set(journeys.flatMap((journey) => used[journey] ?? []));
      const isUnknown = (/** @type {string} */ path) =>
        /^(service|e2e)\//.test(path) && !TEST.test(path) && files[path] && !known.has(path);
      if (modules.some(isUnknown)) return journeys;
      const built = new Set(Object.values(builtFiles()));
      const isGone = (/** @type {string} */ path) => path.startsWith(BUILT) && !built.has(path);
      return journeys.filter((test) => isReached(test) || used[test]?.some(isGone));
    },
  };
}

/**
 * All checks have passed with these files. What was changed meanwhile counts as changed.
 * @param {Files} files
 */
export function notePass(files) {
  const before = existsSync(note) ? JSON.parse(readFileSync(note, 'utf8')).used : {};
  const built = builtFiles();
  const used = Object.fromEntries(Object.entries(before).filter(([test]) => files[test]));
  for (const name of existsSync(records) ? readdirSync(records) : []) {
    const lines = readFileSync(join(records, name), 'utf8').split('\n').map(pathOf);
    const paths = lines.flatMap((path) => built[path] ?? (files[path] ? path : []));
    const test = pathOf(decodeURIComponent(name));
    // Who builds something may use any file.
    if (lines.some((path) => path.startsWith('node_modules/vite/'))) delete used[test];
    else used[test] = [...new Set(paths)];
  }
  writeFileSync(note, JSON.stringify({ files, used }));
}

/** Vite serves files by their whole path, too. */
const pathOf = (/** @type {string} */ address) =>
  address
    .replace(/^\/@fs\//, '/')
    .replace(root, '')
    .replace(/^\//, '');

const BUILT = 'built ';

/**
 * What stands in the files of the built client, by their paths. Their names change with each other, which says nothing
 * about a page, and so does the order of styles; which classes there are, the scripts say.
 * @returns {Files}
 */
function builtFiles() {
  const folder = 'build/_app/immutable';
  if (!existsSync(join(root, folder))) return {};
  const names = readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' });
  return Object.fromEntries(
    names
      .filter((name) => /\.\w+$/.test(name))
      .map((name) => {
        const content = readFileSync(join(root, folder, name), 'latin1');
        const told = name.endsWith('.css')
          ? content
              .replace(/\/\*.*?\*\//g, '')
              .split(/}\s*/)
              .filter((rule) => rule.includes('.svelte-'))
              .toSorted()
              .join()
          : content.replace(/[\w-]{8}(?=\.(js|css)\b)/g, '');
        return [`${folder}/${name}`, BUILT + hash(told)];
      }),
  );
}

const hash = (/** @type {string | Buffer} */ content) =>
  createHash('sha256').update(content).digest('base64url').slice(0, 16);
