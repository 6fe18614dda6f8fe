import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import { within } from '#lib/core/within.ts';
import { NO_CLOUD_SESSION, type CloudSession } from '../access/cloudSession.ts';
import { getBridge, hasBridge } from '../access/getBridge.ts';

/** "otherIdentity" is another person, or the same one in another workspace. */
export type PersonGone = 'otherIdentity' | 'signedOut';

const STATUS = 'cloud-session:status';
const FIRST_WAIT_MS = 1_500;
const LAST_WAIT_MS = 1_500;

export const cloudSessionSlot = createStateSlot<CloudSession>('cloud-session', NO_CLOUD_SESSION);

const personGoneListeners = new Set<(why: PersonGone) => unknown>();
let resolved = $state(false);
let answered = Promise.withResolvers<void>();
let unsubscribe: (() => void) | undefined;
let started = false;

export function getCloudSession(): CloudSession {
  return cloudSessionSlot.get();
}

/** Whether the sign-in state has been asked for; before, nobody counts as signed in. */
export function isCloudSessionResolved(): boolean {
  return resolved;
}

/**
 * Makes the record that a host announces. Who was here last stays in it after a sign-out: it is
 * then still the same person's device, and not another identity.
 */
export function cloudSessionOf(facts: Partial<CloudSession>): CloudSession {
  const { baseUrl, email, lastMembershipId } = getCloudSession();
  return { ...NO_CLOUD_SESSION, baseUrl, email, lastMembershipId, ...facts };
}

export function signedInSession(): CloudSession {
  return { ...NO_CLOUD_SESSION, signedIn: true };
}

/** Two sessions with the same identity are the same person in the same workspace. */
export function sessionIdentity({ baseUrl, email, lastMembershipId }: CloudSession): string {
  return JSON.stringify([baseUrl, email, lastMembershipId]);
}

/** Follows the sign-in state from now on; later calls do nothing. */
export function ensureCloudSessionBus(): void {
  if (started) return;
  started = true;
  if (!hasBridge()) {
    markResolved();
    return;
  }
  void awaitCloudSession();
  unsubscribe = getBridge().on(STATUS, apply);
}

/** Settles with the first answer, but never later than after the first wait. */
export function cloudSessionAnswered(): Promise<void> {
  ensureCloudSessionBus();
  return answered.promise;
}

/** Asks anew, and waits at most so long; a later answer still counts when it comes. */
export async function awaitCloudSession(ms = FIRST_WAIT_MS): Promise<void> {
  const asked = answered;
  await within(ms, refreshCloudSession());
  if (asked === answered) markResolved();
}

export async function refreshCloudSession(): Promise<void> {
  const asked = answered;
  try {
    const session = hasBridge() ? await getBridge().invoke(STATUS) : undefined;
    // After a disposal the answer may be about somebody else.
    if (asked !== answered) return;
    if (session) apply(session);
  } catch (error) {
    console.error('[cloudSession] refresh failed', error);
  }
  if (asked === answered) markResolved();
}

/**
 * Tells when the person is gone, so that what is theirs can be put away. `getCloudSession` still
 * gives the record before the change; one without an `email` means that nobody was known, and
 * that somebody has only signed in late.
 */
export function whenPersonGone(listener: (why: PersonGone) => unknown): () => void {
  // Each subscription stands for itself, also when one callback is given twice.
  const own = (why: PersonGone) => listener(why);
  personGoneListeners.add(own);
  return () => personGoneListeners.delete(own);
}

/**
 * Tells the listeners before the sign-out itself takes place, and waits a moment for those that still
 * have something to store.
 */
export async function personSignsOut(): Promise<void> {
  await within(LAST_WAIT_MS, Promise.allSettled(tellPersonGone('signedOut')));
}

/** Forgets everything, for another person; the next question starts anew. */
export function disposeCloudSessionBus(): void {
  unsubscribe?.();
  unsubscribe = undefined;
  started = false;
  resolved = false;
  answered = Promise.withResolvers();
  cloudSessionSlot.reset();
}

function markResolved(): void {
  resolved = true;
  answered.resolve();
}

/** A host may leave out what does not concern it. */
function apply(told: Partial<CloudSession>): void {
  const next = { ...NO_CLOUD_SESSION, ...told };
  const current = getCloudSession();
  const isOther = sessionIdentity(current) !== sessionIdentity(next);
  if (resolved && (isOther || (current.signedIn && !next.signedIn))) {
    tellPersonGone(isOther ? 'otherIdentity' : 'signedOut');
  }
  cloudSessionSlot.set(next);
}

function tellPersonGone(why: PersonGone): unknown[] {
  return Array.from(personGoneListeners, (listener) => {
    try {
      return listener(why);
    } catch (error) {
      // The others must still put away what is theirs.
      console.error('[cloudSession] listener failed', error);
      return undefined;
    }
  });
}
