import type { CardKind } from '@dovrane/engines/lessons/cards/card.ts';
import * as v from 'valibot';
import { text, texts, trueOnly } from '#lib/bridge/channels/members.ts';

/** A line of what a card wants to be answered. */
export interface ScoredLine {
  text: string;
  /** A choice that is right. */
  right: boolean;
}

const listOf = <Entry extends v.GenericSchema>(entry: Entry) =>
  v.fallback(v.array(entry), () => []);

const body = v.object({
  choices: listOf(v.object({ text, correct: trueOnly })),
  blanks: listOf(v.object({ answers: texts })),
  pairs: listOf(v.object({ left: text, right: text })),
  items: texts,
});

/** What stands below the question of a card that is judged: right choices first, by their text. */
export function scoredLines(
  kind: CardKind | null,
  given: Readonly<Record<string, unknown>> | null,
  locale: string,
): ScoredLine[] {
  const { choices, blanks, pairs, items } = v.parse(body, given ?? {});
  const plain = (lines: readonly string[]) => lines.map((line) => ({ text: line, right: false }));
  switch (kind) {
    case 'mcq':
      return choices
        .map(({ text: said, correct }) => ({ text: said, right: correct }))
        .toSorted(
          (one, other) =>
            Number(other.right) - Number(one.right) || one.text.localeCompare(other.text, locale),
        );
    case 'cloze':
      return plain(blanks.map(({ answers }, at) => `${at + 1}. ${answers.join(' / ')}`));
    case 'matching':
      return plain(pairs.map(({ left, right }) => `${left} → ${right}`));
    case 'sequence':
      return plain(items.map((item, at) => `${at + 1}. ${item}`));
    default:
      return [];
  }
}

/** By it one finds a line again in the other wording. */
export const scoredLineKey = ({ text: said, right }: ScoredLine) => `${right ? '+' : '-'}${said}`;
