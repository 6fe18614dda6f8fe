import { readInterruptPayload } from '#lib/bridge/interrupts/payloads.ts';
import { interruptKind } from './interrupts/kinds.ts';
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
  const payload = readInterruptPayload(interrupt.payload);
  return (payload && interruptKind(payload.type).composerAnswer?.(payload, answer)) ?? null;
}
