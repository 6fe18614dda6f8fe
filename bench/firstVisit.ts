import { gzipSync } from 'node:zlib';
import type { BrowserContext, Response } from 'playwright';
import { en } from '#lib/core/texts/en.ts';
import { installDictionary, textIn } from '#lib/core/texts/lookup.ts';
import type { Figure, Topic } from './figures.ts';
import { startOwnService } from './ownService.ts';
import { signInOnce } from './signInOnce.ts';

installDictionary('en', en);
const ONLY_IN_TEXTS = textIn('en', 'login.local.explanation');

/** What a browser that has nothing yet downloads for a page, gzipped; texts are counted apart. */
const firstVisit: Topic = async (browser) => {
  const service = await startOwnService();
  const signedOut = await browser.newContext();
  const signedIn = await browser.newContext(await signInOnce(browser, service.address));
  const figures = [
    ...(await visit('sign-in page', signedOut, `${service.address}/login`)),
    ...(await visit('start page', signedIn, service.address)),
  ];
  await service.stop();
  return figures;
};
export default firstVisit;

async function visit(name: string, context: BrowserContext, address: string): Promise<Figure[]> {
  const page = await context.newPage();
  const answers: Response[] = [];
  page.on('response', (answer) => answers.push(answer));
  await page.goto(address);
  // What the page loads once it stands belongs to the visit.
  await page.waitForTimeout(1000);
  const size = { script: 0, styles: 0, texts: 0 };
  for (const answer of answers) {
    const kind = await kindOf(answer);
    if (kind) size[kind] += gzipSync(await answer.body()).length / 1000;
  }
  await context.close();
  return [
    { name: `${name}: script`, value: size.script, unit: 'kB', goal: 150 },
    { name: `${name}: styles`, value: size.styles, unit: 'kB', goal: 20 },
    { name: `${name}: texts in one language`, value: size.texts, unit: 'kB' },
  ];
}

async function kindOf(answer: Response): Promise<'script' | 'styles' | 'texts' | undefined> {
  const type = (await answer.headerValue('content-type')) ?? '';
  if (type.includes('css')) return 'styles';
  if (!type.includes('javascript')) return undefined;
  return (await answer.text()).includes(ONLY_IN_TEXTS) ? 'texts' : 'script';
}
