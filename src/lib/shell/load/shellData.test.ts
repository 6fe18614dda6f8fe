import { afterEach, expect, it, vi } from 'vitest';
import { profile } from '#lib/bridge/account/accountStores.ts';
import { activityUnread } from '#lib/activity/activityUnread.ts';
import { typedInvoke } from '#lib/bridge/access/bridge.ts';
import { openVerticals } from '#lib/care/enabledVerticals.ts';
import { pinnedArtifacts } from '#lib/library/pinnedArtifacts.svelte.ts';
import { speechSlot } from '#lib/speech/availability.ts';
import { calibres, getCalibres } from '#lib/settings/calibres.ts';
import { scheduledUnread } from '#lib/tasks/scheduledUnread.ts';
import { projects, threadRows, threads } from '#lib/threads/projectsAndThreads.svelte.ts';
import { PATIENCE_MS } from '#lib/core/within.ts';
import { isShellKnown, readShellData, seedShellStores } from './shellData.ts';

const ANSWERS: Record<string, unknown> = {
  'verticals:list': {
    ok: true,
    data: { verticals: [{ slug: 'medecine', enabled: true }], canAdminister: true },
  },
  'llm:slots': { ok: true, data: { data: [{ id: 'dovrane-flash', default: 'true' }] } },
  'project:list': [],
  'thread:list': { rows: [{ id: 't1' }], next: null, hasMore: false },
  'artifact:list': { rows: [] },
  'scheduler:unread': { count: 2 },
  'cadence:unread': { count: 1, oldestAt: null, byKind: {}, assigned: 0 },
  'speech:availability': { speech: true, transcription: false, windowSeconds: 30 },
};

/** Every call goes out before the first is answered, or nothing is ever answered. */
function openService(answers: Record<string, unknown> = ANSWERS) {
  const asked: string[] = [];
  const everybody = Promise.withResolvers<void>();
  return {
    asked,
    invoke: typedInvoke(async (channel) => {
      asked.push(channel);
      if (asked.length === Object.keys(ANSWERS).length) everybody.resolve();
      await everybody.promise;
      const answer = answers[channel];
      if (answer === undefined) throw new Error('The service is away.');
      return answer;
    }),
  };
}

afterEach(() => {
  const lists = [projects, threads, pinnedArtifacts];
  const counts = [activityUnread, scheduledUnread];
  const slots = [profile, openVerticals, calibres, ...lists, ...counts, speechSlot];
  for (const slot of slots) slot.reset();
});

it('asks for everything in one wave, once', async () => {
  const service = openService();
  const { shell, verticalsDirectory } = await readShellData(service);
  expect(verticalsDirectory).toMatchObject({ rows: [{ slug: 'medecine' }], canAdminister: true });
  seedShellStores(null, shell);
  expect(openVerticals.get()).toEqual(['medecine']);
  expect(getCalibres()).toEqual([{ id: 'dovrane-flash', isDefault: false }]);

  const again = await readShellData(service);
  expect(service.asked).toHaveLength(8);
  expect(again.shell).toMatchObject({ verticals: ['medecine'], projects: null, threads: null });
  expect(again.verticalsDirectory).toBeNull();
});

it('stands without what fails, and asks for it again', async () => {
  const { shell, verticalsDirectory } = await readShellData(openService({}));
  const error = 'The service is away.';
  expect(shell).toEqual({
    todayDue: null,
    scheduledUnread: null,
    activityUnread: null,
    verticals: null,
    calibres: null,
    projects: { error },
    threads: { error },
    pinnedArtifacts: null,
    speech: null,
    threadMenu: null,
  });
  expect(verticalsDirectory).toBeNull();
  seedShellStores(null, shell);
  expect(threads.get()).toEqual({ rows: [], next: null, hasMore: false, error });
  expect([openVerticals.known, calibres.known, isShellKnown()]).toEqual([false, false, false]);
});

it('leaves a store alone that was filled while the answers were on their way', async () => {
  const { shell } = await readShellData(openService());
  threads.set({ rows: [], next: null, hasMore: false, error: null });
  seedShellStores(null, shell);
  expect(threadRows()).toEqual([]);
});

it('does not wait for ever, and takes what comes late', async () => {
  vi.useFakeTimers();
  const late = Promise.withResolvers<unknown>();
  const invoke = typedInvoke(async (channel) =>
    channel === 'thread:list' ? late.promise : ANSWERS[channel],
  );
  const reading = readShellData({ invoke });
  await vi.advanceTimersByTimeAsync(PATIENCE_MS);
  vi.useRealTimers();
  const { shell } = await reading;
  expect(shell).toMatchObject({ verticals: ['medecine'], threads: null });

  late.resolve(ANSWERS['thread:list']);
  await vi.waitFor(() => expect(threadRows()).toEqual([{ id: 't1' }]));
});
