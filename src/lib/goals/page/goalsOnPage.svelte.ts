import {
  mergeGoal,
  withWeeklyReview,
  type GoalTrack,
  type PersonalGoal,
  type TrackEntry,
  type TrackItem,
  type TrackProgress,
} from '@dovrane/engines/goals/records.ts';
import { toast } from '@dovrane/ui/toasts/toasts.svelte.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureReason } from '#lib/bridge/failures/failure.ts';
import { pageReloads } from '#lib/bridge/live/pageReloads.ts';
import { DEP_GOALS } from '#lib/core/loadKeys.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { answerOf } from '../answerOf.ts';
import type { REVIEW_REFUSALS } from '../channels.ts';
import { momentText } from './goalFacts.ts';
import { LoggedEntries } from './loggedEntries.svelte.ts';

type TrackChange = (track: GoalTrack) => GoalTrack;

const REFUSED = {
  no_coach: 'personalGoals.review.noCoach',
  review_exists: 'personalGoals.review.exists',
  goal_reached: 'personalGoals.review.goalReached',
  no_plan: 'personalGoals.review.noPlan',
  plan_held: 'personalGoals.review.planHeld',
} as const satisfies Record<(typeof REVIEW_REFUSALS)[number], string>;

const isRefusal = (reason: string | undefined): reason is keyof typeof REFUSED =>
  reason !== undefined && Object.hasOwn(REFUSED, reason);

/** The goals that a page shows: as its load read them, and as they were changed here since. */
export class GoalsOnPage {
  readonly #read: () => readonly PersonalGoal[];
  goals: PersonalGoal[] = $derived.by(() => this.#read().map(withWeeklyReview));
  /** One goal is being changed as a whole; nothing else is begun meanwhile. */
  isBusy = $state(false);
  readonly entries = new LoggedEntries((trackId, progress) => this.progressed(trackId, progress));

  constructor(read: () => readonly PersonalGoal[]) {
    this.#read = read;
  }

  refresh = (): Promise<void> => pageReloads.invalidate(DEP_GOALS);

  /** Marks a goal as reached, or takes that back. Answers whether it went. */
  switchStatus({ id: goalId, status, weeklyReview }: PersonalGoal): Promise<boolean> {
    return this.#act(async () => {
      const answer = await answerOf(() =>
        getBridge().invoke('personalGoals:update', {
          goalId,
          status: status === 'active' ? 'done' : 'active',
        }),
      );
      if (answer.ok) {
        this.put(answer.data);
        // It was paused, or can go on.
        if (weeklyReview) void this.refresh();
      } else toast(t('personalGoals.failed'), 'bad');
      return answer.ok;
    });
  }

  remove({ id: goalId, tracks = [] }: PersonalGoal): Promise<boolean> {
    return this.#act(async () => {
      const answer = await answerOf(() => getBridge().invoke('personalGoals:remove', { goalId }));
      if (answer.ok) {
        for (const { id } of tracks) this.entries.forget(id);
        this.goals = this.goals.filter(({ id }) => id !== goalId);
      } else toast(t('personalGoals.failed'), 'bad');
      return answer.ok;
    });
  }

  /** From then on the coach looks at the goal each week. */
  startReview({ id: goalId, title }: PersonalGoal): Promise<boolean> {
    return this.#act(async () => {
      const answer = await answerOf(() =>
        getBridge().invoke('goalReviews:start', {
          goalId,
          name: t('personalGoals.review.taskName', { title }),
        }),
      );
      const reason = answer.ok ? undefined : failureReason(answer.error);
      if (answer.ok) tellNext(t('personalGoals.review.started'), answer.data);
      else if (isRefusal(reason)) toast(t(REFUSED[reason]), 'info');
      else toast(t('personalGoals.review.failed'), 'bad');
      // The other refusals tell that the goal is no longer as it stands here.
      if (answer.ok || (isRefusal(reason) && reason !== 'no_coach')) await this.refresh();
      return answer.ok;
    });
  }

  resumeReview({ weeklyReview }: PersonalGoal): Promise<boolean> {
    return this.#act(async () => {
      if (!weeklyReview) return false;
      const { scheduleId } = weeklyReview;
      const answer = await answerOf(() => getBridge().invoke('goalReviews:resume', { scheduleId }));
      if (answer.ok) tellNext(t('personalGoals.review.resumed'), answer.data);
      else toast(t('personalGoals.review.failed'), 'bad');
      await this.refresh();
      return answer.ok;
    });
  }

  put(goal: PersonalGoal): void {
    this.goals = mergeGoal(this.goals, goal);
  }

  /** A track that was made or changed. */
  putTrack(track: GoalTrack): void {
    this.#changeTracks(track.goalId, (tracks) =>
      tracks.some(({ id }) => id === track.id)
        ? tracks.map((one) => (one.id === track.id ? track : one))
        : [...tracks, track],
    );
  }

  dropTrack(trackId: string): void {
    this.entries.forget(trackId);
    for (const { id } of this.goals)
      this.#changeTracks(id, (tracks) => tracks.filter((track) => track.id !== trackId));
  }

  /** Items that were added or changed. */
  putItems(trackId: string, changed: readonly TrackItem[]): void {
    const ids = new Set(changed.map(({ id }) => id));
    this.#changeTrack(trackId, (track) => {
      const kept = track.items.filter(({ id }) => !ids.has(id));
      const items = [...kept, ...changed].toSorted((one, other) => one.position - other.position);
      return { ...track, items };
    });
  }

  dropItem(trackId: string, itemId: string): void {
    this.#changeTrack(trackId, (track) => ({
      ...track,
      items: track.items.filter(({ id }) => id !== itemId),
    }));
  }

  logged(trackId: string, entry: TrackEntry, progress: TrackProgress): void {
    this.entries.add(trackId, entry);
    this.progressed(trackId, progress);
  }

  progressed(trackId: string, progress: TrackProgress): void {
    this.#changeTrack(trackId, (track) => ({ ...track, progress }));
  }

  #changeTrack(trackId: string, change: TrackChange): void {
    for (const { id, tracks = [] } of this.goals)
      if (tracks.some((track) => track.id === trackId))
        this.#changeTracks(id, (all) =>
          all.map((track) => (track.id === trackId ? change(track) : track)),
        );
  }

  #changeTracks(goalId: string, change: (tracks: GoalTrack[]) => GoalTrack[]): void {
    this.goals = this.goals.map((goal) =>
      goal.id === goalId ? { ...goal, tracks: change(goal.tracks ?? []) } : goal,
    );
  }

  async #act(act: () => Promise<boolean>): Promise<boolean> {
    if (this.isBusy) return false;
    this.isBusy = true;
    try {
      return await act();
    } finally {
      this.isBusy = false;
    }
  }
}

function tellNext(said: string, { nextRun }: { nextRun: string }): void {
  toast(said, 'good', undefined, { detail: momentText(nextRun) });
}
