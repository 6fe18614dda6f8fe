import {
  measureReading,
  measureSettings,
  repertoireSettings,
} from '@dovrane/engines/goals/contract.ts';
import { dayNumber } from '@dovrane/engines/goals/days.ts';
import { measureProgress } from '@dovrane/engines/goals/progress/measureProgress.ts';
import {
  milestonesProgress,
  repertoireProgress,
} from '@dovrane/engines/goals/progress/stepsProgress.ts';
import type { SpecTrack } from '@dovrane/engines/goals/programSpec.ts';
import * as v from 'valibot';
import { LEAST_POOLED } from '#lib/programs/records.ts';
import type { PooledTrack } from './pooledTrack.ts';
import { medianOf, shareOf } from './withheld.ts';

const asOf = ({ today, start, deadline }: PooledTrack) => ({ today, since: start, deadline });

/** What each person has under a key; some have taken it out. */
function byKey<Item extends { itemId: string }>(
  tracks: readonly PooledTrack[],
  itemsOf: (track: PooledTrack) => readonly Item[],
): ReadonlyMap<string | null | undefined, Item[]> {
  const items = tracks.flatMap((track) =>
    itemsOf(track).map((item) => ({ item, key: track.keys.get(item.itemId) })),
  );
  const grouped = Map.groupBy(items, ({ key }) => key);
  return new Map([...grouped].map(([key, all]) => [key, all.map(({ item }) => item)]));
}

type Steps = Extract<SpecTrack, { method: 'milestones' }>;

export function milestoneFigures({ items }: Steps, tracks: readonly PooledTrack[]) {
  const own = byKey(
    tracks,
    (track) => milestonesProgress(track.items, track.logged, asOf(track)).items,
  );
  return {
    steps: items.map(({ key }) => {
      const people = own.get(key) ?? [];
      const isReached = people.map(({ reachedOn }) => reachedOn !== null);
      const daysLate = people.map(({ lateDays }) => lateDays);
      return {
        itemKey: key,
        reachedShare: shareOf(isReached),
        reachedLateShare: shareOf(daysLate.map((days, at) => days > 0 && isReached[at] === true)),
        overdueShare: shareOf(daysLate.map((days, at) => days > 0 && isReached[at] === false)),
        medianDaysLate: medianOf(daysLate.filter((days, at) => days > 0 && isReached[at])),
      };
    }),
  };
}

export function measureFigures(tracks: readonly PooledTrack[]) {
  const people = tracks.map((track) => {
    const target = v.parse(v.optional(measureReading), track.target);
    const settings = v.parse(measureSettings, track.settings);
    const { state, meter } = measureProgress(settings, target, track.logged, asOf(track));
    const weeks = Math.max(1, (dayNumber(track.today) - dayNumber(track.start) + 1) / 7);
    return {
      target,
      state,
      meter,
      readings: track.logged.length,
      aWeek: track.logged.length / weeks,
    };
  });
  return {
    anyReadingShare: shareOf(people.map(({ readings }) => readings > 0)),
    medianReadingsPerWeek: medianOf(people.map(({ aWeek }) => aWeek)),
    atTargetShare: shareOf(people.flatMap(({ target, state }) => (target ? state === 'met' : []))),
    medianProgress: medianOf(people.flatMap(({ meter }) => meter ?? [])),
  };
}

type Pieces = Extract<SpecTrack, { method: 'repertoire' }>;

export function repertoireFigures({ items }: Pieces, tracks: readonly PooledTrack[]) {
  const own = byKey(tracks, (track) => {
    const settings = v.parse(repertoireSettings, track.settings);
    const practices = Map.groupBy(track.logged, ({ itemId }) => itemId);
    return repertoireProgress(settings, track.items, track.logged, asOf(track)).items.map(
      ({ itemId, status }) => ({
        itemId,
        status,
        outcomes: practices.get(itemId)?.map(({ measures }) => measures.outcome) ?? [],
      }),
    );
  });
  return {
    pieces: items.map(({ key }) => {
      const people = own.get(key) ?? [];
      const practised = people.filter(({ outcomes }) => outcomes.length > 0);
      const outcomes = practised.flatMap((person) => person.outcomes);
      const failed = outcomes.filter((outcome) => outcome === 'failed').length;
      return {
        itemKey: key,
        masteredShare: shareOf(people.map(({ status }) => status === 'mastered')),
        failureRate: practised.length < LEAST_POOLED ? null : failed / outcomes.length,
        neverPractisedShare: shareOf(people.map((person) => person.outcomes.length === 0)),
      };
    }),
  };
}
