import type { AnswerTo } from '#lib/bridge/interrupts/answers.ts';
import type { InterruptType, PayloadOf } from '#lib/bridge/interrupts/payloads.ts';

/** What the card of a kind of question takes. */
export interface CardProps<Type extends InterruptType> {
  payload: PayloadOf<Type>;
  onResolve: (answer: AnswerTo<Type>) => void;
  /** The answer is on its way. */
  busy?: boolean;
}

/** The value of the button with which a form was sent. */
export function decisionOf(event: SubmitEvent): string {
  event.preventDefault();
  return event.submitter instanceof HTMLButtonElement ? event.submitter.value : '';
}
