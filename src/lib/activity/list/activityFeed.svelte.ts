import { toast } from '@dovrane/ui';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { ActivityItem, ItemAct } from '../records.ts';

interface Shown {
  listed: () => { results: readonly ActivityItem[]; openRow: ActivityItem | null };
  /** The item that is being read: it keeps its place also where a filter has no room for it any more. */
  openId: () => string | null;
  /** Called when the person has put away what they were reading. */
  close: () => void;
}

/** What becomes of an item in the list; null for one that leaves it. */
type Change = (item: ActivityItem) => ActivityItem | null;

/** What was done here shows at once; the next list that comes says the same. */
interface Changes {
  of: readonly ActivityItem[];
  byId: ReadonlyMap<string, Change>;
}

/** The items of a list, and what can be done with them. */
export class ActivityFeed {
  readonly #shown: Shown;
  #changes = $state.raw<Changes>();
  /** Those that were listed last, which nothing draws. */
  #before: readonly ActivityItem[] = [];
  #running = $state(0);

  constructor(shown: Shown) {
    this.#shown = shown;
  }

  readonly rows = $derived.by(() => this.#rows());
  readonly busy = $derived(this.#running > 0);

  /** What is being read, whether the list has it or not. */
  readonly open = $derived.by(() => {
    const id = this.#shown.openId();
    const { openRow } = this.#shown.listed();
    const listed = this.rows.find((item) => item.id === id);
    return listed ?? (openRow?.id === id && openRow ? this.#changed(openRow) : null);
  });

  #rows(): readonly ActivityItem[] {
    const { results, openRow } = this.#shown.listed();
    const open = this.#shown.openId();
    const at = this.#before.findIndex(({ id }) => id === open);
    const kept = openRow?.id === open ? openRow : this.#before[at];
    const isGone = at >= 0 && !results.some(({ id }) => id === open);
    const rows = isGone && kept ? results.toSpliced(at, 0, kept) : results;
    const shown = rows.flatMap((item) => this.#changed(item) ?? []);
    this.#before = shown;
    return shown;
  }

  #changed(item: ActivityItem): ActivityItem | null {
    const changes = this.#changes;
    const change = changes?.of === this.#shown.listed().results && changes.byId.get(item.id);
    return change ? change(item) : item;
  }

  markRead = (item: ActivityItem) => this.act('read', [item.id]);
  markUnread = (item: ActivityItem) => this.act('unread', [item.id]);
  archive = (item: ActivityItem) => this.act('archive', [item.id]);
  unarchive = (item: ActivityItem) => this.act('unarchive', [item.id]);
  restore = (item: ActivityItem) => this.act('restore', [item.id]);
  dismiss = (item: ActivityItem) => this.act('dismiss', [item.id]);

  act = (act: ItemAct, ids: readonly string[] | 'all'): Promise<boolean> =>
    this.#run(() => this.#mark(act, ids));

  /** Nobody asked for it, so nobody hears of it when it fails: the item stays unread. */
  async noteSeen({ id }: ActivityItem): Promise<void> {
    try {
      await this.#mark('read', [id]);
    } catch (failure) {
      console.warn('[activity] an item could not be marked as read', failure);
    }
  }

  assign = (ids: readonly string[], userId: string | null): Promise<boolean> =>
    this.#run(async () => {
      for (const id of ids) {
        const item = await getBridge().invoke('cadence:assign', { id, userId });
        this.#note([id], () => item);
      }
    });

  answer = ({ id }: ActivityItem, text: string): Promise<boolean> =>
    this.#run(async () => {
      const item = await getBridge().invoke('cadence:answer', { id, text });
      this.#note([id], () => item);
    });

  /** Puts back what an agent has filed away. */
  undoMove = ({ id }: ActivityItem): Promise<boolean> =>
    this.#run(async () => {
      const item = await getBridge().invoke('cadence:undoMove', { id });
      this.#note([id], () => item);
    });

  /** Agents file mails of this sender away no more, or of everybody there. */
  legitimate = ({ id }: ActivityItem, grain: 'sender' | 'domain'): Promise<boolean> =>
    this.#run(async () => {
      const item = await getBridge().invoke('cadence:legitimate', { id, grain });
      this.#note([id], () => item);
    });

  async #mark(act: ItemAct, asked: readonly string[] | 'all'): Promise<void> {
    const { ids } = await getBridge().invoke('cadence:mark', { ids: asked, act });
    if (act === 'read' || act === 'unread') {
      const openedAt = act === 'read' ? Date.now() : undefined;
      this.#note(ids, (item) => ({ ...item, openedAt }));
      return;
    }
    this.#note(ids, () => null);
    const open = this.#shown.openId();
    if (open !== null && ids.includes(open)) this.#shown.close();
  }

  #note(ids: readonly string[], change: Change): void {
    const { results: of } = this.#shown.listed();
    const held = this.#changes?.of === of ? this.#changes.byId : [];
    this.#changes = { of, byId: new Map([...held, ...ids.map((id) => [id, change] as const)]) };
  }

  async #run(work: () => Promise<void>): Promise<boolean> {
    if (!hasBridge()) return false;
    this.#running += 1;
    try {
      await work();
      return true;
    } catch (failure) {
      console.warn('[activity]', failure);
      toast(translate('activity.failed'), 'bad');
      return false;
    } finally {
      this.#running -= 1;
    }
  }
}
