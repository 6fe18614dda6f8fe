import type { HabitProgress, PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { toasts } from '@dovrane/ui/toasts/toasts.svelte.ts';
import { expect, test } from 'vitest';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { setTells } from '#lib/bridge/live/hub.ts';
import { speak } from '#lib/shell/testTexts.ts';
import type { TodayData } from '../loadTodayPage.ts';
import { DayOnPage } from './dayOnPage.svelte.ts';

test('a tick stands there before the service answers, and goes when it was not stored', async () => {
  await speak('en');
  setTells(['goal.changed']);
  const answer = Promise.withResolvers<unknown>();
  window.dovrane = { invoke: () => answer.promise, on: () => () => {} } as unknown as Bridge;
  const today = { due: true, done: 0, quota: 1 };
  const progress = { method: 'habit', today } as HabitProgress;
  const track = { id: 'a', name: 'Stretch', progress };
  const goal = { status: 'active', tracks: [track] } as unknown as PersonalGoal;
  const data: TodayData = {
    today: { day: '2027-03-10', items: [{ key: 'a', kind: 'habit', when: 'today', trackId: 'a' }] },
    failed: false,
    goals: { ok: true, value: [goal] },
    upcoming: null,
    recents: null,
    drafts: null,
    approvals: null,
  };
  const page = new DayOnPage(() => data);
  const when = () => page.items.map((item) => item.when);

  const ticked = page.logHabit(track);
  expect([when(), page.busy.has('a')]).toEqual([['done'], true]);
  answer.resolve({ ok: false, error: { kind: 'network', message: '' } });
  await ticked;
  expect([when(), page.busy.has('a')]).toEqual([['today'], false]);
  expect(toasts.items.map(({ text }) => text)).toEqual([
    '“Stretch” could not be noted. Try again.',
  ]);
});
