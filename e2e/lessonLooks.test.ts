import { everyLesson } from '@dovrane/players/lesson/blocks/samples/everyLesson.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const lesson = everyLesson();

/** What is wider than the screen, and texts of which some can't be read. */
function misfits(): string[] {
  const found = [...document.querySelectorAll('.dv-section *')].filter((element) => {
    if (element.closest('svg') || element.clientWidth <= 1) return false;
    const { overflowX, overflowY } = getComputedStyle(element);
    const hasText = [...element.childNodes].some(
      ({ nodeType, textContent }) => nodeType === Node.TEXT_NODE && textContent?.trim(),
    );
    const isCut =
      (!/auto|scroll|visible/.test(overflowX) && element.scrollWidth > element.clientWidth + 1) ||
      (!/auto|scroll|visible/.test(overflowY) && element.scrollHeight > element.clientHeight + 1);
    return hasText && isCut;
  });
  const texts = found.map(({ outerHTML }) => outerHTML.slice(0, 200));
  const wide = document.documentElement.scrollWidth - innerWidth;
  return wide > 0 ? [`${wide} px wider than the screen`, ...texts] : texts;
}

for (const width of [360, 1440]) {
  for (const theme of ['corporate', 'midnight']) {
    test(`every look of every block fits and can be read at ${width} px in ${theme}`, async ({
      page,
    }) => {
      await page.setViewportSize({ width, height: 800 });
      await page.route('**/every.json', (route) => route.fulfill({ json: lesson }));
      for (const section of lesson.sections.keys()) {
        await page.goto(
          `/players/lesson.html?lesson=/every.json&section=${section}&theme=${theme}`,
        );
        await page.waitForFunction(() => globalThis.__FLOW_PREVIEW_READY);
        await expect(page.getByText('Diagram unavailable')).toHaveCount(0);
        expect(await page.evaluate(misfits)).toEqual([]);
        // Headings of all levels stand here side by side.
        const violations = await violationsOf(page);
        expect(violations.filter((one) => !one.startsWith('heading-order'))).toEqual([]);
      }
    });
  }
}
