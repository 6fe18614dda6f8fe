import { onTestFinished } from 'vitest';
import { INTERACTION_EVENT } from '../../../context/reportInteraction.ts';

/** What checks tell the player until the test is over. */
export function hearAnswers(): unknown[] {
  const told: unknown[] = [];
  const hear = (event: Event) => event instanceof CustomEvent && told.push(event.detail);
  window.addEventListener(INTERACTION_EVENT, hear);
  onTestFinished(() => window.removeEventListener(INTERACTION_EVENT, hear));
  return told;
}
