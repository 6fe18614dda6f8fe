import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { buildPage, openPage } from './builtPage.ts';
import type { comesAsShapes, joinCircles } from './drawings/page.ts';
import { median, type Topic } from './figures.ts';

declare const drawings: { comesAsShapes: typeof comesAsShapes; joinCircles: typeof joinCircles };

const COUNT = 800;

/** How many drawings of others come onto a board as shapes, and how fast shapes are joined. */
const topic: Topic = async (browser) => {
  const built = await buildPage(join(import.meta.dirname, 'drawings/page.ts'), 'drawings');
  const page = await openPage(browser, built);
  const joined: number[] = [];
  for (let turn = 0; turn < 5; turn += 1) {
    joined.push(await page.evaluate(() => drawings.joinCircles()));
  }
  const files = publicDrawings();
  let pictures = 0;
  for (const text of files) {
    if (!(await page.evaluate((one) => drawings.comesAsShapes(one), text))) pictures += 1;
  }
  await page.close();
  return [
    { name: '100 circles joined', value: median(joined), unit: 'ms', goal: 300 },
    {
      name: `of ${files.length} drawings, come as pictures`,
      value: (100 * pictures) / files.length,
      unit: '%',
      goal: 20,
    },
  ];
};
export default topic;

/** From all parts of a collection that Debian has; fetched once. */
function publicDrawings(): string[] {
  const folder = join(import.meta.dirname, '../.cache/drawings');
  if (!existsSync(join(folder, 'usr'))) {
    mkdirSync(folder, { recursive: true });
    const options = { cwd: folder, stdio: 'pipe' } as const;
    execFileSync('apt-get', ['download', 'openclipart-svg'], options);
    const archive = readdirSync(folder).find((name) => name.endsWith('.deb')) ?? '';
    execFileSync('dpkg-deb', ['-x', archive, '.'], options);
  }
  const names = readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((name) => name.endsWith('.svg'))
    .toSorted();
  const step = Math.floor(names.length / COUNT);
  return names
    .filter((_, at) => at % step === 0)
    .slice(0, COUNT)
    .map((name) => readFileSync(join(folder, name), 'utf8'));
}
