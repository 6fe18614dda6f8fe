import { FLOW_TYPES } from '@dovrane/engines/lessons/flow/blocks.ts';
import { outlines } from '@dovrane/engines/icons/tables/lessons.ts';
import { beforeAll, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { blockGroups } from '../blocks/offeredBlocks.ts';
import { lessonTexts } from '../texts/lessonWords.ts';
import BlockLibraryPicker from './BlockLibraryPicker.svelte';
import { searchBlocks } from './searchBlocks.ts';

beforeAll(async () => {
  await speak('fr');
  await bringTexts(lessonTexts);
});

const chosen = () => page.getByRole('option', { selected: true }).element().getAttribute('title');

test('blocks are found by their words without accents, and each group counts what fits', () => {
  const groups = blockGroups();
  const found = searchBlocks(groups, ' LEGENDE ', 'all');
  expect(found.shown.map(({ key }) => key)).toEqual(['image']);
  expect(found.counts).toEqual([0, 1, 0, 0, 0]);
  expect(searchBlocks(groups, 'legende', 0)).toEqual({ shown: [], counts: [0, 1, 0, 0, 0] });
  expect(searchBlocks(groups, '', 7).shown).toEqual([]);
  const types = searchBlocks(groups, '  ', 'all').shown.map(({ type }) => type);
  expect(new Set(types)).toEqual(new Set(FLOW_TYPES));
  const icons = groups.flatMap(({ items }) => items.map(({ ico }) => ico));
  expect(icons.filter((name) => !outlines[name])).toEqual([]);
});

test('the keys of the field choose, and a resting pointer does not', async () => {
  const [onPick, onClose] = [vi.fn(), vi.fn()];
  const props = { groups: blockGroups(), onPick, onClose };
  const { rerender } = await render(BlockLibraryPicker, props);
  const field = page.getByRole('combobox');
  await expect.element(field).toHaveFocus();
  await userEvent.keyboard('{ArrowUp}{ArrowDown}{ArrowDown}');
  expect(chosen()).toBe('Intertitre');
  page
    .getByRole('option', { name: /Citation/ })
    .element()
    .dispatchEvent(new PointerEvent('pointermove', { bubbles: true }));
  expect(chosen()).toBe('Intertitre');
  await userEvent.keyboard('dessin{ArrowDown}{Enter}');
  expect(onPick).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ key: 'image' }));
  await userEvent.keyboard('xyz{Enter}{Escape}');
  expect(onPick).toHaveBeenCalledOnce();
  expect(onClose).toHaveBeenCalledOnce();
  expect(page.getByRole('status').element().textContent).toContain('dessinxyz');
  await rerender({ openNonce: 1 });
  await expect.element(field).toHaveValue('');
  await expect.element(field).toHaveFocus();
});
