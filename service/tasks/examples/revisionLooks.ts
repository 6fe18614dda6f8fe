import { deckHref } from '#lib/core/routes/revision.ts';
import { words } from '../../area/words.ts';
import { plain } from '../../common/plain.ts';
import {
  drawnCards,
  lastRevised,
  missedSince,
  type AskedAndAnswered,
} from '../../revision/answeredCards.ts';
import { revisedDecks } from '../../revision/decks.ts';
import { dueCardIds, dueCounts } from '../../revision/due.ts';
import { retentionReport } from '../../revision/retention.ts';
import { counted, DAY, lineOf, MOST, type Found, type Look, type Looking } from './look.ts';

/** How many cards of each deck wait, the fullest first. */
function waiting({ service, accountId }: Looking) {
  const due = Map.groupBy(dueCardIds(service, accountId).values(), (deckId) => deckId);
  return revisedDecks(service, accountId)
    .map(({ id, name, createdAt }) => ({ id, name, createdAt, count: due.get(id)?.length ?? 0 }))
    .filter(({ count }) => count > 0)
    .toSorted((one, other) => other.count - one.count);
}

export const cardsToday: Look = (looking) => {
  const { service, accountId, locale } = looking;
  const decks = waiting(looking);
  if (decks.length === 0) return undefined;
  const { count, paceSeconds } = dueCounts(service, accountId);
  const minutes = paceSeconds === null ? 0 : Math.max(1, Math.round((count * paceSeconds) / 60));
  return {
    title: counted(CARDS_TODAY, locale, count),
    lines: [
      ...(minutes > 0 ? [`- ${counted(MINUTES, locale, minutes)}`] : []),
      ...decks.slice(0, MOST).map(({ id, name, count }) => lineOf(name, deckHref(id), count)),
    ],
  };
};

export const missedCards: Look = ({ service, accountId, locale, at }) => {
  const missed = missedSince(service, accountId, at - 7 * DAY);
  return missed.length === 0
    ? undefined
    : questionsWith(missed, ANSWERS[locale], counted(MISSED, locale, missed.length));
};

const QUESTIONS = 3;

export const threeQuestions: Look = ({ service, accountId, locale }) => {
  const cards = drawnCards(service, accountId, QUESTIONS);
  return cards.length < QUESTIONS
    ? undefined
    : questionsWith(cards, ANSWERS[locale], THREE[locale]);
};

function questionsWith(cards: readonly AskedAndAnswered[], answers: string, title: string): Found {
  const listed = (texts: readonly string[]) => texts.map((text, at) => `${at + 1}. ${plain(text)}`);
  return {
    title,
    lines: listed(cards.map(({ question }) => question)),
    sheet: `## ${answers}\n\n${listed(cards.map(({ answer }) => answer)).join('\n')}`,
  };
}

export const revisionMonth: Look = ({ service, accountId, locale }) => {
  const { retention, decks } = retentionReport(service, accountId, 30);
  const { rate, reviews, previous } = retention;
  if (rate === null) return undefined;
  const percent = new Intl.NumberFormat(locale, { style: 'percent' });
  return {
    title: counted(REMEMBERED, locale, percent.format(rate)),
    lines: [
      `- ${counted(BEFORE, locale, previous === null ? '–' : percent.format(previous))}`,
      `- ${counted(REVIEWS, locale, reviews)}`,
      ...decks
        .filter((deck) => deck.rate !== null)
        .slice(0, MOST)
        .map(({ id, name, rate }) => lineOf(name, deckHref(id), percent.format(rate ?? 0))),
    ],
  };
};

/** After so long a deck is forgotten. */
const QUIET = 14 * DAY;

export const quietDecks: Look = (looking) => {
  const { service, accountId, locale, at, since = 0 } = looking;
  const revised = lastRevised(service, accountId);
  const quiet = waiting(looking).filter(({ id, createdAt }) => {
    const quietFrom = (revised.get(id) ?? createdAt) + QUIET;
    return quietFrom > since && quietFrom <= at;
  });
  return quiet.length === 0
    ? undefined
    : {
        title: counted(QUIET_DECKS, locale, quiet.length),
        lines: quiet.slice(0, MOST).map(({ id, name, count }) => lineOf(name, deckHref(id), count)),
      };
};

const CARDS_TODAY = words(
  'Cartes à revoir aujourd’hui',
  'Cards to revise today',
  'Karten für heute',
  'Carte da ripassare oggi',
  'Tarjetas para hoy',
  'Cartões para hoje',
);
const MINUTES = words('Minutes', 'Minutes', 'Minuten', 'Minuti', 'Minutos', 'Minutos');
const MISSED = words(
  'Cartes manquées en sept jours',
  'Cards missed in seven days',
  'Falsch beantwortete Karten in sieben Tagen',
  'Carte sbagliate in sette giorni',
  'Tarjetas falladas en siete días',
  'Cartões falhados em sete dias',
);
const THREE = words(
  'Trois questions',
  'Three questions',
  'Drei Fragen',
  'Tre domande',
  'Tres preguntas',
  'Três perguntas',
);
const ANSWERS = words('Réponses', 'Answers', 'Antworten', 'Risposte', 'Respuestas', 'Respostas');
const REMEMBERED = words(
  'Retenu en 30 jours',
  'Remembered in 30 days',
  'In 30 Tagen behalten',
  'Ricordato in 30 giorni',
  'Recordado en 30 días',
  'Lembrado em 30 dias',
);
const BEFORE = words(
  'Les 30 jours d’avant',
  'The 30 days before',
  'Die 30 Tage davor',
  'I 30 giorni prima',
  'Los 30 días anteriores',
  'Os 30 dias anteriores',
);
const REVIEWS = words('Réponses', 'Answers', 'Antworten', 'Risposte', 'Respuestas', 'Respostas');
const QUIET_DECKS = words(
  'Paquets délaissés depuis deux semaines',
  'Decks left alone for two weeks',
  'Seit zwei Wochen ruhende Stapel',
  'Mazzi trascurati da due settimane',
  'Mazos olvidados desde hace dos semanas',
  'Baralhos parados há duas semanas',
);
