import type { GoalTrack, TrackEntry, TrackProgress } from '@dovrane/engines/goals/records.ts';
import { dismissToast, toast } from '@dovrane/ui/toasts/toasts.svelte.ts';
import { SvelteMap, SvelteSet } from 'svelte/reactivity';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { answerOf } from '../answerOf.ts';

/** So many of the latest are shown. */
export const MOST_SHOWN = 30;
/** For so long a removed entry can be taken back. */
export const UNDO_MS = 6000;

interface Removal {
  trackId: string;
  timer: ReturnType<typeof setTimeout>;
  toastId: number;
}

/** What was logged for the tracks whose details are open, and what people take out of it. */
export class LoggedEntries {
  readonly #held = new SvelteMap<string, readonly TrackEntry[] | 'failed'>();
  /** Being read for the first time. */
  readonly #awaited = new Set<string>();
  /** Also after they have gone for good, as an answer on its way may still name them. */
  readonly #removed = new SvelteSet<string>();
  readonly #pending = new Map<string, Removal>();
  readonly #onProgress: (trackId: string, progress: TrackProgress) => void;

  constructor(onProgress: (trackId: string, progress: TrackProgress) => void) {
    this.#onProgress = onProgress;
  }

  /** The newest first; undefined until they were read. */
  of(trackId: string): readonly TrackEntry[] | 'failed' | undefined {
    const held = this.#held.get(trackId);
    return Array.isArray(held) ? held.filter(({ id }) => !this.#removed.has(id)) : held;
  }

  async read(trackId: string): Promise<void> {
    const before = this.#held.get(trackId);
    if (!before) this.#awaited.add(trackId);
    const answer = await answerOf(() =>
      getBridge().invoke('goalTracks:entries', { trackId, limit: MOST_SHOWN }),
    );
    this.#awaited.delete(trackId);
    const now = this.#held.get(trackId);
    const isNews = now !== before && Array.isArray(now);
    if (!answer.ok) this.#held.set(trackId, 'failed');
    // Something was logged while the service was answering.
    else this.#held.set(trackId, isNews ? newestFirst(now, answer.data) : answer.data);
  }

  /** Those that are on the page, again. */
  async readAgain(): Promise<void> {
    await Promise.all([...this.#held.keys()].map((trackId) => this.read(trackId)));
  }

  add(trackId: string, entry: TrackEntry): void {
    const held = this.#held.get(trackId);
    // What nobody looks at is read when they do.
    if (held === 'failed' || (!held && !this.#awaited.has(trackId))) return;
    this.#held.set(trackId, newestFirst([entry], held ?? []));
  }

  forget(trackId: string): void {
    this.#held.delete(trackId);
  }

  /** It leaves the page at once, and the service when nobody has taken that back. */
  remove({ id: trackId, method }: Pick<GoalTrack, 'id' | 'method'>, { id }: TrackEntry): void {
    if (this.#removed.has(id)) return;
    this.#removed.add(id);
    const said =
      method === 'train'
        ? t('personalGoals.tracks.entryRemoved')
        : t('personalGoals.tracks.entryRemovedAny');
    const undo = { label: t('personalGoals.tracks.undo'), run: () => this.#undo(id) };
    this.#pending.set(id, {
      trackId,
      toastId: toast(said, 'good', undo),
      timer: setTimeout(() => void this.#carryOut(id), UNDO_MS),
    });
  }

  /** For whoever leaves the page: nobody can take it back any more. */
  async carryOutAll(): Promise<void> {
    await Promise.all([...this.#pending.keys()].map((id) => this.#carryOut(id)));
  }

  #undo(id: string): void {
    const removal = this.#pending.get(id);
    if (!removal) return;
    clearTimeout(removal.timer);
    this.#pending.delete(id);
    this.#removed.delete(id);
  }

  async #carryOut(id: string): Promise<void> {
    const removal = this.#pending.get(id);
    if (!removal) return;
    clearTimeout(removal.timer);
    this.#pending.delete(id);
    dismissToast(removal.toastId);
    const answer = await answerOf(() =>
      getBridge().invoke('goalTracks:removeEntry', { entryId: id }),
    );
    if (answer.ok) this.#onProgress(removal.trackId, answer.data);
    else if (answer.error.kind !== 'not_found') {
      this.#removed.delete(id);
      toast(t('personalGoals.failed'), 'bad');
    }
  }
}

function newestFirst(fresh: readonly TrackEntry[], known: readonly TrackEntry[]): TrackEntry[] {
  const ids = new Set(known.map(({ id }) => id));
  return [...fresh.filter(({ id }) => !ids.has(id)), ...known]
    .toSorted((one, other) =>
      one.occurredAt < other.occurredAt ? 1 : one.occurredAt > other.occurredAt ? -1 : 0,
    )
    .slice(0, MOST_SHOWN);
}
