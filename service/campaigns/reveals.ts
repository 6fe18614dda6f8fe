import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { words } from '../area/words.ts';
import { iso } from '../common/clock.ts';
import { notFound, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { notifyAlways } from '../notifications/notices.ts';
import { nameOf } from '../settings/profile.ts';
import { peopleOf, tellCampaign, type StoredCampaign } from './campaigns.ts';

const LIFTED = words(
  '{{by}} a levé votre pseudonyme dans « {{name}} »',
  '{{by}} has lifted your pseudonym in “{{name}}”',
  '{{by}} hat Ihr Pseudonym in «{{name}}» aufgehoben',
  '{{by}} ha rivelato il tuo pseudonimo in «{{name}}»',
  '{{by}} ha levantado tu seudónimo en «{{name}}»',
  '{{by}} levantou o seu pseudónimo em «{{name}}»',
);

/** Says who somebody is. They hear of it, whatever notices they have chosen. */
export function reveal(
  service: Service,
  campaign: StoredCampaign,
  by: string,
  { pseudonym, reason }: { pseudonym: string; reason: string },
): { pseudonym: string; displayName: string | null; email: string | null } | Refusal {
  const person = peopleOf(service, campaign.id).find((one) => one.pseudonym === pseudonym);
  if (!person) return notFound('participant');
  const { database, clock, accounts } = service;
  const account = accounts.find(person.accountId);
  database.transaction(() => {
    database.sql.run`INSERT INTO campaign_reveals (campaign_id, pseudonym, reason, revealed_by, at)
      VALUES (${campaign.id}, ${pseudonym}, ${reason}, ${by}, ${clock.now()})`;
    const liftedBy = nameOf(service, by)?.name ?? '';
    const title = LIFTED[resolveLocale(account?.locale)]
      .replace('{{by}}', () => liftedBy)
      .replace('{{name}}', () => campaign.name);
    notifyAlways(service, person.accountId, {
      topic: 'revision.due',
      title,
      body: reason,
      url: '/revision',
      item: {
        kind: 'team',
        title,
        payload: { reason: 'revealed', liftedBy, statedReason: reason },
      },
    });
    tellCampaign(service, campaign.id);
  });
  const email = account?.email ?? null;
  return {
    pseudonym,
    displayName: nameOf(service, person.accountId)?.name ?? null,
    // Those whom the service plays have none.
    email: email?.endsWith('@') ? null : email,
  };
}

const revealRows = v.array(
  v.object({ pseudonym: v.string(), reason: v.string(), by: v.string(), at: v.number() }),
);

export function journalOf(service: Service, campaign: StoredCampaign, reader: string): object {
  const rows = v.parse(
    revealRows,
    service.database.sql.all`SELECT pseudonym, reason, revealed_by AS by, at FROM campaign_reveals
      WHERE campaign_id = ${campaign.id} ORDER BY at DESC`,
  );
  return {
    mayReveal: campaign.accountId === reader,
    entries: rows.map(({ by, at, ...entry }) => ({
      ...entry,
      revealedBy: nameOf(service, by)?.name ?? null,
      at: iso(at),
    })),
  };
}
