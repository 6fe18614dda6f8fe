import { cardContents, type CardContents } from '@dovrane/engines/lessons/cards/card.ts';
import { plainFront } from '@dovrane/engines/lessons/cards/front.ts';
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

/** What can be said without a language model: answers that were replaced in their sentence, and sentences that were changed. */
export function wordedByText(
  touched: readonly StoredCard[],
  compared: Compared,
  locale: Locale,
): NewWording[] {
  const { changed } = changesBy(touched, compared.after, locale, 0);
  return touched.flatMap((card) => {
    const { contents } = card;
    const other = changed.find(({ id }) => id === card.id)?.contents;
    // A choice whose whole sentence has changed needs other choices, too.
    const after =
      withNewAnswer(contents, compared) ??
      (other?.kind === contents.kind ? { ...other, back: contents.back } : undefined);
    return after && !isDeepStrictEqual(after, contents) ? [{ card, after }] : [];
  });
}

/** So much of a sentence has to be there around the answer for it to be the same one. */
const LEAST_AROUND = 20;

/** The same question, when the text now has something else where its answer stood. */
function withNewAnswer(contents: CardContents, compared: Compared): CardContents | undefined {
  const answer = answerOf(contents)?.replace(/[.\s]+$/, '');
  if (answer === undefined) return undefined;
  const asked = sentenceOf(contents)
    ? plainFront(contents.front).split('…')
    : aroundOnly(answer, compared.before);
  const now = asked && between(asked, compared.after);
  if (now === undefined) return undefined;
  const read = v.safeParse(cardContents, answeredBy(contents, now));
  return read.success ? read.output : undefined;
}

function answeredBy(contents: CardContents, answer: string): unknown {
  if (contents.kind === 'cloze') return { ...contents, body: { blanks: [{ answers: [answer] }] } };
  if (contents.kind !== 'mcq') return { ...contents, back: answer };
  const wrong = contents.body.choices.filter(({ text, correct }) => !correct && text !== answer);
  return { ...contents, body: { choices: [{ text: answer, correct: true }, ...wrong] } };
}

/** What stands before and after a text, when a single sentence has it. */
function aroundOnly(text: string, stretches: readonly Stretch[]): string[] | undefined {
  const found = linesOf(stretches)
    .map((sentence) => sentence.split(text))
    .filter(({ length }) => length === 2);
  return found.length === 1 ? found[0] : undefined;
}

/** What a single sentence has between these two pieces. */
function between([head = '', tail = '']: readonly string[], stretches: readonly Stretch[]) {
  const around = head.length + tail.length;
  if (around < LEAST_AROUND) return undefined;
  const found = linesOf(stretches).filter(
    (one) => one.length > around && one.startsWith(head) && one.endsWith(tail),
  );
  return found.length === 1 ? found[0]?.slice(head.length, -tail.length || undefined) : undefined;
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
