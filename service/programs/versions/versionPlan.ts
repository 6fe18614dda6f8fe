import { layOut } from '@dovrane/engines/goals/versions/layOut.ts';
import type { VersionDeck, VersionPlan } from '@dovrane/engines/goals/versions/plans.ts';
import * as v from 'valibot';
import type { Service } from '../../common/service.ts';
import type { StoredVersion } from '../stored.ts';

/** A version for somebody who begins on that day, with the cards that it hands out. */
export function versionPlanOf(
  service: Service,
  { id, spec }: StoredVersion,
  start: string,
): VersionPlan {
  const { goal, tracks } = layOut(spec, start);
  const decks = decksOfVersion(service, id);
  return {
    goal,
    tracks: tracks.map((track) => ({
      ...track,
      items: track.items.map((item) => {
        const deck = decks.get(item.deckKey ?? '');
        return { ...item, ...(deck && { deck }) };
      }),
    })),
  };
}

const cardRows = v.array(
  v.object({
    key: v.string(),
    deckId: v.string(),
    name: v.string(),
    card: v.nullable(v.string()),
    says: v.nullable(v.string()),
  }),
);

/** By their keys in the plan. */
function decksOfVersion(
  { database: { sql } }: Service,
  versionId: string,
): ReadonlyMap<string, VersionDeck> {
  const rows = v.parse(
    cardRows,
    sql.all`SELECT key, d.id AS deckId, d.name, learnt_as AS card, c.contents AS says
      FROM program_decks AS p JOIN decks AS d ON d.id = p.deck_id
      LEFT JOIN deck_cards AS c ON c.deck_id = d.id WHERE version_id = ${versionId}`,
  );
  const decks = new Map<string, VersionDeck & { cards: Map<string, string> }>();
  for (const { key, deckId: id, name, card, says } of rows) {
    const deck = decks.get(key) ?? { id, name, cards: new Map<string, string>() };
    if (card !== null && says !== null) deck.cards.set(card, says);
    decks.set(key, deck);
  }
  return decks;
}
