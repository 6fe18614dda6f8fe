import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import { accountRead } from '../access/accountReads.ts';
import { coalesce } from '../access/sharedRuns.ts';
import type { Membership, SessionUser } from '../api/sessionAnswer.ts';

/** Who is signed in; filled when the page starts. */
export const profile = createStateSlot<SessionUser | null>('profile', null);

/** The workspaces that the person may work in, the one in use first. */
export const memberships = createStateSlot<Membership[]>('memberships', []);

/** The service runs on the person's own computer: what others have in the cloud is here. */
export const localService = createStateSlot('local-service', false);

/** They may publish in the blog of the service. */
export const blogAdmin = createStateSlot('blog-admin', false);

export function getProfile(): SessionUser | null {
  return profile.get();
}

export function getMemberships(): Membership[] {
  return memberships.get();
}

/** Reads who is signed in, and where they may work. What cannot be read leaves them nowhere to change to. */
export async function refreshMemberships(): Promise<void> {
  if (!(await readAccount())) memberships.set([]);
}

/** For an account that may have changed meanwhile. What cannot be read stays as it is. */
export const reloadAccount = coalesce(readAccount);

async function readAccount(): Promise<boolean> {
  const { res } = await accountRead();
  if (!res) return false;
  profile.set(res.user);
  localService.set(res.local);
  blogAdmin.set(res.blogAdmin);
  memberships.set(res.availableMemberships.map((one) => ({ ...one })));
  return true;
}
