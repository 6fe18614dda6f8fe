import type { Page } from 'playwright';
import { bring } from '../e2e/broughtFiles.ts';
import { sizeOfScripts } from './decks/playerScripts.ts';
import { differenceOf, framesOf, makeDrawing, manyShapes, STEPS } from './drawings/manyShapes.ts';
import type { Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const SHAPES = 5000;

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
    const id = await makeDrawing(page, manyShapes(SHAPES));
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

/** Of the first board, in percent: whatever differs by more than a shade. */
async function differenceOfExport(page: Page): Promise<number> {
  const board = await page.locator('[data-scene-world] rect').first().boundingBox();
  if (!board) throw new Error('No board is shown.');
  const seen = await page.screenshot({ clip: board });
  await page.getByRole('button', { name: 'Export', exact: true }).click();
  const download = page.waitForEvent('download');
  await page.getByRole('menuitem', { name: 'PNG picture' }).click();
  const file = await (await download).path();
  return differenceOf(seen, file, board);
}
