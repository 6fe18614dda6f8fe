import type { Locator, Page } from '@playwright/test';
import * as v from 'valibot';
import { begin } from './conversation.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

interface Opened {
  id: string;
  /** Where its first words stand. */
  view: (page: Page) => Locator;
  words: string;
}

/** What a new account has in its library, and an empty presentation. */
const KINDS: (Omit<Opened, 'id'> & { of: string })[] = [
  {
    of: 'Letter to the neighbours',
    view: (page) => page.locator('[data-sheet="0"]'),
    words: 'Dear neighbours',
  },
  { of: 'Who brings what', view: (page) => page.getByRole('grid'), words: 'What' },
  {
    of: 'Why there are two tides a day',
    view: (page) => page.getByText('The moon pulls at the sea'),
    words: 'moon',
  },
  {
    of: 'Flash cards',
    view: (page) => page.frameLocator('iframe').frameLocator('iframe').getByRole('heading').first(),
    words: 'Flash cards',
  },
  { of: 'dvp', view: (page) => page.getByLabel('Slide 1 of 1', { exact: true }), words: '' },
];

const librarySchema = v.object({
  artifacts: v.array(v.object({ id: v.string(), title: v.string() })),
});

/** One of each kind, in the library of the person. */
async function openedBy({ request }: Page): Promise<Opened[]> {
  const made = await request.post('/v1/library-artifacts', { data: { kind: 'dvp' } });
  const deck = { title: 'dvp', ...v.parse(v.object({ id: v.string() }), await made.json()) };
  const library = await request.get('/v1/library-artifacts');
  const { artifacts } = v.parse(librarySchema, await library.json());
  return KINDS.map(({ of, ...shown }) => {
    const found = [deck, ...artifacts].find(({ title }) => title === of);
    return { id: found?.id ?? of, ...shown };
  });
}

test('whatever opens beside a conversation can be read on a phone', async ({ signedIn: page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  const thread = await begin(page, 'Hello');
  for (const { id, view, words } of await openedBy(page)) {
    await page.goto(`${thread}/artifact/${id}`);
    await expect(view(page)).toContainText(words);
    await expect(view(page)).toBeInViewport({ ratio: 0.3 });
    const share = page.locator('[data-artifact]').getByRole('button', { name: 'Share' });
    await expect(share).toBeInViewport();
  }
});

test('everybody can use each editor, while it opens too', async ({ signedIn: page }) => {
  for (const { id, view, words } of await openedBy(page)) {
    // Its files come once the page was looked at.
    let come = () => {};
    const held = new Promise<void>((resolve) => (come = resolve));
    await page.route(/\/(asset|frame)\b/, async (route) => {
      await held;
      await route.fallback();
    });
    await page.goto(`/artifact/${id}`);
    await expect(page.locator('[data-editor-bar]')).toBeVisible();
    await expect(page.getByRole('button', { name: /^(Share|Present)$/ }).first()).toBeVisible();
    await expect(page.getByText('Read-only')).toBeHidden();
    expect(await violationsOf(page), 'while it opens').toEqual([]);
    come();
    await expect(view(page)).toContainText(words);
    expect(await violationsOf(page)).toEqual([]);
    await page.unrouteAll({ behavior: 'ignoreErrors' });
  }
});

/** How far from the right edge of the window each of these ends; what stands in the menu is missing. */
const placesIn = (page: Page) =>
  page.locator('[data-editor-bar]').evaluate((bar) =>
    ['Versions', 'Download', 'Share'].flatMap((name) => {
      const button = [...bar.querySelectorAll('[data-row] button')].find(
        (one) => (one.ariaLabel ?? one.textContent.trim()) === name,
      );
      const { left = 0, right = 0 } = button?.getBoundingClientRect() ?? {};
      return button
        ? `${name} ${Math.round(innerWidth - left)}–${Math.round(innerWidth - right)}`
        : [];
    }),
  );

/** After a change of the width the bar finds out in steps what has room. */
async function placesAtRest(page: Page): Promise<string[]> {
  let places = await placesIn(page);
  await expect
    .poll(
      async () => {
        const before = places;
        places = await placesIn(page);
        return places.join() === before.join();
      },
      { intervals: [200] },
    )
    .toBe(true);
  return places;
}

test('what can be done with every kind stands at the same place', async ({ signedIn: page }) => {
  const thread = await begin(page, 'Hello');
  // A deck ends in presenting it.
  const kinds = (await openedBy(page)).slice(0, -1);
  for (const place of ['/artifact/', `${thread}/artifact/`]) {
    const found = new Map<number, string[]>();
    for (const { id, view, words } of kinds) {
      await page.goto(place + id);
      await expect(view(page)).toContainText(words);
      for (const width of [360, 800, 1024, 1280, 1440, 1920]) {
        await page.setViewportSize({ width, height: 800 });
        await expect(page.locator('[data-editor-bar]')).toBeVisible();
        const first = found.get(width);
        if (first) await expect.poll(() => placesIn(page), `${place} ${width}`).toEqual(first);
        else found.set(width, await placesAtRest(page));
      }
    }
    expect(found.get(360)).toHaveLength(1);
    expect(found.get(1920)).toHaveLength(3);
  }
});
