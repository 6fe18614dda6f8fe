import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { words } from '../area/words.ts';
import { iso } from '../common/clock.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { clearTime, setTime, type OnTime } from '../common/timetable.ts';
import { notify } from '../notifications/notices.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import {
  campaignById,
  peopleOf,
  statusOf,
  takeDeckBack,
  tellCampaign,
  type Participant,
  type StoredCampaign,
} from './campaigns.ts';
import { answersOf, figuresOf } from './figures.ts';
import { mayNudge } from './mayNudge.ts';
import { remindOf } from './sessions.ts';

const DAY = 24 * 60 * 60 * 1000;
/** Whoever has answered nothing for so long is reminded by itself. */
const SILENCE = 7 * DAY;
const KIND = 'campaign.morning';
const MORNING = '0 9 * * *';

export function nudge(
  service: Service,
  campaign: StoredCampaign,
  pseudonym: string,
): { nudgedAt: string | null } | Refusal {
  const person = peopleOf(service, campaign.id).find((one) => one.pseudonym === pseudonym);
  if (!person) return notFound('participant');
  if (!mayNudge(service, person.nudgedAt))
    return refuse(409, 'They were reminded a short time ago.', { reason: 'too_soon' });
  return { nudgedAt: iso(remind(service, campaign, person)) };
}

function remind(service: Service, campaign: StoredCampaign, { accountId }: Participant): number {
  const at = service.clock.now();
  service.database.transaction(() => {
    service.database.sql.run`UPDATE campaign_people SET nudged_at = ${at}
      WHERE campaign_id = ${campaign.id} AND account_id = ${accountId}`;
    remindOf(service, accountId, campaign, 'nudge');
    tellCampaign(service, campaign.id);
  });
  return at;
}

export function planMornings(service: Service, { id, accountId }: StoredCampaign): void {
  const zone = zoneOfAccount(service, accountId);
  setTime(service, { kind: KIND, id, accountId }, { cron: MORNING, zone });
}

const RECAP = words(
  '{{name}} : {{n}} réponses cette semaine',
  '{{name}}: {{n}} answers this week',
  '{{name}}: {{n}} Antworten in dieser Woche',
  '{{name}}: {{n}} risposte questa settimana',
  '{{name}}: {{n}} respuestas esta semana',
  '{{name}}: {{n}} respostas esta semana',
);

/** Each morning: who is at risk or silent, and on Mondays how the week went. After the last day the pupils have their own cards alone. */
const look: OnTime = (service, { id, at, isMissed }) => {
  const campaign = campaignById(service, id);
  if (!campaign) return;
  const status = statusOf(service, campaign);
  if (status === 'ended') {
    clearTime(service, KIND, id);
    const people = peopleOf(service, id).map(({ accountId }) => accountId);
    takeDeckBack(service, campaign, people);
  }
  if (isMissed || status !== 'active') return;
  const answers = answersOf(service, campaign);
  const figures = figuresOf(service, campaign);
  if (campaign.autoNudge) {
    const atRisk = new Set(figures.atRisk.map(({ pseudonym }) => pseudonym));
    const last = new Map(answers.map(({ accountId, at: then }) => [accountId, then]));
    for (const person of peopleOf(service, id)) {
      const isSilent = at - (last.get(person.accountId) ?? person.joinedAt) >= SILENCE;
      if (!isSilent && !atRisk.has(person.pseudonym)) continue;
      if (mayNudge(service, person.nudgedAt)) remind(service, campaign, person);
    }
  }
  const isMonday = new Intl.DateTimeFormat('en', {
    weekday: 'short',
    timeZone: zoneOfAccount(service, campaign.accountId),
  }).format(at);
  // How much so few have answered says what one of them did.
  if (!campaign.weeklyRecap || figures.withheld || isMonday !== 'Mon') return;
  const count = answers.filter(({ at: then }) => then >= at - 7 * DAY).length;
  const locale = resolveLocale(service.accounts.find(campaign.accountId)?.locale);
  const title = RECAP[locale].replace('{{n}}', `${count}`).replace('{{name}}', () => campaign.name);
  notify(service, campaign.accountId, {
    topic: 'cadence.result',
    title,
    url: `/revision/campaigns/${id}`,
    item: {
      kind: 'team',
      title,
      payload: {
        reason: 'recap',
        campaignId: id,
        retention: figures.retention,
        adherence: figures.adherence,
        atRisk: figures.atRisk.length,
      },
    },
  });
};

export const campaignMornings = { [KIND]: look };
