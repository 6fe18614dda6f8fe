import type { BlockJson } from '@dovrane/engines/lessons/together/flow.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { afterEach, beforeAll, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { lessonTexts } from '../../texts/lessonWords.ts';
import { share, Writer } from '../samples/writtenBlock.ts';
import { blockTexts } from '../texts/blockTexts.ts';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts, ...blockTexts);
  await loadTogether();
});
afterEach(() => document.body.replaceChildren());

const writes = (block: BlockJson, name = 'Ann') => new Writer(name, block);
const editorOf = ({ name }: Writer) => page.getByRole('region', { name, exact: true });
const field = (writer: Writer, name: string, nth = 0) =>
  editorOf(writer).getByRole('textbox', { name, exact: true }).nth(nth);
const button = (writer: Writer, name: string, nth = 0) =>
  editorOf(writer).getByRole('button', { name, exact: true }).nth(nth);
/** At the end of what stands there. */
async function type(writer: Writer, name: string, keys: string, nth = 0) {
  await field(writer, name, nth).click();
  await userEvent.keyboard(`{End}${keys}`);
}

const id = expect.any(String);

/** As programs put copied cells into the clipboard. */
function paste(text: string): void {
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', text);
  const event = new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true });
  document.activeElement?.dispatchEvent(event);
}

test('a table is written by keyboard, and copied cells fill several', async () => {
  const ann = writes({ type: 'table', props: { headers: ['', ''], rows: [] } });
  await field(ann, 'Title of column 1').click();
  await userEvent.keyboard('River{Tab}Length{Enter}');
  await expect.element(field(ann, 'Row 1, column 1')).toHaveFocus();
  await userEvent.keyboard('Rhine{Tab}1233{ArrowUp} (km){ArrowDown}{ArrowDown}{Enter}');
  await expect.element(field(ann, 'Row 2, column 1')).toHaveFocus();
  paste('Seine\t777\tFrance\nRhone\t813\tFrance\n');
  await expect.element(field(ann, 'Row 3, column 3')).toHaveFocus();
  expect(ann.said).toEqual({
    headers: ['River', 'Length (km)'],
    rows: [
      ['Rhine', '1233'],
      ['Seine', '777', 'France'],
      ['Rhone', '813', 'France'],
    ],
  });
  await button(ann, 'Delete column 2').click();
  await button(ann, 'Delete row 1').click();
  await expect.element(button(ann, 'Delete row 1')).toHaveFocus();
  await expect.element(field(ann, 'Row 1, column 1')).toHaveTextContent('Seine');
  await button(ann, 'Add a column').click();
  await userEvent.keyboard('Sea');
  expect(ann.said).toEqual({
    headers: ['River', '', 'Sea'],
    rows: [
      ['Seine', 'France', ''],
      ['Rhone', 'France', ''],
    ],
  });
});

test('two people write in one table: every word is there, and who is in a cell stays in it', async () => {
  const block = {
    type: 'table',
    props: {
      headers: ['', ''],
      rows: [
        ['', ''],
        ['', ''],
      ],
    },
  };
  const [ann, ben] = [writes(block), writes(block, 'Ben')];
  await type(ben, 'Row 2, column 1', 'Seine');
  await type(ben, 'Title of column 1', 'River');
  await type(ann, 'Row 2, column 2', '77');
  share(ann, ben);
  await userEvent.keyboard('7');
  const rows = [
    ['', ''],
    ['Seine', '777'],
  ];
  expect(ann.said).toEqual({ headers: ['River', ''], rows });

  await button(ben, 'Delete row 1').click();
  await type(ann, 'Row 2, column 2', ' km');
  share(ann, ben);
  await expect.element(field(ann, 'Row 1, column 2')).toHaveFocus();
  await userEvent.keyboard('!');
  share(ann, ben);
  expect(ben.said).toEqual({ headers: ['River', ''], rows: [['Seine', '777 km!']] });
  await expect.element(field(ben, 'Row 1, column 2')).toHaveTextContent('777 km!');
});

test('a list is written as in a document: Enter splits an item, Backspace joins it, and pasted lines are items', async () => {
  const block = {
    type: 'list',
    variant: 'checklist',
    props: { items: ['Stones', 'Sand'] },
  };
  const [ann, ben] = [writes(block), writes(block, 'Ben')];
  await type(ben, 'List item', ' and mud', 1);
  await type(ann, 'List item', '{ArrowLeft}{ArrowLeft}{Enter}');
  await expect.element(field(ann, 'List item', 1)).toHaveFocus();
  share(ann, ben);
  await userEvent.keyboard('N');
  const texts = () =>
    (ann.said['items'] as unknown[]).map((item) => (item as { text: string }).text ?? item);
  expect(texts()).toEqual(['Ston', 'Nes', 'Sand and mud']);
  await userEvent.keyboard('{Backspace}{Backspace}e{Backspace}{End}');
  expect(texts()).toEqual(['Stones', 'Sand and mud']);
  paste('!\r\n\r\nClay\r\nSilt');
  await expect.element(field(ann, 'List item', 2)).toHaveFocus();
  await userEvent.keyboard('y');
  expect(texts()).toEqual(['Stones!', 'Clay', 'Silty', 'Sand and mud']);
  await page.getByRole('checkbox', { name: 'Ticked from the start' }).nth(3).click();
  expect(ann.said['items']).toMatchObject([
    {},
    { id },
    {},
    { text: 'Sand and mud', checked: true },
  ]);
});

test('stages of a course are added, moved and say how far they are', async () => {
  const ann = writes({ type: 'progress_marker', props: { segments: [{ label: 'Start' }] } });
  await button(ann, 'Add a stage').click();
  await userEvent.keyboard('Practice');
  await page.getByRole('combobox', { name: 'Progress' }).nth(0).selectOptions('Done');
  await button(ann, 'Move up', 1).click();
  await expect.element(button(ann, 'Move down', 0)).toHaveFocus();
  expect(ann.said).toEqual({
    segments: [
      { id, label: 'Practice', status: 'upcoming' },
      { label: 'Start', status: 'completed' },
    ],
  });
});

test.each([
  [{ verb: 'http://example.org/verbs/completed' }, 'completed'],
  [{ verb: 'http://example.org/verbs/' }, 'http://example.org/verbs/'],
  [{ verb: 'completed', label: 'Read it' }, 'Read it'],
  [{}, 'tracking event – learners do not see it'],
])('an event that learners do not see shows what it tells: %j', async (props, text) => {
  writes({ type: 'xapi_event', props });
  await expect.element(page.getByText(text, { exact: false })).toBeVisible();
});

test('buttons have words, what they reveal, and where they lead', async () => {
  const one = writes({ type: 'button', variant: 'ghost', props: { href: '#2' } });
  await type(one, 'Text of the button', 'Go');
  await type(one, 'What the button reveals (optional)', 'Here');
  expect(one.said).toEqual({ href: '#2', text: 'Go', revealContent: 'Here' });

  const many = writes({ type: 'button_stack', props: {} });
  await button(many, 'Add a button').click();
  await userEvent.keyboard('Map');
  await field(many, 'Web address').fill('https://example.org');
  await page.getByRole('combobox', { name: 'Name of an icon (optional)' }).fill('map');
  const made = { id, text: 'Map', href: 'https://example.org', icon: 'map' };
  expect(many.said).toEqual({ buttons: [made] });
  await button(many, 'Delete the button').click();
  await expect.element(button(many, 'Add a button')).toHaveFocus();
  expect(many.said).toEqual({ buttons: [] });
});

test.each([
  ['note', 'Text of the note…', 'text'],
  ['note', 'Title (optional)', 'title'],
  ['statement', 'Your statement, set apart…', 'text'],
  ['two_column', 'Left column', 'left'],
  ['two_column', 'Right column', 'right'],
  ['references', 'Title, such as “References”', 'title'],
  ['key_figure', 'Line above the title (optional)', 'eyebrow'],
  ['key_figure', 'Conclusion (optional)', 'summary'],
])('%s: what is written as "%s" is kept', async (kind, name, member) => {
  const ann = writes({ type: kind, props: { other: 1 } });
  await type(ann, name, 'Words **as typed**');
  expect(ann.said).toEqual({ other: 1, [member]: 'Words **as typed**' });
});

test('a source keeps a year only when it is one, and what is typed stands there meanwhile', async () => {
  const ann = writes({ type: 'references', props: {} });
  await button(ann, 'Add a source').click();
  await userEvent.keyboard('Rivers{Tab}Ada{Tab}example.org{Tab}1998{Tab}Press');
  const source = { id, title: 'Rivers', authors: 'Ada', url: 'example.org', publisher: 'Press' };
  expect(ann.said).toEqual({ sources: [{ ...source, year: 1998 }] });
  await field(ann, 'Year').fill('soon');
  expect(ann.said).toEqual({ sources: [source] });
  await expect.element(field(ann, 'Year')).toHaveValue('soon');
  await userEvent.keyboard('{Tab}');
  await expect.element(field(ann, 'Year')).toHaveValue('');
});

test('a figure rises, falls or says nothing of it; a second one takes its size', async () => {
  const ann = writes({ type: 'key_figure', props: { items: [{ value: '42' }] } });
  const height = () => field(ann, 'Figure').element().clientHeight;
  const alone = height();
  await button(ann, 'Rising').click();
  expect(ann.said).toEqual({ items: [{ value: '42', trend: 'up' }] });
  await button(ann, 'Rising').click();
  await button(ann, 'Add a figure').click();
  await userEvent.keyboard('7{Tab}seas');
  expect(ann.said).toEqual({ items: [{ value: '42' }, { id, value: '7', label: 'seas' }] });
  expect(height()).toBeLessThan(alone);
});
