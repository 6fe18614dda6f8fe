import type { Locator, Page } from '@playwright/test';
import { deckOf, slide } from '../engines/deck/read/samples/deckOf.ts';
import { writeZip } from '../engines/office/zip.ts';
import { begin, say } from './conversation.ts';
import { canvas, textOf, write } from './editedDeck.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const INCH = 914_400;

for (const width of [360, 1440]) {
  test(`a presentation of one’s own opens beside the conversation and plays, at ${width} px`, async ({
    signedIn: page,
  }) => {
    await page.setViewportSize({ width, height: 800 });
    await begin(page, 'Hello');
    await attach(page, 'tides.pptx', deck('Tides', 'Two a day', 'The moon pulls'));
    await fileIn(page, 'tides.pptx').click();

    const player = page.getByRole('dialog', { name: 'Presentation' });
    await expect(player).toContainText('Tides');
    expect(await violationsOf(page), 'the player').toEqual([]);
    await page.keyboard.press('ArrowRight');
    await expect(player).toContainText('Two a day');
    await expect(player).not.toContainText('Tides');
    await player.locator('canvas').first().click();
    await expect(player).toContainText('The moon pulls');
    await player.getByRole('button', { name: 'Previous slide' }).click();
    await expect(player).toContainText('Two a day');
    // Another width draws the panel anew, and the player goes on.
    const before = await player.elementHandle();
    await page.setViewportSize({ width: 1800 - width, height: 800 });
    await before?.waitForElementState('hidden');
    await expect(player).toContainText('Two a day');

    await page.keyboard.press('Escape');
    await expect(player).toBeHidden();
    const present = page.getByRole('button', { name: 'Present', exact: true });
    await expect(present).toBeFocused();
    expect(await violationsOf(page), 'the panel').toEqual([]);
    await page.keyboard.press('Enter');
    await expect(player).toContainText('Tides');
    await player.getByRole('button', { name: 'Close' }).click();
    // It then stands in another place, and is still left.
    await page.setViewportSize({ width: 1800 - width, height: 800 });
    await expect(present).toBeVisible();
    await expect(player).toBeHidden();
  });

  test(`a presentation that an agent has written is corrected, changed by it, and played, at ${width} px`, async ({
    signedIn: page,
  }) => {
    await page.setViewportSize({ width, height: 800 });
    await begin(page, 'Make a presentation about tides');
    await page.locator('[data-chip-id]').getByRole('link').click();
    await canvas(page).waitFor();
    await write(page, ' on Monday');
    await expect(textOf(page)).toContainText('Tides on Monday');
    for (const key of ['Escape', 'Tab', 'Enter', 'ControlOrMeta+A']) await page.keyboard.press(key);
    await page.keyboard.type('Ada, 8 March');
    await expect(textOf(page)).toContainText('Ada, 8 March');
    await expect(textOf(page)).not.toContainText('[');
    expect(await violationsOf(page), 'the editor').toEqual([]);
    if (width < 1440) await page.getByRole('button', { name: 'Close the panel' }).click();
    const message = page.getByRole('textbox', { name: 'Write a message' });
    await message.fill('Add a slide with what comes next');
    await message.press('Enter');
    await expect(page.getByText('I’ve added a slide')).toBeVisible();

    if (width < 1440) await page.locator('[data-chip-id]').first().getByRole('link').click();
    await expect(canvas(page)).toHaveAccessibleName(/of 9/);
    await expect(textOf(page)).toContainText('Tides on Monday');
    await page.getByRole('button', { name: 'Present', exact: true }).click();
    const player = page.getByRole('dialog', { name: 'Presentation' });
    await expect(player).toContainText('Tides on Monday');
    await expect(player).toContainText('Ada, 8 March');
    await page.keyboard.press('ArrowRight');
    await expect(player).toContainText('What comes next');
  });
}

test('within a course people go on where they stopped', async ({ signedIn: page }) => {
  const { pathname } = new URL(await begin(page, 'Hello'));
  await attach(page, 'tides.pptx', deck('Tides', 'Two a day', 'The moon pulls'));
  const lesson = page.frameLocator('iframe');
  const player = lesson.getByRole('dialog', { name: 'Presentation' });
  const progress = page.getByRole('status');
  const enter = async () => {
    await page.goto(`/test/course?page=${pathname}`);
    await fileIn(lesson, 'tides.pptx').click();
  };

  await enter();
  await player.getByRole('button', { name: 'Next slide' }).click();
  await expect(player).toContainText('Two a day');
  await expect(progress).toHaveText('67 % seen');

  await page.goto('/');
  await enter();
  await expect(player).toContainText('Two a day');
  await player.getByRole('button', { name: 'Previous slide' }).click();
  await expect(player).toContainText('Tides');
  await expect(progress).toHaveText('67 % seen');
  await page.keyboard.press('End');
  await expect(progress).toHaveText('Completed');
});

/** How somebody presses what they see. */
const WAYS = [
  { by: 'mouse', isTouched: false, press: (control: Locator) => control.click() },
  { by: 'finger', isTouched: true, press: (control: Locator) => control.tap() },
  {
    by: 'keyboard',
    isTouched: false,
    async press(control: Locator) {
      await expect(control).toBeEnabled();
      const isReached = () => control.evaluate((element) => element === document.activeElement);
      while (!(await isReached())) await control.page().keyboard.press('Tab');
      await control.page().keyboard.press('Enter');
    },
  },
];

for (const { by, isTouched, press } of WAYS) {
  test.describe(`by ${by}`, () => {
    if (isTouched) test.use({ viewport: { width: 360, height: 740 }, hasTouch: true });

    test('a test that an agent has written is answered within a course, left in the middle and taken up again', async ({
      signedIn: page,
    }) => {
      const tell = async (words: string) => {
        await page.locator('[data-message-field]').fill(words);
        await press(page.getByRole('button', { name: 'Send', exact: true }));
      };
      await page.goto('/');
      await tell('Make a presentation about tides');
      await expect(page.getByText('what you could say stands in the notes')).toBeVisible();
      const { pathname } = new URL(page.url());
      await tell('Make a quiz about it');
      const said = page.getByText(/The test is at the end.*question\(s\)/);
      const last = Number(/\d+/.exec(await said.innerText())?.[0]);
      const lesson = page.frameLocator('iframe');
      const player = lesson.getByRole('dialog', { name: 'Presentation' });
      const place = player.getByText(/^Slide \d+ of/);
      const right = player.getByText('That’s right');
      const next = player.getByRole('button', { name: /^(Next slide|See the results)$/ });
      const enter = async () => {
        await page.goto(`/test/course?page=${pathname}`);
        await press(lesson.locator('[data-chip-id]').first().getByRole('link'));
        await lesson.getByLabel(/^Slide \d+ of/).waitFor();
        await press(lesson.getByRole('button', { name: 'Present', exact: true }));
      };

      await enter();
      await place.waitFor({ state: 'attached' });
      while (!(await player.textContent())?.includes('Question 1')) await press(next);
      let score = 0;
      for (let question = 1; question <= last; question += 1) {
        await expect(player).toContainText(`Question ${question}`);
        const here = await place.textContent();
        await press(player.getByRole('button', { pressed: false }).first());
        await press(player.getByRole('button', { name: 'Check' }));
        // A wrong answer leads to the slide that explains it.
        const isJudged = async () =>
          (await right.isVisible()) || (await place.textContent()) !== here;
        await expect.poll(isJudged).toBe(true);
        if (await right.isVisible()) score += 1;
        if (question === 3) {
          await page.goto('/');
          await enter();
          await expect(player).toContainText(/Question [34]/);
          // Whoever was reading an explanation goes on with the next question.
          if ((await player.textContent())?.includes('Question 4')) continue;
        }
        await press(next);
      }
      await expect(player).toContainText(`${score} / ${last}`);
      const told = await page.evaluate(() =>
        JSON.parse(localStorage.getItem('test-course') ?? '{}'),
      );
      expect([Object.keys(told.answers).length, told.score]).toEqual([last, score]);
    });
  });
}

test('a file that is no presentation says so', async ({ signedIn: page }) => {
  await begin(page, 'Hello');
  await attach(page, 'tides.pptx', new TextEncoder().encode('A letter'));
  await fileIn(page, 'tides.pptx').click();
  await expect(page.getByRole('alert')).toContainText('This presentation can’t be read here');
});

test('a package plays over the conversation', async ({ signedIn: page }) => {
  await begin(page, 'Hello');
  const scene = { shapes: [{ id: 2, x: 0, y: 0, w: 9, h: 9, paras: [[{ t: 'Spring tide' }]] }] };
  const contents = {
    'dovrane-manifest.json': { kind: 'dvp', entry: 'deck.json' },
    'deck.json': { cx: 16, cy: 9, slides: [{ scene, uid: 'a' }] },
  };
  const files = Object.entries(contents).map(([name, content]) => {
    const bytes = new TextEncoder().encode(JSON.stringify(content));
    return { name, content: { bytes } };
  });
  await attach(page, 'tides.dvp', writeZip(files));
  await fileIn(page, 'tides.dvp').click();
  const player = page.getByRole('dialog', { name: 'Presentation' });
  await expect(player).toContainText('Spring tide');
  await page.keyboard.press('Escape');
  const viewer = page.getByRole('dialog', { name: 'tides.dvp' });
  await expect(viewer.getByRole('button', { name: 'Present', exact: true })).toBeFocused();
  expect(await violationsOf(page)).toEqual([]);
  await page.keyboard.press('Escape');
  await expect(viewer).toBeHidden();
});

/** The file itself, and not its name in an answer. */
const fileIn = (page: Pick<Page, 'getByRole'>, name: string) =>
  page.getByRole('button', { name: `${name} Presentation` });

/** Slides with a title each. */
const deck = (...titles: string[]): Uint8Array =>
  deckOf({ size: [10 * INCH, 5.625 * INCH], slides: titles.map((title) => slide(titled(title))) });

const titled = (text: string) => `<p:sp>
  <p:nvSpPr><p:cNvPr id="2" name="Title"/><p:cNvSpPr/><p:nvPr/></p:nvSpPr>
  <p:spPr>
    <a:xfrm><a:off x="${INCH}" y="${2 * INCH}"/><a:ext cx="${8 * INCH}" cy="${INCH}"/></a:xfrm>
    <a:prstGeom prst="rect"/><a:solidFill><a:schemeClr val="accent1"/></a:solidFill>
  </p:spPr>
  <p:txBody><a:bodyPr anchor="ctr"/><a:p><a:pPr algn="ctr"/><a:r><a:rPr sz="4000"/><a:t>${text}</a:t></a:r></a:p></p:txBody>
</p:sp>`;

/** Sends a file with a message. */
async function attach(page: Page, name: string, bytes: Uint8Array): Promise<void> {
  await page.getByRole('button', { name: 'Attach', exact: true }).click();
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('menuitem', { name: 'Files' }).click();
  await (await choosing).setFiles({ name, mimeType: '', buffer: Buffer.from(bytes) });
  const files = page.getByRole('list', { name: 'Files of your message' });
  await expect(files).toContainText(name);
  // Who leaves before the message has arrived has it again as a draft.
  const sent = page.waitForResponse('**/v1/runs');
  await say(page, 'My talk');
  await expect(files).toBeHidden();
  await sent;
}
