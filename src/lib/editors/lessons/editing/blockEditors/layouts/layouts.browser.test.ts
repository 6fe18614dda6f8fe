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
const button = (writer: Writer, name: string, nth = 0) =>
  editorOf(writer).getByRole('button', { name, exact: true }).nth(nth);

const id = expect.any(String);
const icons = page.getByRole('combobox', { name: 'Name of an icon (optional)' });

test.each([
  ['accordion', 'items', 'Add a panel', ['title', 'content']],
  ['tabs', 'tabs', 'Add a tab', ['label', 'content']],
  ['flashcard_grid', 'cards', 'Add a card', ['front', 'back']],
  ['flashcard_stack', 'cards', 'Add a card', ['front', 'back']],
  ['process', 'steps', 'Add a step', ['title', 'description']],
  ['timeline', 'events', 'Add an event', ['date', 'title', 'description']],
])(
  '%s: a new item is written by keyboard, from field to field',
  async (type, list, add, members) => {
    const ann = writes({ type, props: {} });
    await button(ann, add).click();
    await userEvent.keyboard(members.join('{Tab}'));
    const written = Object.fromEntries(members.map((member) => [member, member]));
    expect(ann.said).toEqual({ [list]: [{ id, ...written }] });
  },
);

test.each([
  ['accordion', 'items', 'icon_left', 0],
  ['process', 'steps', 'icon_steps', 0],
  ['tabs', 'tabs', 'pills', 1],
  ['timeline', 'events', 'compact', 1],
])('%s: its items name icons where learners see them', async (type, list, variant, usually) => {
  const props = { [list]: [{}] };
  const usual = writes({ type, props });
  expect(icons.elements()).toHaveLength(usually);
  const ann = writes({ type, variant, props });
  await icons.last().fill('star');
  expect([usual.said, ann.said]).toEqual([props, { [list]: [{ icon: 'star' }] }]);
});

test('a picture on its way finds its step, which somebody else has moved meanwhile', async () => {
  const block = {
    type: 'process',
    props: {
      steps: [
        { id: 'a', title: 'A' },
        { id: 'b', title: 'B' },
        { id: 'c', image: null },
      ],
    },
  };
  const [ann, ben] = [writes(block), writes(block, 'Ben')];
  await button(ann, 'Add a picture', 1).click();
  expect(ann.said['steps']).toMatchObject([{}, { image: { mode: 'url', value: '', alt: '' } }, {}]);
  // A step that has one, or should not have any, offers none.
  expect(
    page.elementLocator(document.body).getByRole('button', { name: 'Add a picture' }).elements(),
  ).toHaveLength(3);
  await button(ben, 'Move up', 1).click();
  const sent = Promise.withResolvers<{ key: string }>();
  ann.upload = () => sent.promise;
  const file = new File(['x'], 'a.png', { type: 'image/png' });
  const chosen = document.querySelector<HTMLInputElement>('input[type=file]');
  await userEvent.upload(chosen ?? document.body, file);
  share(ann, ben);
  sent.resolve({ key: 'media/a.png' });
  await expect
    .poll(() => ann.said['steps'])
    .toMatchObject([{ id: 'b', image: { mode: 'asset', value: 'media/a.png' } }, { id: 'a' }, {}]);
});

test('a panel is open from the start, or not', async () => {
  const ann = writes({ type: 'accordion', props: { items: [{ id: 'a' }] } });
  const toggle = button(ann, 'Open from the start');
  await expect.element(toggle).toHaveAttribute('aria-pressed', 'false');
  await toggle.click();
  expect(ann.said).toEqual({ items: [{ id: 'a', open: true }] });
  await toggle.click();
  expect(ann.said).toEqual({ items: [{ id: 'a', open: false }] });
});
