import { SvelteSet } from 'svelte/reactivity';
import type { FeedHost } from '../feedHost.ts';

/**
 * The keys of bursts that became part of a longer one while somebody read in them: that one is unfolded
 * then, so that they go on reading.
 */
export const readBursts = new SvelteSet<string>();

/** Looks at the blocks of a feed before those go that are drawn no more. */
export function keepReading(feed: Element, drawn: ReadonlySet<string>, host: FeedHost): void {
  for (const block of feed.querySelectorAll<HTMLElement>('[data-burst]')) {
    const { burst: key = '' } = block.dataset;
    if (!drawn.has(key) && isReadIn(block, host)) readBursts.add(key);
  }
}

/** Steps that go on are unfolded by themselves; others only when somebody wanted to see them. */
function isReadIn(block: HTMLElement, host: FeedHost): boolean {
  if (!block.querySelector('details')?.open) return false;
  return block.querySelector('[data-tool-run="running"]') === null || host.isRead?.(block) === true;
}
