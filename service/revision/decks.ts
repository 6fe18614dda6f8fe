import { randomUUID } from 'node:crypto';
import {
  cardContents,
  cardSource,
  type CardContents,
  type CardSource,
} from '@dovrane/engines/lessons/cards/card.ts';
import * as v from 'valibot';
import { EXPORT_FORMATS } from '#lib/revision/channels.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { tellRevision } from './tellRevision.ts';

export interface StoredDeck {
  id: string;
  /** Whose it is; others may revise it too. Nobody's, of a copy that was handed out. */
  accountId: string | null;
  name: string;
  subject: string;
  threadId: string | null;
  runId: string | null;
  createdAt: number;
  exportedAt: number | null;
  exportedFormat: (typeof EXPORT_FORMATS)[number] | null;
  cards: number;
}

export interface StoredCard {
  id: string;
  deckId: string;
  contents: CardContents;
  tags: string[];
  competence: string | null;
  source: CardSource | null;
  updatedAt: number;
}

export interface NewCard {
  contents: CardContents;
  tags?: readonly string[];
  competence?: string | undefined;
  source?: CardSource | null | undefined;
}

interface NewDeck extends Pick<StoredDeck, 'name' | 'subject' | 'threadId' | 'runId'> {
  /** Made when it is missing. */
  id?: string;
  /** For others to revise: nobody changes it any more. */
  isCopy?: boolean;
}

const deckRow = v.object({
  id: v.string(),
  accountId: v.nullable(v.string()),
  name: v.string(),
  subject: v.string(),
  threadId: v.nullable(v.string()),
  runId: v.nullable(v.string()),
  createdAt: v.number(),
  exportedAt: v.nullable(v.number()),
  exportedFormat: v.nullable(v.picklist(EXPORT_FORMATS)),
  cards: v.number(),
});

const json = <Schema extends v.GenericSchema>(schema: Schema) =>
  v.pipe(v.string(), v.parseJson(), schema);
const cardRow = v.object({
  id: v.string(),
  deckId: v.string(),
  contents: json(cardContents),
  tags: json(v.array(v.string())),
  competence: v.nullable(v.string()),
  source: v.nullable(json(cardSource)),
  updatedAt: v.number(),
});

/** A person's own decks, the newest first. */
export const decksOf = (service: Service, accountId: string): StoredDeck[] =>
  revisedDecks(service, accountId).filter((deck) => deck.accountId === accountId);

/** With those of others that they revise. */
export const revisedDecks = ({ database: { sql } }: Service, accountId: string): StoredDeck[] =>
  v.parse(
    v.array(deckRow),
    sql.all`SELECT id, iif(is_copy, NULL, account_id) AS accountId, name, subject, thread_id AS threadId, run_id AS runId,
        created_at AS createdAt, exported_at AS exportedAt, exported_format AS exportedFormat,
        (SELECT count(*) FROM deck_cards WHERE deck_id = decks.id) AS cards
      FROM decks WHERE (account_id = ${accountId} AND NOT is_copy)
        OR id IN (SELECT deck_id FROM deck_readers WHERE account_id = ${accountId})
      ORDER BY created_at DESC, id`,
  );

export const findDeck = (
  service: Service,
  accountId: string,
  deckId: string,
): StoredDeck | undefined => decksOf(service, accountId).find(({ id }) => id === deckId);

export const cardsOf = ({ database: { sql } }: Service, deckId: string): StoredCard[] =>
  v.parse(
    v.array(cardRow),
    sql.all`SELECT id, deck_id AS deckId, contents, tags, competence, source, updated_at AS updatedAt
      FROM deck_cards WHERE deck_id = ${deckId} ORDER BY place, id`,
  );

/** A card that somebody revises: of their own decks, or of those that they were given. */
export function findCard(
  { database: { sql } }: Service,
  accountId: string,
  cardId: string,
): StoredCard | undefined {
  const row = sql.get`SELECT id, deck_id AS deckId, contents, tags, competence, source,
      updated_at AS updatedAt FROM deck_cards
    WHERE id = ${cardId} AND (deck_id IN (SELECT id FROM decks WHERE account_id = ${accountId} AND NOT is_copy)
      OR deck_id IN (SELECT deck_id FROM deck_readers WHERE account_id = ${accountId}))`;
  return row && v.parse(cardRow, row);
}

export function makeDeck(
  service: Service,
  accountId: string,
  { id = randomUUID(), isCopy = false, ...deck }: NewDeck,
  cards: readonly NewCard[],
): StoredDeck {
  const { database, clock } = service;
  const createdAt = clock.next();
  return database.transaction(() => {
    database.sql
      .run`INSERT INTO decks (id, account_id, name, subject, thread_id, run_id, created_at, is_copy)
      VALUES (${id}, ${accountId}, ${deck.name}, ${deck.subject}, ${deck.threadId}, ${deck.runId},
        ${createdAt}, ${Number(isCopy)})`;
    addCards(service, id, cards);
    tellRevision(service, accountId, id);
    const fresh = { exportedAt: null, exportedFormat: null, cards: cards.length };
    return { id, accountId, ...deck, createdAt, ...fresh };
  });
}

/** At the end of a deck, in their order. */
export function addCards(service: Service, deckId: string, cards: readonly NewCard[]): string[] {
  const { database, clock } = service;
  return database.transaction(() => {
    const last = database.sql.get`SELECT coalesce(max(place), -1) AS place FROM deck_cards
      WHERE deck_id = ${deckId}`;
    return cards.map(({ contents, tags = [], competence = null, source }, at) => {
      const id = randomUUID();
      database.sql.run`INSERT INTO deck_cards (id, deck_id, place, kind, contents, tags, competence,
          source, updated_at) VALUES (${id}, ${deckId},
        ${Number(last?.['place']) + 1 + at}, ${contents.kind}, ${JSON.stringify(contents)},
        ${JSON.stringify(tags)}, ${competence}, ${source ? JSON.stringify(source) : null},
        ${clock.now()})`;
      return id;
    });
  });
}

/** What people have learnt of it stays. */
export function changeCard(
  service: Service,
  accountId: string,
  cardId: string,
  changes: { front?: string; back?: string; tags?: readonly string[]; contents?: CardContents },
): StoredCard | Refusal {
  const card = ownCard(service, accountId, cardId);
  if (!card) return notFound('card');
  const { front, back, tags = card.tags } = changes;
  const wanted = changes.contents ?? {
    ...card.contents,
    ...(front !== undefined && { front }),
    ...(back !== undefined && { back }),
  };
  const checked = v.safeParse(cardContents, wanted);
  if (!checked.success) return refuse(422, checked.issues.map(({ message }) => message).join('; '));
  const changed = { ...card, contents: checked.output, tags: [...tags] };
  writeDeck(service, accountId, card.deckId, { changed: [changed] });
  return changed;
}

export interface DeckChanges {
  added?: readonly NewCard[];
  changed?: readonly StoredCard[];
  removed?: readonly string[];
}

/** All at once, so that open pages hear of it once. What people have learnt of changed cards stays. */
export function writeDeck(
  service: Service,
  accountId: string,
  deckId: string,
  { added = [], changed = [], removed = [] }: DeckChanges,
): void {
  const { database, clock } = service;
  database.transaction(() => {
    for (const { id, contents, tags, competence, source } of changed) {
      database.sql.run`UPDATE deck_cards SET kind = ${contents.kind},
        contents = ${JSON.stringify(contents)}, tags = ${JSON.stringify(tags)},
        competence = ${competence}, source = ${source ? JSON.stringify(source) : null},
        updated_at = ${clock.now()} WHERE id = ${id} AND deck_id = ${deckId}`;
    }
    for (const id of removed)
      database.sql.run`DELETE FROM deck_cards WHERE id = ${id} AND deck_id = ${deckId}`;
    addCards(service, deckId, added);
    tellRevision(service, accountId, deckId);
  });
}

export function removeCard(
  service: Service,
  accountId: string,
  cardId: string,
): StoredCard | Refusal {
  const card = ownCard(service, accountId, cardId);
  if (!card) return notFound('card');
  writeDeck(service, accountId, card.deckId, { removed: [cardId] });
  return card;
}

export function removeDeck(service: Service, accountId: string, deckId: string): void {
  service.database.transaction(() => {
    service.database.sql.run`DELETE FROM decks WHERE id = ${deckId} AND account_id = ${accountId}`;
    tellRevision(service, accountId, deckId);
  });
}

export function noteExported(
  service: Service,
  accountId: string,
  deckId: string,
  format: (typeof EXPORT_FORMATS)[number],
): void {
  service.database.transaction(() => {
    service.database.sql.run`UPDATE decks SET exported_at = ${service.clock.now()},
      exported_format = ${format} WHERE id = ${deckId}`;
    tellRevision(service, accountId, deckId);
  });
}

/** Only whose deck it is may change one. */
function ownCard(service: Service, accountId: string, cardId: string): StoredCard | undefined {
  const card = findCard(service, accountId, cardId);
  return card && findDeck(service, accountId, card.deckId) ? card : undefined;
}
