import '@dovrane/ui/styles.css';
import axe from 'axe-core';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import PlayedBlocks from './samples/PlayedBlocks.svelte';

const options = [{ text: 'One', correct: true }, { text: 'Two' }];
const blanks = [{ id: 'a', correct: ['one'], options: ['one', 'two'] }];
const pairs = [{ left: 'One', right: '1', leftImage: 'data:image/svg+xml,%3Csvg/%3E' }];
const items = [{ text: 'One', correctGroup: 'Odd' }];
const BLOCKS = [
  { type: 'mcq', props: { question: 'Which?', options } },
  ...['text_input', 'drag_drop', 'dropdown'].map((variant) => ({
    type: 'fill_blank',
    variant,
    props: { text: 'It is {{a}}, {{muted:not}} [two](https://example.org).', blanks },
  })),
  ...['drag_drop', 'dropdown', 'draw_lines'].map((variant) => ({
    type: 'matching',
    variant,
    props: { pairs },
  })),
  ...['drag_drop', 'category_sort', 'click_sort'].map((variant) => ({
    type: 'sorting',
    variant,
    props: { items, categories: ['Odd', 'Even'] },
  })),
];

test.each(['corporate', 'midnight', 'playful'])(
  'all can read and use them in "%s"',
  async (theme) => {
    await page.viewport(320, 700);
    const { container } = await render(PlayedBlocks, { theme, blocks: BLOCKS });
    const faults = async () =>
      (await axe.run(container)).violations.flatMap(({ id, nodes }) =>
        nodes.map(({ html }) => `${id}: ${html}`),
      );
    expect(await faults()).toEqual([]);
    expect(document.documentElement.scrollWidth).toBe(320);

    await page.getByRole('button', { name: 'Two' }).first().click();
    for (const check of await page.getByRole('button', { name: 'Check Answer' }).all())
      if (check.element().matches(':enabled')) await check.click();
    await expect.element(page.getByText('Correct!', { exact: true }).first()).toBeVisible();
    expect(await faults()).toEqual([]);
  },
);

test('blocks that say nothing of themselves can be answered, or wait', async () => {
  const types = ['mcq', 'multiple_response', 'fill_blank', 'matching', 'sorting'];
  const blocks = types.map((type) => ({ type, variant: 'odd', props: { points: 'many' } }));
  await render(PlayedBlocks, { blocks });
  const checks = page.getByRole('button', { name: 'Check Answer' });
  await expect.element(checks.first()).toBeDisabled();
  for (const left of [2, 1, 0]) await checks.nth(2 + left).click();
  await expect.poll(() => page.getByRole('button', { name: 'Try Again' }).all().length).toBe(3);
});
