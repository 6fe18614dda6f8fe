import { beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { suspendStore } from '../../resume/suspendStore.svelte.ts';
import { FULL, tone } from '../samples/everyLook.ts';
import ShownBlocks from '../samples/ShownBlocks.svelte';

const SOUND = tone(30);

beforeEach(() => {
  localStorage.clear();
  suspendStore.hydrate(null, 'rivers');
});

async function showFilm() {
  const blocks = [{ type: 'video', props: { video: SOUND } }];
  const shown = await render(ShownBlocks, { blocks });
  const film = shown.container.querySelector('video');
  if (!film) throw new Error('no film');
  await expect.poll(() => film.readyState).toBeGreaterThan(0);
  const moveTo = async (seconds: number) => {
    const moved = new Promise((resolve) =>
      film.addEventListener('timeupdate', resolve, { once: true }),
    );
    film.currentTime = seconds;
    await moved;
  };
  return { film, moveTo, unmount: shown.unmount };
}

test('a film goes on where it was left, and begins anew after its end', async () => {
  const kept = () => suspendStore.getMedia('1-0-video');
  const first = await showFilm();
  await first.moveTo(4);
  expect(kept()).toBeNull();
  await first.moveTo(12.3456);
  expect(kept()).toBe(12.35);
  await first.moveTo(15);
  expect(kept()).toBe(12.35);
  await first.unmount();

  const second = await showFilm();
  expect(second.film.currentTime).toBe(12.35);
  await second.moveTo(25);
  expect(kept()).toBe(25);
  await second.unmount();

  const third = await showFilm();
  expect(kept()).toBeNull();
  expect(third.film.currentTime).toBe(0);
  third.film.muted = true;
  await third.film.play();
  await third.moveTo(8);
  third.film.pause();
  await expect.poll(kept).toBeGreaterThanOrEqual(8);
  await third.moveTo(29.9);
  await third.film.play();
  await expect.poll(kept).toBeNull();
});

test('a film has its captions, also from within its page', async () => {
  const { container } = await render(ShownBlocks, {
    blocks: [{ type: 'video', props: FULL['video'] }],
  });
  const track = container.querySelector('track');
  await expect.poll(() => track?.track.cues?.length).toBe(1);
  expect(track?.track).toMatchObject({ kind: 'captions', mode: 'showing', language: 'en' });
});

test('films of a site play in its own player', async () => {
  const { container } = await render(ShownBlocks, {
    blocks: [
      { type: 'video', props: { video: 'https://vimeo.com/1', caption: 'Rivers' } },
      { type: 'video', props: { video: { mode: 'asset', value: 'vimeo.com/1' } } },
    ],
  });
  const frames = [...container.querySelectorAll('iframe')];
  expect(frames.map(({ src, title }) => [src, title])).toEqual([
    ['https://player.vimeo.com/video/1?dnt=1', 'Rivers'],
  ]);
  expect(container.querySelectorAll('video')).toHaveLength(1);
});

test('a sound is drawn as it plays, says its words, and ends when another one begins', async () => {
  const shown = await render(ShownBlocks, {
    blocks: ['waveform', 'panel'].map((variant) => ({
      type: 'audio',
      variant,
      props: { ...FULL['audio'], title: variant },
    })),
  });
  const drawn = shown.getByRole('group', { name: 'waveform' });
  const panel = shown.getByRole('group', { name: 'panel' });
  const canvas = shown.container.querySelector('canvas');
  /** Whether a bar is higher than any that stands there without a sound. */
  const isHigh = (bar: number) => {
    const { width = 0, height = 0 } = canvas ?? {};
    const place = [((bar + 0.5) * width) / 48, height * 0.3].map(Math.floor);
    const pixel = canvas?.getContext('2d')?.getImageData(place[0] ?? 0, place[1] ?? 0, 1, 1);
    return (pixel?.data[3] ?? 0) > 0;
  };
  expect(isHigh(2)).toBe(false);
  await drawn.getByRole('button', { name: 'Play' }).click();
  await expect.poll(() => isHigh(2)).toBe(true);
  expect(isHigh(40)).toBe(false);

  drawn.getByRole('slider').element().focus();
  await userEvent.keyboard('{Home}{PageUp}{PageUp}{PageUp}{PageUp}');
  await expect
    .element(drawn.getByRole('group', { name: 'Captions' }))
    .toHaveTextContent('The river rises.');
  await userEvent.keyboard('{Home}');
  await expect.element(drawn.getByRole('group', { name: 'Captions' })).toHaveTextContent('');

  await panel.getByRole('button', { name: 'Play' }).click();
  await expect.element(panel.getByRole('button', { name: 'Pause' })).toBeVisible();
  await expect.element(drawn.getByRole('button', { name: 'Play' })).toBeVisible();
});
