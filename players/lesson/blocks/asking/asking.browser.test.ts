import { beforeEach, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringEntriesOf } from '../../resume/learnerEntries.ts';
import { suspendStore } from '../../resume/suspendStore.svelte.ts';
import { hearAnswers } from '../checks/samples/hearAnswers.ts';
import PlayedBlocks from '../checks/samples/PlayedBlocks.svelte';

beforeEach(() => {
  localStorage.clear();
  suspendStore.hydrate(null, 'rivers');
});

const prompt = (props: object) => ({ type: 'reflection_prompt', props });
const field = () => page.getByRole('textbox', { name: 'Personal reflection' });

test('a reflection is there again, and counts its letters', async () => {
  const blocks = [prompt({ persist: true, min_chars: 5, placeholder: 'Say it' })];
  const { unmount } = await render(PlayedBlocks, { blocks });
  expect(localStorage.getItem('dv_reflect_pos-rivers-2-0')).toBe('');
  await field().fill('  four ');
  await expect.element(page.getByText('4 / 5 characters', { exact: true })).toBeVisible();
  await field().fill('  fours ');
  await expect.element(page.getByText('5 / 5 characters ✓')).toHaveClass('ok');
  await unmount();
  await render(PlayedBlocks, { blocks });
  await expect.element(field()).toHaveValue('  fours ');
});

test.each([
  [{}, []],
  [{ persist: 1 }, []],
  [{ persist: '1' }, ['dv_reflect_pos-rivers-2-0']],
  [{ persist: false, save_key: 'mine' }, ['dv_reflect_mine']],
])('with %j a reflection is kept under %j, and under nothing by an editor', async (props, keys) => {
  const { unmount } = await render(PlayedBlocks, { blocks: [prompt(props)], inert: true });
  await field().fill('A trial');
  expect(Object.keys(localStorage)).toEqual([]);
  await unmount();
  await render(PlayedBlocks, { blocks: [prompt(props)] });
  await expect.element(field()).toHaveValue('');
  expect(Object.keys(localStorage)).toEqual(keys);
});

test('what was written to one question stands under no other one', async () => {
  const { rerender } = await render(PlayedBlocks, { blocks: [prompt({ save_key: 'one' })] });
  await field().fill('Private');
  await rerender({ blocks: [prompt({ save_key: 'two' })] });
  await expect.element(field()).toHaveValue('');
  expect(localStorage.getItem('dv_reflect_two')).toBe('');
  await rerender({ blocks: [prompt({ save_key: 'one' })] });
  await expect.element(field()).toHaveValue('Private');
});

test('two pupils at one computer read their own words only', async () => {
  const blocks = [prompt({ save_key: 'mine' })];
  const visit = async (learner: string, found: string, written: string) => {
    bringEntriesOf(learner);
    const { unmount } = await render(PlayedBlocks, { blocks });
    await expect.element(field()).toHaveValue(found);
    await field().fill(written);
    await unmount();
  };
  await visit('ada', '', 'I was afraid');
  await visit('bo', '', 'Easy');
  await visit('ada', 'I was afraid', 'Not any more');
  await visit('bo', 'Easy', '');
});

test.each([
  ['single', 'radio', 'b'],
  ['likert', 'radio', 'b'],
  ['several', 'checkbox', ['a', 'b']],
] as const)(
  'a survey in "%s" keeps what is chosen, and counts for nothing',
  async (variant, role, kept) => {
    const told = hearAnswers();
    const options = [
      { text: 'Yes', value: 'a' },
      { text: 'No', id: 'b' },
    ];
    const blocks = [{ type: 'survey', variant, props: { question: 'Again?', options } }];
    const { unmount } = await render(PlayedBlocks, { blocks });
    await userEvent.keyboard('{Tab} ');
    await page.getByRole(role, { name: 'No' }).click();
    await expect.element(page.getByText('Thanks for your feedback')).toBeVisible();
    expect(suspendStore.state.surveys).toEqual({ '2-0': kept });
    await unmount();
    await render(PlayedBlocks, { blocks });
    await expect.element(page.getByRole(role, { name: 'No' })).toBeChecked();
    expect(told).toEqual([]);
  },
);

test('a survey takes words', async () => {
  await render(PlayedBlocks, {
    blocks: [{ type: 'survey', variant: 'open_text', props: { question: 'Why?' } }],
  });
  await page.getByRole('textbox', { name: 'Why?' }).fill('Because');
  await userEvent.keyboard('{Tab}');
  await expect.element(page.getByText('Thanks for your feedback')).toBeVisible();
  expect(suspendStore.state.surveys).toEqual({ '2-0': 'Because' });
});
