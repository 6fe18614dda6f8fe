import '@dovrane/ui/styles.css';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { render } from 'vitest-browser-svelte';
import { joinKinds } from '#lib/area/kinds.ts';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { coverOfPicture, type ArtifactCover } from '#lib/bridge/wire/artifactCover.ts';
import { decks } from '#lib/editors/decks/area.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { covers } from './covers.svelte.ts';
import PresentationPreviewCard from './PresentationPreviewCard.svelte';

const known = new Map<string, ArtifactCover | null>();
let asked: string[][] = [];

beforeAll(() => {
  joinKinds([decks]);
  const invoke = async (_: string, { ids }: { ids: string[] }) => {
    asked.push(ids);
    return ids.map((artifactId) => ({ artifactId, cover: known.get(artifactId) ?? null }));
  };
  // Nobody answers for pictures here: to the cards they stay on their way.
  window.addEventListener('error', (event) => event.stopImmediatePropagation(), { capture: true });
  window.dovrane = { invoke, on: () => () => {}, platform: 'web' } as unknown as Bridge;
  return speak('en');
});
afterEach(() => {
  document.body.replaceChildren();
  covers.reset();
  asked = [];
});
afterAll(() => delete window.dovrane);

async function draw(id: string, top = 0) {
  const target = document.createElement('div');
  Object.assign(target.style, { width: '320px', height: '180px', marginTop: `${top}px` });
  document.body.append(target);
  const artifact = { artifactId: id, kind: 'dvp', title: id, mainFile: null, headVersion: 1 };
  await render(PresentationPreviewCard, { target, props: { artifact } });
  return target;
}

test('a deck shows its picture, or the slide that was laid out, as large as the card', async () => {
  known.set('painted', coverOfPicture({ path: 'current/cover.webp', digest: 'a1' }));
  const picture = { id: 'bee', type: 'image', x: 0, y: 0, w: 400, h: 300 };
  known.set('laid', {
    visual_style: 'nature',
    palette_id: null,
    canvas: { width: 800, height: 600 },
    slides: [{ id: 'one', objects: [{ ...picture, props: { src: 'assets/bee.webp' } }] }],
  });
  const painted = await draw('painted');
  await expect.poll(() => painted.querySelector('img')?.getAttribute('src')).toMatch(/of=a1$/);
  expect(painted.querySelectorAll('*').length).toBeLessThan(4);

  const laid = await draw('laid');
  await expect.poll(() => laid.querySelector('[data-slide-id="one"]')).not.toBeNull();
  const box = laid.querySelector('.dv-canvas')?.getBoundingClientRect();
  expect([box?.width, box?.height].map((length) => Math.round(length ?? 0))).toEqual([240, 180]);
  // What lies beside the composition is a file of the artefact.
  await expect
    .poll(() => laid.innerHTML)
    .toContain('/v1/library-artifacts/laid/asset/current%2Fassets%2Fbee.webp');
});

test('cards ask together, once they come into view; what has nothing to show says its kind', async () => {
  const [one, , far] = await Promise.all([draw('one'), draw('two'), draw('far', 5_000)]);
  await expect.poll(() => one?.querySelector('svg')).not.toBeNull();
  expect(asked).toEqual([['one', 'two']]);
  far?.scrollIntoView();
  await expect.poll(() => asked).toEqual([['one', 'two'], ['far']]);
});
