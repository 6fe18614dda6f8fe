import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { isDeepStrictEqual } from 'node:util';
import { revisionDeckHref } from '#lib/core/routes/revision.ts';
import { words } from '../../area/words.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { notify } from '../../notifications/notices.ts';
import { addCards, findCard, findDeck, writeDeck } from '../decks.ts';
import { noteSeen } from '../sources.ts';
import {
  changesOf,
  findImpact,
  learnersOf,
  noteCompared,
  type StoredChange,
  type StoredImpact,
} from './impacts.ts';

const OVER = refuse(409, 'This was decided already.', { reason: 'resolved' });

/** Takes the new wordings over. A card that was edited meanwhile stays, and gets the new wording as a copy beside it. */
export function applyImpact(
  service: Service,
  accountId: string,
  id: string,
): { applied: number; skipped: number; copies: number } | Refusal {
  const impact = findImpact(service, accountId, id);
  if (!impact) return notFound('impact');
  if (impact.status !== 'open') return OVER;
  return service.database.transaction(() => {
    const done = changesOf(service, id).map((change) => {
      const outcome = applyChange(service, accountId, change);
      service.database.sql.run`UPDATE impact_changes
        SET status = ${outcome === 'skipped' ? 'skipped' : 'applied'} WHERE id = ${change.id}`;
      return outcome;
    });
    resolve(service, impact, 'applied');
    const count = (outcome: string) => done.filter((one) => one === outcome).length;
    const skipped = count('skipped');
    return { applied: done.length - skipped, skipped, copies: count('copied') };
  });
}

export function dismissImpact(service: Service, accountId: string, id: string): object | Refusal {
  const impact = findImpact(service, accountId, id);
  if (!impact) return notFound('impact');
  if (impact.status !== 'open') return OVER;
  service.database.transaction(() => resolve(service, impact, 'dismissed'));
  return {};
}

function resolve(
  service: Service,
  { id, accountId, artifactId, toVersion }: StoredImpact,
  status: 'applied' | 'dismissed',
): void {
  const now = service.clock.now();
  service.database.sql.run`UPDATE impacts SET status = ${status}, resolved_at = ${now}
    WHERE id = ${id}`;
  noteCompared(service, accountId, artifactId, toVersion);
}

function applyChange(
  service: Service,
  accountId: string,
  { cardId, deckId, before, after, source }: StoredChange,
): 'changed' | 'copied' | 'skipped' {
  const card = findCard(service, accountId, cardId);
  if (!card || !after || !findDeck(service, accountId, deckId)) return 'skipped';
  if (isDeepStrictEqual(card.contents, after)) return 'skipped';
  noteSeen(service, deckId, [{ source }]);
  if (isDeepStrictEqual(card.contents, before)) {
    writeDeck(service, accountId, deckId, { changed: [{ ...card, contents: after }] });
    return 'changed';
  }
  const { tags, competence } = card;
  const copy = { contents: after, tags, competence: competence ?? undefined, source: card.source };
  const [copyId = ''] = addCards(service, deckId, [copy]);
  placeBehind(service, deckId, copyId, cardId);
  // Open pages hear of it.
  writeDeck(service, accountId, deckId, {});
  return 'copied';
}

function placeBehind(
  { database: { sql } }: Service,
  deckId: string,
  cardId: string,
  other: string,
): void {
  const place = Number(sql.get`SELECT place FROM deck_cards WHERE id = ${other}`?.['place']) + 1;
  sql.run`UPDATE deck_cards SET place = place + 1 WHERE deck_id = ${deckId} AND place >= ${place}`;
  sql.run`UPDATE deck_cards SET place = ${place} WHERE id = ${cardId}`;
}

const CORRECTED = words(
  'Des cartes que vous révisez ont été corrigées',
  'Cards that you revise were corrected',
  'Karten, die Sie wiederholen, wurden korrigiert',
  'Alcune carte che ripassi sono state corrette',
  'Se han corregido tarjetas que repasas',
  'Foram corrigidos cartões que está a rever',
);

/** Tells whoever else revises the cards, once, and only of what was taken over. */
export function tellLearners(
  service: Service,
  accountId: string,
  id: string,
): { members: number } | Refusal {
  const impact = findImpact(service, accountId, id);
  if (!impact) return notFound('impact');
  if (impact.status !== 'applied' || impact.toldAt !== null) return OVER;
  const changes = changesOf(service, id).filter(({ status }) => status === 'applied');
  const learners = learnersOf(service, changes);
  return service.database.transaction(() => {
    service.database.sql.run`UPDATE impacts SET told_at = ${service.clock.now()} WHERE id = ${id}`;
    for (const { accountId: learner, deckId } of learners) {
      const title = CORRECTED[resolveLocale(service.accounts.find(learner)?.locale)];
      const payload = { reason: 'corrected', deckId, cards: changes.length };
      notify(service, learner, {
        topic: 'revision.due',
        title,
        url: revisionDeckHref(deckId),
        item: { kind: 'team', title, payload },
      });
    }
    return { members: learners.length };
  });
}
