import type { CardContents, CardSource } from '@dovrane/engines/lessons/cards/card.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { alike, factsIn, gapsIn, type Fact } from '../../common/facts.ts';
import { searchText, wordsOf } from '../../common/searchText.ts';
import type { DeckChanges, StoredCard } from '../decks.ts';
import { withoutEnding } from './studiedText.ts';
import { answerOf, cardsOfText, clozeOf, sentenceOf, type Stretch } from './textCards.ts';

const LONGEST_CHOICE = 80;
/** So much of a sentence has to be there still for it to be the same one, changed. */
const SAME_SENTENCE = 0.6;

/** The same fact asked in another way; undefined where only somebody who understands the card could do that. */
export function askedAnew(
  { contents }: StoredCard,
  others: readonly StoredCard[],
  locale: Locale,
): CardContents | undefined {
  const said = sentenceOf(contents);
  if (said) {
    const gaps = gapsIn(said.sentence, locale);
    const next = gaps[(gaps.indexOf(said.answer) + 1) % gaps.length];
    if (next !== undefined && next !== said.answer) return clozeOf(said.sentence, next);
  }
  const answer = answerOf(contents);
  if (answer === undefined || contents.kind === 'cloze') return undefined;
  const { front, back } = contents;
  if (contents.kind === 'mcq')
    return { kind: 'basic', front, back: [answer, back].filter(Boolean).join('\n\n') };
  const wrong = alike(
    answer,
    others.flatMap((other) => answerOf(other.contents) ?? []),
  ).filter((text) => text.length <= LONGEST_CHOICE);
  if (answer.length > LONGEST_CHOICE || wrong.length < 2) return undefined;
  const choices = [answer, ...wrong].map((text, at) => ({ text, correct: at === 0 }));
  return { kind: 'mcq', front, back: '', body: { choices } };
}

/**
 * What a newer text changes in a deck. Cards whose sentence stands there still only get their new place. Those of other
 * sources, and those that were written freely, stay as they are.
 */
export function changesBy(
  cards: readonly StoredCard[],
  stretches: readonly Stretch[],
  locale: Locale,
  most: number,
): Required<DeckChanges> & { kept: number } {
  const facts = factsIn(stretches, locale);
  const followed = cards.flatMap((card) => {
    const said = sentenceOf(card.contents);
    return said ? [{ card, ...said, found: closest(said.sentence, facts) }] : [];
  });
  const replaced = replacedSource(followed);
  const changes = { added: [], changed: [], removed: [], kept: 0 } as {
    added: ReturnType<typeof cardsOfText>;
    changed: StoredCard[];
    removed: string[];
    kept: number;
  };
  for (const { card, sentence, answer, found } of followed) {
    if (card.source?.title !== replaced) continue;
    if (!found) {
      changes.removed.push(card.id);
      continue;
    }
    const { fact } = found;
    const source = sameSource(card.source, fact.stretch.source);
    const isSame = searchText(fact.sentence) === searchText(sentence);
    if (isSame) changes.kept += 1;
    const contents = isSame
      ? card.contents
      : clozeOf(fact.sentence, gapFor(fact, sentence, answer));
    changes.changed.push({ ...card, contents, source });
  }
  const covered = new Set(cards.map(({ competence }) => competence ?? ''));
  const unasked = stretches.filter(({ heading }) => heading && !covered.has(heading));
  return { ...changes, added: cardsOfText(unasked, locale, most) };
}

/** A document and the file that was made of it have one name: then it stays that of the deck, which may be linked by it. */
function sameSource(before: CardSource | null, now: CardSource | undefined): CardSource | null {
  if (!before || !now) return now ?? before;
  const isSame = withoutEnding(before.title) === withoutEnding(now.title);
  return isSame ? { ...now, title: before.title } : now;
}

interface Followed {
  card: StoredCard;
  found: { fact: Fact<Stretch>; share: number } | undefined;
}

/** The one of which most is found again: a deck may have others, of which this text says nothing. */
function replacedSource(followed: readonly Followed[]): string | undefined {
  const groups = [...Map.groupBy(followed, ({ card }) => card.source?.title)];
  const foundIn = (group: readonly Followed[]) => group.filter(({ found }) => found).length;
  return groups.toSorted(([, one], [, other]) => foundIn(other) - foundIn(one))[0]?.[0];
}

function closest(sentence: string, facts: readonly Fact<Stretch>[]): Followed['found'] {
  const words = new Set(wordsOf(sentence));
  let best: Followed['found'];
  for (const fact of facts) {
    const others = new Set(wordsOf(fact.sentence));
    const share = words.intersection(others).size / words.union(others).size;
    if (share >= SAME_SENTENCE && share > (best?.share ?? 0)) best = { fact, share };
  }
  return best;
}

/** What is new in the sentence is what has to be learnt; else the same is asked as before. */
function gapFor({ gaps, sentence }: Fact<Stretch>, before: string, answer: string): string {
  const old = new Set(wordsOf(before));
  const fresh = gaps.find((gap) => wordsOf(gap).some((word) => !old.has(word)));
  return fresh ?? gaps.find((gap) => gap === answer) ?? gaps[0] ?? sentence;
}
