import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { nextCronRun } from '#lib/core/cron/cronRules.ts';
import { words } from '../area/words.ts';
import type { Service } from '../common/service.ts';
import { clearTime, nextTime, setTime, type OnTime } from '../common/timetable.ts';
import { notify } from '../notifications/notices.ts';
import { dueCardIds, dueCounts } from '../revision/due.ts';
import { dayOf, dayText } from '../revision/schedule.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { campaignById, latestDay, peopleOf, statusOf, type StoredCampaign } from './campaigns.ts';

const KIND = 'campaign.session';
const DAY = 24 * 60 * 60 * 1000;
const WEEK = 7 * DAY;

/** After each change of the rhythm, and at the beginning. */
export function planSessions(service: Service, campaignId: string): void {
  const campaign = campaignById(service, campaignId);
  if (!campaign?.sessions || campaign.launchedAt === null) {
    clearTime(service, KIND, campaignId);
    return;
  }
  const { cron, tz } = campaign.sessions;
  setTime(
    service,
    { kind: KIND, id: campaignId, accountId: campaign.accountId },
    { cron, zone: tz },
  );
}

/** Every other week is counted from the first session on. */
const isOn = ({ sessions, launchedAt }: StoredCampaign, at: number): boolean => {
  if (!sessions || launchedAt === null) return false;
  const first = nextCronRun(sessions.cron, sessions.tz, launchedAt);
  return Math.round((at - first) / WEEK) % sessions.everyWeeks === 0;
};

/** None while it is paused, or after its last day. */
export function nextSession(service: Service, campaign: StoredCampaign): number | null {
  const next = nextTime(service, KIND, campaign.id);
  if (next === undefined || !campaign.sessions || statusOf(service, campaign) !== 'active')
    return null;
  const { cron, tz, everyWeeks } = campaign.sessions;
  let at = next;
  for (let tries = 0; tries < everyWeeks && !isOn(campaign, at); tries++) {
    at = nextCronRun(cron, tz, at);
  }
  const zone = zoneOfAccount(service, campaign.accountId);
  return campaign.endsOn !== null && dayText(dayOf(at, zone)) > campaign.endsOn ? null : at;
}

/** The days of all sessions that people had a day to follow. */
export function sessionsSince(service: Service, campaign: StoredCampaign): number[] {
  const { sessions, launchedAt } = campaign;
  if (!sessions || launchedAt === null) return [];
  const zone = zoneOfAccount(service, campaign.accountId);
  const last = latestDay(service, campaign);
  const days: number[] = [];
  let at = nextCronRun(sessions.cron, sessions.tz, launchedAt);
  for (; at + DAY <= service.clock.now(); at = nextCronRun(sessions.cron, sessions.tz, at)) {
    const day = dayOf(at, zone);
    if (day > last) break;
    if (isOn(campaign, at)) days.push(day);
  }
  return days;
}

const SESSION = words(
  'C’est l’heure de réviser : {{name}}',
  'Time to revise: {{name}}',
  'Zeit zum Wiederholen: {{name}}',
  'È ora di ripassare: {{name}}',
  'Hora de repasar: {{name}}',
  'Está na hora de rever: {{name}}',
);

/** Tells somebody that cards of a campaign wait for them. */
export function remindOf(
  service: Service,
  accountId: string,
  { name, deckId }: StoredCampaign,
  reason: 'session' | 'nudge',
): void {
  const locale = resolveLocale(service.accounts.find(accountId)?.locale);
  const title = SESSION[locale].replace('{{name}}', () => name);
  const due = [...dueCardIds(service, accountId).values()].filter((deck) => deck === deckId).length;
  const item = { kind: 'team', title: name, payload: { reason, deckId, due } } as const;
  notify(service, accountId, { topic: 'revision.due', title, url: '/revision', item });
}

const begin: OnTime = (service, { id, at, isMissed }) => {
  const campaign = campaignById(service, id);
  if (!campaign || isMissed || !campaign.learnerPush || !isOn(campaign, at)) return;
  if (statusOf(service, campaign) !== 'active') return;
  for (const { accountId } of peopleOf(service, id)) {
    if (dueCounts(service, accountId).count > 0) remindOf(service, accountId, campaign, 'session');
  }
};

export const campaignSessionTimes = { [KIND]: begin };
