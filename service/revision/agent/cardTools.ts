import * as v from 'valibot';
import { deckHref } from '#lib/core/routes/revision.ts';
import { tool } from '../../area/tool.ts';
import { cardsOf, decksOf, findDeck } from '../decks.ts';
import { NO_DECK, writeCards } from './writeCards.ts';

const MOST_READ = 50;

/** How agents make cards, and look after them. What a card is made of stands in their skill. */
export const cardTools = {
  read_cards: tool({
    does: 'Lists the decks of revision cards, or reads the cards of one.',
    args: v.object({
      deck: v.optional(v.pipe(v.string(), v.description('Its id'))),
      from: v.optional(v.pipe(v.number(), v.integer(), v.minValue(1)), 1),
    }),
    act({ service, run: { accountId } }, { deck: id, from }) {
      if (id === undefined) {
        const decks = decksOf(service, accountId);
        const lines = decks.map(({ id, name, cards }) => JSON.stringify({ deck: id, name, cards }));
        return {
          ok: true,
          output: lines.join('\n') || 'There are none yet.',
          facts: { total: decks.length },
        };
      }
      if (!findDeck(service, accountId, id)) return { ok: false, output: NO_DECK };
      const cards = cardsOf(service, id);
      const read = cards.slice(from - 1, from - 1 + MOST_READ);
      const lines = read.map(({ id, contents, tags, competence, source }) =>
        JSON.stringify({ id, ...contents, tags, competence, source }),
      );
      const next = from + read.length;
      const more = next <= cards.length ? [`There are ${cards.length}: go on from ${next}.`] : [];
      return {
        ok: true,
        output: [...lines, ...more].join('\n') || 'It has no cards.',
        facts: { total: read.length },
      };
    },
  }),

  cards_write: tool({
    does: 'Makes a deck of revision cards, or changes one. Read the skill “Revision cards” first.',
    args: v.object({
      deck: v.optional(v.pipe(v.string(), v.description('The id; none for a new one'))),
      name: v.optional(v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(120))),
      subject: v.optional(v.pipe(v.string(), v.trim(), v.maxLength(80))),
      cards: v.optional(v.pipe(v.array(v.record(v.string(), v.unknown())), v.maxLength(200)), []),
      remove: v.optional(v.pipe(v.array(v.string()), v.description('Ids of cards')), []),
    }),
    ownWords: true,
    changes: 'files',
    takes({ service, run }, { deck: id, remove }) {
      const deck = id === undefined ? undefined : findDeck(service, run.accountId, id);
      const isTaken = deck && deck.runId !== run.id && remove.length > 0;
      return isTaken ? [{ name: deck.name, how: 'delete' }] : [];
    },
    act(call, wanted) {
      const written = writeCards(call, wanted);
      if (!written.ok) return { ok: false, output: written.why };
      const { deckId, name, cards, store } = written;
      return {
        ok: true,
        output: `The deck [${name}](${deckHref(deckId)}) has ${cards} cards now; its id is ${deckId}.`,
        facts: { total: wanted.cards.length },
        store,
      };
    },
  }),
};
