import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { BrowserContext, Response } from 'playwright';
import type { Figure, Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

/** Where a language of an area stands in the source. */
const TEXTS = /\/texts\/[a-z]{2}\.ts$/;
/** The group of those that come first is called after their language. */
const LANGUAGE = /^[a-z]{2}$/;

/** What a browser that has nothing yet downloads for a page, packed as it is served; texts are counted apart. */
const firstVisit: Topic = async (browser) => {
  const { address, session, stop } = await startSignedInService(browser);
  const signedOut = await browser.newContext();
  const signedIn = await browser.newContext(session);
  const figures = [
    ...(await visit('sign-in page', signedOut, `${address}/login`, 0)),
    ...(await visit('start page', signedIn, address, 1, {
      script: 150,
      styles: 20,
      texts: 8,
      scripts: 14,
    })),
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
  framesWanted: number,
  most: { script: number; styles?: number; texts?: number; scripts?: number } = {
    script: 150,
    styles: 20,
    texts: 8,
  },
): Promise<Figure[]> {
  const page = await context.newPage();
  const answers: Response[] = [];
  page.on('response', (answer) => answers.push(answer));
  await page.goto(address);
  // What the page loads once it stands belongs to the visit.
  await page.waitForTimeout(1000);
  const built = await builtFiles();
  const texts = built.filter(({ name = '', src = '' }) => TEXTS.test(src) || LANGUAGE.test(name));
  const size = { script: 0, styles: 0, texts: 0 };
  let scripts = 0;
  for (const answer of answers) {
    const kind = await kindOf(answer, texts);
    if (!kind) continue;
    size[kind] += (await answer.request().sizes()).responseBodySize / 1000;
    if (kind !== 'styles') scripts += 1;
  }
  await context.close();
  const frame = built.filter(({ name }) => name === 'frame');
  if (frame.length !== 1) throw new Error(`The frame is built into ${frame.length} files`);
  const frames = answers.filter((answer) => isOneOf(frame, answer)).length;
  return [
    { name: `${name}: script`, value: size.script, unit: 'kB', goal: most.script },
    { name: `${name}: styles`, value: size.styles, unit: 'kB', goal: most.styles },
    { name: `${name}: texts in one language`, value: size.texts, unit: 'kB', goal: most.texts },
    { name: `${name}: scripts, with texts`, value: scripts, unit: '', goal: most.scripts },
    {
      name: `${name}: the frame with its route table`,
      value: frames,
      unit: '',
      goal: framesWanted,
    },
  ];
}

async function kindOf(
  answer: Response,
  texts: readonly BuiltFile[],
): Promise<'script' | 'styles' | 'texts' | undefined> {
  const type = (await answer.headerValue('content-type')) ?? '';
  if (type.includes('css')) return 'styles';
  if (!type.includes('javascript')) return undefined;
  return isOneOf(texts, answer) ? 'texts' : 'script';
}

const isOneOf = (files: readonly BuiltFile[], answer: Response) =>
  files.some(({ file }) => answer.url().endsWith(file));

interface BuiltFile {
  file: string;
  /** The group of modules that it holds. */
  name?: string;
  /** The module that somebody imports from it, when it is there for one. */
  src?: string;
}

async function builtFiles(): Promise<BuiltFile[]> {
  const manifest = join(import.meta.dirname, '../.svelte-kit/output/client/.vite/manifest.json');
  return Object.values(JSON.parse(await readFile(manifest, 'utf8')));
}
