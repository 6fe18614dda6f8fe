import type { Service } from '../common/service.ts';

/** What goes with a thing that is deleted for good. Nobody could see it any more. */
export function forgetShares(
  { database: { sql } }: Service,
  _accountId: string,
  targetId: string,
): void {
  sql.run`DELETE FROM grants WHERE target_id = ${targetId}`;
  sql.run`DELETE FROM invites WHERE target_id = ${targetId}`;
  sql.run`DELETE FROM share_links WHERE artifact_id = ${targetId}`;
}
