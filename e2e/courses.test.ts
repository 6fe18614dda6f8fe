import { join } from 'node:path';
import type { FrameLocator, Page } from '@playwright/test';
import { tone } from '@dovrane/players/lesson/blocks/samples/everyLook.ts';
import { packageLesson } from '../service/lessons/packageLesson.ts';
import type { CourseFormat } from '../service/courses/manifests.ts';
import { unpacked } from '../service/courses/samples/storedCourses.ts';
import { exported } from './exportedCourse.ts';
import { expect, test } from './journey.ts';
import { startLearningPlatform } from './learningPlatform.ts';

const root = join(import.meta.dirname, '..');

const text = { type: 'paragraph', props: { text: 'Water finds the lowest way.' } };
const options = [{ text: 'In the sea', correct: true }, { text: 'In a lake' }];
const question = { type: 'mcq', props: { question: 'Where does it end?', options } };
const film = { type: 'video', props: { video: { value: tone(30), alt: 'Tides' } } };
const lesson = {
  id: 'rivers',
  title: 'Rivers',
  locale: 'en',
  sections: [
    { id: 'spring', title: 'Spring', blocks: [text] },
    { id: 'valley', title: 'Valley', blocks: [question] },
    { id: 'sea', title: 'Sea', blocks: [text, film] },
  ],
};

/** The package of the lesson, unpacked at a school. */
async function startWithLesson(format: CourseFormat) {
  const about = {
    id: 'rivers',
    title: 'Rivers',
    locale: 'en' as const,
    client: join(root, 'build'),
  };
  const packed = await packageLesson({ lesson, files: [] }, format, about, () => Buffer.of());
  if (!Array.isArray(packed)) throw new Error('The lesson was not packed');
  const files = packed.map((file) => [file.name, 'bytes' in file ? file.bytes : ''] as const);
  return startLearningPlatform(new Map(files));
}

const next = (course: Page | FrameLocator) =>
  course.getByRole('button', { name: 'Next', exact: true }).click();

/** What a school has of a course once that is closed. */
const keptAt = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem('kept') ?? 'null'));

async function answer(course: Page | FrameLocator) {
  await course.getByRole('button', { name: 'In the sea' }).click();
  await course.getByRole('button', { name: 'Check Answer' }).click();
  await expect(course.getByText('Correct!', { exact: true }).last()).toBeVisible();
}

for (const [format, begun, passed] of [
  [
    'scorm12',
    { core: { lesson_status: 'incomplete', lesson_location: 'valley' } },
    { core: { lesson_status: 'passed', score: { raw: '100' } } },
  ],
  [
    'scorm2004',
    { completion_status: 'incomplete', location: 'valley' },
    { completion_status: 'completed', success_status: 'passed', score: { scaled: '1' } },
  ],
] as const) {
  test(`${format}: a lesson goes on where it was closed, and a platform hears how it ends`, async ({
    page,
  }) => {
    const warnings: string[] = [];
    page.on('console', (message) => {
      if (message.text().startsWith('[course]')) warnings.push(message.text());
    });
    const { address, stop } = await startWithLesson(format);
    const course = page.frameLocator('iframe');
    const leave = async () => {
      await page.goto(address);
      return keptAt(page);
    };
    await page.goto(`${address}/${format}/`);
    await next(course);
    await answer(course);
    const first = await leave();
    expect(first).toMatchObject(begun);
    expect(first.interactions['0']).toMatchObject({ id: 'rivers-s1-b0', result: 'correct' });

    await page.goto(`${address}/${format}/`);
    await expect(course.getByText('2 / 3')).toBeVisible();
    await next(course);
    await course.getByRole('button', { name: 'Previous', exact: true }).click();
    // The last answer is told while the page closes.
    await answer(course);
    expect(await leave()).toMatchObject(passed);
    expect(warnings).toEqual([]);
    await stop();
  });
}

test('a film is taken up on another device where it was left', async ({ page }) => {
  const { address, stop } = await startWithLesson('scorm2004');
  const tides = page.frameLocator('iframe').getByLabel('Tides');
  const place = () => tides.evaluate((one) => Reflect.get(one, 'currentTime'));
  await page.goto(`${address}/scorm2004/`);
  await next(page.frameLocator('iframe'));
  await next(page.frameLocator('iframe'));
  await tides.evaluate((one) => Reflect.set(one, 'currentTime', 12));
  await expect.poll(place).toBe(12);
  await page.goto(address);
  // There, only the platform knows them.
  await page.evaluate(() => {
    const kept = localStorage.getItem('kept') ?? '';
    localStorage.clear();
    sessionStorage.clear();
    localStorage.setItem('kept', kept);
  });
  await page.goto(`${address}/scorm2004/`);
  await expect.poll(place).toBe(12);
  await stop();
});

test('a deck of cards goes to a school, which hears what somebody knows of it', async ({
  signedIn: page,
}) => {
  const decks: { id: string; name: string }[] = await (await page.request.get('/v1/decks')).json();
  const deck = decks.find(({ name }) => name === 'Capitals of Europe');
  const packed = await page.request.get(`/v1/decks/${deck?.id}/export?format=scorm2004`);
  const files = await unpacked(new Response(new Uint8Array(await packed.body())));
  const { address, stop } = await startLearningPlatform(files);
  await page.goto(`${address}/scorm2004/`);
  const course = page.frameLocator('iframe');
  await next(course);
  await expect(course.getByText('Which capitals lie on the Danube?')).toBeVisible();
  for (const name of ['Vienna', 'Budapest']) await course.getByRole('button', { name }).click();
  await course.getByRole('button', { name: 'Check Answer' }).first().click();
  await expect(course.getByText('Correct!', { exact: true }).first()).toBeVisible();
  await page.goto(address);
  expect((await keptAt(page)).interactions['0']).toMatchObject({ result: 'correct' });
  await stop();
});

test('cmi5: a record store that another client finds right takes all that a lesson says', async ({
  page,
}) => {
  const { address, store, stop } = await startWithLesson('cmi5');
  await page.goto(`${address}/?${store.launch()}`);
  await page.addScriptTag({ url: '/cmi5.js' });
  await page.evaluate(async () => {
    const { Cmi5 } = globalThis as unknown as {
      Cmi5: new () => Record<string, () => Promise<void>>;
    };
    const course = new Cmi5();
    for (const step of ['initialize', 'complete', 'terminate']) await course[step]?.();
  });
  expect(store.refused).toEqual([]);
  expect(store.told).toEqual([['initialized', 'completed', 'terminated']]);
  await stop();
});

test('cmi5: a lesson goes on where it was closed, and tells each verdict once', async ({
  page,
}) => {
  const { address, store, launch, stop } = await startWithLesson('cmi5');
  const leave = async () => {
    await page.goto(address);
    await expect.poll(() => store.told.at(-1)?.at(-1)).toBe('terminated');
  };
  await page.goto(launch());
  await next(page);
  await answer(page);
  await leave();

  await page.goto(launch());
  await expect(page.getByText('2 / 3')).toBeVisible();
  await next(page);
  await page.getByRole('button', { name: 'Previous', exact: true }).click();
  await answer(page);
  await leave();
  expect(store.told).toEqual([
    ['initialized', 'answered', 'terminated'],
    ['initialized', 'completed', 'answered', 'passed', 'terminated'],
  ]);
  expect(store.refused).toEqual([]);

  // To the platform, whoever loads the page anew has left.
  await page.goto(launch());
  await expect(page.getByText('2 / 3')).toBeVisible();
  await page.reload();
  await answer(page);
  await expect(page.getByRole('alertdialog', { name: 'Open it there again' })).toBeVisible();
  await stop();
});

test('cmi5: a deck tells its answers, and whoever closes it comes back to the platform', async ({
  page,
}) => {
  const files = await unpacked(await exported('deck', 'cmi5'));
  const { store, launch, address, stop } = await startLearningPlatform(files);
  await page.goto(launch({ returnURL: `${address}/` }));
  await page.getByRole('button', { name: 'Next slide' }).click();
  await page.getByRole('button', { name: 'Move up (Flood)' }).click();
  await page.getByRole('button', { name: 'Check' }).click();
  await expect(page.getByText('That’s right')).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page).toHaveTitle('School');
  await expect
    .poll(() => store.told)
    .toEqual([['initialized', 'completed', 'answered', 'passed', 'terminated']]);
  expect(store.refused).toEqual([]);
  await stop();
});
