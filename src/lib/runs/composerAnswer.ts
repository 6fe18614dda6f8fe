import { onlyQuestionIn } from '#lib/bridge/interrupts/clarification.ts';
import type { OpenInterrupt } from './openInterrupts.svelte.ts';
import type { QuestionAnswer } from './interrupts/questions.ts';

/**
 * The answer that a text from the composer gives to what a run waits on; null when the text is a
 * message like any other.
 */
export function composerAnswer(
  interrupt: OpenInterrupt | null | undefined,
  text: string,
): QuestionAnswer[] | null {
  const answer = text.trim();
  if (!interrupt || answer === '' || interrupt.lapsed || interrupt.submitting) return null;
  const question = onlyQuestionIn(interrupt.payload);
  return question ? [{ questionId: question.id, answer }] : null;
}
