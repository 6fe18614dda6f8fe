import * as v from 'valibot';
import type { PreviewDeck } from '#lib/programs/records.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { copyDeck, isSameDeck } from '../revision/deckCopies.ts';
import { findDeck } from '../revision/decks.ts';
import type { StoredVersion } from './stored.ts';

const deckRows = v.array(
  v.object({ key: v.string(), id: v.string(), name: v.string(), cards: v.number() }),
);
export type HandedDeck = v.InferOutput<typeof deckRows>[number];

/** The copies that a published version hands out, by the keys of its plan. */
export const decksOfVersion = (
  { database: { sql } }: Service,
  { id, spec }: Pick<StoredVersion, 'id' | 'spec'>,
): HandedDeck[] => {
  const rows = v.parse(
    deckRows,
    sql.all`SELECT key, decks.id, name, (SELECT count(*) FROM deck_cards
        WHERE deck_cards.deck_id = decks.id) AS cards
      FROM program_decks JOIN decks ON decks.id = program_decks.deck_id WHERE version_id = ${id}`,
  );
  return spec.decks.flatMap(({ key }) => rows.find((row) => row.key === key) ?? []);
};

/** Of a draft, the decks as they stand now. */
export function previewDecks(service: Service, version: StoredVersion): PreviewDeck[] {
  if (version.publishedAt !== null)
    return decksOfVersion(service, version).map(({ key, name, cards }) => ({ key, name, cards }));
  const { sql } = service.database;
  return version.spec.decks.map(({ key, deckId, name }) => ({
    key,
    name,
    cards: Number(
      sql.get`SELECT count(*) AS cards FROM deck_cards WHERE deck_id = ${deckId}`?.['cards'],
    ),
  }));
}

/** Copies what the author's decks say now; a deck that is gone, or says the same, is handed out as in the version before. */
export function handOutDecks(
  service: Service,
  author: string,
  draft: StoredVersion,
  before: StoredVersion | undefined,
): Refusal | undefined {
  const { sql } = service.database;
  const known = before ? decksOfVersion(service, before) : [];
  const copies: [key: string, deckId: string][] = [];
  for (const { key, deckId, name } of draft.spec.decks) {
    const original = findDeck(service, author, deckId);
    const old = known.find((deck) => deck.key === key)?.id ?? copyNamed(service, author, deckId);
    const isNew = original && !(old && isSameDeck(service, original.id, old));
    const copy = isNew ? copyDeck(service, author, original) : old;
    if (!copy)
      return refuse(409, `The deck ${name} is gone.`, { reason: 'deck_missing', subjects: [name] });
    copies.push([key, copy]);
  }
  for (const [key, deckId] of copies)
    sql.run`INSERT INTO program_decks VALUES (${draft.id}, ${key}, ${deckId})`;
  return undefined;
}

/** A deck that was made to be handed out, and has no original. */
function copyNamed({ database: { sql } }: Service, author: string, deckId: string) {
  const row = sql.get`SELECT id FROM decks WHERE id = ${deckId} AND account_id = ${author} AND is_copy`;
  return row && String(row['id']);
}

/** Those that no version names any more, and nobody revises. */
export function dropUnusedCopies({ database: { sql } }: Service, author: string): void {
  sql.run`DELETE FROM decks WHERE account_id = ${author} AND is_copy
    AND id NOT IN (SELECT deck_id FROM program_decks)
    AND id NOT IN (SELECT deck_id FROM deck_readers)`;
}

/** Whether somebody still learns with a deck in a programme; its author corrects it for the next version. */
export function isDeckTaught({ database: { sql } }: Service, deckId: string): boolean {
  const found = sql.all`SELECT 1 FROM decks AS d JOIN programs AS p ON p.account_id = d.account_id
      JOIN program_versions AS v ON v.program_id = p.id, json_each(v.spec, '$.decks') AS chosen
    WHERE d.id = ${deckId} AND chosen.value ->> 'deckId' = d.id AND EXISTS (
      SELECT 1 FROM program_enrolments AS e JOIN program_sessions AS s ON s.id = e.session_id
      WHERE e.version_id = v.id AND e.status = 'active' AND s.status <> 'ended')
    LIMIT 1`;
  return found.length > 0;
}
