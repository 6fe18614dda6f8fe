import '@dovrane/ui/styles.css';
import { listIn, recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { BlockJson } from '@dovrane/engines/lessons/together/flow.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { beforeAll, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { lessonTexts } from '../../texts/lessonWords.ts';
import BlockEditorHost from '../BlockEditorHost.svelte';
import { blockTexts } from '../texts/blockTexts.ts';

beforeAll(async () => {
  await speak('en');
  await Promise.all([bringTexts(lessonTexts, ...blockTexts), loadTogether()]);
});

const PICTURE = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100"><rect width="200" height="100"/></svg>',
)}`;

async function write(block: BlockJson) {
  let props: Stored = block.props ?? {};
  const onProperties = vi.fn();
  const { component } = await render(BlockEditorHost, {
    block,
    media: { addressOf: () => PICTURE, upload: async () => ({ key: 'media/a.png' }) },
    onProps: (written) => (props = written),
    onProperties,
  });
  return {
    said: () => props,
    /** Somebody else changes it. */
    change: (change: Stored) => component.setBlock({ ...block, props: { ...props, ...change } }),
    onProperties,
  };
}

const field = (name: string, nth = 0) => page.getByRole('textbox', { name, exact: true }).nth(nth);
const press = (name: string, nth = 0) =>
  page.getByRole('button', { name, exact: true }).nth(nth).click();
const ids = { id: expect.any(String) };
const recordsIn = (list: unknown) => listIn(list).map(recordIn);

test('a quiz is written by keyboard, while somebody else changes the same question', async () => {
  const { said, change, onProperties } = await write({ type: 'quiz', props: {} });
  await press('Add a question');
  await userEvent.keyboard('Which river?{Tab}{Tab} {Tab}Seine');
  await expect.element(page.getByText('1 point', { exact: true })).toBeVisible();
  const [question] = recordsIn(said()['questions']);
  const [right, wrong] = recordsIn(question?.['options']);
  expect(question).toMatchObject({ question: 'Which river?', options: [{ text: 'Seine' }, {}] });
  expect(right).toMatchObject({ correct: true });

  change({
    questions: [
      { id: 'q0', question: 'Hers', options: [], points: 2 },
      { ...question, options: [{ ...right, text: 'La Seine' }, wrong] },
    ],
    feedbackPass: 'Well done',
  });
  await expect.element(page.getByText('3 points', { exact: true })).toBeVisible();
  await expect.element(page.getByText('When right: Well done')).toBeVisible();
  await userEvent.keyboard(' (Paris)');
  expect(said()['questions']).toMatchObject([
    { question: 'Hers' },
    { question: 'Which river?', options: [{ text: 'La Seine (Paris)', correct: true }, {}] },
  ]);
  await press('Block properties');
  expect(onProperties).toHaveBeenCalledOnce();
});

test('things without ids are told from each other while somebody else adds one', async () => {
  const { said, change } = await write({
    type: 'mcq',
    props: { options: [{ text: 'Paris' }, { text: 'Rome' }] },
  });
  await field('Answer', 1).click();
  await userEvent.keyboard('{End}, It');
  const [paris, rome] = recordsIn(said()['options']);
  change({ options: [{ text: 'Bern' }, paris, rome] });
  await expect.element(field('Answer', 2)).toHaveFocus();
  await userEvent.keyboard('aly');
  expect(said()['options']).toEqual([{ text: 'Bern' }, paris, { text: 'Rome, Italy' }]);
});

test('a question says which of its answers are right, and the focus stays with what was moved or deleted', async () => {
  const { said } = await write({ type: 'mcq', props: { options: ['Paris', { text: 'Rome' }] } });
  await field('Question').fill('Capital of France?');
  await expect.element(page.getByText('Tick what is right.')).toBeVisible();
  await page.getByRole('checkbox', { name: 'Right' }).first().click();
  expect(page.getByText('Tick what is right.').elements()).toEqual([]);
  await press('Move down');
  await expect.element(page.getByRole('button', { name: 'Move up' }).nth(1)).toHaveFocus();
  expect(said()).toEqual({
    question: 'Capital of France?',
    options: [{ text: 'Rome' }, { text: 'Paris', correct: true }],
  });
  await press('Delete the answer');
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByRole('button', { name: 'Add an answer' })).toHaveFocus();
  expect(said()['options']).toEqual([]);
});

test('each blank has its answers, a line for each, and capitals as the block has them unless it says so', async () => {
  const { said } = await write({
    type: 'fill_blank',
    variant: 'dropdown',
    props: { caseSensitive: true },
  });
  await field('Write the sentence with {{gaps}}…').fill('{{river}} runs');
  await field('river: Accepted answers, one a line').click();
  await userEvent.keyboard('Seine{Enter}');
  expect(said()['blanks']).toEqual([{ id: 'river', correct: ['Seine'] }]);
  await userEvent.keyboard('La Seine');
  await field('river: Choices offered, one a line').fill('Rhine\n\nSeine ');
  const capitals = page.getByRole('checkbox', { name: 'Capitals count' });
  await capitals.click();
  const blank = { id: 'river', correct: ['Seine', 'La Seine'], options: ['Rhine', 'Seine'] };
  expect(said()['blanks']).toEqual([{ ...blank, caseSensitive: false }]);
  await capitals.click();
  expect(said()['blanks']).toEqual([blank]);
});

test('pairs have pictures when somebody wants them', async () => {
  const { said } = await write({ type: 'matching', props: {} });
  await press('Add a pair');
  await userEvent.keyboard('France');
  await field('What goes with it').fill('Paris');
  await press('Pictures');
  const pair = { ...ids, left: 'France', right: 'Paris' };
  expect(said()['pairs']).toEqual([{ ...pair, leftImage: '' }]);
  await field('Pictures: What goes with it').fill('media/p.png');
  expect(said()['pairs']).toEqual([{ ...pair, leftImage: '', rightImage: 'media/p.png' }]);
  await press('Pictures');
  expect(said()['pairs']).toEqual([pair]);
});

test('things are sorted into categories, whose names are texts', async () => {
  const { said } = await write({
    type: 'sorting',
    variant: 'category_sort',
    props: { categories: ['Sea'] },
  });
  await press('Add a category');
  await userEvent.keyboard('River');
  await press('Add an item');
  await userEvent.keyboard('Seine');
  const category = page.getByRole('combobox', { name: 'Category' });
  await category.selectOptions('River');
  const items = [{ ...ids, text: 'Seine', correctGroup: 'River' }];
  expect(said()).toEqual({ categories: ['Sea', 'River'], items });
  await field('Name of the category', 1).fill('Rivers');
  await expect.element(category).toHaveValue('Rivers');
  const moved = items.map((item) => ({ ...item, correctGroup: 'Rivers' }));
  expect(said()).toEqual({ categories: ['Sea', 'Rivers'], items: moved });
});

test('points of a scale have numbers or words as values', async () => {
  const { said } = await write({ type: 'survey', variant: 'likert', props: {} });
  await press('Add a point');
  await userEvent.keyboard('Never');
  const point = { ...ids, text: 'Never' };
  expect(said()['options']).toEqual([{ ...point, value: 1 }]);
  for (const [written, value] of [
    ['2.5', { value: 2.5 }],
    ['2a', { value: '2a' }],
    ['', {}],
  ] as const) {
    await field('Value').fill(written);
    expect(said()['options']).toEqual([{ ...point, ...value }]);
  }
});

test('marks are set on a picture, and moved by pointer and arrow keys', async () => {
  const { said } = await write({ type: 'labeled_graphic', props: { image: 'media/a.png' } });
  const picture = page.getByRole('button', { name: 'Set a mark on the picture' });
  await expect.poll(() => picture.element().clientWidth).toBe(200);
  await picture.click({ position: { x: 50, y: 25 } });
  await userEvent.keyboard('Spring');
  const mark = page.getByRole('button', { name: 'Mark 1: Spring' });
  await mark.click();
  const place = () => recordIn(listIn(said()['labels'])[0]);
  // The pointer stands on whole pixels.
  const { x, y } = place();
  expect([x, y]).toEqual([expect.closeTo(25, -1), expect.closeTo(25, -1)]);
  await userEvent.keyboard('{ArrowRight}{Shift>}{ArrowDown}{/Shift}');
  expect(place()).toMatchObject({ x: Number(x) + 1, y: Number(y) + 10, title: 'Spring' });
  await userEvent.dragAndDrop(mark, picture, { targetPosition: { x: 199, y: 50 } });
  expect(place()).toMatchObject({ x: expect.closeTo(100, -1), y: expect.closeTo(50, -1) });
});

test('choices lead from scene to scene, also where the only one stood in the block itself', async () => {
  const { said } = await write({
    type: 'scenario',
    props: { scene: 'A storm comes.', choices: [{ text: 'Hide' }] },
  });
  await press('Add a scene');
  await userEvent.keyboard('It is dry here.');
  await page.getByRole('combobox', { name: 'Leads to' }).selectOptions('2. It is dry here.');
  const [storm, dry] = recordsIn(said()['scenes']);
  expect(Object.keys(said())).toEqual(['scenes']);
  expect(storm).toMatchObject({ scene: 'A storm comes.', choices: [{ nextSceneId: dry?.['id'] }] });
});
