import { mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { writeZip } from '@dovrane/engines/office/zip.ts';
import type { Frame, Page } from '@playwright/test';
import {
  ASSET_BRIDGE_MESSAGE,
  PREVIEW_MEDIA_META,
} from '@dovrane/players/lesson/assets/assetBridge.ts';
import { tone } from '@dovrane/players/lesson/blocks/samples/everyLook.ts';
import { makeArtifact, writeArtifactFiles } from '../service/artifacts/artifacts.ts';
import { startTestService } from '../service/testService.ts';
import { writeFile as writeInThread } from '../service/threads/threadFiles.ts';
import { say } from './conversation.ts';
import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';
import { storeAnswer } from './storedFiles.ts';
import { storeThread } from './storedThread.ts';
import { violationsOf } from './violations.ts';

const SEA =
  '<svg xmlns="http://www.w3.org/2000/svg" width="300" height="200"><path d="M0 0h300v200H0z" fill="teal"/></svg>';
const sea = { mode: 'asset', value: 'media/sea #1.svg', alt: 'The sea' };
const lesson = {
  title: 'Rivers',
  locale: 'de',
  theme: 'sienna',
  cover: JSON.stringify(sea),
  coverStyle: 'band',
  sections: ['Spring', 'Valley', 'Sea'].map((title) => ({
    id: title,
    title,
    blocks: [
      {
        type: 'mermaid_diagram',
        props: { kind: 'pie', source: 'pie\n  "Rain" : 2\n  "Snow" : 1' },
      },
      { type: 'paragraph', props: { text: 'Water finds the lowest way. '.repeat(120) } },
      { type: 'image', props: { image: sea } },
    ],
  })),
};
const manifest = { kind: 'learning_flow', title: 'Rivers', entry: 'current/flow.json' };
const files = {
  'dovrane-manifest.json': JSON.stringify(manifest),
  'current/flow.json': JSON.stringify(lesson),
  'current/media/sea #1.svg': SEA,
};
const packed = (texts: Readonly<Record<string, string>>) =>
  writeZip(
    Object.entries(texts).map(([name, text]) => ({
      name,
      content: { bytes: new TextEncoder().encode(text) },
    })),
  );

/** A conversation in which somebody has sent a lesson, and one of the library. */
async function startWithLessons(page: Page) {
  const { service, address, stop } = await startTestService();
  const { id: accountId } = service.accounts.signIn('ada@example.org', 'en').account;
  const threadId = storeThread(service, accountId, 1);
  const other = { ...files, 'dovrane-manifest.json': JSON.stringify({ ...manifest, kind: 'dvp' }) };
  storeAnswer(service, accountId, threadId, {
    question: 'Where is the lesson?',
    answer: 'Here: `rivers.dvf`, and `slides.dvf`',
    wrote: { 'rivers.dvf': packed(files), 'slides.dvf': packed(other) },
  });
  const place = { accountId, threadId };
  const stored = Object.entries(files).map(([path, text]) => {
    const { sha256, size } = writeInThread(service, place, path, text);
    return { path, sha256, size };
  });
  const { id } = makeArtifact(service, {
    ownerId: accountId,
    kind: 'dvf',
    title: 'Rivers',
    files: stored,
    originThreadId: threadId,
    metadata: { primaryFile: 'current/flow.json' },
  });
  await page.goto(`${address}/native/sign-in`);
  await signIn(page, 'ada@example.org');
  return { service, address, stop, threadId, id, place };
}

const cover = (page: Page | Frame) => page.getByRole('img', { name: 'The sea' }).first();
const widthOf = (image: HTMLImageElement | SVGElement) =>
  image instanceof HTMLImageElement ? image.naturalWidth : 0;
async function isDrawn(page: Page | Frame) {
  await expect.poll(() => cover(page).evaluate(widthOf)).toBe(300);
  await expect(page.getByRole('img', { name: 'pie' })).toBeVisible();
}
const section = (page: Page, title: string) =>
  page.getByRole('region', { name: title, exact: true });

test('a lesson in a conversation plays over the page, and what is none says so', async ({
  page,
}) => {
  const { address, stop, threadId } = await startWithLessons(page);
  await page.goto(`${address}/thread/${threadId}`);
  const dialog = page.getByRole('dialog', { name: 'rivers.dvf' });
  await page.getByRole('button', { name: /^rivers.dvf/ }).click();
  await expect(section(page, 'Spring')).toBeVisible();
  await isDrawn(page);
  // The drawer of the lesson closes before the window does.
  await page.getByRole('button', { name: 'Navigation' }).first().click();
  await page.keyboard.press('Escape');
  await expect(dialog).toBeVisible();
  await page.getByRole('button', { name: 'Weiter' }).click();
  await expect(section(page, 'Valley')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();
  await page.getByRole('button', { name: /^rivers.dvf/ }).click();
  await expect(section(page, 'Valley')).toBeVisible();
  await page.getByRole('button', { name: 'Close', exact: true }).click();

  await page.getByRole('button', { name: /^slides.dvf/ }).click();
  await expect(page.getByRole('alert')).toContainText('dvp');
  await stop();
});

for (const width of [360, 1440]) {
  test(`a lesson stands beside its conversation, at ${width} px`, async ({ page }) => {
    await page.setViewportSize({ width, height: 780 });
    const { address, stop, threadId, id } = await startWithLessons(page);
    await page.goto(`${address}/thread/${threadId}/artifact/${id}`);
    await expect(section(page, 'Spring')).toBeVisible();
    await isDrawn(page);
    const height = await page.locator('[data-lesson]').evaluate((lesson) => lesson.clientHeight);
    expect(height).toBeGreaterThan(400);
    await page.getByRole('button', { name: 'Weiter' }).click();
    await expect(section(page, 'Valley')).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);
    await stop();
  });
}

test('an agent writes a lesson, and who learns by keyboard on a small screen goes on where they left it', async ({
  atHome: page,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await say(page, 'Make me an interactive lesson on volcanoes');
  await page
    .locator('[data-chip-id]')
    .getByRole('link', { name: /Volcanoes/ })
    .press('Enter');
  const panel = page.locator('[data-artifact]');
  await expect(panel.getByText('1 / 6')).toBeVisible();
  await panel.getByRole('button', { name: 'Next' }).press('Enter');
  const question = panel.getByRole('region', { name: 'Question' });
  await question.getByRole('button', { name: /^Why is it/ }).press('Space');
  await question.getByRole('button', { name: 'Check Answer' }).press('Enter');
  await expect(question.getByRole('status').first()).not.toBeEmpty();
  await page.reload();
  await expect(panel.getByText('2 / 6')).toBeVisible();
  await panel.getByRole('button', { name: 'Mode scroll' }).press('Enter');
  await expect(panel.getByRole('group', { name: /^Section 6/ })).toBeAttached();
  await page.keyboard.press('End');
  await expect(panel.getByText('6 / 6')).toBeVisible();
  await page.reload();
  await expect(panel.getByText('6 / 6')).toBeVisible();

  await panel.getByRole('button', { name: 'More actions' }).click();
  const [saved] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('menuitem', { name: 'Download' }).click(),
  ]);
  expect(saved.suggestedFilename()).toBe('Volcanoes.dvf');
});

test('a lesson grows while somebody reads it, and its pictures and films of the web wait', async ({
  page,
}) => {
  const { service, address, stop, threadId, id, place } = await startWithLessons(page);
  await page.goto(`${address}/thread/${threadId}/artifact/${id}`);
  await page.getByRole('button', { name: 'Weiter' }).click();
  await expect(section(page, 'Valley')).toBeVisible();
  const web = { mode: 'url', value: 'https://pictures.example/sea.svg', alt: 'The ocean' };
  const film = { mode: 'url', value: 'https://films.example/tide.wav', alt: 'The tide' };
  const [spring, ...others] = lesson.sections;
  const films = [film, 'https://vimeo.com/7'].map((video) => ({ type: 'video', props: { video } }));
  const sections = [
    { ...spring, blocks: films },
    ...others,
    { id: 'Ocean', title: 'Ocean', blocks: [] },
  ];
  const grown = JSON.stringify({ ...lesson, sections, cover: JSON.stringify(web) });
  const { sha256, size } = writeInThread(service, place, 'flow.json', grown);
  const author = { kind: 'person', id: place.accountId } as const;
  writeArtifactFiles(service, id, [{ path: 'current/flow.json', sha256, size }], author);
  await expect(page.getByText('2 / 4')).toBeVisible();
  await expect(section(page, 'Valley')).toBeVisible();

  const asked: string[] = [];
  await page.route('**/v1/pictures', (route) => {
    const said = route.request().postData() ?? '';
    asked.push(said);
    return said.includes(film.value)
      ? route.fulfill({ body: Buffer.from(tone(2).split(',')[1] ?? '', 'base64') })
      : route.fulfill({ body: SEA, contentType: 'image/svg+xml' });
  });
  await page.route('https://player.vimeo.com/**', (route) =>
    route.fulfill({ body: 'A player', contentType: 'text/plain' }),
  );
  await page.getByRole('button', { name: 'Zurück' }).click();
  await expect(page.getByText('pictures from the web')).toBeVisible();
  await expect(page.frameLocator('iframe').getByText('A player')).toBeVisible();
  expect(asked).toEqual([]);
  await page.getByRole('button', { name: 'Show them' }).click();
  const ocean = page.getByRole('img', { name: 'The ocean' });
  await expect.poll(() => ocean.evaluate(widthOf)).toBe(300);
  const tide = page.getByLabel('The tide');
  await expect.poll(() => tide.evaluate((one) => Reflect.get(one, 'duration'))).toBe(2);
  expect(asked.toSorted()).toEqual(
    [film, web].map(({ value }) => JSON.stringify({ address: value })),
  );
  await stop();
});

const fontsOf = (page: Page | Frame) =>
  page.evaluate(async () => {
    await document.fonts.ready;
    const loaded = [...document.fonts].filter(({ status }) => status === 'loaded');
    return [...new Set(loaded.map(({ family }) => family.replaceAll(/["']/g, '')))].toSorted();
  });

test('the same lesson plays from a folder on a disk, by its address, and in a closed frame', async ({
  page,
}) => {
  const { address, stop, id } = await startWithLessons(page);
  const fetched = async (path: string) => (await page.request.get(address + path)).body();
  const at = `/v1/library-artifacts/${id}/asset/current/flow.json`;
  await page.goto(`${address}/players/lesson.html?lesson=${at}`);
  await expect(section(page, 'Spring')).toBeVisible();
  await isDrawn(page);
  await expect.poll(() => fontsOf(page)).not.toEqual([]);
  const fonts = await fontsOf(page);
  const asked = await page.locator('link[href*="/css2"]').first().getAttribute('href');

  const folder = await mkdtemp(join(tmpdir(), 'dovrane-lesson-'));
  await mkdir(join(folder, 'media'));
  await mkdir(join(folder, 'assets'));
  for (const script of ['lesson.js', 'diagrams.js'])
    await writeFile(join(folder, script), await fetched(`/players/${script}`));
  await writeFile(join(folder, 'media/sea #1.svg'), SEA);
  const styles = `${await fetched(asked ?? '')}`;
  for (const [, name = ''] of styles.matchAll(/\/slides\/fonts\/([^']+)/g))
    await writeFile(join(folder, 'assets', name), await fetched(`/slides/fonts/${name}`));
  await writeFile(join(folder, 'assets/fonts.css'), styles.replaceAll('/slides/fonts/', ''));
  const html = await readFile(join(import.meta.dirname, '../players/entries/lesson.html'), 'utf8');
  const data = JSON.stringify(lesson).replaceAll('<', '\\u003c');
  const held = html.replace(
    '<div id="app">',
    (app) => `<script type="application/json" id="lesson-data">${data}</script>${app}`,
  );
  const ownFonts = '<link rel="stylesheet" href="assets/fonts.css"></head>';
  await writeFile(join(folder, 'index.html'), held.replace('</head>', ownFonts));
  await page.goto(`file://${folder}/index.html`);
  await expect(page).toHaveTitle('Rivers');
  await expect(section(page, 'Spring')).toBeVisible();
  await isDrawn(page);
  await expect.poll(() => fontsOf(page)).toEqual(fonts);
  // For whoever takes a picture of one section.
  await page.goto(`file://${folder}/index.html?section=1&theme=midnight`);
  await page.waitForFunction(() => globalThis.__FLOW_PREVIEW_READY);
  await expect(section(page, 'Valley')).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('data-dv-theme', 'midnight');
  expect(await cover(page).evaluate(widthOf)).toBe(300);
  await rm(folder, { recursive: true });

  // As editors show it: the page around it hands in the files.
  await page.goto(`${address}/players/lesson.html?lesson=${at}`);
  const within = held
    .replace('src="lesson.js"', 'src="/players/lesson.js"')
    .replace('</head>', `<meta name="${PREVIEW_MEDIA_META}" content="message"></head>`);
  await page.setContent('<iframe sandbox="allow-scripts" width="800" height="600"></iframe>');
  await page.locator('iframe').evaluate(
    (element, { srcdoc, type, files }) => {
      window.addEventListener('message', ({ source, data }) => {
        const blob = new Blob([files[data.key] ?? ''], { type: 'image/svg+xml' });
        source?.postMessage({ type, id: data.id, blob }, { targetOrigin: '*' });
      });
      Object.assign(element, { srcdoc });
    },
    { srcdoc: within, type: ASSET_BRIDGE_MESSAGE, files: { [sea.value]: SEA } },
  );
  const frame = page.frames().at(-1);
  if (!frame) throw new Error('The page has no frame');
  await expect(frame.getByRole('region', { name: 'Spring', exact: true })).toBeVisible();
  await isDrawn(frame);
  await expect.poll(() => fontsOf(frame)).toEqual(fonts);
  await frame.locator('a[href="#dv-flow-main"]').press('Enter');
  await expect(frame.locator('#dv-flow-main')).toBeFocused();

  await page.goto(`${address}/players/lesson.html?lesson=/v1/none.json`);
  await expect(page.getByText('Failed to load lesson from /v1/none.json: 404')).toBeVisible();
  await stop();
});
