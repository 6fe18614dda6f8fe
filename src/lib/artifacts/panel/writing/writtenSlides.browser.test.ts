import '@dovrane/ui/styles.css';
import { beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { findArtifactViews } from '#lib/area/artifactViews.ts';
import { joinKinds } from '#lib/area/kinds.ts';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { COMPOSITION_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { decks } from '#lib/editors/decks/area.ts';
import type { ArtifactWriting } from '#lib/runs/artifactWriting.ts';
import { speak } from '#lib/shell/testTexts.ts';
import ArtifactPanel from '../../ArtifactPanel.svelte';
import { readArtifact } from '../../records.ts';
import WrittenPages from './WrittenPages.svelte';

beforeAll(() => {
  joinKinds([decks]);
  return speak('en');
});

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

test('slides that an agent lays out are drawn as they come, and those before stay as they are', async () => {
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

test('whoever is at the end sees the next slide come, and whoever reads an earlier one is left there', async () => {
  const urlOf = (path: string) => path;
  const slides = ['One', 'Two', 'Three', 'Four'].map((words, index) => slide(index, words));
  const at = (count: number) => ({
    writing: { ...writing(...slides.slice(0, count)), pageCount: 9 },
    urlOf,
  });
  const target = document.createElement('div');
  target.style.cssText = 'display: flex; flex-direction: column; width: 400px; height: 640px';
  document.body.append(target);
  const { rerender } = await render(WrittenPages, { target, props: at(1) });
  await expect.element(page.getByText('One')).toBeInViewport();
  await rerender(at(2));
  await rerender(at(3));
  await expect.element(page.getByText('Three')).toBeInViewport();
  const scroller = target.querySelector('[data-phase]') ?? expect.fail();
  const toEnd = () => scroller.scrollHeight - scroller.clientHeight - scroller.scrollTop;
  await expect.poll(toEnd).toBeLessThan(2);
  const rests = new Promise((done) => {
    scroller.addEventListener('scrollend', done, { once: true });
  });
  scroller.scrollTo({ top: 100, behavior: 'instant' });
  await rests;
  await rerender(at(4));
  await expect.element(page.getByText('Four')).toBeInTheDocument();
  // A slide's height is no whole number, and browsers may move the page by the rest.
  expect(scroller.scrollTop).toBeCloseTo(100, -1);
  target.remove();
});

test('as long as the slides come, no editor makes a deck of those that are there', async () => {
  const invoke = async () => [];
  window.dovrane = { invoke, on: () => () => {}, platform: 'web' } as unknown as Bridge;
  const asked = vi.spyOn(window, 'fetch');
  await findArtifactViews();
  const artifact = readArtifact({
    id: 'a1',
    kind: 'dvp',
    title: 'Bees',
    writing: 'building',
    permission: 'owner',
    metadata: { primaryFile: COMPOSITION_FILE },
  });
  const panel = { artifact, versions: [], onClose: () => {} };
  const { rerender } = await render(ArtifactPanel, panel);
  await expect.element(page.getByRole('status', { name: /^The slides/ })).toBeVisible();
  await rerender({ ...panel, writing: writing(slide(0, 'Bees dance')) });
  await expect.element(page.getByText('Bees dance')).toBeVisible();
  expect(asked.mock.calls.filter(([address]) => String(address).includes('/asset/'))).toEqual([]);
  asked.mockRestore();
  delete window.dovrane;
});
