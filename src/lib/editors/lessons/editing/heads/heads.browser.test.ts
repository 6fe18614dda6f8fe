import { beforeAll, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { lessonTexts } from '../texts/lessonWords.ts';
import LessonCover from './LessonCover.svelte';
import OutlineSummary from './OutlineSummary.svelte';
import ReadingSummary from './ReadingSummary.svelte';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts);
});

const PICTURE = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA=';
const cover = JSON.stringify({ mode: 'asset', value: 'media/a.png', alt: 'The sea' });

test('what is written on the cover is told alone, and what others write leaves the caret', async () => {
  const onMeta = vi.fn();
  const props = { meta: { title: 'Sea', author: 'Ada' }, onMeta, addressOf: () => PICTURE };
  const { rerender } = await render(LessonCover, { ...props, autofocus: true });
  const title = page.getByRole('textbox', { name: 'Title of the lesson' });
  await expect.element(title).toHaveFocus();
  await userEvent.keyboard('{End}s{Enter}Deep');
  expect(onMeta).toHaveBeenNthCalledWith(1, { title: 'Seas', author: 'Ada' }, { title: 'Seas' });
  expect(onMeta).toHaveBeenLastCalledWith(expect.anything(), { subtitle: 'Deep' });

  await userEvent.keyboard('{ArrowUp}{Home}{ArrowUp}{End}{ArrowLeft}');
  await rerender({ meta: { title: 'The Seas' } });
  await userEvent.keyboard('!');
  await expect.element(title).toHaveValue('The Sea!s');
});

test.each([
  ['band', cover, 1, null],
  ['band', 'no record', 0, null],
  ['plain', cover, 0, null],
  ['glow', cover, 0, '1'],
  ['glow', '', 0, ''],
])('the cover "%s" of %s draws what learners see', async (coverStyle, cover, bands, art) => {
  const { container } = await render(LessonCover, {
    meta: { coverStyle, cover },
    onMeta: () => {},
    addressOf: () => PICTURE,
  });
  expect(container.querySelectorAll('img')).toHaveLength(bands);
  expect(container.querySelector('[data-art]')?.getAttribute('data-art') ?? null).toBe(art);
});

test('summaries name the sections, and each part where it begins', async () => {
  const section = (i: number, part = '') => ({ i, title: `S${i}`, part, blocks: i, pos: i * 10 });
  const onGoto = vi.fn();
  const sections = [section(0, 'A'), section(1), section(2, 'A'), section(3, 'B')];
  const { container, rerender } = await render(ReadingSummary, { sections, onGoto });
  const lines = [...container.querySelectorAll('section > :not(h2)')];
  expect(lines.map(({ textContent }) => textContent.replaceAll(/\s+/g, ' ').trim())).toEqual([
    'A',
    '01 S0 1 min',
    '02 S1 1 min',
    '03 S2 1 min',
    'B',
    '04 S3 1 min',
  ]);
  await page.getByRole('button', { name: /S2/ }).click();
  expect(onGoto).toHaveBeenCalledWith(20);
  await rerender({ sections: [section(0)] });
  expect(container.textContent.trim()).toBe('');

  const outline = await render(OutlineSummary, { sections: [section(1), section(2)], onGoto });
  const words = outline.container.textContent.replaceAll(/\s+/g, ' ');
  expect(words).toMatch(/S1 1 block ?3 S2 2 blocks/);
});
