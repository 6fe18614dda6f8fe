import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { randomBytes, randomUUID } from 'node:crypto';
import * as v from 'valibot';
import { artifactHref, inviteHref, sharedFolderHref } from '#lib/core/routes/library.ts';
import {
  SHARE_PERMISSIONS,
  type Delivery,
  type SharePermission,
  type ShareTarget,
} from '#lib/sharing/channels.ts';
import type { Account } from '../common/accounts.ts';
import type { Migrations } from '../common/database.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { notify } from '../notifications/notices.ts';
import { nameOf } from '../settings/profile.ts';
import { give } from './giving.ts';
import { writeLetter } from './letters.ts';
import { findTarget, type OwnTarget, type Target } from './targets.ts';

/**
 * Invitations to addresses. Whoever has an account with the address gets the right at once, all others with their
 * account. The letter leads there either way.
 */
export const inviteMigrations: Migrations = {
  area: 'invites',
  steps: [
    `CREATE TABLE invites (
      id TEXT PRIMARY KEY,
      token TEXT NOT NULL UNIQUE,
      target_type TEXT NOT NULL,
      target_id TEXT NOT NULL,
      owner_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      email TEXT NOT NULL,
      permission TEXT NOT NULL,
      created_at INTEGER NOT NULL,
      expires_at INTEGER NOT NULL,
      accepted INTEGER NOT NULL DEFAULT 0,
      UNIQUE (target_id, email)
    ) STRICT;
    CREATE INDEX invites_of_address ON invites (email);
    CREATE INDEX invites_of_owner ON invites (owner_id);`,
  ],
};

const INVITE_MS = 30 * 24 * 60 * 60 * 1000;

const inviteRow = v.object({
  id: v.string(),
  token: v.string(),
  targetType: v.picklist(['artifact', 'folder']),
  targetId: v.string(),
  ownerId: v.string(),
  email: v.string(),
  permission: v.picklist(SHARE_PERMISSIONS),
  createdAt: v.number(),
  expiresAt: v.number(),
  accepted: v.pipe(
    v.number(),
    v.transform((value) => value === 1),
  ),
});
export type Invite = v.InferOutput<typeof inviteRow>;

function readInvites(
  { database: { sql } }: Service,
  of: { id?: string; token?: string; targetId?: string; email?: string },
): Invite[] {
  const { id = null, token = null, targetId = null, email = null } = of;
  const rows = sql.all`SELECT id, token, target_type AS targetType, target_id AS targetId,
      owner_id AS ownerId, email, permission, created_at AS createdAt, expires_at AS expiresAt, accepted
    FROM invites
    WHERE id = ${id} OR token = ${token} OR target_id = ${targetId} OR email = ${email}
    ORDER BY created_at, id`;
  return v.parse(v.array(inviteRow), rows);
}

/** Those of people who have no account yet. */
export function pendingInvites(
  service: Service,
  of: { id: string } | { targetId: string } | { email: string },
): Invite[] {
  const now = service.clock.now();
  return readInvites(service, of).filter(({ accepted, expiresAt }) => !accepted && expiresAt > now);
}

/** The letter of somebody who is invited again has the same address as the first one. */
export function invite(
  service: Service,
  inviter: Account,
  { targetType, targetId, title }: OwnTarget,
  { email, permission, origin }: { email: string; permission: SharePermission; origin: string },
): Delivery {
  const to = service.accounts.all().find((account) => account.email === email);
  return service.database.transaction(() => {
    const now = service.clock.now();
    service.database.sql
      .run`INSERT INTO invites (id, token, target_type, target_id, owner_id, email,
        permission, created_at, expires_at)
      VALUES (${randomUUID()}, ${randomBytes(32).toString('base64url')}, ${targetType}, ${targetId},
        ${inviter.id}, ${email}, ${permission}, ${now}, ${now + INVITE_MS})
      ON CONFLICT (target_id, email) DO UPDATE
        SET permission = excluded.permission, expires_at = excluded.expires_at, accepted = 0`;
    const invited = readInvites(service, { targetId }).find((one) => one.email === email);
    if (!invited) throw new Error(`Nobody was invited to ${targetId}`);
    if (to) accept(service, invited, to);
    else service.events.note(inviter.id, 'library.changed');
    return writeLetter(service, {
      from: { name: nameOf(service, inviter.id)?.name ?? '', email: inviter.email },
      to: email,
      locale: resolveLocale((to ?? inviter).locale),
      title,
      link: origin + inviteHref(invited.token),
    });
  });
}

/** What was shared with an address before it had an account. */
export function welcomeInvited(service: Service, account: Account): void {
  for (const invited of pendingInvites(service, { email: account.email })) {
    accept(service, invited, account);
  }
}

/** Gives the right; once only, so that a letter cannot bring back one that was changed since. */
export function accept(service: Service, invited: Invite, account: Account): void {
  const { id, permission } = invited;
  if (invited.accepted) return;
  const target = findTarget(service, invited);
  if (!target) return;
  give(service, invited, { accountId: account.id, permission });
  service.database.sql.run`UPDATE invites SET accepted = 1 WHERE id = ${id}`;
  notify(service, account.id, {
    topic: 'library.handed_over',
    title: target.title,
    url: hrefOf(target),
  });
}

const hrefOf = ({ targetType, targetId }: ShareTarget) =>
  targetType === 'folder' ? sharedFolderHref(targetId) : artifactHref(targetId);

/** The invitation of a letter, for the person to whom it was written. */
export function openInvite(
  service: Service,
  { email }: Account,
  token: string,
): { ok: true; invite: Invite; target: Target } | Refusal {
  const [found] = readInvites(service, { token });
  const target = found && findTarget(service, found);
  if (!found || !target) return notFound('invitation');
  if (found.email !== email) {
    const reason = 'email_mismatch';
    return refuse(403, 'This invitation is for another address.', { reason });
  }
  if (!found.accepted && found.expiresAt <= service.clock.now()) {
    return refuse(410, 'This invitation has ended.');
  }
  return { ok: true, invite: found, target };
}

/** Whoever has lost a right does not get it back by an old letter. */
export function withdrawInvite(
  { database: { sql } }: Service,
  { targetId, email }: Pick<Invite, 'targetId' | 'email'>,
): void {
  sql.run`DELETE FROM invites WHERE target_id = ${targetId} AND email = ${email}`;
}
