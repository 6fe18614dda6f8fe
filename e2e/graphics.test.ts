import { readFile } from 'node:fs/promises';
import type { CDPSession, Page } from '@playwright/test';
import sharp from 'sharp';
import { composerOf } from './conversation.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const surface = (page: Page) => page.getByRole('application', { name: 'Drawing' });

/** A new graphic, as the library makes it. */
async function openNew(page: Page): Promise<string> {
  const data = { kind: 'dvg', title: 'Poster' };
  const made = await page.request.post('/v1/library-artifacts', { data, failOnStatusCode: true });
  const { id }: { id: string } = await made.json();
  await page.goto(`/graphic/${id}`);
  await surface(page).waitFor();
  return id;
}

/** From one place to another, in pixels of the drawing's surface. */
async function drag(page: Page, from: readonly [number, number], to: readonly [number, number]) {
  const box = await surface(page).boundingBox();
  const at = ([x, y]: readonly [number, number]) => [(box?.x ?? 0) + x, (box?.y ?? 0) + y] as const;
  await page.mouse.move(...at(from));
  await page.mouse.down();
  await page.mouse.move(...at([(from[0] + to[0]) / 2, (from[1] + to[1]) / 2]));
  await page.mouse.move(...at(to));
  await page.mouse.up();
}

/** On a phone there is no room to say so. */
const saved = (page: Page) => page.locator('[data-save="saved"]').waitFor({ state: 'attached' });
const layer = (page: Page, name: string) => page.getByRole('group', { name, exact: true });

test('a poster is drawn, saved, opened again and given away', async ({ signedIn: page }) => {
  await openNew(page);
  await page.getByRole('button', { name: 'Rectangle', exact: true }).click();
  await drag(page, [200, 150], [420, 300]);
  await page.getByRole('button', { name: 'Text', exact: true }).click();
  const box = await surface(page).boundingBox();
  await page.mouse.click((box?.x ?? 0) + 230, (box?.y ?? 0) + 400);
  await page.keyboard.type('Summer party');
  await page.keyboard.press('Control+Enter');
  await page.keyboard.press('Control+s');
  await saved(page);
  await page.reload();
  await surface(page).waitFor();
  await page.getByRole('button', { name: 'Layers' }).click();
  await expect(layer(page, 'Summer party')).toBeVisible();
  await expect(layer(page, 'Rectangle')).toBeVisible();

  const files = new Map<string, string>();
  for (const name of ['PNG picture', 'SVG drawing', 'JPEG picture', 'PDF document', 'Web page']) {
    await page.getByRole('button', { name: 'Export', exact: true }).click();
    const download = page.waitForEvent('download');
    await page.getByRole('menuitem', { name }).click();
    files.set(name, await (await download).path());
  }
  expect(await readFile(files.get('SVG drawing') ?? '', 'utf8')).toContain('Summer party');
  expect(await readFile(files.get('PDF document') ?? '', 'latin1')).toMatch(/^%PDF/);
  expect(await differenceFrom(page, files.get('PNG picture') ?? '')).toBeLessThan(0.002);

  await surface(page).press('Tab');
  await page.getByRole('toolbar', { name: 'Selected shapes' }).waitFor();
  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }
});

/** The share of pixels in which an exported picture differs from what the board shows. */
async function differenceFrom(page: Page, file: string): Promise<number> {
  await page.getByRole('button', { name: /^View, zoom/ }).click();
  await page.getByRole('menuitem', { name: 'Show everything' }).click();
  const shown = page.locator('[data-scene-world] rect').first();
  await page.waitForTimeout(400);
  const board = await shown.boundingBox();
  if (!board) throw new Error('No board is shown.');
  const clip = { ...board, x: Math.round(board.x), y: Math.round(board.y) };
  const size = { width: Math.round(board.width), height: Math.round(board.height) };
  const looks = await page.screenshot({ clip: { ...clip, ...size } });
  const pixels = (input: string | Buffer) =>
    sharp(input)
      .resize({ ...size, fit: 'fill' })
      .greyscale()
      .blur(2)
      .raw()
      .toBuffer();
  const [one, other] = await Promise.all([pixels(looks), pixels(file)]);
  const differs = one.filter((value, at) => Math.abs(value - (other[at] ?? 0)) > 40);
  return differs.length / one.length;
}

test('two who have changed one graphic keep both, or open the newer one', async ({
  signedIn: page,
}) => {
  const id = await openNew(page);
  const other = await page.context().newPage();
  await other.goto(`/graphic/${id}`);
  await surface(other).waitFor();
  const add = async (on: Page, key: string) => {
    await surface(on).press(key);
    await surface(on).press('Enter');
  };
  await add(page, 'r');
  await add(other, 'o');
  await other.keyboard.press('Control+s');
  await saved(other);
  await page.keyboard.press('Control+s');
  await page.getByRole('button', { name: 'Keep both' }).click();
  await saved(page);
  await page.getByRole('button', { name: 'Layers' }).click();
  await expect(layer(page, 'Rectangle')).toBeVisible();
  await expect(layer(page, 'Ellipse')).toBeVisible();

  // The other window follows, as nothing waits there.
  await other.getByRole('button', { name: 'Layers' }).click();
  await expect(layer(other, 'Rectangle')).toBeVisible();
  await add(page, 'l');
  await add(other, 'a');
  await other.keyboard.press('Control+s');
  await saved(other);
  await page.keyboard.press('Control+s');
  await page.getByRole('button', { name: 'Open the newer one' }).click();
  await expect(layer(page, 'Arrow')).toBeVisible();
  await expect(layer(page, 'Line')).toBeHidden();
});

test('a plan is written in the drawing itself, saved in the middle of a word, and given away', async ({
  signedIn: page,
}) => {
  await openNew(page);
  const toggle = page.getByRole('button', { name: 'Write in the drawing' });
  await toggle.click();
  await expect(page.locator('canvas')).toBeVisible();
  await surface(page).press('t');
  await surface(page).press('Enter');
  await page.keyboard.type('# Été 🙂');
  await page.keyboard.press('Enter');
  await page.keyboard.type('Müde Wo');
  await page.keyboard.press('Control+s');
  await saved(page);
  await page.keyboard.type('che, ol');
  // A letter made of two keys.
  const keys = await page.context().newCDPSession(page);
  await keys.send('Input.imeSetComposition', { text: '´', selectionStart: 1, selectionEnd: 1 });
  await keys.send('Input.insertText', { text: 'é' });
  const buffer = await sharp({
    create: { width: 480, height: 200, channels: 3, background: '#00aa55' },
  })
    .png()
    .toBuffer();
  const file = { name: 'garden.png', mimeType: 'image/png', buffer };
  await page.locator('input[type=file][accept="image/*"]').setInputFiles(file);
  const garden = page.locator('[data-scene-world] image');
  await expect(garden, 'among the letters').toHaveAttribute('width', '240');
  expect(await violationsOf(page)).toEqual([]);

  // The view follows whoever chooses letters up to its edge.
  const strip = page.getByText('Untitled', { exact: false }).last();
  const top = async () => (await strip.boundingBox())?.y ?? 0;
  const before = await top();
  const { x = 0, y = 0, width = 0, height = 0 } = (await surface(page).boundingBox()) ?? {};
  await page.mouse.move(x + width / 2 + 5, y + height / 2 - 5);
  await page.mouse.down();
  await page.mouse.move(x + width / 2, y + height - 5, { steps: 3 });
  await expect.poll(top).toBeLessThan(before);
  await page.mouse.up();

  await page.keyboard.press('Control+s');
  await saved(page);
  await page.reload();
  await expect(page.locator('canvas'), 'as the person has chosen on this device').toBeVisible();
  await page.getByRole('button', { name: 'Export', exact: true }).click();
  const download = page.waitForEvent('download');
  await page.getByRole('menuitem', { name: 'SVG drawing' }).click();
  const svg = await readFile(await (await download).path(), 'utf8');
  expect(svg).toMatch(/font-weight="700"[^>]*>Été 🙂</);
  expect(svg).toContain('Müde Woche, olé');
  await toggle.click();
  const written = page.locator('[data-scene-world] text');
  await expect(written).toHaveText('Été 🙂Müde Woche, olé');
  await expect(garden).toHaveAttribute('href', /^data:image\/png/);
  await expect(written.locator('[font-weight="700"]')).toHaveText('Été 🙂');
});

test('a table is filled, changed and taken back in the drawing itself', async ({
  signedIn: page,
}) => {
  await openNew(page);
  await page.getByRole('button', { name: 'Write in the drawing' }).click();
  await expect(page.locator('canvas')).toBeVisible();
  await page.getByRole('button', { name: 'Insert a table' }).click();
  await surface(page).press('Enter');
  const filled = ['Bea', '2', 'x', 'Ada', '1', 'y', 'Cem', '3', 'z'];
  for (const [at, word] of filled.entries()) {
    await page.keyboard.type(word);
    await page.keyboard.press(at < filled.length - 1 ? 'Tab' : 'Control+Enter');
  }
  const words = page.locator('[data-scene-world] text');
  await expect(words).toHaveText(filled);

  const table = page.locator('[data-scene-world] [data-shape-id]').first();
  const width = async () => (await table.boundingBox())?.width ?? 0;
  const before = await width();
  const pick = async (...names: string[]) => {
    const { x = 0, y = 0 } = (await table.boundingBox()) ?? {};
    await page.mouse.click(x + 20, y + 12, { button: 'right' });
    for (const name of names) await page.getByRole('menuitem', { name }).press('Enter');
  };
  await pick('Sort ↑ by this column');
  await expect(words.first()).toHaveText('Ada');
  await pick('Add a row above');
  await pick('Merge with the cell to the right');
  await pick('Size of the cell', 'Widen the column', 'Widen the column');
  expect(await width()).toBeGreaterThan(before);
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }
  await page.keyboard.press('Escape');
  for (let step = 0; step < 5; step += 1) await surface(page).press('Control+z');
  await expect(words).toHaveText(filled);
});

test('what was drawn and not saved is back after a crash', async ({ signedIn: page }) => {
  const id = await openNew(page);
  await surface(page).press('r');
  await surface(page).press('Enter');
  await page.waitForTimeout(300);
  const again = await page.context().newPage();
  await page.close({ runBeforeUnload: false });
  await again.goto(`/graphic/${id}`);
  await again.getByRole('button', { name: 'Layers' }).click();
  await expect(layer(again, 'Rectangle')).toBeVisible();
});

test('a picture is made of words, changed, taken back, and saved at once', async ({
  signedIn: page,
}) => {
  await openNew(page);
  const picture = page.locator('[data-scene-world] image');
  const ask = async (words: string) => {
    await page.getByRole('textbox', { name: 'What the picture should show' }).fill(words);
    await page.keyboard.press('Enter');
  };
  await surface(page).press('Control+j');
  await ask('A fox in the snow');
  await page.getByRole('button', { name: 'Change it further' }).click();
  const fox = await picture.getAttribute('href');
  await ask('Give it a hat');
  await expect(page.getByRole('alert')).toContainText('--images');
  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }
  await page.setViewportSize({ width: 1280, height: 800 });
  await ask('In black and white');
  await expect(picture).not.toHaveAttribute('href', fox ?? '');
  await page.getByRole('button', { name: 'Take it back' }).click();
  await expect(picture).toHaveAttribute('href', fox ?? '');
  await page.keyboard.press('Control+s');
  await saved(page);
  await page.reload();
  await expect(picture).toHaveCount(1);
});

test('a poster is drawn by keyboard alone', async ({ signedIn: page }) => {
  await openNew(page);
  const keys = async (...all: string[]) => {
    for (const key of all) await page.keyboard.press(key);
  };
  await surface(page).focus();
  await keys('r', 'Enter', 'Shift+ArrowRight', 'Escape', 't', 'Enter');
  await page.keyboard.type('Summer');
  await keys('Control+Enter');
  // Enter leads into the words again, and Escape leaves them as they were.
  await keys('Enter', 'End');
  await page.keyboard.type(' party');
  await keys('Control+Enter', 'Enter');
  await page.keyboard.type('Nothing');
  await keys('Escape', 'Escape', 'Tab', 'Control+d', 'Control+z', 'Control+s');
  await saved(page);
  await page.reload();
  await page.getByRole('button', { name: 'Layers' }).press('Enter');
  await expect(layer(page, 'Summer party')).toBeVisible();
  await expect(layer(page, 'Rectangle')).toHaveCount(1);
});

test('a drawing that could not be read is opened later, and an older one put back', async ({
  signedIn: page,
}) => {
  await openNew(page);
  for (const key of ['r', 'o']) {
    await surface(page).press(key);
    await surface(page).press('Enter');
    await page.locator('[data-save="unsaved"]').waitFor();
    await page.keyboard.press('Control+s');
    await saved(page);
    await page.keyboard.press('Escape');
  }
  const drawing = '**/asset/canvas.json*';
  await page.route(drawing, (route) => route.abort());
  await page.reload();
  await expect(page.getByRole('alert')).toContainText('Nothing is lost');
  await page.keyboard.press('Control+s');
  await page.unroute(drawing);
  await page.getByRole('alert').getByRole('button', { name: 'Versions' }).click();
  await page.getByRole('link', { name: /v2/ }).click();
  await page.getByRole('button', { name: 'Restore this version' }).click();
  await page.getByRole('toolbar', { name: 'Drawing tools' }).waitFor();
  await page.getByRole('link', { name: 'Close the panel' }).click();
  await page.getByRole('button', { name: 'Layers' }).click();
  await expect(layer(page, 'Rectangle')).toBeVisible();
  await expect(layer(page, 'Ellipse')).toBeHidden();
});

test.describe('on a phone', () => {
  test.use({ viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true });

  test('fingers draw, move the view and take a step back', async ({ signedIn: page }) => {
    const id = await openNew(page);
    const fingers = await page.context().newCDPSession(page);
    await page.getByRole('button', { name: 'Rectangle', exact: true }).tap();
    await slide(page, fingers, [[[100, 260]], [[160, 300]], [[200, 340]]]);
    await expect(page.getByRole('toolbar', { name: 'Selected shapes' })).toBeVisible();
    const zoom = page.getByRole('button', { name: /^View, zoom/ });
    const before = await zoom.textContent();
    await slide(page, fingers, [
      [
        [150, 300],
        [210, 300],
      ],
      [
        [120, 300],
        [240, 300],
      ],
      [
        [90, 300],
        [270, 300],
      ],
    ]);
    await expect(zoom).not.toHaveText(before ?? '');
    await page.getByRole('button', { name: 'Undo' }).tap();
    await expect(page.locator('[data-shape-id]')).toHaveCount(0);
    await page.getByRole('button', { name: 'Redo' }).tap();
    await expect(page.locator('[data-shape-id]')).toHaveCount(1);

    await page.getByRole('button', { name: 'Path', exact: true }).tap();
    for (const x of [60, 120]) await slide(page, fingers, [[[x, 420]]]);
    await page.getByRole('button', { name: 'Done' }).tap();
    await expect(page.locator('[data-shape-id]')).toHaveCount(2);

    // Beside a conversation too the drawing has room.
    await page.keyboard.press('Control+s');
    await saved(page);
    await page.goto('/');
    await composerOf(page).fill('Hello');
    await page.getByRole('button', { name: 'Send', exact: true }).tap();
    await page.waitForURL('**/thread/*');
    await page.goto(`${new URL(page.url()).pathname}/artifact/${id}`);
    expect((await surface(page).boundingBox())?.height).toBeGreaterThan(250);
  });
});

test.describe('on a phone, in the drawing itself', () => {
  test.use({ viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true });

  test('fingers write, choose a word and make it bold', async ({ signedIn: page }) => {
    await openNew(page);
    const more = page.getByRole('button', { name: 'More tools' });
    await more.tap();
    await page.getByRole('button', { name: 'Write in the drawing' }).tap();
    await expect(page.locator('canvas')).toBeVisible();
    await page.getByRole('button', { name: 'Text', exact: true }).tap();
    const { x = 0, y = 0, height = 0 } = (await surface(page).boundingBox()) ?? {};
    const [left, line] = [x + 80, y + height / 2];
    await page.touchscreen.tap(left, line);
    // As the keyboard of a phone writes.
    await page.getByRole('textbox', { name: 'Text', exact: true }).waitFor();
    await page.keyboard.insertText('Sommer');
    await page.touchscreen.tap(left + 6, line - 2);
    await page.touchscreen.tap(left + 6, line - 2);
    const bar = page.getByRole('toolbar', { name: 'Text formatting' });
    await bar.getByRole('button', { name: /^Bold/ }).tap();
    expect(await violationsOf(page)).toEqual([]);
    const bold = page.locator('[data-scene-world] text [font-weight="700"]');
    await expect(bold).toHaveText('Sommer');
    await page.getByRole('button', { name: 'Undo' }).tap();
    await expect(bold).toHaveCount(0);
    await expect(page.locator('[data-scene-world] text')).toHaveText('Sommer');
  });
});

/** Where each finger is, step by step, in pixels of the drawing's surface. */
async function slide(
  page: Page,
  fingers: CDPSession,
  steps: readonly (readonly (readonly [number, number])[])[],
) {
  const { x = 0, y = 0 } = (await surface(page).boundingBox()) ?? {};
  for (const [at, step] of steps.entries()) {
    await fingers.send('Input.dispatchTouchEvent', {
      type: at === 0 ? 'touchStart' : 'touchMove',
      touchPoints: step.map(([dx, dy], id) => ({ x: x + dx, y: y + dy, id })),
    });
  }
  await fingers.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

const LOGO = `<svg xmlns="http://www.w3.org/2000/svg" width="300" height="300">
<path d="M150 10L290 290H10z" fill="#00aa55"/><rect x="120" y="150" width="60" height="90" fill="#0000cc"/></svg>`;

test('one part of a logo from a file gets another colour', async ({ signedIn: page }) => {
  await openNew(page);
  const file = { name: 'logo.svg', mimeType: 'image/svg+xml', buffer: Buffer.from(LOGO) };
  await page.locator('input[type=file][accept="image/*"]').setInputFiles(file);
  const parts = page.locator('[data-scene-world] [data-shape-id]');
  await expect(parts).toHaveCount(2);
  const box = await parts.last().boundingBox();
  await page.mouse.dblclick((box?.x ?? 0) + 20, (box?.y ?? 0) + 20);
  const bar = page.getByRole('toolbar', { name: 'Selected shapes' });
  await bar.getByRole('button', { name: 'Fill', exact: true }).click();
  await page.getByRole('menuitemradio', { name: 'Red' }).click();
  await expect(parts.last()).not.toHaveAttribute('fill', '#0000cc');
  await expect(parts.first()).toHaveAttribute('fill', '#00aa55');
});
