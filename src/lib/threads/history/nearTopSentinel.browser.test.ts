/*
 * Drives the sentinel in a real scrolling box, because the outcome depends on layout and on
 * IntersectionObserver.
 */
import { expect, it, vi } from 'vitest';
import { nearTopSentinel } from './nearTopSentinel.ts';

it('says when the start of the feed comes near, and again for the next window in view', async () => {
  const feed = document.createElement('div');
  feed.style.cssText = 'height: 100px; overflow: auto; overflow-anchor: none';
  const sentinel = document.createElement('div');
  const turns = document.createElement('div');
  turns.style.height = '2000px';
  feed.append(sentinel, turns);
  document.body.append(feed);
  feed.scrollTop = 1900;

  const arrived = vi.fn();
  const near = vi.fn();
  const watch = nearTopSentinel({ arrived, near, root: () => feed })(sentinel, 'w1');
  expect(arrived).toHaveBeenCalledWith('w1');
  // An observer reports once soon after it starts, even for an element out of view; the pause lets
  // that report arrive.
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(near).not.toHaveBeenCalled();

  // The reach is 150% of 100px, so a sentinel 140px above the view counts as near.
  feed.scrollTop = 140;
  await vi.waitFor(() => expect(near).toHaveBeenLastCalledWith('w1'));
  // Nothing scrolls here, so the second report comes from observing the element anew.
  await watch.update('w2');
  expect(arrived).toHaveBeenLastCalledWith('w2');
  await vi.waitFor(() => expect(near).toHaveBeenLastCalledWith('w2'));
  watch.destroy();
  feed.remove();
});
