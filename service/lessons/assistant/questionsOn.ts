import type { BlockJson } from '@dovrane/engines/lessons/together/flow.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { alike, factsIn, withGap, WRONG_CHOICES } from '../../common/facts.ts';
import { searchText } from '../../common/searchText.ts';

const MOST = 3;

/** Questions on what some texts say, made without a language model: from sentences of all their parts, the telling word is taken. */
export function questionsOn(texts: readonly string[], locale: Locale): BlockJson[] {
  const facts = factsIn(
    texts.map((text) => ({ text })),
    locale,
  );
  const step = Math.max(1, facts.length / MOST);
  const chosen = facts.filter((_, at) => Math.floor(at / step) !== Math.floor((at - 1) / step));
  const asked = new Set<string>();
  return chosen.slice(0, MOST).map((fact, at): BlockJson => {
    const { sentence } = fact;
    const open = fact.gaps.filter((gap) => !asked.has(searchText(gap)));
    const gaps = open.length > 0 ? open : fact.gaps;
    // What the sentence itself says is no answer to it.
    const words = facts.flatMap((other) => (other === fact ? [] : other.gaps.slice(0, 2)));
    const isFull = (gap: string) => alike(gap, words).length === WRONG_CHOICES;
    const choice = at % 2 === 0 ? gaps.find(isFull) : undefined;
    const answer = choice ?? gaps[0] ?? '';
    asked.add(searchText(answer));
    // Whoever was wrong reads the whole sentence.
    const feedback = { feedbackIncorrect: sentence };
    if (choice !== undefined) {
      const options = alike(choice, words).map((text) => ({ text, correct: false }));
      options.splice((at + 1) % (WRONG_CHOICES + 1), 0, { text: choice, correct: true });
      const question = withGap(sentence, choice, '…');
      return { type: 'mcq', props: { question, options, ...feedback } };
    }
    const text = withGap(sentence, answer, '{{a}}');
    const blanks = [{ id: 'a', correct: [answer] }];
    return { type: 'fill_blank', props: { text, blanks, ...feedback } };
  });
}
