import '@dovrane/ui/styles.css';
import { beforeAll, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { joinKinds } from '#lib/area/kinds.ts';
import { decks } from '#lib/editors/decks/area.ts';
import type { ArtifactWriting } from '#lib/runs/artifactWriting.ts';
import { speak } from '#lib/shell/testTexts.ts';
import WrittenPages from './WrittenPages.svelte';

beforeAll(() => {
  joinKinds([decks]);
  return speak('en');
});

test('slides that an agent lays out are drawn as they come, and those before stay as they are', async () => {
  const slide = (index: number, content: string) => ({
    index,
    width: 800,
    height: 600,
    label: `Slide ${index + 1}`,
    preview: {
      kind: 'slide',
      width: 800,
      height: 600,
      visual_style: 'nature',
      canvas: { width: 800, height: 600 },
      slides: [{ id: `s${index}`, objects: [{ id: 'words', type: 'text', props: { content } }] }],
    },
  });
  const writing = (...pages: ReturnType<typeof slide>[]): ArtifactWriting => ({
    stepId: 'step',
    artifactId: 'a1',
    phase: 'writing',
    pageCount: 3,
    pages,
  });
  const urlOf = (path: string) => path;
  const first = slide(0, 'Bees dance');
  const { container, rerender } = await render(WrittenPages, { writing: writing(first), urlOf });
  await expect.element(page.getByText('Bees dance')).toBeVisible();
  const drawn = container.querySelector('[data-slide-id="s0"]');
  const sheet = container.querySelector('[data-sheet="0"]')?.getBoundingClientRect();
  expect((sheet?.width ?? 0) / (sheet?.height ?? 1)).toBeCloseTo(4 / 3, 1);

  await rerender({ writing: writing(first, slide(1, 'They sleep too')), urlOf });
  await expect.element(page.getByText('They sleep too')).toBeVisible();
  expect(container.querySelector('[data-slide-id="s0"]')).toBe(drawn);
});
