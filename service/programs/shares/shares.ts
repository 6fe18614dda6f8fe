import type { EnrolmentShares } from '#lib/programs/records.ts';
import type { Service } from '../../common/service.ts';
import { followersOf } from '../sessions.ts';
import { readShares, readVersions, type StoredEnrolment } from '../stored.ts';

/** What a participant can choose from, and has chosen. */
export const sharesOf = (service: Service, enrolment: StoredEnrolment): EnrolmentShares => ({
  followers: followersOf(service, enrolment.sessionId).filter(
    ({ userId }) => userId !== enrolment.accountId,
  ),
  tracks: tracksToShare(service, enrolment).map(({ key, name }) => ({ key, name })),
  shares: readShares(service, { enrolmentId: enrolment.id }).map(
    ({ followerId: userId, scope, trackKeys, level }) => ({ userId, scope, trackKeys, level }),
  ),
});

/** Those of the version that they follow. What they added, or go on with after a version has dropped it, is theirs alone. */
export function tracksToShare(
  service: Service,
  { goalId, versionId }: StoredEnrolment,
): { id: string; key: string; name: string }[] {
  const [version] = readVersions(service, { id: versionId });
  const keys = JSON.stringify(version?.spec.tracks.map(({ key }) => key) ?? []);
  return service.database.sql.all`SELECT id, program_key AS key, name FROM goal_tracks
    WHERE goal_id = ${goalId} AND program_key IN (SELECT value FROM json_each(${keys}))
    ORDER BY created_at`.map(({ id, key, name }) => ({
    id: String(id),
    key: String(key),
    name: String(name),
  }));
}

/** Open pages of those who follow a goal read again how it goes. */
export function tellFollowers(
  { database: { sql }, events }: Service,
  _accountId: string,
  goalId: string,
): void {
  const shares = sql.all`SELECT h.id, h.account_id AS follower FROM program_enrolments AS e
    JOIN program_shares AS h ON h.enrolment_id = e.id WHERE goal_id = ${goalId}`;
  for (const { id, follower } of shares)
    events.note(String(follower), 'program.follow', { shareId: String(id) });
}
