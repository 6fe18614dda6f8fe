import { beforeAll, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { lessonTexts } from '../texts/lessonWords.ts';
import BlockWysiwyg from './BlockWysiwyg.svelte';
import { DARK_BLOCK_OVERRIDES } from './darkBlock.ts';

const PIXEL = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA=';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts);
});

test('a block looks as learners see it, in its theme, light or dark', async () => {
  const image = { mode: 'asset', value: 'media/a.png', alt: 'The sea' };
  const block = { type: 'image', props: { image, caption: 'At noon' } };
  const { container, rerender } = await render(BlockWysiwyg, { block, addressOf: () => PIXEL });
  await expect.element(page.getByText('At noon')).toBeVisible();
  await expect.element(page.getByRole('img', { name: 'The sea' })).toHaveAttribute('src', PIXEL);
  const root = container.querySelector<HTMLElement>('[data-dv-theme]');
  if (!root) throw new Error('No theme');
  const forced = () =>
    Object.keys(DARK_BLOCK_OVERRIDES).filter(
      (property) => root.style.getPropertyPriority(property) === 'important',
    );
  expect(root.dataset['dvTheme']).toBe('corporate');
  expect(forced()).toEqual([]);
  const light = root.style.getPropertyValue('--dv-old-text');

  await rerender({ darken: true, theme: 'sienna' });
  expect(forced()).toHaveLength(19);
  expect(root.dataset['dvTheme']).toBe('sienna');
  await rerender({ darken: false, theme: undefined });
  expect(forced()).toEqual([]);
  expect(root.style.getPropertyValue('--dv-old-text')).toBe(light);

  await rerender({ block: { type: 'xapi_event', props: { verb: 'read' } } });
  await expect.element(page.getByText(/xapi_event/)).toBeVisible();
});
