import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import { root } from '../run.mjs';

/** Where the test runners tell what became of each test. */
export const reports = join(root, '.cache/reports');

/**
 * @typedef {object} Test
 * @property {string} name
 * @property {boolean} ok
 * @property {number} seconds
 * @property {boolean} [again] It failed at first, and passed when it was tried once more.
 */

/** Every test that was run so far. */
export function testsRun() {
  const files = existsSync(reports) ? readdirSync(reports) : [];
  return files.flatMap((file) => {
    const { suites, testResults } = JSON.parse(readFileSync(join(reports, file), 'utf8'));
    return suites ? suites.flatMap(journeysOf) : testResults.flatMap(testsOf);
  });
}

/**
 * @param {{ name: string, status: string, assertionResults: { fullName: string, status: string, duration?: number, failureMessages?: string[] }[] }} file
 * @returns {Test[]}
 */
function testsOf({ name, status, assertionResults }) {
  const file = relative(root, name);
  const tests = assertionResults
    .filter((test) => test.status === 'passed' || test.status === 'failed')
    .map((test) => ({
      name: `${file}: ${test.fullName}`,
      ok: test.status === 'passed',
      seconds: (test.duration ?? 0) / 1000,
      again: test.status === 'passed' && (test.failureMessages ?? []).length > 0,
    }));
  // A file that breaks outside its tests has failed, too.
  const isTold = status !== 'failed' || tests.some(({ ok }) => !ok);
  return isTold ? tests : [...tests, { name: file, ok: false, seconds: 0 }];
}

/**
 * @typedef {{ title: string, tests: { status: string, results: { duration: number }[] }[] }} Journey
 * @param {{ file: string, specs?: Journey[], suites?: any[] }} suite
 * @returns {Test[]}
 */
function journeysOf({ file, specs = [], suites = [] }) {
  const own = specs.flatMap(({ title, tests }) =>
    tests
      .filter(({ status }) => status !== 'skipped')
      .map(({ status, results }) => ({
        name: `e2e/${file}: ${title}`,
        ok: status !== 'unexpected',
        seconds: Math.max(0, ...results.map(({ duration }) => duration)) / 1000,
        again: status === 'flaky',
      })),
  );
  return [...own, ...suites.flatMap(journeysOf)];
}
