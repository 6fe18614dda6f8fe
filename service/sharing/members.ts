import type { AccessMember } from '#lib/sharing/channels.ts';
import { accountsGiven } from '../artifacts/grants.ts';
import type { Service } from '../common/service.ts';
import { nameOf } from '../settings/profile.ts';
import { accessToTarget, type Target } from './targets.ts';

/** Everybody who can reach a thing, by whatever way; its owner first. */
export function membersOf(service: Service, target: Target): AccessMember[] {
  const { ownerId } = target;
  const ids =
    ownerId === null
      ? service.accounts.all().map(({ id }) => id)
      : new Set([ownerId, ...accountsGiven(service, target)]);
  return [...ids].flatMap((id) => {
    const person = nameOf(service, id);
    const access = accessToTarget(service, target, id);
    return person && access ? [{ ...person, permission: access.permission }] : [];
  });
}
