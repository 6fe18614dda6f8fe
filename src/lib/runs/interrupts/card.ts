import type { AnswerTo } from '#lib/bridge/interrupts/answers.ts';
import type { InterruptType, InterruptPayloadOf } from '#lib/bridge/interrupts/payloads.ts';

/** What the card of a kind of question takes. */
export interface CardProps<Type extends InterruptType> {
  payload: InterruptPayloadOf<Type>;
  onResolve: (answer: AnswerTo<Type>) => void;
  /** The answer is on its way. */
  busy?: boolean;
}

/** The value of the button with which a form was sent. */
export function decisionOf(event: SubmitEvent): string {
  event.preventDefault();
  return event.submitter instanceof HTMLButtonElement ? event.submitter.value : '';
}

/**
 * For what holds a card: the second click of a double click gives no answer. By then another question may
 * have moved under the pointer.
 */
export function answersOnce(holder: HTMLElement): () => void {
  const click = (event: MouseEvent) => {
    const { detail, target } = event;
    if (detail < 2 || !(target instanceof Element)) return;
    if (!target.closest('[data-footer], [type="submit"]')) return;
    event.preventDefault();
    event.stopPropagation();
  };
  holder.addEventListener('click', click, { capture: true });
  return () => holder.removeEventListener('click', click, { capture: true });
}
