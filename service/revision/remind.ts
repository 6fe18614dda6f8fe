import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { words } from '../area/words.ts';
import type { Service } from '../common/service.ts';
import { setTime, type OnTime } from '../common/timetable.ts';
import { notify } from '../notifications/notices.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { dueCounts } from './due.ts';
import { dayOf } from './schedule.ts';

const TITLE = words('Révision', 'Revision', 'Wiederholen', 'Ripasso', 'Repaso', 'Revisão');
const KIND = 'revision.reminder';
const MORNING = '0 8 * * *';

/** Each morning at eight, by the person's own clock; a changed zone counts from the next day on. */
export function planReminder(service: Service, accountId: string): void {
  const zone = zoneOfAccount(service, accountId);
  setTime(service, { kind: KIND, id: accountId, accountId }, { cron: MORNING, zone });
}

const remind: OnTime = (service, { accountId, isMissed }) => {
  planReminder(service, accountId);
  if (isMissed || dueCounts(service, accountId).count === 0) return;
  // Whoever has begun today needs nobody to tell them.
  const today = dayOf(service.clock.now(), zoneOfAccount(service, accountId));
  const hasRevised = service.database.sql.get`SELECT 1 FROM card_answers
    WHERE account_id = ${accountId} AND day = ${today}`;
  const locale = resolveLocale(service.accounts.find(accountId)?.locale);
  if (!hasRevised)
    notify(service, accountId, { topic: 'revision.due', title: TITLE[locale], url: '/revision' });
};

export const reminders = { [KIND]: remind };
