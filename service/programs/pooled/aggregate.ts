import type { SpecTrack } from '@dovrane/engines/goals/programSpec.ts';
import { addDays, dayNumber } from '@dovrane/engines/goals/days.ts';
import { isSame } from '@dovrane/engines/goals/versions/plans.ts';
import { LEAST_POOLED, type SessionAggregate, type TrackFigures } from '#lib/programs/records.ts';
import type { Service } from '../../common/service.ts';
import { readEnrolments, readVersions, type StoredSession, type StoredVersion } from '../stored.ts';
import { answeredIn, cardFigures, type Answered } from './cardFigures.ts';
import { habitFigures } from './habitFigures.ts';
import { measureFigures, milestoneFigures, repertoireFigures } from './itemFigures.ts';
import { adjustedBy, peopleOf, type PooledPerson } from './people.ts';
import { byWeek, type PooledTrack } from './pooledTrack.ts';
import { trainFigures } from './trainFigures.ts';
import { shareOf } from './withheld.ts';

/** How a session gets on as a whole. Nothing here tells of one person, and nothing of fewer than five. */
export function aggregateOf(service: Service, session: StoredSession): SessionAggregate {
  const enrolments = readEnrolments(service, { sessionId: session.id });
  const joined = enrolments.filter(({ joinedAt }) => joinedAt !== null);
  const people = peopleOf(service, session.id, enrolments);
  const answers = answeredIn(service, session);
  const active = people.filter(({ isActive }) => isActive);
  const versions = new Map(
    readVersions(service, { programId: session.programId }).map((version) => [version.id, version]),
  );
  const version = mostFollowed(active, versions) ?? versions.get(session.versionId);
  const days = new Map(people.map((person) => [person, daysOf(person, answers)]));
  const isRecent = (person: PooledPerson) =>
    days.get(person)?.some((day) => day > addDays(person.today, -7)) ?? false;
  return {
    versionNumber: version?.number ?? session.versionNumber,
    invited: enrolments.length,
    joined: joined.length,
    activeLast7Days: active.length < LEAST_POOLED ? null : active.filter(isRecent).length,
    left:
      joined.length < LEAST_POOLED ? null : joined.filter(({ leftAt }) => leftAt !== null).length,
    weeks: byWeek(people).map(({ week, people: over }) => ({
      week,
      share: shareOf(over.map((person) => loggedIn(person, week, days.get(person) ?? []))),
    })),
    tracks: version ? tracksIn(service, version, versions, people, answers) : [],
  };
}

/** The newest of those that equally many follow. */
function mostFollowed(
  people: readonly PooledPerson[],
  versions: ReadonlyMap<string, StoredVersion>,
): StoredVersion | undefined {
  const followed = Map.groupBy(people, ({ versionId }) => versionId);
  const count = ({ id }: StoredVersion) => followed.get(id)?.length ?? 0;
  return [...versions.values()]
    .filter((version) => count(version) > 0)
    .toSorted((one, other) => count(other) - count(one) || other.number - one.number)[0];
}

/** On which somebody logged anything, or answered a card. */
const daysOf = ({ accountId, tracks }: PooledPerson, answers: Answered): string[] => [
  ...new Set([
    ...[...tracks.values()].flatMap(({ logged }) => logged.map(({ day }) => day)),
    ...(answers.get(accountId)?.map(({ day }) => day) ?? []),
  ]),
];

const loggedIn = ({ start }: PooledPerson, week: number, days: readonly string[]) =>
  days.some((day) => Math.floor((dayNumber(day) - dayNumber(start)) / 7) === week);

/** Who follows another version counts for what is the same in both. */
function tracksIn(
  service: Service,
  version: StoredVersion,
  versions: ReadonlyMap<string, StoredVersion>,
  people: readonly PooledPerson[],
  answers: Answered,
): TrackFigures[] {
  const isAdjusted = adjustedBy(service, versions);
  return version.spec.tracks.map((track) => {
    const same = new Set(
      [...versions.values()].flatMap(({ id, spec }) =>
        spec.tracks.some((one) => isSame(one, track)) ? id : [],
      ),
    );
    const own = people.filter(({ versionId }) => same.has(versionId));
    const held = own.flatMap(({ tracks }) => tracks.get(track.key) ?? []);
    const { key: trackKey, name } = track;
    const adjustedShare = shareOf(own.map((person) => isAdjusted(person, trackKey)));
    return { trackKey, name, adjustedShare, ...figuresOf(service, track, version, held, answers) };
  });
}

function figuresOf(
  service: Service,
  track: SpecTrack,
  version: StoredVersion,
  held: readonly PooledTrack[],
  answers: Answered,
) {
  switch (track.method) {
    case 'train':
      return { method: track.method, ...trainFigures(track, held) };
    case 'habit':
      return { method: track.method, ...habitFigures(held) };
    case 'milestones':
      return { method: track.method, ...milestoneFigures(track, held) };
    case 'measure':
      return { method: track.method, ...measureFigures(held) };
    case 'repertoire':
      return { method: track.method, ...repertoireFigures(track, held) };
    case 'memorize':
      return { method: track.method, ...cardFigures(service, track, version, held, answers) };
  }
}
