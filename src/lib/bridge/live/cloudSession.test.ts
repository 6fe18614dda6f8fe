/*
 * Runs the cloud session bus against a stubbed host on fake timers, so that an answer can come
 * before or after the first wait ends. `openHost` installs the host and collects in `gone` what
 * listeners are told; its `tell` plays a later announcement. The bus keeps its state at module
 * level, so the host must stand before `cloudSessionAnswered` starts it, and disposal clears it
 * between tests.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { CloudSession } from '../access/cloudSession.ts';
import {
  cloudSessionAnswered,
  cloudSessionOf,
  disposeCloudSessionBus,
  getCloudSession,
  isCloudSessionResolved,
  whenPersonGone,
} from './cloudSession.svelte.ts';

const ADA = { signedIn: true, email: 'ada@example.org', lastMembershipId: 'm1' };

/** A host that answers after a time, and the listeners of its announcements. */
function openHost(answer: Partial<CloudSession>, afterMs: number) {
  let tell: (session: Partial<CloudSession>) => void = () => {};
  const invoke = () => new Promise((resolve) => setTimeout(resolve, afterMs, answer));
  const on = (_: string, callback: typeof tell) => {
    tell = callback;
    return () => (tell = () => {});
  };
  vi.stubGlobal('window', { dovrane: { invoke, on } });
  const gone: string[] = [];
  // The session is read while the listener runs, so an entry shows the record before the change:
  // `apply` tells first and stores afterwards.
  cleanUp = whenPersonGone((why) => gone.push(`${why} after ${getCloudSession().email}`));
  return { gone, tell: (session: Partial<CloudSession>) => tell(session) };
}

let cleanUp = () => {};

describe('the cloud session', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => {
    // Disposal leaves the listeners subscribed, so this one has to be removed separately.
    cleanUp();
    disposeCloudSessionBus();
    vi.unstubAllGlobals();
    vi.useRealTimers();
  });

  it('is answered with the first answer, which tells nobody', async () => {
    const { gone } = openHost(ADA, 1_000);
    const answered = cloudSessionAnswered();
    expect(isCloudSessionResolved()).toBe(false);
    await vi.advanceTimersByTimeAsync(1_000);
    await answered;
    expect(getCloudSession()).toMatchObject({ ...ADA, deviceId: '', knownMembershipIds: [] });
    expect(gone).toEqual([]);
  });

  it('never keeps anybody waiting for longer than 1.5 s', async () => {
    const { gone } = openHost(ADA, 2_000);
    const answered = cloudSessionAnswered();
    await vi.advanceTimersByTimeAsync(1_500);
    await answered;
    expect(getCloudSession().signedIn).toBe(false);
    // The wait ended at 1,500 ms and marked the state resolved, so the answer at 2,000 ms counts
    // as a change of identity.
    await vi.advanceTimersByTimeAsync(500);
    expect(getCloudSession().signedIn).toBe(true);
    expect(gone).toEqual(['otherIdentity after null']); // nobody was known, so nothing is deleted
  });

  // The rows hold functions because `cloudSessionOf` copies the identity from the current session,
  // which is filled only once the first answer is in.
  it.each<[string, () => Partial<CloudSession>, string[]]>([
    ['a sign-out', () => cloudSessionOf({ signedIn: false }), ['signedOut after ada@example.org']],
    [
      'another person',
      () => ({ ...ADA, email: 'bob@example.org' }),
      ['otherIdentity after ada@example.org'],
    ],
    ['a renewed token', () => ({ ...ADA, accessTokenExpiresAt: '2027-03-01T10:00:00Z' }), []],
  ])('%s tells who is gone', async (_, next, expected) => {
    const { gone, tell } = openHost(ADA, 0);
    void cloudSessionAnswered();
    await vi.advanceTimersByTimeAsync(0);
    tell(next());
    expect(gone).toEqual(expected);
  });

  it('drops an answer that comes after its disposal', async () => {
    openHost(ADA, 1_000);
    void cloudSessionAnswered();
    // Disposal replaces the `answered` promise; the pending request finds that it began with
    // another one, and neither stores its answer nor marks the state resolved.
    disposeCloudSessionBus();
    await vi.advanceTimersByTimeAsync(3_000);
    expect(getCloudSession().email).toBeNull();
    expect(isCloudSessionResolved()).toBe(false);
  });

  it('counts as answered when there is no host, or when it fails', async () => {
    await cloudSessionAnswered();
    // Without this the bus would still count as started, and the failing host would not be asked.
    disposeCloudSessionBus();
    const log = vi.spyOn(console, 'error').mockReturnValue();
    vi.stubGlobal('window', {
      dovrane: { invoke: () => Promise.reject(new Error('no answer')), on: () => () => {} },
    });
    await cloudSessionAnswered();
    expect(getCloudSession().signedIn).toBe(false);
    expect(log).toHaveBeenCalledWith('[cloudSession] refresh failed', expect.any(Error));
  });
});
