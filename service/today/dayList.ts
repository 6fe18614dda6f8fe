import { addDays, weekOf } from '@dovrane/engines/goals/days.ts';
import { habitToday, type GoalTrack, type TrackProgress } from '@dovrane/engines/goals/records.ts';
import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import type { DayItem, DayList } from '#lib/today/channels.ts';
import type { Service } from '../common/service.ts';
import { goalsOf } from '../goals/goals.ts';
import { tracksLoggedOn } from '../goals/loggedEntries.ts';
import { fallsOn, rhythmOf } from '../goals/rhythms.ts';
import { todayOf } from '../goals/tellGoal.ts';
import { deckIdsOf } from '../goals/tracks.ts';
import { nextAtOf, rowsOf } from '../revision/dueCheckpoints.ts';
import { dueCardIds, dueCounts, revisedToday } from '../revision/due.ts';
import { zoneOfAccount } from '../settings/profile.ts';

/** What a day asks of somebody, what was done of it, and what comes within a week. */
export function dayListOf(service: Service, accountId: string): DayList {
  const day = todayOf(service, accountId);
  const tracks = goalsOf(service, accountId)
    .filter(({ status }) => status === 'active')
    .flatMap(({ tracks = [] }) => tracks);
  const logged = tracksLoggedOn(service, accountId, day);
  return {
    day,
    items: [
      ...cardItems(service, accountId, tracks),
      ...testItems(service, accountId, day),
      ...tracks.flatMap((track) => trackItems(track, day)),
      ...tracks
        .filter(({ id, method }) => method === 'train' && logged.has(id))
        .map((track) => keyed({ ...aboutTrack(track), kind: 'training', when: 'done' })),
    ],
  };
}

type Item = Omit<DayItem, 'key'>;

const keyed = (item: Item, id = ''): DayItem => ({
  key: [item.kind, item.trackId ?? id, item.itemId].filter(Boolean).join(':'),
  ...item,
});

/** A row for each track that is learnt with cards, and one for all other decks. */
function cardItems(service: Service, accountId: string, tracks: readonly GoalTrack[]): DayItem[] {
  const due = Map.groupBy(dueCardIds(service, accountId).values(), (deckId) => deckId);
  const revised = revisedToday(service, accountId);
  const { paceSeconds } = dueCounts(service, accountId);
  const itemOf = (deckIds: Iterable<string>, about: Partial<Item>): DayItem[] => {
    const [waiting, done] = [...deckIds].reduce(
      ([waiting, done], deckId) => [
        waiting + (due.get(deckId)?.length ?? 0),
        done + (revised.get(deckId) ?? 0),
      ],
      [0, 0],
    );
    const count = waiting || done;
    if (count === 0) return [];
    const minutes = paceSeconds === null ? undefined : (waiting * paceSeconds) / 60;
    return [
      keyed({
        kind: 'cards',
        when: waiting > 0 ? 'today' : 'done',
        count,
        ...about,
        ...(waiting > 0 && minutes !== undefined && { minutes }),
      }),
    ];
  };
  const learnt = tracks.filter(({ method }) => method === 'memorize');
  const others = new Set([...due.keys(), ...revised.keys()]).difference(
    new Set(learnt.flatMap(deckIdsOf)),
  );
  return [
    ...learnt.flatMap((track) => itemOf(new Set(deckIdsOf(track)), aboutTrack(track))),
    ...itemOf(others, {}),
  ];
}

/** One that nobody has taken yet has no day. */
function testItems(service: Service, accountId: string, today: string): DayItem[] {
  const zone = zoneOfAccount(service, accountId);
  return rowsOf(service, accountId).flatMap((test) => {
    const { id: checkpointId, title: name, lastAt } = test;
    const about = { kind: 'test', name, checkpointId } as const;
    if (lastAt !== null && calendarDayOf(lastAt, zone) === today)
      return keyed({ ...about, when: 'done' }, checkpointId);
    if (lastAt === null) return keyed({ ...about, when: 'today' }, checkpointId);
    const next = nextAtOf(test);
    const due = next === null ? undefined : calendarDayOf(next, zone);
    const when = due && whenOf(due, today);
    return when ? keyed({ ...about, when, due }, checkpointId) : [];
  });
}

const AHEAD = 7;

function whenOf(due: string, today: string): DayItem['when'] | undefined {
  if (due < today) return 'overdue';
  if (due === today) return 'today';
  return due <= addDays(today, AHEAD) ? 'week' : undefined;
}

const aboutTrack = ({ id: trackId, goalId, name }: GoalTrack) => ({ trackId, goalId, name });

function trackItems(track: GoalTrack, today: string): DayItem[] {
  const { progress } = track;
  return progress ? itemsOf(track, progress, today).map((item) => keyed(item)) : [];
}

function itemsOf(track: GoalTrack, progress: TrackProgress, today: string): Item[] {
  const about = aboutTrack(track);
  const isAsked = fallsOn(rhythmOf(track), today);
  switch (progress.method) {
    case 'habit': {
      const when = habitToday(progress.today);
      return when ? [{ ...about, kind: 'habit', when }] : [];
    }
    case 'measure': {
      const isDone = progress.points.at(-1)?.at === today;
      return isDone || isAsked
        ? [{ ...about, kind: 'measure', when: isDone ? 'done' : 'today' }]
        : [];
    }
    case 'milestones':
      return progress.items.flatMap(({ itemId, due, reachedOn }): Item[] => {
        const when =
          reachedOn === today ? 'done' : reachedOn === null ? whenOf(due, today) : undefined;
        return when ? [{ ...about, kind: 'step', when, itemId, due }] : [];
      });
    case 'repertoire': {
      const done = progress.items.filter(({ lastOn }) => lastOn === today);
      if (done.length > 0)
        return done.map(({ itemId }) => ({ ...about, kind: 'piece', when: 'done', itemId }));
      const [itemId] = progress.next;
      return isAsked && itemId ? [{ ...about, kind: 'piece', when: 'today', itemId }] : [];
    }
    case 'train': {
      const week = progress.weeks.find((one) => one.week === weekOf(today));
      if (!week) return [];
      const isOpen = week.km < (week.plannedKm ?? 0) || week.sessions < (week.plannedSessions ?? 0);
      return isOpen ? [{ ...about, kind: 'training', when: 'week' }] : [];
    }
    case 'memorize':
      // Their cards are counted with all others.
      return [];
  }
}
