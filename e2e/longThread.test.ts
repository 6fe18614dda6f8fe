import type { Page } from '@playwright/test';
import { startTestService } from '../service/testService.ts';
import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';
import { storeThread } from './storedThread.ts';

const TURNS = 2_000;

// A trace would copy the long page again and again.
test.use({ trace: 'off' });

test('a long conversation opens at its end and can be read back to its beginning', async ({
  page,
}) => {
  test.setTimeout(120_000);
  const { address, open, stop } = await startWithThread(page, TURNS);
  await page.goto(address + open);
  const latest = page.getByText(`Answer ${TURNS}.`);
  await expect(latest).toBeInViewport({ timeout: 30_000 });
  expect(await page.locator('.dv-msg-moi').count()).toBeLessThan(50);

  const read = await page.evaluate(readBack, 'Question 1:');
  await expect(page.getByText('Question 1:')).toBeInViewport();
  const stored = Array.from({ length: TURNS }, (_, at) => `Question ${at + 1}: what comes next?`);
  expect(read.toSorted()).toEqual(stored.toSorted());

  await page.getByRole('button', { name: 'Go to the end' }).click();
  await expect(latest).toBeInViewport({ timeout: 30_000 });
  await stop();
});

test('whoever scrolls up at once finds rows, and what they read stays where it is', async ({
  page,
}) => {
  const { address, open, stop } = await startWithThread(page, 40);
  await page.addInitScript(scrollUpAtOnce);
  await page.goto(address + open);
  const { rows, gap, moved } = await page.evaluate(() => window.scrolledUp);
  const all = await page.locator('[data-feed]').count();
  expect(rows, 'the newest rows come first').toBeLessThan(all);
  expect(gap).toBeLessThanOrEqual(0);
  expect(moved).toBeLessThan(1);
  await stop();
});

test('a conversation opens at the message that its address names', async ({ page, context }) => {
  const { address, open, stop } = await startWithThread(page, 60);
  await page.goto(`${address}${open}?turns=40`);
  const row = page.locator('[data-feed]', { hasText: 'Question 31:' });
  const id = await row.getAttribute('id');

  const other = await context.newPage();
  await other.goto(`${address}${open}?turns=40#${id}`);
  const asked = other.locator('.dv-msg-moi', { hasText: 'Question 31:' });
  await expect(asked).toBeInViewport();
  // Rows that are drawn late must not push it away.
  await other.waitForTimeout(500);
  await expect(asked).toBeInViewport();
  await stop();
});

async function startWithThread(page: Page, turns: number) {
  const { address, service, stop } = await startTestService();
  const { id } = service.accounts.signIn('ada@example.org', 'en').account;
  const open = `/thread/${storeThread(service, id, turns)}`;
  await page.goto(`${address}/native/sign-in`);
  await signIn(page, 'ada@example.org');
  return { address, open, stop };
}

declare global {
  interface Window {
    scrolledUp: Promise<{
      /** How many rows there were when the person began to scroll. */
      rows: number;
      /** The widest room without rows at the top of the view, in pixels. */
      gap: number;
      /** How far the newest answer was pushed from where the person had it. */
      moved: number;
    }>;
  }
}

/** Runs in the page from its beginning: scrolls as soon as there is something to read. */
function scrollUpAtOnce(): void {
  const frame = () => new Promise((resolve) => requestAnimationFrame(resolve));
  const topOf = (element: Element) => element.getBoundingClientRect().top;
  window.scrolledUp = (async () => {
    const shown = document.getElementsByClassName('dv-msg-agent');
    while (shown.length === 0) await frame();
    const answer = [...shown].at(-1);
    const scroller = answer?.closest('[tabindex="0"]');
    if (!answer || !scroller) throw new Error('The conversation does not scroll');
    const drawn = document.querySelectorAll('[data-feed]');
    scroller.scrollTo({ top: -400 });
    const place = topOf(answer);
    let gap = -Infinity;
    let moved = 0;
    for (let frames = 0; frames < 40; frames += 1) {
      await frame();
      const first = document.querySelector('[data-feed]');
      gap = Math.max(gap, first ? topOf(first) - topOf(scroller) : Infinity);
      moved = Math.max(moved, Math.abs(topOf(answer) - place));
    }
    return { rows: drawn.length, gap, moved };
  })();
}

/** Runs in the page: scrolls up until it finds the words, and gives every question on the way. */
async function readBack(words: string): Promise<string[]> {
  const shown = document.getElementsByClassName('dv-msg-moi');
  const scroller = shown[0]?.closest('[tabindex="0"]');
  const read = new Set<string>();
  for (;;) {
    const texts = Array.from(shown, ({ textContent }) => textContent.trim());
    if (new Set(texts).size < texts.length) throw new Error('A question is shown twice');
    for (const text of texts) read.add(text);
    scroller?.scrollTo({ top: -scroller.scrollHeight });
    if (texts[0]?.startsWith(words)) return [...read];
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
}
