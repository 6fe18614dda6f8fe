import { beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { lessonTexts } from '../texts/lessonWords.ts';
import LessonPreview from './LessonPreview.svelte';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts);
});

test('a lesson plays in its closed frame, and asks for no other files than its own', async () => {
  const readFile = vi.fn(async (path: string) => new Blob([path]));
  const onClose = vi.fn();
  const image = { mode: 'asset', value: 'media/a.png', alt: 'The sea' };
  const blocks = [{ type: 'image', props: { image } }];
  await render(LessonPreview, {
    lesson: { title: 'Seas', sections: [{ id: 's', title: 'One', blocks }] },
    onClose,
    readFile,
  });
  const frame = page.getByTitle('Preview of the lesson');
  await vi.waitFor(() => expect(readFile).toHaveBeenCalledExactlyOnceWith('media/a.png'), 60_000);
  await page.getByRole('tab', { name: 'Phone' }).click();
  await expect.element(frame).toHaveStyle({ maxWidth: '406px' });
  await expect.element(frame).toHaveAttribute('sandbox', 'allow-scripts');
  await page.getByRole('button', { name: 'Close the preview (Esc)' }).click();
  expect(onClose).toHaveBeenCalledOnce();
});
