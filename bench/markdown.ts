import { globSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { getSchema } from '@tiptap/core';
import { EditorState } from '@tiptap/pm/state';
import type { Browser, Page, Request } from 'playwright';
import { noteRequests } from '../e2e/requests.ts';
import { storeAnswer } from '../e2e/storedFiles.ts';
import { storeThread } from '../e2e/storedThread.ts';
import { markdownNodes } from '../src/lib/files/markdown/nodes.ts';
import { markdownReader } from '../src/lib/files/markdown/readMarkdown.ts';
import { readSource, textOf } from '../src/lib/files/markdown/sourceText.ts';
import { writeSource } from '../src/lib/files/markdown/writeSource.ts';
import { median, type Figure, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const TEXTS = 100;
const KEYS = 60;

/** What a word that somebody types does to a text, and what it takes to open one and to write in it. */
const markdown: Topic = async (browser) => [typeInTexts(), ...(await openTexts(browser))];
export default markdown;

function typeInTexts(): Figure {
  const schema = getSchema(markdownNodes());
  const read = markdownReader(schema);
  const files = globSync(join(import.meta.dirname, '../node_modules/**/*.md'))
    .map((file) => readFileSync(file, 'utf8'))
    .filter((text) => text.length > 1000);
  const texts = files.filter((_, index) => index % Math.floor(files.length / TEXTS) === 0);
  const spread = texts.slice(0, TEXTS).filter((text) => {
    const known = readSource(text, read);
    const nodes = known.blocks.map(({ node }) => node);
    const { doc, tr } = EditorState.create({ doc: schema.topNodeType.create(null, nodes) });
    const words: number[] = [];
    doc.descendants((node, at) => {
      if (node.isText && node.text?.includes(' ')) words.push(at + node.text.indexOf(' '));
    });
    const place = words[Math.floor(words.length / 2)] ?? 1;
    const written = textOf(writeSource(tr.insertText(' word', place).doc, known, read));
    return changedLines(text, written) > 1;
  });
  return {
    name: `of ${TEXTS} texts, a word changes several lines in`,
    value: spread.length,
    unit: '',
    goal: 6,
  };
}

/** From the first line that differs to the last one. */
function changedLines(before: string, after: string): number {
  const [old, now] = [before.split('\n'), after.split('\n')];
  const first = now.findIndex((line, index) => line !== old[index]);
  const last = now.findLastIndex((line, index) => line !== old[index + old.length - now.length]);
  return Math.max(last - first + 1, old.length - now.length + 1);
}

async function openTexts(browser: Browser): Promise<Figure[]> {
  const { service, accountId, address, session, stop } = await startSignedInService(browser);
  const part = `## What to do

Words about **this** and [that](https://a.example/b), enough of them to fill a line or two.

- [ ] one thing
- [x] another \`thing\`

| a | b |
| - | - |
| c | d |

`;
  const wrote = { 'short.md': part, 'long.md': part.repeat(80_000 / part.length) };
  const threadId = storeThread(service, accountId, 1);
  const answer = 'See `short.md` and `long.md`.';
  storeAnswer(service, accountId, threadId, { question: 'What is there?', answer, wrote });

  const context = await browser.newContext(session);
  const page = await context.newPage();
  const { untilQuiet } = noteRequests(page);
  await page.goto(`${address}/thread/${threadId}`);
  await page.getByRole('button', { name: /^short.md / }).waitFor();
  await untilQuiet();

  const asked: Request[] = [];
  page.on('requestfinished', (request) => asked.push(request));
  await open(page, 'short.md');
  await untilQuiet();
  let downloaded = 0;
  for (const request of asked) {
    const { responseBodySize } = await request.sizes();
    // What the browser had already counts as less than nothing.
    downloaded += Math.max(0, responseBodySize) / 1000;
  }
  await page.keyboard.press('Escape');

  const text = await open(page, 'long.md');
  await text.getByRole('paragraph').nth(3).click();
  await page.evaluate(watchKeys);
  for (let key = 0; key < KEYS; key += 1) await page.keyboard.type('a', { delay: 30 });
  const times = await page.evaluate(() => performance.getEntriesByName('key'));
  await context.close();
  await stop();
  return [
    { name: 'opening a text downloads, before any font', value: downloaded, unit: 'kB', goal: 250 },
    {
      name: 'a key in a text of 80 kB is seen within',
      value: median(times.map(({ duration }) => duration)),
      unit: 'ms',
      goal: 50,
    },
  ];
}

async function open(page: Page, name: string) {
  await page.getByRole('button', { name: new RegExp(`^${name} `) }).click();
  const text = page.getByRole('textbox', { name });
  await text.getByText('What to do').first().waitFor();
  return text;
}

/** Runs in the page: measures from each key until what it wrote is drawn. */
function watchKeys() {
  const measure = () => {
    const start = performance.now();
    requestAnimationFrame(() => setTimeout(() => performance.measure('key', { start })));
  };
  document.addEventListener('keydown', measure, { capture: true });
}
