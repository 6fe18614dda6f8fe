import type { Page } from 'playwright';
import { sizeOfScripts } from './decks/playerScripts.ts';
import { differenceOf, framesOf, makeDrawing, manyShapes, STEPS } from './drawings/manyShapes.ts';
import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const SHAPES = 10_000;
const LETTERS = 5000;

/** Whether a large drawing moves smoothly while one writes in it, and looks as it does otherwise. */
const inPlace: Topic = async (browser) => {
  const running = await startSignedInService(browser);
  const context = await browser.newContext({
    ...running.session,
    baseURL: running.address,
    viewport: { width: 1760, height: 1080 },
    locale: 'en',
  });
  try {
    const page = await context.newPage();
    await page.addInitScript(countDrawings);
    const asked = new Set<string>();
    page.on('request', (request) => {
      const { pathname } = new URL(request.url());
      if (pathname.endsWith('.js')) asked.add(pathname);
    });
    await page.goto(`/artifact/${await makeDrawing(page, manyShapes(SHAPES))}`);
    const board = page.locator('[data-scene-world] rect').first();
    await board.waitFor();
    await page.waitForTimeout(2000);
    const clip = await board.boundingBox();
    if (!clip) throw new Error('No board is shown.');
    const before = await page.screenshot({ clip });
    asked.clear();
    await writeInPlace(page);
    const scripts = sizeOfScripts(asked);
    const difference = await differenceOf(before, await page.screenshot({ clip }), clip);

    const middle = { x: clip.x + clip.width / 2, y: clip.y + clip.height / 2 };
    await page.mouse.move(middle.x, middle.y);
    const moved = await framesOf(page, () => page.mouse.wheel(6, 3));
    await page.keyboard.down('Control');
    const zoomed = await framesOf(page, (step) => page.mouse.wheel(0, step < STEPS / 2 ? -8 : 8));
    await page.keyboard.up('Control');
    await page.waitForTimeout(1000);
    await page.mouse.down();
    const dragged = await framesOf(page, (step) =>
      page.mouse.move(middle.x + step, middle.y + step / 2),
    );
    await page.mouse.up();
    if (await page.getByRole('button', { name: 'Undo' }).first().isDisabled()) {
      throw new Error('No shape was dragged.');
    }
    await page.waitForTimeout(1000);
    const drawn = await drawings(page);
    await page.waitForTimeout(5000);
    const atRest = (await drawings(page)) - drawn;

    const key = await keyInLongText(page);
    const frame = { unit: 'ms', goal: 20 };
    return [
      { name: `a frame while ${SHAPES} shapes are moved past`, value: moved, ...frame },
      { name: 'while they are zoomed', value: zoomed, ...frame },
      { name: 'while one of them is dragged', value: dragged, ...frame },
      { name: 'drawings in 5 s at rest', value: atRest, unit: '', goal: 0 },
      { name: `a key in a text of ${LETTERS} letters`, value: key, unit: 'ms', goal: 50 },
      { name: 'pixels that are not as on the board', value: difference, unit: '%', goal: 2 },
      { name: 'scripts beside those of the board', value: scripts, unit: 'kB', goal: 80 },
    ];
  } finally {
    await context.close();
    await running.stop();
  }
};
export default inPlace;

async function writeInPlace(page: Page) {
  await page.getByRole('button', { name: 'Write in the drawing' }).click();
  await page.locator('[role=application] canvas').waitFor();
  await page.waitForTimeout(3000);
}

/** Each drawing begins with an empty canvas. */
function countDrawings() {
  const { prototype } = CanvasRenderingContext2D;
  const clear = prototype.clearRect;
  document.addEventListener('DOMContentLoaded', () => (document.body.dataset['drawn'] = '0'));
  prototype.clearRect = function (...area) {
    const { dataset } = document.body;
    if (this.canvas.isConnected) dataset['drawn'] = String(Number(dataset['drawn']) + 1);
    clear.apply(this, area);
  };
}

const drawings = async (page: Page) =>
  Number(await page.locator('body').getAttribute('data-drawn'));

/** From the press of a key until its letter is painted. */
async function keyInLongText(page: Page): Promise<number> {
  const text = 'Ein Wort und noch eins, '.repeat(LETTERS / 24);
  const look = {
    fill: '#222222',
    stroke: 'none',
    strokeWidth: 0,
    fontSize: 14,
    fontFamily: 'Inter',
  };
  const long = { id: 'long', kind: 'text', x: 40, y: 60, text, wrapWidth: 1100, ...look };
  await page.goto(`/artifact/${await makeDrawing(page, [long])}`);
  const canvas = page.locator('[role=application] canvas');
  await canvas.waitFor();
  await page.waitForTimeout(3000);
  await canvas.locator('..').focus();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await page.getByRole('textbox', { name: 'Text' }).waitFor();
  const times = await page.evaluateHandle(() => {
    const all: number[] = [];
    const painted = ({ timeStamp }: Event) =>
      requestAnimationFrame(() => setTimeout(() => all.push(performance.now() - timeStamp)));
    document.addEventListener('keydown', painted, true);
    return all;
  });
  for (const letter of 'Zwischen den Zeilen') {
    await page.keyboard.press(letter === ' ' ? 'Space' : letter);
    await page.waitForTimeout(100);
  }
  return median(await times.jsonValue());
}
