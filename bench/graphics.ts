import type { Page } from 'playwright';
import sharp from 'sharp';
import { bring } from '../e2e/broughtFiles.ts';
import { sizeOfScripts } from './decks/playerScripts.ts';
import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const SHAPES = 5000;
const STEPS = 60;

/** Whether large drawings move smoothly, and leave as what was seen. */
const graphics: Topic = async (browser) => {
  const running = await startSignedInService(browser);
  // The board is shown in its own size.
  const viewport = { width: 1760, height: 1080 };
  const context = await browser.newContext({
    ...running.session,
    baseURL: running.address,
    viewport,
    locale: 'en',
  });
  const page = await context.newPage();
  try {
    const scripts = [new Set<string>(), new Set<string>()] as const;
    let asked: Set<string> = scripts[0];
    page.on('request', (request) => {
      const { pathname } = new URL(request.url());
      if (pathname.endsWith('.js')) asked.add(pathname);
    });
    await page.goto(`/artifact/${await bring(page.request, 'a.txt', Buffer.from('Words'))}`);
    await page.getByText('Words', { exact: true }).waitFor();
    await page.waitForTimeout(1000);
    [, asked] = scripts;
    const id = await makeDrawing(page);
    const surface = page.getByRole('application');
    await page.goto(`/artifact/${id}`);
    await surface.waitFor();
    await page.waitForTimeout(1000);
    const own = sizeOfScripts(asked.difference(scripts[0]));
    const difference = await differenceOfExport(page);

    const { x = 0, y = 0 } = (await surface.boundingBox()) ?? {};
    const at = { x: x + 700, y: y + 400 };
    await page.mouse.move(at.x, at.y);
    const moved = await framesOf(page, () => page.mouse.wheel(6, 3));
    await page.keyboard.down('Control');
    const zoomed = await framesOf(page, (step) => page.mouse.wheel(0, step < STEPS / 2 ? -8 : 8));
    await page.keyboard.up('Control');
    await page.getByRole('button', { name: /^View, zoom/ }).click();
    await page.getByRole('menuitem', { name: 'Show everything' }).click();
    const box = await page.locator('[data-shape-id="s2550"]').boundingBox();
    if (!box) throw new Error('The shape to drag is not shown.');
    const [fromX, fromY] = [box.x + box.width / 2, box.y + box.height / 2];
    await page.mouse.move(fromX, fromY);
    await page.mouse.down();
    const dragged = await framesOf(page, (step) => page.mouse.move(fromX + step, fromY + step / 2));
    await page.mouse.up();
    const frame = { unit: 'ms', goal: 20 };
    return [
      { name: `a frame while ${SHAPES} shapes are moved past`, value: moved, ...frame },
      { name: 'while they are zoomed', value: zoomed, ...frame },
      { name: 'while one of them is dragged', value: dragged, ...frame, goal: 35 },
      { name: 'pixels of a PNG that are not as shown', value: difference, unit: '%', goal: 0.1 },
      { name: 'scripts of a graphic beside its page', value: own, unit: 'kB', goal: 120 },
    ];
  } finally {
    await context.close();
    await running.stop();
  }
};
export default graphics;

async function makeDrawing({ request }: Page): Promise<string> {
  const data = { kind: 'dvg', title: 'Many' };
  const made = await request.post('/v1/library-artifacts', { data, failOnStatusCode: true });
  const { id }: { id: string } = await made.json();
  const address = `/v1/library-artifacts/${id}`;
  const begun = await request.get(`${address}/asset/canvas.json`);
  const scene: object = await begun.json();
  const canvasJson = JSON.stringify({ ...scene, shapes: Array.from({ length: SHAPES }, shapeAt) });
  await request.put(`${address}/canvas`, {
    data: { canvasJson },
    headers: { 'If-Match': begun.headers()['etag'] ?? '' },
    failOnStatusCode: true,
  });
  return id;
}

function shapeAt(_: unknown, at: number) {
  const [x, y] = [(at % 100) * 12, Math.floor(at / 100) * 16];
  const fill = `hsl(${at % 360} 60% 60%)`;
  const look = { id: `s${at}`, fill, stroke: '#333333', strokeWidth: 1 };
  const kinds = [
    { kind: 'rect', x, y, w: 10, h: 12, rotation: at % 40 },
    { kind: 'ellipse', cx: x + 5, cy: y + 6, rx: 5, ry: 6 },
    { kind: 'path', d: 'M0 0C0 8 10 8 10 0Z', bbox: { x: 0, y: 0, w: 10, h: 6 }, tx: x, ty: y },
    { kind: 'line', x1: x, y1: y, x2: x + 9, y2: y + 9 },
    { kind: 'text', x, y: y + 10, text: 'Ab', fontSize: 9, fontFamily: 'Inter' },
  ];
  return { ...look, ...kinds[at % kinds.length] };
}

/** The median time from one frame to the next while something goes on. */
async function framesOf(page: Page, act: (step: number) => Promise<void>): Promise<number> {
  const times = await page.evaluateHandle(() => {
    const all: number[] = [];
    let last = performance.now();
    const note = (now: number) => {
      all.push(now - last);
      last = now;
      requestAnimationFrame(note);
    };
    requestAnimationFrame(note);
    return all;
  });
  for (let step = 0; step < STEPS; step += 1) {
    await act(step);
    await page.waitForTimeout(16);
  }
  return median(await times.evaluate((all) => all.slice(2)));
}

/** Of the first board, in percent: whatever differs by more than a shade. */
async function differenceOfExport(page: Page): Promise<number> {
  const board = await page.locator('[data-scene-world] rect').first().boundingBox();
  if (!board) throw new Error('No board is shown.');
  const seen = await page.screenshot({ clip: board });
  await page.getByRole('button', { name: 'Export', exact: true }).click();
  const download = page.waitForEvent('download');
  await page.getByRole('menuitem', { name: 'PNG picture' }).click();
  const file = await (await download).path();
  const { width, height } = board;
  const pixels = (picture: string | Buffer) =>
    sharp(picture).resize(width, height).flatten().greyscale().raw().toBuffer();
  const [one, other] = await Promise.all([pixels(seen), pixels(file)]);
  const different = one.filter((shade, at) => Math.abs(shade - (other[at] ?? 0)) > 16);
  return (100 * different.length) / one.length;
}
