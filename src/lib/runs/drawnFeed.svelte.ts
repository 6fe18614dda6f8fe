import { drawPlan, type DrawEntry } from './drawPlan.ts';
import { groupFeedRows, type FeedView } from './groupFeedRows.ts';
import { shareStructure } from './feed/shareStructure.ts';
import { oncePerFrame } from './drawing/oncePerFrame.ts';
import type { FeedContext } from './feedContext.ts';
import { ThreadFeed } from './threadFeed.ts';

/**
 * A thread's feed as a page draws it: `{#each drawn.entries as entry (entry.key)}`. However much its
 * runs tell, the entries change once per display frame, and those that stay the same are the same
 * records.
 */
export class DrawnFeed {
  readonly feed: ThreadFeed;
  /** Brings the entries up to date at once, such as after the first read. */
  readonly draw: () => void;
  readonly #frame = oncePerFrame(() => this.#plan());
  #view: FeedView;
  #entries = $state.raw<readonly DrawEntry[]>([]);

  constructor(context: FeedContext, view: FeedView) {
    this.#view = view;
    this.feed = new ThreadFeed(context, this.#frame.request);
    this.draw = this.#frame.runNow;
  }

  get entries(): readonly DrawEntry[] {
    return this.#entries;
  }

  get view(): FeedView {
    return this.#view;
  }

  set view(view: FeedView) {
    this.#view = view;
    this.#frame.request();
  }

  dispose(): void {
    this.#frame.cancel();
  }

  #plan(): void {
    const rows = this.feed.layOut(this.#view.relaunchedRuns);
    const plan = drawPlan(rows, groupFeedRows(rows, this.#view), this.#view);
    this.#entries = shareStructure(this.#entries, plan);
  }
}
