import { randomUUID } from 'node:crypto';
import { plainFront } from '@dovrane/engines/lessons/cards/front.ts';
import * as v from 'valibot';
import { deckHref } from '#lib/core/routes/revision.ts';
import { tool } from '../../area/tool.ts';
import { words } from '../../area/words.ts';
import { cardsOf, makeDeck, writeDeck } from '../decks.ts';
import { linkDocuments, noteSeen } from '../sources.ts';
import { askedAnew, changesBy } from './changedCards.ts';
import { cardMeant, deckMeant } from './meantCards.ts';
import { newerText, textToStudy } from './studiedText.ts';
import { cardsOfText } from './textCards.ts';

const MOST_CARDS = 12;
const NOTHING = 'There is no such deck, or nothing to make cards of.';

/** What the person has said, whole: it names decks, cards and files. */
const asked = v.pipe(v.string(), v.maxLength(200_000));
const files = v.optional(v.array(v.string()), []);

const ADDED = words('Nouvelles', 'New', 'Neu', 'Nuove', 'Nuevas', 'Novos');
const CHANGED = words('Modifiées', 'Changed', 'Geändert', 'Cambiate', 'Cambiadas', 'Alterados');
const REMOVED = words('Retirées', 'Removed', 'Entfernt', 'Tolte', 'Quitadas', 'Retirados');
const KEPT = words('Inchangées', 'Unchanged', 'Unverändert', 'Invariate', 'Sin cambios', 'Iguais');

/** What agents do with cards while there is no language model. */
export const studyTools = {
  cards_of_text: tool({
    does: 'Makes revision cards of a text, a file or a document.',
    played: true,
    args: v.object({ asked, pasted: asked, files, artifact: v.optional(v.string()) }),
    changes: 'files',
    async act(call, wanted) {
      const { service, run } = call;
      const found = await textToStudy(call, wanted);
      const cards = found ? cardsOfText(found.stretches, run.locale, MOST_CARDS) : [];
      if (!found || cards.length === 0) return { ok: false, output: NOTHING };
      const id = randomUUID();
      const { name } = found;
      return {
        ok: true,
        output: linkTo(name, deckHref(id)),
        facts: { total: cards.length },
        store() {
          const about = { id, name, subject: '', threadId: run.threadId, runId: run.id };
          makeDeck(service, run.accountId, about, cards);
          linkDocuments(service, run.accountId, id);
          return [];
        },
      };
    },
  }),

  card_again: tool({
    does: 'Asks in another way what one card asks.',
    played: true,
    args: v.object({ asked }),
    changes: 'files',
    act({ service, run }, { asked }) {
      const deck = deckMeant(service, run, asked);
      const cards = deck ? cardsOf(service, deck.id) : [];
      const card = cardMeant(cards, asked);
      const contents = card && askedAnew(card, cards, run.locale);
      if (!deck || !contents) return { ok: false, output: NOTHING };
      return {
        ok: true,
        output: linkTo(plainFront(contents.front), `${deckHref(deck.id)}?card=${card.id}`),
        store() {
          writeDeck(service, run.accountId, deck.id, { changed: [{ ...card, contents }] });
          return [];
        },
      };
    },
  }),

  cards_renew: tool({
    does: 'Brings a deck up to date with a newer file.',
    played: true,
    args: v.object({ asked, files, artifact: v.optional(v.string()) }),
    changes: 'files',
    async act(call, wanted) {
      const { service, run } = call;
      const deck = deckMeant(service, run, wanted.asked);
      const newer = deck && (await newerText(call, wanted));
      if (!newer) return { ok: false, output: NOTHING };
      const before = cardsOf(service, deck.id);
      const { kept, ...changes } = changesBy(before, newer.stretches, run.locale, MOST_CARDS);
      const lines = [
        [CHANGED, changes.changed.length - kept],
        [ADDED, changes.added.length],
        [REMOVED, changes.removed.length],
        [KEPT, before.length - changes.removed.length - changes.changed.length + kept],
      ] as const;
      return {
        ok: true,
        output: [
          linkTo(deck.name, deckHref(deck.id)),
          '',
          ...lines.map(([word, count]) => `- ${word[run.locale]}\u00a0: ${count}`),
        ].join('\n'),
        facts: { total: before.length },
        store() {
          writeDeck(service, run.accountId, deck.id, changes);
          noteSeen(service, deck.id, [...changes.changed, ...changes.added]);
          return [];
        },
      };
    },
  }),
};

/** Without signs that would mean something in an answer. */
const linkTo = (title: string, href: string) =>
  `[${title.replace(/\s+/g, ' ').replace(/[\\`*_[\]<>|~]/g, String.raw`\$&`)}](${href})`;
