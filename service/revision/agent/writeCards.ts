import { randomUUID } from 'node:crypto';
import { cardContents, cardSource } from '@dovrane/engines/lessons/cards/card.ts';
import * as v from 'valibot';
import type { ToldEvent, ToolCall } from '../../area/tool.ts';
import { cardsOf, findDeck, makeDeck, writeDeck, type NewCard, type StoredCard } from '../decks.ts';
import { linkDocuments, noteSeen } from '../sources.ts';

export interface WantedCards {
  deck?: string | undefined;
  name?: string | undefined;
  subject?: string | undefined;
  /** As an agent has described them. */
  cards: readonly Record<string, unknown>[];
  /** The ids of those that go. */
  remove: readonly string[];
}

type Written =
  | { ok: true; deckId: string; name: string; cards: number; store(): readonly ToldEvent[] }
  | { ok: false; why: string };

export const NO_DECK =
  'There is no such deck: read_cards without an id lists those that there are.';

const MOST_FAULTS = 20;
const NOT_WRITTEN = 'Nothing is written yet. Mend this, and call again with all of it:';

const aside = v.object({
  tags: v.optional(v.array(v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(60)))),
  competence: v.optional(v.nullable(v.pipe(v.string(), v.trim(), v.maxLength(120)))),
  source: v.optional(v.nullable(cardSource)),
});

/** Makes a deck, or changes one. Whoever has described a card that nobody could answer is told what is wrong with it. */
export function writeCards({ service, run }: ToolCall, wanted: WantedCards): Written {
  const { accountId, threadId } = run;
  const { deck: id, name, subject = '', cards: described, remove } = wanted;
  const deck = id === undefined ? undefined : findDeck(service, accountId, id);
  if (id !== undefined && !deck) return { ok: false, why: NO_DECK };
  if (!deck && (name === undefined || described.length === 0))
    return { ok: false, why: 'A new deck needs a name, and cards.' };

  const known = new Map(
    (deck ? cardsOf(service, deck.id) : []).map((card) => [card.id, card] as const),
  );
  const faults = remove.flatMap((card) =>
    known.has(card) ? [] : `- There is no card ${card} to remove.`,
  );
  const added: NewCard[] = [];
  const changed: StoredCard[] = [];
  for (const [at, { id: cardId, ...one }] of described.entries()) {
    const before = typeof cardId === 'string' ? known.get(cardId) : undefined;
    if (cardId !== undefined && !before) {
      faults.push(`- Card ${at + 1}: the deck has none with the id ${String(cardId)}.`);
      continue;
    }
    const contents = v.safeParse(cardContents, { ...before?.contents, ...one });
    const beside = v.safeParse(aside, one);
    if (!contents.success || !beside.success) {
      const issues = [...(contents.issues ?? []), ...(beside.issues ?? [])];
      faults.push(...issues.map((issue) => `- Card ${at + 1}: ${faultOf(issue)}`));
      continue;
    }
    const { tags = before?.tags ?? [], competence, source } = beside.output;
    if (before) {
      changed.push({
        ...before,
        contents: contents.output,
        tags,
        competence: competence === undefined ? before.competence : competence,
        source: source === undefined ? before.source : source,
      });
    } else {
      added.push({
        contents: contents.output,
        tags,
        competence: competence ?? undefined,
        source: source ?? undefined,
      });
    }
  }
  if (faults.length > 0)
    return { ok: false, why: [NOT_WRITTEN, ...faults.slice(0, MOST_FAULTS)].join('\n') };

  const deckId = deck?.id ?? randomUUID();
  return {
    ok: true,
    deckId,
    name: deck?.name ?? name ?? '',
    cards: known.size - new Set(remove).size + added.length,
    store() {
      if (deck) {
        writeDeck(service, accountId, deckId, { added, changed, removed: remove });
        noteSeen(service, deckId, added);
      } else {
        const about = { id: deckId, name: name ?? '', subject, threadId, runId: run.id };
        makeDeck(service, accountId, about, added);
        linkDocuments(service, accountId, deckId);
      }
      return [];
    },
  };
}

function faultOf(issue: v.BaseIssue<unknown>): string {
  const place = v.getDotPath(issue);
  return place === null ? issue.message : `${place}: ${issue.message}`;
}
