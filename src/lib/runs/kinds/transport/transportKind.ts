import { jsonIn } from '#lib/core/jsonIn.ts';
import { given, isRecord, recordIn, textAt } from '#lib/bridge/runEvents/payload.ts';
import type { StepState } from '../../sentences/toolWords.ts';
import { callKind, type CallKind } from '../call.ts';
import type { RowOf } from '../../feedRow.ts';
import type { CardBase } from '../opCard.ts';
import type { OpPage } from '../page/pageKind.ts';

/** A question to a timetable. */
export interface TransportCard extends CardBase {
  kind: 'transport';
  /** "stop-search" or "departures". */
  subKind: string;
  /** What was searched for, or the stop. */
  query?: string;
  verbState: StepState;
  data?: unknown;
  page?: OpPage;
}

const QUESTIONS = new Map([
  ['transit_stops', { subKind: 'stop-search', about: 'query' }],
  ['transit_departures', { subKind: 'departures', about: 'stop' }],
]);

const call = callKind<RowOf<'transport'>>({
  cardOf(toolName, argsJson, id, timestamp) {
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
  },
  answered: (_, { output, failed }) =>
    failed
      ? { verbState: 'error', ...given({ errorMessage: output || undefined }) }
      : { verbState: 'done', ...given({ data: jsonIn(output) }) },
  brokenOff: () => ({ status: 'error', verbState: 'error' }),
  standing: () => 'timetables',
});

export const transportKind: CallKind<RowOf<'transport'>> = {
  ...call,
  notRun: (card, why) => ({ ...call.notRun(card, why), verbState: 'error' }),
};

/** How many stops or departures the timetable named; undefined when it answered something else. */
export function foundIn({ subKind, data }: TransportCard): number | undefined {
  const list = isRecord(data) ? data[subKind === 'stop-search' ? 'stops' : 'departures'] : data;
  return Array.isArray(list) ? list.length : undefined;
}
