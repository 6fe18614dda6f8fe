import { beforeAll, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { lessonTexts } from '../texts/lessonWords.ts';
import LessonSettings from './LessonSettings.svelte';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts);
});

test('each setting tells what it changes, and a picture is stored first', async () => {
  const onMeta = vi.fn();
  const uploadImage = vi
    .fn()
    .mockResolvedValueOnce({ error: 'Too large' })
    .mockResolvedValue({ key: 'media/a.png' });
  const props = { onMeta, uploadImage, addressOf: () => undefined };
  const { container, rerender } = await render(LessonSettings, {
    ...props,
    meta: { title: 'Seas', coverToc: '1' },
  });
  const last = () => onMeta.mock.lastCall?.[1];
  await page.getByRole('switch', { name: 'Sections below the cover' }).click();
  expect(onMeta).toHaveBeenLastCalledWith({ title: 'Seas', coverToc: '' }, { coverToc: '' });
  await page.getByRole('button', { name: 'Nature' }).click();
  expect(last()).toEqual({ theme: 'nature', palette: '' });
  await page.getByText('High', { exact: true }).click();
  expect(last()).toEqual({ coverHeight: 'l' });

  const file = container.querySelector('input[type=file]');
  if (!file) throw new Error('No field for a picture');
  await userEvent.upload(file, new File(['a'], 'a.png', { type: 'image/png' }));
  await expect.element(page.getByRole('alert')).toHaveTextContent('Too large');
  await userEvent.upload(file, new File(['a'], 'a.png', { type: 'image/png' }));
  await vi.waitFor(() => expect(last()).toHaveProperty('cover'));
  expect(JSON.parse(last().cover)).toEqual({ mode: 'asset', value: 'media/a.png', alt: '' });
  await rerender({ meta: last() });
  await page.getByRole('textbox', { name: 'What the picture shows' }).fill('The sea');
  expect(JSON.parse(last().cover)).toMatchObject({ value: 'media/a.png', alt: 'The sea' });
});
