/*
 * Makes the card of a timetable call; a table keyed by tool name says which kind it is and which
 * argument becomes the query.
 */
import { given, textAt } from '../events/payload.ts';
import { recordIn } from '../events/recordIn.ts';
import type { TransportCard } from '../rules/opCard.ts';

/**
 * For transit_departures, 'about' points to 'stop', so { stop: 'Bern' } gives the query 'Bern'.
 */
const QUESTIONS = new Map([
  ['transit_stops', { subKind: 'stop-search', about: 'query' }],
  ['transit_departures', { subKind: 'departures', about: 'stop' }],
]);

/** The card of a look into a timetable. */
export function transportOpOf(
  toolName: string,
  argsJson: string,
  id: string,
  timestamp: number,
): TransportCard | null {
  const question = QUESTIONS.get(toolName);
  const args = question && recordIn(argsJson);
  if (!args) return null;
  return {
    kind: 'transport',
    id,
    timestamp,
    status: 'action',
    verbState: 'running',
    subKind: question.subKind,
    ...given({ query: textAt(args, question.about) }),
  };
}
