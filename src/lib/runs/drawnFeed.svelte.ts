import { drawPlan, type DrawEntry } from './drawPlan.ts';
import { groupFeedRows, type FeedView } from './groupFeedRows.ts';
import { shareStructure } from './feed/shareStructure.ts';
import { oncePerFrame } from './drawing/oncePerFrame.ts';
import type { FeedContext } from './feedContext.ts';
import { fetchView } from './kinds/views.ts';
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
  #coming = $state.raw<Promise<void>>();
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

  /** The code of the first rows is still on the way. */
  get isComing(): boolean {
    return this.#coming !== undefined && this.#entries.length === 0;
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
    if (this.#coming) return;
    const rows = this.feed.layOut(this.#view.relaunchedRuns);
    const plan = drawPlan(rows, groupFeedRows(rows, this.#view), this.#view);
    const fetched = plan.flatMap(({ draw, msg }) => (draw === 'row' && fetchView(msg)) || []);
    if (fetched.length === 0) {
      this.#entries = shareStructure(this.#entries, plan);
      return;
    }
    this.#coming = this.#drawWith(fetched);
  }

  /** All rows wait for the code of one, so that none moves when it is here. */
  async #drawWith(fetched: readonly Promise<void>[]): Promise<void> {
    await Promise.all(fetched);
    this.#coming = undefined;
    this.draw();
  }
}
