import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { weekOf } from '@dovrane/engines/goals/days.ts';
import type { GoalTrack } from '@dovrane/engines/goals/records.ts';
import type { Service } from '../common/service.ts';
import { setTime, type OnTime } from '../common/timetable.ts';
import { notify } from '../notifications/notices.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { goalsOf } from './goals.ts';
import { fallsOn, FREE_SESSIONS, remindersOf } from './rhythms.ts';
import { todayOf } from './tellGoal.ts';

const KIND = 'goals.reminder';
const MORNING = '0 8 * * *';
const MOST_NAMED = 3;

/** One notice a morning names what the rhythms of all tracks ask for. */
export const planReminders = (service: Service, accountId: string): number =>
  setTime(
    service,
    { kind: KIND, id: accountId, accountId },
    { cron: MORNING, zone: zoneOfAccount(service, accountId) },
  );

const remind: OnTime = (service, { accountId, isMissed }) => {
  planReminders(service, accountId);
  if (isMissed) return;
  const today = todayOf(service, accountId);
  const names = goalsOf(service, accountId)
    .filter(({ status }) => status === 'active')
    .flatMap(({ tracks = [] }) => tracks)
    .filter((track) => fallsOn(remindersOf(track, today), today) && !isDoneOn(track, today))
    .map(({ name }) => name);
  if (names.length === 0) return;
  const locale = resolveLocale(service.accounts.find(accountId)?.locale);
  const shown = names.slice(0, MOST_NAMED);
  const more = names.length > MOST_NAMED ? [`+${names.length - MOST_NAMED}`] : [];
  const title = new Intl.ListFormat(locale, { type: 'unit' }).format([...shown, ...more]);
  notify(service, accountId, { topic: 'agenda.reminder', title, url: '/today' });
};

/** Whether a track with a rhythm asks for nothing more that day. */
export function isDoneOn({ progress }: Pick<GoalTrack, 'progress'>, today: string): boolean {
  switch (progress?.method) {
    case 'habit':
      return !progress.today.due || progress.today.done >= progress.today.quota;
    case 'measure':
      return progress.points.at(-1)?.at === today;
    case 'repertoire':
      return progress.items.some(({ lastOn }) => lastOn === today);
    case 'train': {
      const now = progress.weeks.find(({ week }) => week === weekOf(today));
      return (now?.sessions ?? 0) >= (now?.plannedSessions ?? FREE_SESSIONS);
    }
    default:
      return true;
  }
}

export const reminders = { [KIND]: remind };
