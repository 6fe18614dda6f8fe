import { readLesson, type Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { afterEach, expect, test } from 'vitest';
import { render } from 'vitest-browser-svelte';
import { drawn } from '../blocks/samples/everyLook.ts';
import SectionPreview from './SectionPreview.svelte';
import { drawsLate } from '../context/lateDrawing.ts';

const image = drawn(300, 200, 'teal');
const lesson = (count: number): Lesson => {
  const sections = Array.from({ length: count }, (_, at) => ({
    title: `Station ${at + 1}`,
    blocks: [
      { type: 'spacer', props: { size: 'l' } },
      ...Array.from({ length: 30 }, () => ({ type: 'paragraph', props: { text: 'Far down' } })),
      { type: 'gallery_grid', props: { images: [{ image }] } },
    ],
  }));
  const read = readLesson({ theme: 'sienna', sections });
  if (!read) throw new Error('The sample is no lesson');
  return read;
};
const isReady = () => globalThis.__FLOW_PREVIEW_READY === true;

afterEach(() => {
  globalThis.__FLOW_PREVIEW_READY = undefined;
});

test('a section is ready for its picture once all of it is there, and stands still', async () => {
  let arrive = () => {};
  drawsLate(new Promise<void>((resolve) => (arrive = resolve)));
  const shown = await render(SectionPreview, {
    flow: lesson(2),
    sectionIndex: 1,
    themeId: 'academic',
  });
  const picture = shown.container.querySelector('img');
  await expect.poll(() => picture?.naturalWidth).toBe(300);
  expect(isReady()).toBe(false);
  arrive();
  await expect.poll(isReady).toBe(true);
  await expect.element(shown.getByRole('heading', { name: 'Station 2' })).toBeVisible();
  // Nobody has scrolled there.
  const reveals = [...shown.container.querySelectorAll('.dv-reveal')];
  expect(reveals.map((reveal) => getComputedStyle(reveal).opacity)).not.toContain('0');
  expect(shown.container.querySelector('[data-dv-theme="academic"]')).not.toBeNull();
});

test.each([
  [1, 4, 'sectionIndex 4 out of bounds (flow has 1 section).'],
  [3, 7, 'sectionIndex 7 out of bounds (flow has 3 sections).'],
])('of %i sections, number %i is none, and says so', async (count, sectionIndex, notice) => {
  const shown = await render(SectionPreview, { flow: lesson(count), sectionIndex });
  expect(shown.container.textContent).toContain(notice);
  await expect.poll(isReady).toBe(true);
});
