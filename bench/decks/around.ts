import { toWholeDvo } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { offeredLayouts } from '../../src/lib/editors/decks/editing/layouts/layouts.ts';
import { openLayoutPreviewer } from '../../src/lib/editors/decks/editing/layouts/layoutPreviewer.ts';
import { openThumbnails } from '../../src/lib/editors/decks/stored/openThumbnails.ts';
import { open } from './editing.ts';

const SHAPES = 40;

/** Milliseconds until the first layout is drawn, and the longest task while the others come. */
export async function previews(slides: number): Promise<{ first: number; longest: number }> {
  const { editor } = await open(slides, SHAPES);
  let longest = 0;
  const observer = new PerformanceObserver((list) => {
    for (const { startTime, duration } of list.getEntries()) {
      // What came before is told late.
      if (startTime >= begun + took) longest = Math.max(longest, duration);
    }
  });
  const begun = performance.now();
  let took = 0;
  const previewer = openLayoutPreviewer(editor);
  const [first, ...others] = offeredLayouts(editor.layouts());
  await previewer?.render(first?.id ?? '', ['A title', 'A text']);
  took = performance.now() - begun;
  observer.observe({ type: 'longtask' });
  for (const { id } of others) {
    await new Promise((resolve) => setTimeout(resolve));
    await previewer?.render(id, ['A title', 'A text', 'A text', 'A text', 'A text']);
  }
  await new Promise((resolve) => setTimeout(resolve, 100));
  observer.disconnect();
  previewer?.dispose();
  editor.destroy();
  return { first: took, longest };
}

/** Milliseconds of a search, once the slides were read. */
export async function searches(slides: number): Promise<number[]> {
  const { editor } = await open(slides, SHAPES);
  await editor.search.prepare(new AbortController().signal);
  const times = ['this', 'shape 7', 'and that', 'nowhere'].map((words) => {
    const begun = performance.now();
    editor.find(words);
    return performance.now() - begun;
  });
  editor.destroy();
  return times;
}

let stored: Uint8Array;
let shown: Awaited<ReturnType<typeof openThumbnails>> | undefined;

/** Makes a stored deck of so many slides. */
export async function store(slides: number): Promise<void> {
  const { editor } = await open(slides, SHAPES);
  stored = await toWholeDvo(editor.core);
  editor.destroy();
}

/** Milliseconds until its first slide is drawn. It stays open until the next one. */
export async function showStored(): Promise<number> {
  shown?.free();
  const begun = performance.now();
  shown = await openThumbnails(stored);
  await shown.draw(document.createElement('canvas'), 0, 600);
  return performance.now() - begun;
}
