import { HIDDEN_MARKER_PREFIX } from './hiddenMarkers.ts';
import { ASIDE } from './safeCutMarkers.ts';

const HIDDEN = new RegExp(
  `${HIDDEN_MARKER_PREFIX}[\\s\\S]*?-->\\s*|${ASIDE.opening}[\\s\\S]*?${ASIDE.closing}\\s*`,
  'g',
);

/** What a person reads of a text: all of it but what is meant for the runtime. */
export function visibleTextOf(text: string): string {
  const hides = text.includes(HIDDEN_MARKER_PREFIX) || text.includes(ASIDE.opening);
  return hides ? text.replace(HIDDEN, '') : text;
}
