import type { AnswerTo } from '#lib/bridge/interrupts/answers.ts';
import type { InterruptType, InterruptPayloadOf } from '#lib/bridge/interrupts/payloads.ts';
import type { SecretRequestAnswer } from './secrets/answerSecretRequest.ts';

/** What the card of every kind of question is given; each takes what it needs. */
export interface CardProps<Type extends InterruptType> {
  payload: InterruptPayloadOf<Type>;
  threadId: string;
  runId: string;
  interruptId: string;
  onResolve: (answer: AnswerTo<Type>) => void;
  /** The answer is on its way. */
  busy?: boolean;
  /** The viewer may answer, but not make standing rules. */
  foreign?: boolean | undefined;
  /** Who launched the run; left out when the viewer did. */
  launchedBy?: string | undefined;
  /** Something to know about the files that the run changes. */
  note?: string | undefined;
  /** For a card with a form that answers the run by itself. */
  onsend?: () => void;
  /** Gets what that form comes back with; nothing when it did not come back. */
  onresult?: (answer: SecretRequestAnswer | undefined) => void;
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
