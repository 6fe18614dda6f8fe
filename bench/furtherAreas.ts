import { execFile } from 'node:child_process';
import { cp, mkdir, mkdtemp, readdir, readFile, rm, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';
import { enterSlow, timeToPaint } from './timeToPaint.ts';

const ADDED = 30;
const RUNS = 15;

const root = join(import.meta.dirname, '..');
const SOURCES =
  'engines pages players scripts/vite src static ui package.json tsconfig.json vite.config.ts'.split(
    ' ',
  );

/** What one more area of the product costs a visit of the start page. */
const furtherAreas: Topic = async (browser) => {
  const folder = await mkdtemp(join(tmpdir(), 'dovrane-areas-'));
  const services = [];
  for (const count of [0, ADDED]) {
    const client = await buildWith(count, join(folder, String(count)));
    services.push(await startSignedInService(browser, { client }));
  }
  const ratios: number[] = [];
  for (let run = 0; run < RUNS; run += 1) {
    const times = [];
    for (const { address, session } of services)
      times.push((await timeToPaint(browser, address, 'h1', enterSlow, session)).asked);
    const [without = 0, withThem = 0] = times;
    ratios.push(withThem / without);
  }
  for (const { stop } of services) await stop();
  await rm(folder, { recursive: true });
  const each = (100 * (median(ratios) - 1)) / ADDED;
  return [{ name: 'the start page, for each further area', value: each, unit: '%', goal: 1 }];
};
export default furtherAreas;

/** Builds a copy of the client with so many more areas, each with an entry of the menu, texts and a page. */
async function buildWith(count: number, copy: string): Promise<string> {
  for (const name of SOURCES) await cp(join(root, name), join(copy, name), { recursive: true });
  await linkPackages(copy);
  const names = Array.from({ length: count }, (_, index) => `further${index}`);
  for (const name of names) await writeArea(copy, name);
  const list = join(copy, 'src/lib/areas.ts');
  const each = (line: (name: string) => string) => names.map(line).join('');
  const areas = (await readFile(list, 'utf8')).replace('= [', `= [${each((name) => `${name}, `)}`);
  await writeFile(
    list,
    each((name) => `import { ${name} } from '#lib/${name}/area.ts';\n`) + areas,
  );
  const vite = join(root, 'node_modules/vite/bin/vite.js');
  await promisify(execFile)(process.execPath, [vite, 'build'], { cwd: copy });
  return join(copy, 'build');
}

/** All but those that the build writes, and our own, which stand in the copy. */
async function linkPackages(copy: string) {
  const packages = join(copy, 'node_modules');
  await mkdir(join(packages, '@dovrane'), { recursive: true });
  for (const own of ['ui', 'engines', 'players'])
    await symlink(join(copy, own), join(packages, '@dovrane', own));
  for (const name of await readdir(join(root, 'node_modules')))
    if (!/^(\.|\$app$|@dovrane$)/.test(name))
      await symlink(join(root, 'node_modules', name), join(packages, name));
}

async function writeArea(copy: string, name: string) {
  const files = {
    [`src/lib/${name}/area.ts`]: `
      import { icons } from '@dovrane/ui/icons/index.ts';
      export const ${name} = {
        texts: { ${['fr', 'en', 'de', 'it', 'es', 'pt'].map((code) => `${code}: () => import('./texts/${code}.ts')`).join()} },
        menu: [{ section: 'nav.work', path: '/${name}', labelKey: 'sidebar.newThread', icon: icons.project }],
      };`,
    [`pages/${name}/+layout.ts`]: `
      import { bringTexts } from '#lib/core/translate.svelte.ts';
      import { ${name} } from '#lib/${name}/area.ts';
      export const load = () => bringTexts(${name}.texts);`,
    [`pages/${name}/+page.svelte`]: `<h1>${name}</h1>`,
  };
  for (const code of ['fr', 'en', 'de', 'it', 'es', 'pt'])
    files[`src/lib/${name}/texts/${code}.ts`] = `export default { ${name}: { title: '${name}' } };`;
  for (const [file, text] of Object.entries(files)) {
    await mkdir(join(copy, file, '..'), { recursive: true });
    await writeFile(join(copy, file), text);
  }
}
