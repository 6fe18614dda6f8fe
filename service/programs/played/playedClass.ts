import { addDays, dayNumber } from '@dovrane/engines/goals/days.ts';
import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import type { SharePayload } from '#lib/programs/records.ts';
import { chanceOf, playUntilNow } from '../../campaigns/playClass.ts';
import type { Service } from '../../common/service.ts';
import { logEntry } from '../../goals/entries.ts';
import { tellGoal, todayOf } from '../../goals/tellGoal.ts';
import { tracksOf } from '../../goals/tracks.ts';
import { startOfDay } from '../../revision/schedule.ts';
import { zoneOfAccount } from '../../settings/profile.ts';
import { accept } from '../accept.ts';
import { decline } from '../enrolments.ts';
import { followersOf, statusOf } from '../sessions.ts';
import {
  readEnrolments,
  readSessions,
  type StoredEnrolment,
  type StoredSession,
} from '../stored.ts';
import { acceptVersion, declineVersion } from '../versions/offers.ts';
import { playTrack, type Pupil } from './playTrack.ts';

// People whom the service plays answer an invitation within a day. Who joins logs with a diligence of their own, through the same
// functions as everybody, at the times at which they would have done so.

const HOUR = 60 * 60 * 1000;

/** A session with all that they have done since somebody looked last. */
export function withPlayed(service: Service, session: StoredSession): StoredSession {
  const { database, clock } = service;
  const played = database.sql.all`SELECT e.id, played_until AS until
    FROM program_enrolments AS e JOIN accounts AS a ON a.id = e.account_id
    WHERE session_id = ${session.id} AND email LIKE '%@'
    ORDER BY a.created_at, a.id`;
  if (played.length === 0) return session;
  database.transaction(() => {
    for (const [place, { id, until }] of played.entries()) {
      const pupil: Pupil = {
        diligence: 0.35 + 0.6 * chanceOf('diligence', place),
        luck: (...of) => chanceOf(place, ...of),
      };
      const [invited] = readEnrolments(service, { id: String(id) });
      const answersAt = (invited?.invitedAt ?? 0) + (1 + 22 * pupil.luck('answers')) * HOUR;
      if (invited?.status === 'invited' && answersAt <= clock.now())
        answer(serviceAt(service, answersAt), invited, pupil);
      const [enrolment] = readEnrolments(service, { id: String(id) });
      if (enrolment?.status === 'active')
        playDays(service, session, enrolment, typeof until === 'string' ? until : null, pupil);
    }
    playCards(service, session);
  });
  return readSessions(service, { id: session.id })[0] ?? session;
}

/** For whoever follows sessions. */
export function playFollowed(service: Service, accountId: string): void {
  const followed = service.database.sql.all`SELECT session_id AS id FROM program_followers
    WHERE account_id = ${accountId}`;
  for (const { id } of followed)
    for (const session of readSessions(service, { id: String(id) })) withPlayed(service, session);
}

/** As it was at an instant. */
function serviceAt(service: Service, at: number): Service {
  let last = Math.floor(at);
  const clock = { ...service.clock, now: () => last, next: () => (last += 1) };
  return { ...service, clock };
}

function answer(then: Service, enrolment: StoredEnrolment, { luck }: Pupil): void {
  if (luck('joins') > 0.85) {
    decline(then, enrolment);
    return;
  }
  const shares = followersOf(then, enrolment.sessionId).flatMap(({ userId }): SharePayload | [] =>
    luck('shares', userId) < 0.4
      ? { userId, scope: 'all', trackKeys: [], level: luck('level') < 0.5 ? 'log' : 'progress' }
      : [],
  );
  accept(then, enrolment, { cadences: [], baseline: [], shares });
}

/** The days that are over, up to the last one of the session. */
function playDays(
  service: Service,
  session: StoredSession,
  enrolment: StoredEnrolment,
  until: string | null,
  pupil: Pupil,
): void {
  const { id, accountId, goalId, startsOn, joinedAt, offered } = enrolment;
  const zone = zoneOfAccount(service, accountId);
  const joinedOn = calendarDayOf(joinedAt ?? service.clock.now(), zone);
  const first = until ?? [startsOn ?? '', addDays(joinedOn, 1)].toSorted().at(-1) ?? joinedOn;
  const today = todayOf(service, accountId);
  const end = session.endsOn === null ? today : [today, addDays(session.endsOn, 1)].toSorted()[0];
  if (statusOf(service, session) === 'ended' && session.endsOn === null) return;
  if (end === undefined || first >= end) return;
  if (offered !== null) {
    if (pupil.luck('takes', offered) < 0.8) acceptVersion(service, enrolment, []);
    else declineVersion(service, enrolment);
  }
  // Of many days, whoever follows them hears once.
  const events = { ...service.events, note() {} };
  for (let day = first; day < end; day = addDays(day, 1)) {
    const at = startOfDay(dayNumber(day), zone) + (8 + 12 * pupil.luck('hour', day)) * HOUR;
    const then = serviceAt({ ...service, events }, at);
    for (const track of tracksOf(then, accountId, { goalId }))
      for (const [place, entry] of playTrack(track, day, pupil).entries())
        logEntry(then, accountId, track.id, {
          ...entry,
          occurredAt: day,
          clientKey: `played ${day} ${place}`,
        });
  }
  if (goalId !== null) tellGoal(service, accountId, goalId);
  service.database.sql.run`UPDATE program_enrolments SET played_until = ${end} WHERE id = ${id}`;
}

/** Those are answered together with all others that the class revises. */
function playCards(service: Service, { id }: StoredSession): void {
  const groups = service.database.sql
    .all`SELECT DISTINCT group_id AS id FROM program_enrolments AS e
    JOIN group_members AS m ON m.account_id = e.account_id JOIN played_classes USING (group_id)
    WHERE session_id = ${id} AND e.status = 'active'`;
  for (const group of groups) playUntilNow(service, String(group['id']));
}
