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
  const { address, service, stop } = await startTestService();
  const { id } = service.accounts.signIn('ada@example.org', 'en').account;
  const threadId = storeThread(service, id, TURNS);
  await page.goto(`${address}/native/sign-in`);
  await signIn(page, 'ada@example.org');
  await page.goto(`${address}/thread/${threadId}`);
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
