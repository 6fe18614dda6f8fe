import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import type { LoadEvent } from '@sveltejs/kit';
import type { RecentFile } from '#lib/artifacts/records.ts';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { loadZone } from '#lib/bridge/loads/zone.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import {
  DEP_ACTIVITY,
  DEP_APPROVALS,
  DEP_GOALS,
  DEP_REVISION,
  DEP_TODAY,
} from '#lib/core/loadKeys.ts';
import { knownGoals } from '#lib/goals/knownGoals.ts';
import { knownRecents } from '#lib/library/knownRecents.ts';
import { keptAnswer } from '#lib/loading/keptAnswer.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';
import { knownUpcoming } from '#lib/revision/knownUpcoming.ts';
import { isPendingDraft } from '#lib/activity/isPendingDraft.ts';
import type { ActivityItem, Approval } from '#lib/activity/records.ts';
import type { DayList } from './channels.ts';
import { todayDue, todayDueOf } from './todayDue.ts';

/** Each source is null before it was asked. One that fails leaves the others as they are. */
export interface TodayData {
  today: DayList | null;
  failed: boolean;
  goals: SettledLoad<PersonalGoal[]> | null;
  /** How many cards come back on which day. */
  upcoming: SettledLoad<{ day: string; count: number }[]> | null;
  recents: SettledLoad<readonly RecentFile[]> | null;
  /** Letters that were written for the person, and not read yet. */
  drafts: SettledLoad<ActivityItem[]> | null;
  /** What agents want a yes for. */
  approvals: SettledLoad<Approval[]> | null;
}

const knownDrafts = keptAnswer(['activity.changed'], async (bridge: RouteBridge) => {
  const { rows } = await bridge.invoke('cadence:list', { limit: 100, kinds: ['mail_draft'] });
  return rows
    .filter((item) => item.openedAt === undefined && isPendingDraft(item))
    .toSorted((one, other) => other.createdAt - one.createdAt);
});
const knownApprovals = keptAnswer(['approvals.changed'], async (bridge: RouteBridge) => {
  const approvals = await bridge.invoke('approvals:list', {});
  return approvals.filter(({ outcome }) => outcome === 'pending');
});

/** The day itself is read each time; all else only when something has touched it. */
export async function loadTodayPage({
  fetch,
  depends,
}: Pick<LoadEvent, 'fetch' | 'depends'>): Promise<TodayData> {
  depends(DEP_TODAY, DEP_GOALS, DEP_REVISION, DEP_ACTIVITY, DEP_APPROVALS);
  await bridgeReady;
  const zone = loadZone();
  const bridge = loadBridge(fetch, zone);
  const none = { goals: null, upcoming: null, recents: null, drafts: null, approvals: null };
  if (!bridge) return { today: null, failed: false, ...none };
  const day = calendarDayOf(Date.now(), zone);
  const [list, goals, upcoming, recents, drafts, approvals] = await Promise.all([
    settleLoad(bridge.invoke('today:list', {})),
    settleLoad(knownGoals.read(bridge, day)),
    settleLoad(knownUpcoming.read(bridge, day)),
    settleLoad(knownRecents.read(bridge)),
    settleLoad(knownDrafts.read(bridge)),
    settleLoad(knownApprovals.read(bridge)),
  ]);
  const today = list.ok && list.value.ok ? list.value.data : null;
  if (today) todayDue.set(todayDueOf(today));
  return { today, failed: !today, goals, upcoming, recents, drafts, approvals };
}
