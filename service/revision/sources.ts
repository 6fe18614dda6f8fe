import * as v from 'valibot';
import { accessTo } from '../artifacts/access.ts';
import { findArtifact } from '../artifacts/artifacts.ts';
import { notFound, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { cardsOf, findDeck, type NewCard } from './decks.ts';
import { tellRevision } from './tellRevision.ts';

const linkRows = v.array(
  v.object({ title: v.string(), artifactId: v.string(), versionSeen: v.number() }),
);

/** What the cards of a deck come from, in their order, with the documents that stand for it. */
export function sourcesOf(service: Service, accountId: string, deckId: string): object[] | Refusal {
  if (!findDeck(service, accountId, deckId)) return notFound('deck');
  const links = v.parse(
    linkRows,
    service.database.sql.all`SELECT title, artifact_id AS artifactId, version_seen AS versionSeen
      FROM deck_sources WHERE deck_id = ${deckId}`,
  );
  const titles = new Set(cardsOf(service, deckId).flatMap(({ source }) => source?.title ?? []));
  return [...titles].map((title) => {
    const link = links.find((one) => one.title === title);
    const document = link && findArtifact(service, link.artifactId);
    // Nobody learns what became of a document that they may read no more.
    if (!link || !document || !accessTo(service, document, accountId)) return { title };
    const { artifactId, versionSeen } = link;
    const { title: documentTitle, headVersion } = document;
    return { title, artifactId, documentTitle, versionSeen, headVersion };
  });
}

export function linkSource(
  service: Service,
  accountId: string,
  deckId: string,
  link: { title: string; artifactId: string | null; instruction?: string },
): object[] | Refusal {
  const { title, artifactId, instruction = '' } = link;
  if (!findDeck(service, accountId, deckId)) return notFound('deck');
  const document = artifactId === null ? undefined : findArtifact(service, artifactId);
  if (artifactId !== null && !(document && accessTo(service, document, accountId)))
    return notFound('document');
  service.database.transaction(() => {
    const { sql } = service.database;
    if (document)
      sql.run`INSERT OR REPLACE INTO deck_sources
        VALUES (${deckId}, ${title}, ${document.id}, ${document.headVersion}, ${instruction})`;
    else sql.run`DELETE FROM deck_sources WHERE deck_id = ${deckId} AND title = ${title}`;
    tellRevision(service, accountId, deckId);
  });
  return sourcesOf(service, accountId, deckId);
}

/** The documents of the person that the cards of a new deck name as their sources stand for them from the beginning. */
export function linkDocuments(service: Service, accountId: string, deckId: string): void {
  const { sql } = service.database;
  const titles = new Set(cardsOf(service, deckId).flatMap(({ source }) => source?.title ?? []));
  for (const title of titles) {
    sql.run`INSERT OR IGNORE INTO deck_sources
      SELECT ${deckId}, ${title}, id, head_version, '' FROM artifacts
      WHERE account_id = ${accountId} AND kind = 'document' AND title = ${title} AND deleted_at IS NULL
      ORDER BY updated_at DESC LIMIT 1`;
  }
}

/** Whoever writes new cards on a linked document has read its newest version. */
export function noteSeen(
  service: Service,
  deckId: string,
  cards: readonly Pick<NewCard, 'source'>[],
): void {
  const { sql } = service.database;
  for (const title of new Set(cards.flatMap(({ source }) => source?.title ?? []))) {
    sql.run`UPDATE deck_sources SET version_seen = max(version_seen,
        coalesce((SELECT head_version FROM artifacts WHERE id = artifact_id), 0))
      WHERE deck_id = ${deckId} AND title = ${title}`;
  }
}
