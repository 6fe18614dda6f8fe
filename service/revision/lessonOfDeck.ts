import { shuffled } from '@dovrane/engines/lessons/blocks/shuffled.ts';
import type { CardContents } from '@dovrane/engines/lessons/cards/card.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { words } from '../area/words.ts';
import type { StoredLesson } from '../lessons/storedLesson.ts';
import type { StoredCard, StoredDeck } from './decks.ts';

/** Nobody wants to scroll through more of them. */
const QUESTIONS_A_SECTION = 8;

const TO_READ = words('Cartes', 'Cards', 'Karten', 'Carte', 'Tarjetas', 'Cartões');
const TO_ANSWER = words('Questions', 'Questions', 'Fragen', 'Domande', 'Preguntas', 'Perguntas');

/** The cards as a lesson, for learning platforms: first those that people turn over, then those that are judged. */
export function lessonOfDeck(
  { id, name, subject }: Pick<StoredDeck, 'id' | 'name' | 'subject'>,
  cards: readonly StoredCard[],
  locale: Locale,
): StoredLesson {
  const contents = cards.map((card) => card.contents);
  const read = contents.flatMap((card) =>
    card.kind === 'basic' ? { front: plain(card.front), back: plain(card.back) } : [],
  );
  const questions = contents.flatMap((card) => (card.kind === 'basic' ? [] : questionOf(card)));
  const parts = Array.from({ length: Math.ceil(questions.length / QUESTIONS_A_SECTION) }, (_, at) =>
    questions.slice(at * QUESTIONS_A_SECTION, (at + 1) * QUESTIONS_A_SECTION),
  );
  const sections = [
    ...(read.length > 0
      ? [
          {
            title: TO_READ[locale],
            kind: 'content',
            blocks: [{ type: 'flashcard_stack', props: { cards: read } }],
          },
        ]
      : []),
    ...parts.map((blocks, at) => ({
      title: parts.length > 1 ? `${TO_ANSWER[locale]} ${at + 1}` : TO_ANSWER[locale],
      kind: 'quiz',
      blocks,
    })),
  ];
  return {
    id,
    title: name,
    subtitle: subject,
    locale,
    theme: 'training',
    coverStyle: 'waves',
    sections: sections.map((section, at) => ({ id: `s${at + 1}`, subtitle: '', ...section })),
  };
}

function questionOf(card: Exclude<CardContents, { kind: 'basic' }>) {
  const said = plain(card.back);
  const feedback = { feedbackCorrect: said, feedbackIncorrect: said };
  const front = plain(card.front);
  switch (card.kind) {
    case 'cloze': {
      const blanks = card.body.blanks.map(({ answers }, at) => ({
        id: `${at + 1}`,
        correct: answers,
      }));
      return { type: 'fill_blank', props: { text: front, blanks, ...feedback } };
    }
    case 'mcq': {
      // People write the right ones first.
      const choices = shuffled(card.body.choices, card.front);
      const isSingle = choices.filter(({ correct }) => correct).length === 1;
      const options = choices.map(({ text, correct }) => ({ text: plain(text), correct }));
      const whys = choices.flatMap(({ why }) => (why ? plain(why) : []));
      const why = [said, ...whys].filter(Boolean).join('\n');
      return {
        type: isSingle ? 'mcq' : 'multiple_response',
        props: { question: front, options, feedbackCorrect: said, feedbackIncorrect: why },
      };
    }
    case 'matching': {
      const pairs = card.body.pairs.map(({ left, right }) => ({
        left: plain(left),
        right: plain(right),
      }));
      return { type: 'matching', props: { instruction: front, pairs, ...feedback } };
    }
    case 'sequence': {
      const items = card.body.items.map((text) => ({ text: plain(text) }));
      return { type: 'sorting', props: { instruction: front, items, ...feedback } };
    }
  }
}

/** Lessons read marks in their texts, cards have none. A mark followed by a blank is a letter, also by one without width. */
const plain = (text: string) => text.replace(/[*_[]/g, '$&\uFEFF');
