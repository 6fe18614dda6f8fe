import { cadencePhrases } from '#lib/agenda/cadenceText.ts';
import { describeCron } from '#lib/core/cron/cronRules.ts';
import { roughAgo, zonedDay } from '#lib/core/dates/dateTexts.ts';
import type { t as translator } from '#lib/core/translate.svelte.ts';
import type { Campaign } from './records.ts';

/** When a group revises, and until when; "" when nothing says so. */
export function campaignScheduleLine(
  { sessions, endsOn }: Pick<Campaign, 'sessions' | 'endsOn'>,
  t: typeof translator,
  locale: string,
  { next = false } = {},
): string {
  const parts: string[] = [];
  if (sessions) {
    parts.push(describeCron(sessions.cron, cadencePhrases(t, locale)));
    if (sessions.everyWeeks > 1) parts.push(t('campaigns.everyOtherWeek'));
    if (next && sessions.nextSessionAt)
      parts.push(t('campaigns.nextSession', { when: roughAgo(sessions.nextSessionAt, locale) }));
  }
  if (endsOn !== null) {
    const when = zonedDay(Date.parse(`${endsOn}T12:00Z`), locale, 'UTC');
    parts.push(t('campaigns.endsOnLabel', { when }));
  }
  return parts.join(' · ');
}
