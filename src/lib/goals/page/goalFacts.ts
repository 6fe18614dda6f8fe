import type { GoalTarget } from '@dovrane/engines/goals/contract.ts';
import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { pageZone } from '#lib/bridge/loads/zone.ts';
import { zonedDayAhead, zonedTime } from '#lib/core/dates/dateTexts.ts';
import { formatNumber } from '#lib/core/numberTexts.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';
import { dayText } from '../summaries/written.ts';

const UNITS = { km: 'kilometer', min: 'minute', kg: 'kilogram', percent: 'percent' } as const;

/** "Health · by 1 June · target: 10 km" */
export function goalFacts({
  category,
  status,
  deadline,
  target,
}: Pick<PersonalGoal, 'category' | 'status' | 'deadline' | 'target'>): string {
  const facts = [t(`personalGoals.category.${category}`)];
  // Of what is reached nobody has to know until when there was time.
  if (deadline !== null && status === 'active')
    facts.push(t('personalGoals.tracks.deadline', { date: dayText(deadline, currentLocale()) }));
  if (target) facts.push(t('personalGoals.tracks.target', { target: targetText(target) }));
  return facts.join(' · ');
}

/** When somebody is reminded of the goal; undefined when never. */
export function remindersText({ cadences = [] }: PersonalGoal): string | undefined {
  const n = cadences.length;
  const [next] = cadences.flatMap(({ nextRun }) => nextRun ?? []).toSorted();
  if (next !== undefined) return t('personalGoals.reminders.next', { n, when: momentText(next) });
  return n > 0 ? t('personalGoals.reminders.count', { n }) : undefined;
}

/** "Sunday, 18:00" */
export function momentText(timestamp: string): string {
  const instant = Date.parse(timestamp);
  const zone = pageZone();
  return `${zonedDayAhead(instant, currentLocale(), zone)}, ${zonedTime(instant, currentLocale(), zone)}`;
}

const targetText = ({ value, unit }: GoalTarget): string =>
  formatNumber(
    value,
    currentLocale(),
    unit === 'count'
      ? { maximumFractionDigits: 3 }
      : { style: 'unit', unit: UNITS[unit], maximumFractionDigits: 3 },
  );
