import { visibleTextOf } from './visibleText.ts';

/** A text for comparison only: the service may store it with other spaces than it was sent with. */
export function normalContentOf(content: string): string {
  return visibleTextOf(content).normalize().replace(/\s+/g, ' ').trim();
}
