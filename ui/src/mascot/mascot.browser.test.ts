import '../styles/index.css';
import { tick } from 'svelte';
import { afterEach, expect, test, vi } from 'vitest';
import { cdp, page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { agenda, folder } from '../icons/roles.ts';
import EmptyState from './EmptyState.svelte';
import Mascot from './Mascot.svelte';

afterEach(async () => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  await prefer('no-preference');
});

function prefer(motion: 'reduce' | 'no-preference') {
  return cdp().send('Emulation.setEmulatedMedia', {
    features: [{ name: 'prefers-reduced-motion', value: motion }],
  });
}

/** Scenes play only as far as a test lets them. */
function holdScenes(random: number) {
  vi.spyOn(Math, 'random').mockReturnValue(random);
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
}

const pose = (container: Element) =>
  container.querySelector<SVGElement>('[data-sprite]')?.dataset['sprite'];

test('a live mascot whirls, and removing it stops the whirl at once', async () => {
  await prefer('no-preference');
  // The last scene in the hat is the whirl.
  holdScenes(0.99);
  const { container, unmount } = await render(Mascot, { live: true });
  vi.advanceTimersByTime(800);
  const [turning] = container.firstElementChild?.getAnimations() ?? [];
  expect(turning?.playState).toBe('running');
  await unmount();
  expect(turning?.playState).toBe('idle');
});

test('where motion is not wanted a live mascot rests, from one moment to the next', async () => {
  await prefer('no-preference');
  holdScenes(0);
  const { container } = await render(Mascot, { live: true });
  vi.advanceTimersByTime(500);
  await tick();
  expect(pose(container)).toBe('puce-gauche');
  await prefer('reduce');
  await vi.waitFor(() => expect(pose(container)).toBe('puce-repos'));
  expect(vi.getTimerCount()).toBe(0);
});

test('the jump ends at rest, whether it moves or not', async () => {
  for (const motion of ['no-preference', 'reduce'] as const) {
    await prefer(motion);
    const { container, unmount } = await render(Mascot, { label: 'Loading' });
    await expect.element(page.getByRole('img', { name: 'Loading' })).toBeVisible();
    await Promise.all(container.getAnimations({ subtree: true }).map((jump) => jump.finished));
    const seen = [...container.querySelectorAll('[data-sprite]')].filter((spot) =>
      spot.checkVisibility({ opacityProperty: true }),
    );
    expect(seen.map((spot) => spot.getAttribute('data-sprite'))).toEqual(['puce-repos']);
    await unmount();
  }
});

test.each([
  [{ size: 'page', kind: 'error' }, 1, '[data-landscape="error"] [data-sprite="puce-surprise"]'],
  [{ size: 'page', heading: 2 }, 2, '[data-landscape="empty"]'],
  [{ icon: folder }, undefined, '[data-motif="folder"]'],
  [{ icon: agenda, heading: 2 }, 2, '[data-motif="none"] [data-glyph="calendar-days"]'],
  [{ kind: 'stopped' }, undefined, '[data-motif="none"] [data-sprite="puce-dort"]'],
] as const)('%j is drawn with its picture', async (props, level, picture) => {
  const { container } = await render(EmptyState, { title: 'Nothing here', ...props });
  const heading = container.querySelector('h1, h2, h3');
  expect(heading?.tagName).toBe(level && `H${level}`);
  await vi.waitFor(() => expect(container.querySelector(picture)).not.toBeNull());
  expect(container.querySelector(picture)?.closest('[aria-hidden="true"]')).not.toBeNull();
});
