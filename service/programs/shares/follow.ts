import { weekAfter } from '@dovrane/engines/goals/days.ts';
import type { GoalTrack, TrackProgress } from '@dovrane/engines/goals/records.ts';
import type { FollowShare, FollowView } from '#lib/programs/records.ts';
import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import { notFound, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { loggedFor } from '../../goals/loggedEntries.ts';
import { progressOf } from '../../goals/progressOf.ts';
import { todayOf } from '../../goals/tellGoal.ts';
import { deckIdsOf, tracksOf } from '../../goals/tracks.ts';
import { dayText } from '../../revision/schedule.ts';
import { nameOf, zoneOfAccount } from '../../settings/profile.ts';
import { tracksToShare } from './shares.ts';
import { readEnrolments, readShares, type StoredEnrolment, type StoredShare } from '../stored.ts';

const MOST_ENTRIES = 200;
/** Whoever has not left. */
const NEVER = Number.MAX_SAFE_INTEGER;

/** The participants who show somebody how they get on. */
export const followsOf = (service: Service, accountId: string): FollowShare[] =>
  readShares(service, { followerId: accountId }).flatMap((share) => {
    const enrolment = sharedBy(service, share);
    return enrolment
      ? { shareId: share.id, ...headOf(service, enrolment), level: share.level }
      : [];
  });

/** Undefined when they have deleted their goal. */
function sharedBy(service: Service, { enrolmentId }: StoredShare): StoredEnrolment | undefined {
  const [enrolment] = readEnrolments(service, { id: enrolmentId });
  return enrolment?.goalId == null ? undefined : enrolment;
}

const headOf = (service: Service, enrolment: StoredEnrolment) => ({
  participantName: nameOf(service, enrolment.accountId)?.name ?? '',
  programTitle: enrolment.programTitle,
  sessionTitle: enrolment.sessionTitle,
});

/** What one participant shows to one follower, cut to the tracks and the level that they chose. */
export function followView(service: Service, share: StoredShare): FollowView | Refusal {
  const enrolment = sharedBy(service, share);
  if (!enrolment?.goalId) return notFound('share');
  const { accountId, goalId, leftAt } = enrolment;
  const shared = new Set(
    tracksToShare(service, enrolment).flatMap(({ id, key }) =>
      share.scope === 'all' || share.trackKeys.includes(key) ? id : [],
    ),
  );
  const tracks = tracksOf(service, accountId, { goalId }).filter(({ id }) => shared.has(id));
  const today = todayOf(service, accountId);
  return {
    ...headOf(service, enrolment),
    level: share.level,
    tracks: tracks.map((track) => {
      const { id, name, method } = track;
      const progress = leftAt === null ? track.progress : progressThen(service, track, enrolment);
      return { id, name, method, progress: progress && inShort(progress, today) };
    }),
    entries: share.level === 'log' ? entriesIn(service, enrolment, tracks) : null,
  };
}

/** Of somebody who has left: how far they were then. What they know of cards goes on, and belongs to them. */
function progressThen(
  service: Service,
  track: GoalTrack,
  { accountId, goalId, startsOn, leftAt }: StoredEnrolment,
): TrackProgress | null {
  if (track.method === 'memorize' || leftAt === null) return null;
  const today = calendarDayOf(leftAt, zoneOfAccount(service, accountId));
  const row = service.database.sql.get`SELECT deadline FROM goals WHERE id = ${goalId}`;
  const deadline = row?.['deadline'];
  return progressOf(track, loggedFor(service, [track.id], leftAt).get(track.id) ?? [], [], {
    today,
    since: startsOn ?? today,
    deadline: typeof deadline === 'string' ? deadline : null,
  });
}

/** How far somebody is, without the days and readings from which it was counted: these are their log. */
function inShort(progress: TrackProgress, today: string): TrackProgress {
  switch (progress.method) {
    case 'habit':
      return { ...progress, days: [] };
    case 'measure':
      return { ...progress, points: [] };
    case 'milestones':
      return { ...progress, items: [], next: null };
    case 'repertoire':
      return {
        ...progress,
        items: progress.items.map((item) => ({ ...item, okInARow: 0, lastOn: null })),
        next: [],
      };
    case 'train': {
      // A follower elsewhere may stand in the week before or after.
      const near = [-1, 0, 1].map((weeks) => weekAfter(today, weeks));
      return { ...progress, weeks: progress.weeks.filter(({ week }) => near.includes(week)) };
    }
    case 'memorize':
      return progress;
  }
}

/** The newest first. A day on which somebody revised their cards is one entry. */
function entriesIn(
  { database: { sql } }: Service,
  { accountId, joinedAt, leftAt }: StoredEnrolment,
  tracks: readonly GoalTrack[],
): NonNullable<FollowView['entries']> {
  const until = leftAt ?? NEVER;
  const ids = JSON.stringify(tracks.map(({ id }) => id));
  const logged = sql.all`SELECT day, track_id AS trackId, effort, note FROM goal_entries
    WHERE track_id IN (SELECT value FROM json_each(${ids})) AND at <= ${until}
    ORDER BY day DESC, at DESC LIMIT ${MOST_ENTRIES}`.map(({ day, trackId, effort, note }) => ({
    occurredAt: String(day),
    trackId: String(trackId),
    effort: typeof effort === 'number' ? effort : null,
    note: typeof note === 'string' ? note : null,
  }));
  const revised = tracks.flatMap((track) => {
    const decks = JSON.stringify(deckIdsOf(track));
    return sql.all`SELECT DISTINCT day FROM card_answers WHERE account_id = ${accountId}
        AND at BETWEEN ${joinedAt} AND ${until} AND card_id IN (SELECT learnt_as FROM deck_cards
          WHERE deck_id IN (SELECT value FROM json_each(${decks})))
      ORDER BY day DESC LIMIT ${MOST_ENTRIES}`.map(({ day }) => ({
      occurredAt: dayText(Number(day)),
      trackId: track.id,
      effort: null,
      note: null,
    }));
  });
  return [...logged, ...revised]
    .toSorted((one, other) => other.occurredAt.localeCompare(one.occurredAt))
    .slice(0, MOST_ENTRIES);
}
