import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { SharePayload } from '#lib/programs/records.ts';
import type { Service } from '../common/service.ts';
import { readShares, readVersions, type StoredEnrolment } from './stored.ts';

export const sharesBody = v.array(
  v.object({
    userId: v.string(),
    scope: v.picklist(['all', 'tracks']),
    trackKeys: v.array(v.string()),
    level: v.picklist(['progress', 'log']),
  }),
);

/** All that a participant shares from now on. Who is no follower of the session gets nothing, whatever a page asks for. */
export function keepShares(
  service: Service,
  { id: enrolmentId, sessionId, versionId, accountId }: StoredEnrolment,
  shares: readonly SharePayload[],
): void {
  const { database, events } = service;
  const { sql } = database;
  const [version] = readVersions(service, { id: versionId });
  const known = new Set(version?.spec.tracks.map(({ key }) => key));
  const followers = new Set(
    sql.all`SELECT account_id AS id FROM program_followers
      WHERE session_id = ${sessionId} AND account_id <> ${accountId}`.map(({ id }) => id),
  );
  const given = shares
    .map((share) => ({
      ...share,
      trackKeys: share.scope === 'all' ? [] : share.trackKeys.filter((key) => known.has(key)),
    }))
    .filter(
      ({ userId, scope, trackKeys }) =>
        followers.has(userId) && (scope === 'all' || trackKeys.length > 0),
    );
  database.transaction(() => {
    const before = readShares(service, { enrolmentId });
    for (const { id, followerId } of before)
      if (!given.some(({ userId }) => userId === followerId))
        sql.run`DELETE FROM program_shares WHERE id = ${id}`;
    for (const { userId, scope, trackKeys, level } of given)
      sql.run`INSERT INTO program_shares VALUES (${randomUUID()}, ${enrolmentId}, ${userId}, ${scope},
          ${JSON.stringify(trackKeys)}, ${level})
        ON CONFLICT (enrolment_id, account_id) DO UPDATE SET scope = excluded.scope,
          track_keys = excluded.track_keys, level = excluded.level`;
    const told = new Map(
      [...before, ...readShares(service, { enrolmentId })].map((share) => [share.id, share]),
    );
    for (const [shareId, { followerId }] of told)
      events.note(followerId, 'program.follow', { shareId });
  });
}
