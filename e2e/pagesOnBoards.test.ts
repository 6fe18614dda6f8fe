import { readFile, readdir } from 'node:fs/promises';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import sharp from 'sharp';
import { expect, test } from './journey.ts';

const FONTS = join(import.meta.dirname, '../static/slides/fonts');
const STYLE = `
@font-face { font-family: Wide; src: url(/fonts/wide.woff2) }
body { margin: 0; background: #fdf6e3; font: 120px Wide }
h1 { margin: 80px; font: inherit }
p { margin: 900px 80px 80px; opacity: 0 }
.seen { opacity: 1; animation: comes 3s both }
@keyframes comes { from { opacity: 0 } }
`;
const TEXT = `<title>Garden</title><link rel="stylesheet" href="style.css">
<h1>illicit lilies</h1>
<p>At the end</p>
<script>
new IntersectionObserver(([{ isIntersecting, target }]) => {
  if (isIntersecting) target.className = 'seen';
}).observe(document.querySelector('p'));
</script>
`;

/** A web page of a conversation, and how to change its files. */
async function makePage(page: Page) {
  const thread = await (await page.request.post('/v1/threads', { data: {} })).json();
  const files = `/v1/thread/${thread.id}/files`;
  const data = { content: TEXT, label: 'Writes the page' };
  expect(await page.request.put(`${files}/asset/index.html`, { data })).toBeOK();
  const opened = await page.request.post(`${files}/open-page`, { data: { relPath: 'index.html' } });
  const { artifactId }: { artifactId: string } = await opened.json();
  const etags = new Map<string, string>();
  const write = async (path: string, content: string | Buffer) => {
    const etag = etags.get(path);
    const answer = await page.request.put(`/v1/library-artifacts/${artifactId}/asset/${path}`, {
      data: { contentBase64: Buffer.from(content).toString('base64') },
      headers: etag === undefined ? {} : { 'If-Match': etag },
    });
    expect(answer).toBeOK();
    etags.set(path, answer.headers()['etag'] ?? '');
  };
  const font =
    (await readdir(FONTS)).find((name) => /^dovrane-mono-700\..*woff2$/.test(name)) ?? '';
  await write('fonts/wide.woff2', await readFile(join(FONTS, font)));
  await write('style.css', STYLE);
  return { id: artifactId, write };
}

/** The page as the browser shows it, from its top. */
async function shownPage(page: Page, id: string): Promise<Buffer> {
  await page.setViewportSize({ width: 1440, height: 900 });
  await page.goto('/');
  await page.evaluate((src) => {
    const frame = Object.assign(document.createElement('iframe'), { src, id: 'shown' });
    frame.style.cssText = 'position: fixed; inset: 0; width: 100%; height: 100%; z-index: 99';
    document.body.append(frame);
  }, `/artifact/${id}/frame`);
  await expect(page.frameLocator('#shown').locator('[data-frame-shown]')).toBeAttached();
  const inner = page.frames().find((frame) => frame.url().includes('/page-frame/'));
  await inner?.evaluate(() => document.fonts.ready.then(() => undefined));
  return page.screenshot();
}

/** The share of pixels that differ, of as much as the smaller one shows. */
async function difference(one: Buffer, other: Buffer): Promise<number> {
  const pixelsOf = (picture: Buffer) =>
    sharp(picture)
      .extract({ left: 0, top: 0, width: 1440, height: 900 })
      .removeAlpha()
      .greyscale()
      .raw()
      .toBuffer();
  const [first, second] = await Promise.all([pixelsOf(one), pixelsOf(other)]);
  const differing = first.filter((value, at) => Math.abs(value - (second[at] ?? 0)) > 24);
  return differing.length / first.length;
}

test('a web page stands on a board as it looks, and later as it looks by then', async ({
  signedIn: page,
}) => {
  const { id, write } = await makePage(page);
  const data = { kind: 'dvg', title: 'Plan' };
  const graphic = await (await page.request.post('/v1/library-artifacts', { data })).json();
  const other = await page.context().newPage();
  const expected = await shownPage(other, id);

  await page.goto(`/graphic/${graphic.id}`);
  const drawing = page.getByRole('application', { name: 'Drawing' });
  const place = async () => {
    await page.getByRole('button', { name: 'New board' }).click();
    await page.getByRole('menuitem', { name: 'index.html' }).click();
  };
  const picture = async () => {
    const href = await drawing.locator('image').getAttribute('href');
    return Buffer.from((href ?? '').replace(/^.*,/, ''), 'base64');
  };
  await place();
  await expect(page.getByRole('link', { name: 'Open the web page' })).toBeVisible();
  const first = await picture();
  expect(await difference(first, expected)).toBeLessThan(0.005);
  const { height = 0 } = await sharp(first).metadata();
  expect(height).toBeGreaterThan(1100);
  const end = sharp(first).extract({ left: 0, top: height - 250, width: 1440, height: 250 });
  const { channels } = await sharp(await end.toBuffer()).stats();
  expect(channels[0]?.min, 'what comes as somebody scrolls there').toBeLessThan(50);

  await page.keyboard.press('Control+s');
  await page.locator('[data-save="saved"]').waitFor();
  await write('style.css', STYLE.replace('#fdf6e3', '#002b36'));
  await page.reload();
  await place();
  await expect
    .poll(async () => (await sharp(await picture()).stats()).channels[0]?.mean)
    .toBeLessThan(60);
  await expect(page.locator('[data-board-strip]')).toHaveCount(2);
});
