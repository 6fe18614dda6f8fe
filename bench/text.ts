import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { brotliCompressSync } from 'node:zlib';
import { filesOf, familyFor } from '../engines/fonts/catalogue.ts';
import { buildPage, openPage } from './builtPage.ts';
import { median, type Topic } from './figures.ts';
import type { asHtml, byEngine, open } from './text/page.ts';

declare const setting: { open: typeof open; byEngine: typeof byEngine; asHtml: typeof asHtml };

const PARAGRAPHS = 9_000;

/** How fast text is set, and what a page downloads for it. */
const text: Topic = async (browser) => {
  const built = await buildPage(join(import.meta.dirname, 'text/page.ts'), 'setting');
  const page = await openPage(browser, built);
  const [file = ''] = filesOf(familyFor(''));
  const font = readFileSync(join(import.meta.dirname, '../static/slides/fonts', file));
  await page.evaluate((bytes) => setting.open(bytes), font.toString('base64'));
  const paragraphs = sampleParagraphs();
  const shares: number[] = [];
  for (let turn = 0; turn < 5; turn += 1) {
    const engine = await page.evaluate((texts) => setting.byEngine(texts), paragraphs);
    const html = await page.evaluate((texts) => setting.asHtml(texts), paragraphs);
    shares.push(engine / html);
  }
  await page.close();

  const program = readFileSync(
    createRequire(import.meta.url).resolve('harfbuzzjs/dist/harfbuzz.wasm'),
  );
  // The page's script holds the program once more, as text.
  const script = built.script.replace(/data:application\/wasm;base64,[\w+/=]+/, '');
  const download = brotliCompressSync(program).length + brotliCompressSync(script).length;
  return [
    {
      name: `${PARAGRAPHS} paragraphs, against the same as HTML`,
      value: median(shares),
      unit: 'x',
      goal: 0.6,
    },
    {
      name: 'download of the engine, before any font',
      value: download / 1024,
      unit: 'kB',
      goal: 200,
    },
  ];
};
export default text;

/** Words that come back as often as in real texts, the same in every run. */
function sampleParagraphs(): string[] {
  let chance = 1;
  const below = (most: number) => (chance = (chance * 16_807) % 2_147_483_647) % most;
  const rare = (most: number) => Math.floor((below(most) * below(most)) / most);
  const word = () => Array.from({ length: 2 + below(9) }, () => 'etaoinshrdlucmfwypvbgk'[rare(22)]);
  const words = Array.from({ length: 5_000 }, () => word().join(''));
  const sentence = () => Array.from({ length: 20 + below(80) }, () => words[rare(words.length)]);
  return Array.from({ length: PARAGRAPHS }, () => `${sentence().join(' ')}.`);
}
