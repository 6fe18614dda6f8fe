import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { BrowserContext, Response } from 'playwright';
import { en } from '#lib/core/texts/en.ts';
import { installDictionary, textIn } from '#lib/core/texts/lookup.ts';
import type { Figure, Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

installDictionary('en', en);
const ONLY_IN_TEXTS = textIn('en', 'login.local.explanation');

/** What a browser that has nothing yet downloads for a page, gzipped; texts are counted apart. */
const firstVisit: Topic = async (browser) => {
  const { address, session, stop } = await startSignedInService(browser);
  const signedOut = await browser.newContext();
  const signedIn = await browser.newContext(session);
  const figures = [
    ...(await visit('sign-in page', signedOut, `${address}/login`, 0)),
    ...(await visit('start page', signedIn, address, 1)),
  ];
  await stop();
  return figures;
};
export default firstVisit;

/** `most` are the goals for what the page downloads, in kilobytes. */
export async function visit(
  name: string,
  context: BrowserContext,
  address: string,
  routeTables: number,
  most: { script: number; styles?: number } = { script: 150, styles: 20 },
): Promise<Figure[]> {
  const page = await context.newPage();
  const answers: Response[] = [];
  page.on('response', (answer) => answers.push(answer));
  await page.goto(address);
  // What the page loads once it stands belongs to the visit.
  await page.waitForTimeout(1000);
  const size = { script: 0, styles: 0, texts: 0 };
  let files = 0;
  for (const answer of answers) {
    const kind = await kindOf(answer);
    if (!kind) continue;
    size[kind] += gzipSync(await answer.body()).length / 1000;
    files += 1;
  }
  await context.close();
  const table = await builtFile('routeTable');
  const tables = answers.filter((answer) => answer.url().endsWith(table)).length;
  return [
    { name: `${name}: script`, value: size.script, unit: 'kB', goal: most.script },
    { name: `${name}: styles`, value: size.styles, unit: 'kB', goal: most.styles },
    { name: `${name}: texts in one language`, value: size.texts, unit: 'kB' },
    { name: `${name}: files`, value: files, unit: '' },
    { name: `${name}: route table`, value: tables, unit: '', goal: routeTables },
  ];
}

async function kindOf(answer: Response): Promise<'script' | 'styles' | 'texts' | undefined> {
  const type = (await answer.headerValue('content-type')) ?? '';
  if (type.includes('css')) return 'styles';
  if (!type.includes('javascript')) return undefined;
  return (await answer.text()).includes(ONLY_IN_TEXTS) ? 'texts' : 'script';
}

/** The file that the build made of a group of modules. */
async function builtFile(group: string): Promise<string> {
  const manifest = join(import.meta.dirname, '../.svelte-kit/output/client/.vite/manifest.json');
  const files: { name?: string; file: string }[] = Object.values(
    JSON.parse(await readFile(manifest, 'utf8')),
  );
  const found = files.filter(({ name }) => name === group);
  if (found.length !== 1 || !found[0])
    throw new Error(`${group} is built into ${found.length} files`);
  return found[0].file;
}
