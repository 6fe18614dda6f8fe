import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import type { Membership, SessionUser } from '../api/sessionAnswer.ts';

/** Who is signed in; filled when the page starts. */
export const profile = createStateSlot<SessionUser | null>('profile', null);

/** The workspaces that the person may work in, the one in use first. */
export const memberships = createStateSlot<Membership[]>('memberships', []);

export function getProfile(): SessionUser | null {
  return profile.get();
}

export function getMemberships(): Membership[] {
  return memberships.get();
}
