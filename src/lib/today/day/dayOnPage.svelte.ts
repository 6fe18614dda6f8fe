import {
  habitToday,
  type GoalTrack,
  type PersonalGoal,
  type TrackProgress,
} from '@dovrane/engines/goals/records.ts';
import { toast } from '@dovrane/ui/toasts/toasts.svelte.ts';
import { SvelteSet } from 'svelte/reactivity';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { isTold } from '#lib/bridge/live/hub.ts';
import { pageReloads } from '#lib/bridge/live/pageReloads.ts';
import { pageZone } from '#lib/bridge/loads/zone.ts';
import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import { DEP_GOALS } from '#lib/core/loadKeys.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { knownGoals } from '#lib/goals/knownGoals.ts';
import { valueOr } from '#lib/loading/settledLoad.ts';
import type { DayItem } from '../channels.ts';
import type { TodayData } from '../loadTodayPage.ts';
import { logPress } from './logPress.ts';

type Track = Pick<GoalTrack, 'id' | 'name' | 'progress'>;

/** The day as the page's load read it, with what was done on the page since. */
export class DayOnPage {
  readonly #read: () => TodayData;
  items: readonly DayItem[] = $derived.by(() => this.#read().today?.items ?? []);
  goals: readonly PersonalGoal[] = $derived.by(() =>
    valueOr(this.#read().goals, []).filter(({ status }) => status === 'active'),
  );
  /** Tracks of which something is on its way to the service. */
  readonly busy = new SvelteSet<string>();

  constructor(read: () => TodayData) {
    this.#read = read;
  }

  get day(): string {
    return this.#read().today?.day ?? calendarDayOf(Date.now(), pageZone());
  }

  /** One tap: the habit was kept. */
  async logHabit(track: Track): Promise<void> {
    const { id, name, progress } = track;
    if (this.busy.has(id)) return;
    this.busy.add(id);
    // It stands there at once, whatever the network does.
    if (progress?.method === 'habit') {
      const { today } = progress;
      this.progressed(id, { ...progress, today: { ...today, done: today.done + 1 } });
    }
    const pressed = await logPress(getBridge(), track, this.day);
    if (!pressed) {
      if (progress) this.progressed(id, progress);
      toast(t('today.logFailed', { name }), 'bad');
    } else {
      this.progressed(id, pressed.progress);
      if (pressed.created) {
        const run = () => void this.#undo(track, pressed.entryId);
        toast(t('today.doneToast', { name }), 'good', { label: t('today.undo'), run });
      } else toast(t('today.alreadyLogged', { name }), 'info');
      await this.refreshUntold();
    }
    this.busy.delete(id);
  }

  /** The page shows at once what the service has answered. */
  progressed(trackId: string, progress: TrackProgress): void {
    this.goals = this.goals.map((goal) => ({
      ...goal,
      tracks: (goal.tracks ?? []).map((track) =>
        track.id === trackId ? { ...track, progress } : track,
      ),
    }));
    if (progress.method !== 'habit') return;
    const when = habitToday(progress.today);
    this.items = this.items.flatMap((item) => {
      if (item.kind !== 'habit' || item.trackId !== trackId) return item;
      return when ? { ...item, when } : [];
    });
  }

  /** A live event has the page read again what was changed; without one the page does so itself. */
  async refreshUntold(): Promise<void> {
    if (!isTold('goal.changed')) await this.refresh();
  }

  refresh = (): Promise<void> => {
    knownGoals.forget();
    return pageReloads.invalidate(DEP_GOALS);
  };

  async #undo({ id, name }: Track, entryId: string): Promise<void> {
    try {
      const answer = await getBridge().invoke('goalTracks:removeEntry', { entryId });
      if (answer.ok) {
        this.progressed(id, answer.data);
        await this.refreshUntold();
        return;
      }
    } catch {
      // As when it is refused.
    }
    toast(t('today.undoFailed', { name }), 'bad');
  }
}
