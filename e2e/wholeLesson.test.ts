import { recordIn } from '@dovrane/engines/lessons/kinds/members.ts';
import type { Locator, Page } from '@playwright/test';
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { unpacked } from '../service/courses/samples/storedCourses.ts';
import { exportedExample } from './exportedCourse.ts';
import { expect, test } from './journey.ts';
import { startLearningPlatform } from './learningPlatform.ts';
import { violationsOf } from './violations.ts';

type Press = (button: Locator) => Promise<void>;

const RIGHT = /I look where each|You can explain it|Writing down from memory/;
const PAIRS = [
  ['What is it about, roughly?', 'In an encyclopedia'],
  ['What is new about it?', 'In a newspaper'],
  ['How is it really done?', 'With somebody who does it'],
] as const;
const WAY = [
  'Say what exactly',
  'Find two sources',
  'See where they agree',
  'Say it in a sentence',
];

/** Somebody who knows it all but for the first question of the first test. */
async function goThrough(page: Page, press: Press): Promise<void> {
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const next = () => press(page.getByRole('button', { name: 'Next', exact: true }).last());
  const check = (name: string) =>
    press(page.getByLabel(name, { exact: true }).getByRole('button', { name: 'Check Answer' }));
  const quiz = page.locator('.dv-quiz');
  const within = (name: RegExp) => quiz.getByRole('button', { name });

  await press(within(/^Start$/));
  for (const at of [0, 1, 2]) {
    await expect(quiz.getByText(`Question ${at + 1} / 3`)).toBeVisible();
    const options = quiz.locator('[aria-pressed]');
    const [right, wrong] = [
      options.filter({ hasText: RIGHT }),
      options.filter({ hasNotText: RIGHT }),
    ];
    await press(at === 0 ? wrong.first() : right);
    await press(within(/^Check Answer$/));
    await press(within(at < 2 ? /^Next$/ : /^Finish/));
  }
  await expect(quiz.getByText('67%')).toBeVisible();
  await next();

  await press(button(/What was known about it/));
  await check('Question');
  await next();

  for (const [left, right] of PAIRS) {
    await press(button(left));
    await press(button(right).last());
  }
  await check('Match');
  await press(button(/You can see who wrote it/));
  await press(button(/It says where its figures/));
  await check('Question');
  await next();

  await press(button(/The one on the right/));
  await check('Question');
  await next();

  const items = page.getByRole('group', { name: 'Sort' }).getByRole('listitem');
  for (const [place, words] of WAY.entries()) {
    const isThere = async () => (await items.nth(place).textContent())?.includes(words);
    while (!(await isThere())) {
      await press(items.filter({ hasText: words }).getByRole('button', { name: /Move up/ }));
    }
  }
  await check('Sort');
  await next();

  await press(within(/^Start$/));
  for (const at of [0, 1, 2]) {
    await expect(quiz.getByText(`Question ${at + 1} / 3`)).toBeVisible();
    await press(quiz.getByRole('button', { name: RIGHT }));
    await press(within(at < 2 ? /^Next$/ : /^Finish/));
  }
}

/** Only what the tabulator reaches can be pressed. */
const byKeys: Press = async (button) => {
  const page = button.page();
  const isReached = () => button.evaluate((one) => one === document.activeElement);
  for (let step = 0; step < 60 && !(await isReached()); step += 1) await page.keyboard.press('Tab');
  await expect(button).toBeFocused();
  await page.keyboard.press('Enter');
};
const byFinger: Press = (button) => button.tap();

for (const [how, press, width] of [
  ['by keys alone', byKeys, 1280],
  ['by finger on a phone', byFinger, 360],
] as const) {
  test(`somebody goes through a whole lesson ${how}, and prints what they have reached`, async ({
    browser,
  }) => {
    const files = await unpacked(
      await exportedExample('An interactive lesson on volcanoes', 'cmi5'),
    );
    const { store, launch, address, stop } = await startLearningPlatform(files);
    const context = await browser.newContext({ viewport: { width, height: 780 }, hasTouch: true });
    const page = await context.newPage();
    await page.goto(launch());
    await goThrough(page, press);

    const card = page.getByRole('dialog', { name: 'Certificate of Completion' });
    await expect(card).toContainText('Ada Lovelace');
    expect(await violationsOf(page)).toEqual([]);
    // The browser's dialog would stand there until somebody answers it.
    await page.evaluate(() => (window.print = () => {}));
    await press(card.getByRole('button', { name: 'Download PDF' }));
    const pdf = await page.pdf({ preferCSSPageSize: true });
    const sheets = await getDocument({ data: new Uint8Array(pdf) }).promise;
    expect(sheets.numPages).toBe(1);
    const { items } = await (await sheets.getPage(1)).getTextContent();
    const words = items.map((item) => ('str' in item ? item.str : '')).join(' ');
    expect(words).toMatch(/Ada Lovelace.*Volcanoes/);

    await page.goto(address);
    await expect.poll(() => store.told.at(-1)?.at(-1)).toBe('terminated');
    const told = store.launches[0]?.statements.map(({ verb, object }) =>
      [verb, object].map((one) => String(recordIn(one)['id']).split('/').at(-1)).join(' '),
    );
    expect(told).toEqual([
      'initialized 7',
      'failed s0-b3',
      'answered s1-b2',
      'answered s2-b1',
      'answered s2-b2',
      'answered s3-b2',
      'answered s4-b2',
      'completed 7',
      'passed s5-b0',
      'passed 7',
      'terminated 7',
    ]);
    expect(store.refused).toEqual([]);
    await context.close();
    await stop();
  });
}
