import { FLOW_TYPES } from '@dovrane/engines/lessons/flow/blocks.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { afterEach, beforeAll, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { lessonTexts } from '../../texts/lessonWords.ts';
import { BLOCK_EDITORS } from '../blockEditors.ts';
import { share, Writer } from '../samples/writtenBlock.ts';
import { blockTexts } from '../texts/blockTexts.ts';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts, ...blockTexts);
  await loadTogether();
});
afterEach(() => document.body.replaceChildren());

const editorOf = ({ name }: Writer) => page.getByRole('region', { name, exact: true });
const field = (writer: Writer, name: string) =>
  editorOf(writer).getByRole('textbox', { name, exact: true });
const button = (writer: Writer, name: string) =>
  editorOf(writer).getByRole('button', { name, exact: true });

test('two people fill one chart, which shows their figures', async () => {
  const block = {
    type: 'chart',
    props: { cats: ['Spring', ''], series: [{ name: 'Loire', vals: [1020, ''] }] },
  };
  const [ann, ben] = [new Writer('Ann', block), new Writer('Ben', block)];
  await field(ann, 'Row 2, column 1').click();
  await userEvent.keyboard('Summer{Tab}350,5');
  await field(ben, 'Title of column 2').click();
  await userEvent.keyboard('{End} river');
  share(ann, ben);
  await button(ann, 'Add a column').click();
  await userEvent.keyboard('Seine');
  expect(ann.said).toEqual({
    cats: ['Spring', 'Summer'],
    series: [
      { name: 'Loire river', vals: [1020, '350,5'] },
      { name: 'Seine', vals: ['', ''] },
    ],
  });
  await expect.element(editorOf(ann).getByRole('figure').getByText('350,5')).toBeInTheDocument();
  expect(editorOf(ann).getByRole('button', { name: 'Delete column 1' }).elements()).toEqual([]);
});

test('a comparison has signs, which stay with their words', async () => {
  const ann = new Writer('Ann', {
    type: 'comparison_matrix',
    props: { columns: ['On foot', 'By boat'], rows: [{ label: 'Cheap', cells: [{}, {}] }] },
  });
  await editorOf(ann).getByRole('combobox', { name: 'Sign, row 1, column 3' }).selectOptions('No');
  await field(ann, 'Row 1, column 3').click();
  await userEvent.keyboard('Dear');
  await button(ann, 'Delete column 2').click();
  expect(ann.said).toEqual({
    columns: ['By boat'],
    rows: [{ label: 'Cheap', cells: [{ status: 'negative', text: 'Dear' }] }],
  });
});

test('a diagram stays in sight while somebody is in the middle of a line', async () => {
  const ann = new Writer('Ann', {
    type: 'mermaid_diagram',
    props: { source: 'flowchart LR\n  Rain --> River' },
  });
  const drawing = editorOf(ann).getByRole('figure');
  await expect.element(drawing.getByText('River')).toBeVisible();
  await field(ann, 'Text of the diagram').click();
  await userEvent.keyboard('{Control>}{End}{/Control}{Enter}River --');
  await expect.element(editorOf(ann).getByText(/look at line \d/)).toBeVisible();
  await expect.element(drawing.getByText('River')).toBeVisible();
  await userEvent.keyboard('> Sea');
  await expect.element(drawing.getByText('Sea')).toBeVisible();
  expect(ann.said['source']).toBe('flowchart LR\n  Rain --> River\nRiver --> Sea');
});

test('what parts a lesson has few fields', async () => {
  const spacer = new Writer('Space', { type: 'spacer', props: {} });
  await button(spacer, 'Large').click();
  expect(spacer.said).toEqual({ size: 'l' });
  const next = new Writer('Next', { type: 'continue', variant: 'timer', props: {} });
  await field(next, 'Continue').fill('To the sea');
  await editorOf(next).getByRole('spinbutton', { name: 'Seconds to wait' }).fill('8');
  expect(next.said).toEqual({ text: 'To the sea', delay: 8 });
  const part = new Writer('Part', { type: 'section_divider', variant: 'numbered', props: {} });
  await field(part, 'Number').click();
  await userEvent.keyboard('2{Tab}The plain');
  expect(part.said).toEqual({ number: '2', title: 'The plain' });
});

test('whatever people can put into a lesson is written there, as text or in an editor of its own', () => {
  const isText = new Set(['paragraph', 'heading', 'quote', 'callout', 'code_snippet', 'divider']);
  const types = FLOW_TYPES.filter((type) => !isText.has(type));
  expect(Object.keys(BLOCK_EDITORS).toSorted()).toEqual(types.toSorted());
});
