import { randomUUID } from 'node:crypto';
import {
  cardContents,
  cardSource,
  type CardContents,
} from '@dovrane/engines/lessons/cards/card.ts';
import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { impactHref } from '#lib/core/routes/activity.ts';
import { words } from '../../area/words.ts';
import { iso } from '../../common/clock.ts';
import type { Service } from '../../common/service.ts';
import { notify } from '../../notifications/notices.ts';
import { decksOf, type StoredCard } from '../decks.ts';
import { tellRevision } from '../tellRevision.ts';

const impactRow = v.object({
  id: v.string(),
  accountId: v.string(),
  artifactId: v.string(),
  title: v.string(),
  fromVersion: v.number(),
  toVersion: v.number(),
  status: v.picklist(['asked', 'open', 'applied', 'dismissed']),
  createdAt: v.number(),
  resolvedAt: v.nullable(v.number()),
  toldAt: v.nullable(v.number()),
});
export type StoredImpact = v.InferOutput<typeof impactRow>;

const json = <Schema extends v.GenericSchema>(schema: Schema) =>
  v.pipe(v.string(), v.parseJson(), schema);

const changeRow = v.object({
  id: v.string(),
  cardId: v.string(),
  deckId: v.string(),
  before: json(cardContents),
  after: v.nullable(json(cardContents)),
  source: v.nullable(json(cardSource)),
  status: v.picklist(['pending', 'applied', 'skipped']),
});
export type StoredChange = v.InferOutput<typeof changeRow>;

export function findImpact(
  { database: { sql } }: Service,
  accountId: string,
  id: string,
): StoredImpact | undefined {
  const row = sql.get`SELECT id, account_id AS accountId, artifact_id AS artifactId, title,
      from_version AS fromVersion, to_version AS toVersion, status, created_at AS createdAt,
      resolved_at AS resolvedAt, told_at AS toldAt
    FROM impacts WHERE id = ${id} AND account_id = ${accountId}`;
  return row && v.parse(impactRow, row);
}

export const changesOf = ({ database: { sql } }: Service, impactId: string): StoredChange[] =>
  v.parse(
    v.array(changeRow),
    sql.all`SELECT id, card_id AS cardId, deck_id AS deckId, before, after, source, status
      FROM impact_changes WHERE impact_id = ${impactId} ORDER BY place`,
  );

/**
 * Notes the cards that a newer version of a document touches. It takes the place of what an earlier one has said of them, as long as
 * nobody has decided on that: what leads there leads to the newest.
 */
export function noteImpact(
  service: Service,
  impact: Pick<StoredImpact, 'accountId' | 'artifactId' | 'title' | 'fromVersion' | 'toVersion'>,
  cards: readonly StoredCard[],
  wordings: ReadonlyMap<string, CardContents>,
): string {
  const { accountId, artifactId, title, fromVersion, toVersion } = impact;
  const { database, clock } = service;
  const { sql } = database;
  return database.transaction(() => {
    const id = dropUndecided(service, accountId, artifactId) ?? randomUUID();
    sql.run`INSERT INTO impacts VALUES (${id}, ${accountId}, ${artifactId}, ${title},
      ${fromVersion}, ${toVersion}, 'asked', ${clock.now()}, NULL, NULL, NULL)`;
    for (const [place, card] of cards.entries()) {
      const after = wordings.get(card.id);
      sql.run`INSERT INTO impact_changes VALUES (${randomUUID()}, ${id}, ${place}, ${card.id},
        ${card.deckId}, ${JSON.stringify(card.contents)},
        ${after ? JSON.stringify(after) : null},
        ${card.source ? JSON.stringify(card.source) : null}, 'pending')`;
    }
    return id;
  });
}

/** Answers the id that it had. */
function dropUndecided(
  { database: { sql } }: Service,
  accountId: string,
  artifactId: string,
): string | undefined {
  const row = sql.get`DELETE FROM impacts WHERE account_id = ${accountId}
    AND artifact_id = ${artifactId} AND status IN ('asked', 'open') RETURNING id`;
  return row && String(row['id']);
}

/** The cards hold, as far as this version goes. */
export function noteNothing(
  service: Service,
  accountId: string,
  artifactId: string,
  version: number,
): void {
  service.database.transaction(() => {
    if (dropUndecided(service, accountId, artifactId) !== undefined)
      tellRevision(service, accountId);
    noteCompared(service, accountId, artifactId, version);
  });
}

const CHANGED = words(
  '«\u00a0{{title}}\u00a0» a changé',
  '“{{title}}” has changed',
  '«{{title}}» hat sich geändert',
  '«{{title}}» è cambiato',
  '«{{title}}» ha cambiado',
  '«{{title}}» mudou',
);
const TOUCHED = words(
  'Cartes à corriger\u00a0: {{n}}',
  'Cards to correct: {{n}}',
  'Zu korrigierende Karten: {{n}}',
  'Carte da correggere: {{n}}',
  'Tarjetas por corregir: {{n}}',
  'Cartões a corrigir: {{n}}',
);

/**
 * Shows the new wordings to whoever has the cards, those that were noted with them unless others are given. Cards that nothing new
 * was found for are left out; without any nobody hears of it.
 */
export function openImpact(
  service: Service,
  impact: StoredImpact,
  wordings: ReadonlyMap<string, CardContents> = notedWordings(service, impact),
): void {
  const { database, accounts } = service;
  const { id, accountId, artifactId, title, toVersion } = impact;
  database.transaction(() => {
    const { sql } = database;
    for (const { id: changeId, cardId } of changesOf(service, id)) {
      const after = wordings.get(cardId);
      if (after)
        sql.run`UPDATE impact_changes SET after = ${JSON.stringify(after)} WHERE id = ${changeId}`;
      else sql.run`DELETE FROM impact_changes WHERE id = ${changeId}`;
    }
    if (wordings.size === 0) {
      sql.run`DELETE FROM impacts WHERE id = ${id}`;
      noteCompared(service, accountId, artifactId, toVersion);
      return;
    }
    sql.run`UPDATE impacts SET status = 'open' WHERE id = ${id}`;
    const locale = resolveLocale(accounts.find(accountId)?.locale);
    const said = CHANGED[locale].replace('{{title}}', () => title);
    const summary = TOUCHED[locale].replace('{{n}}', `${wordings.size}`);
    const item = { kind: 'watch', title: said, summary, payload: { impactId: id } } as const;
    notify(service, accountId, { topic: 'cadence.result', title: said, url: impactHref(id), item });
    tellRevision(service, accountId);
  });
}

const notedWordings = (service: Service, { id }: StoredImpact) =>
  new Map(changesOf(service, id).flatMap(({ cardId, after }) => (after ? [[cardId, after]] : [])));

/** Later comparisons go on from this version. */
export function noteCompared(
  { database: { sql } }: Service,
  accountId: string,
  artifactId: string,
  version: number,
): void {
  sql.run`INSERT INTO compared_sources VALUES (${accountId}, ${artifactId}, ${version})
    ON CONFLICT DO UPDATE SET version = max(version, excluded.version)`;
}

const VERSION = words(
  'Version {{n}}',
  'Version {{n}}',
  'Version {{n}}',
  'Versione {{n}}',
  'Versión {{n}}',
  'Versão {{n}}',
);

export function wireImpact(service: Service, impact: StoredImpact): object {
  const { id, accountId, title, status, artifactId, fromVersion, toVersion } = impact;
  const locale = resolveLocale(service.accounts.find(accountId)?.locale);
  const changes = changesOf(service, id).filter(({ after }) => after !== null);
  const decks = new Map(decksOf(service, accountId).map((deck) => [deck.id, deck.name]));
  const learners = learnersOf(service, changes).length;
  return {
    id,
    title: CHANGED[locale].replace('{{title}}', () => title),
    summary: null,
    comparedTo: VERSION[locale].replace('{{n}}', `${fromVersion}`),
    status,
    createdAt: iso(impact.createdAt),
    resolvedAt: iso(impact.resolvedAt),
    changes: changes.length,
    decks: new Set(changes.map(({ deckId }) => deckId)).size,
    origin: { artifactId, title, version: toVersion },
    cohort: learners > 0 ? { members: learners, toldAt: iso(impact.toldAt) } : null,
    items: changes.map(({ before, after, ...change }) => ({
      id: change.id,
      cardId: change.cardId,
      deckId: decks.has(change.deckId) ? change.deckId : null,
      deckName: decks.get(change.deckId) ?? null,
      beforeFront: before.front,
      beforeBack: before.back,
      afterFront: after?.front ?? '',
      afterBack: after?.back ?? '',
      kind: before.kind,
      beforeBody: 'body' in before ? before.body : null,
      afterBody: after && 'body' in after ? after.body : null,
      source: change.source,
      status: change.status,
    })),
  };
}

/** Who else revises these decks. */
export function learnersOf(
  { database: { sql } }: Service,
  changes: readonly Pick<StoredChange, 'deckId'>[],
): { accountId: string; deckId: string }[] {
  const decks = JSON.stringify(changes.map(({ deckId }) => deckId));
  return v.parse(
    v.array(v.object({ accountId: v.string(), deckId: v.string() })),
    sql.all`SELECT account_id AS accountId, min(deck_id) AS deckId FROM deck_readers
      WHERE deck_id IN (SELECT value FROM json_each(${decks})) GROUP BY account_id`,
  );
}
