import { toast } from '@dovrane/ui';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { ActivityItem, ActivityTier, ItemAct } from '../records.ts';

interface Listed {
  results: readonly ActivityItem[];
  tier: ActivityTier;
}

/** What was done here shows at once; the next list that comes says the same. */
interface Changes {
  of: readonly ActivityItem[];
  byId: ReadonlyMap<string, (item: ActivityItem) => ActivityItem | null>;
}

/** The items of a list, and what can be done with them. */
export class ActivityFeed {
  readonly #listed: () => Listed;
  readonly #openId: () => string | null;
  #changes = $state.raw<Changes>();
  /** Those that were listed last, which nothing draws. */
  #before: readonly ActivityItem[] = [];
  busy = $state(false);

  /** `openId` names the item that is being read: it keeps its place also where a filter has no room for it any more. */
  constructor(listed: () => Listed, openId: () => string | null) {
    this.#listed = listed;
    this.#openId = openId;
  }

  readonly rows = $derived.by(() => this.#rows());

  #rows(): readonly ActivityItem[] {
    const { results } = this.#listed();
    const open = this.#openId();
    const at = this.#before.findIndex(({ id }) => id === open);
    const kept = this.#before[at];
    const isGone = kept !== undefined && !results.some(({ id }) => id === open);
    const rows = isGone ? results.toSpliced(at, 0, kept) : results;
    const changes = this.#changes?.of === results ? this.#changes.byId : undefined;
    const shown = changes
      ? rows.flatMap((item) => {
          const change = changes.get(item.id);
          return change ? (change(item) ?? []) : item;
        })
      : rows;
    this.#before = shown;
    return shown;
  }

  markRead = (item: ActivityItem) => this.act('read', [item.id]);
  markUnread = (item: ActivityItem) => this.act('unread', [item.id]);
  archive = (item: ActivityItem) => this.act('archive', [item.id]);
  unarchive = (item: ActivityItem) => this.act('unarchive', [item.id]);
  restore = (item: ActivityItem) => this.act('restore', [item.id]);
  dismiss = (item: ActivityItem) => this.act('dismiss', [item.id]);

  async act(act: ItemAct, ids: readonly string[] | 'all'): Promise<boolean> {
    return this.#run(async () => {
      const { ids: changed } = await getBridge().invoke('cadence:mark', { ids, act });
      const openedAt = act === 'read' ? Date.now() : undefined;
      const change = (item: ActivityItem) =>
        act === 'read' || act === 'unread' ? { ...item, openedAt } : null;
      this.#note(changed.map((id) => [id, change]));
    });
  }

  async assign(ids: readonly string[], userId: string | null): Promise<boolean> {
    return this.#run(async () => {
      for (const id of ids) {
        const item = await getBridge().invoke('cadence:assign', { id, userId });
        this.#note([[id, () => item]]);
      }
    });
  }

  async answer({ id }: ActivityItem, text: string): Promise<boolean> {
    return this.#run(async () => {
      const item = await getBridge().invoke('cadence:answer', { id, text });
      this.#note([[id, () => item]]);
    });
  }

  #note(changes: readonly [string, (item: ActivityItem) => ActivityItem | null][]): void {
    const { results: of } = this.#listed();
    const held = this.#changes?.of === of ? this.#changes.byId : [];
    this.#changes = { of, byId: new Map([...held, ...changes]) };
  }

  async #run(work: () => Promise<void>): Promise<boolean> {
    if (this.busy || !hasBridge()) return false;
    this.busy = true;
    try {
      await work();
      return true;
    } catch (failure) {
      console.warn('[activity]', failure);
      toast(translate('activity.failed'), 'bad');
      return false;
    } finally {
      this.busy = false;
    }
  }
}
