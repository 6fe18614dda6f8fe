import { cardContents, type CardContents } from '@dovrane/engines/lessons/cards/card.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { isDeepStrictEqual } from 'node:util';
import * as v from 'valibot';
import { searchText } from '../../common/searchText.ts';
import { sentencesOf } from '../../common/sentences.ts';
import type { StoredCard } from '../decks.ts';
import { changesBy } from '../example/changedCards.ts';
import { answerOf, sentenceOf, type Stretch } from '../example/textCards.ts';

export interface Compared {
  before: readonly Stretch[];
  after: readonly Stretch[];
}

/** A card with its new wording. */
export interface NewWording {
  card: StoredCard;
  after: CardContents;
}

/** The passages that no longer stand there as they did, by their headings. */
export function changedPassages({ before, after }: Compared): { was: string; is: string }[] {
  const now = sectionsOf(after);
  return [...sectionsOf(before)].flatMap(([heading, was]) => {
    const is = now.get(heading) ?? '';
    return searchText(was) === searchText(is) ? [] : [{ heading, was, is }];
  });
}

/** Those that name something that has changed: their own sentence, their answer, or the place where they were found. */
export function touchedCards(cards: readonly StoredCard[], compared: Compared): StoredCard[] {
  const was = searchText(textOf(compared.before));
  const is = searchText(textOf(compared.after));
  const isGone = (text: string) => was.includes(searchText(text)) && !is.includes(searchText(text));
  const sections = { was: sectionsOf(compared.before), is: sectionsOf(compared.after) };
  return cards.filter(({ contents, source }) => {
    const said = sentenceOf(contents);
    if (said) return isGone(said.sentence);
    const answer = answerOf(contents);
    if (answer !== undefined && isGone(answer)) return true;
    return [...sections.was].some(
      ([heading, text]) =>
        heading !== '' &&
        source?.locator?.includes(heading) === true &&
        searchText(text) !== searchText(sections.is.get(heading) ?? ''),
    );
  });
}

/** What can be said without a language model: sentences that were changed, and answers that were replaced in theirs. */
export function wordedByText(
  touched: readonly StoredCard[],
  compared: Compared,
  locale: Locale,
): NewWording[] {
  const { changed } = changesBy(touched, compared.after, locale, 0);
  return touched.flatMap((card) => {
    const after =
      changed.find(({ id }) => id === card.id)?.contents ?? withNewAnswer(card.contents, compared);
    return after && !isDeepStrictEqual(after, card.contents) ? [{ card, after }] : [];
  });
}

/** So much of a sentence has to be there around the answer for it to be the same one. */
const LEAST_AROUND = 20;

function withNewAnswer(contents: CardContents, { before, after }: Compared) {
  if (contents.kind !== 'basic') return undefined;
  const answer = contents.back.replace(/[.\s]+$/, '');
  const old = linesOf(before).filter((sentence) => sentence.split(answer).length === 2);
  const [head = '', tail = ''] = old.length === 1 ? (old[0]?.split(answer) ?? []) : [];
  if (head.length + tail.length < LEAST_AROUND) return undefined;
  const found = linesOf(after).filter(
    (one) => one.length > head.length + tail.length && one.startsWith(head) && one.endsWith(tail),
  );
  const [now] = found;
  if (now === undefined || found.length > 1) return undefined;
  const back = now.slice(head.length, now.length - tail.length);
  const read = v.safeParse(cardContents, { ...contents, back });
  return read.success ? read.output : undefined;
}

const textOf = (stretches: readonly Stretch[]) => stretches.map(({ text }) => text).join('\n');

const linesOf = (stretches: readonly Stretch[]): string[] =>
  textOf(stretches).split('\n').flatMap(sentencesOf);

const sectionsOf = (stretches: readonly Stretch[]): Map<string, string> =>
  new Map(
    [...Map.groupBy(stretches, ({ heading }) => heading)].map(([heading, all]) => [
      heading,
      textOf(all),
    ]),
  );
